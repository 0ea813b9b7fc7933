namespace Musette.Game.Race;

/// <summary>The orders that the player can give one of his riders just now, and what they do.</summary>
public sealed class OrderPanel(RaceCore race, RaceRiderItem currentRider, Action close)
{
    const float PullAfterAttack = 0.8f;

    /// <summary>What the four positions of both sliders stand for.</summary>
    public static IReadOnlyList<float> EffortLevels { get; } = [0.7f, 0.8f, 0.9f, 1];

    public RaceRiderItem Rider => currentRider;

    /// <summary>The command to mark.</summary>
    public Command? Marked => Now.Command;

    public bool SlidersUsable => currentRider.ordersAllowed && !currentRider.Finished;

    /// <summary>Only a rider who pulls is told how hard.</summary>
    public bool ShowsEffort => Marked == Command.Pull;

    /// <summary>This and the next: a position of the slider, 0 to 3.</summary>
    public int EffortLevel => LevelOf(currentRider.OrderedEffort);

    public int MaxEffortLevel => LevelOf(currentRider.MaxEffort);

    Order Now => currentRider.OrderStatus;

    /// <summary>Between an attack's warning and the next tick, a new order would undo the warning or the attack itself.</summary>
    bool Free => TakesOrders(Now) && TakesOrders(currentRider.IncomingOrder);

    public bool Can(Command command) =>
        currentRider.ordersAllowed && race is { raceStatus: RaceStatus.Racing, raceNominalSpeed: > 0 } && command switch
        {
            Command.Answer => Now is Order.Warned or Order.PullWarned or Order.AllOutWarned && currentRider.IncomingOrder.IsWarned
                && currentRider.Explosiveness >= AttackSequence.AnswerCost,
            Command.Attack => Free && currentRider.Explosiveness >= AttackSequence.AttackCost,
            Command.Chase => Free && currentRider.Group != 1,
            _ => Free,
        };

    /// <summary>Pull, chase and all out are called off by giving them again. Every command but pull closes the panel.</summary>
    public void Give(Command command)
    {
        if (!Can(command))
            return;
        switch (command)
        {
            case Command.Pull or Command.Chase or Command.AllOut when Marked == command:
                currentRider.IncomingOrder = Order.None;
                currentRider.OrderedEffort = RaceRiderItem.Cruising;
                break;
            case Command.Pull:
                currentRider.IncomingOrder = Order.Pull;
                SetEfforts(EffortLevel, MaxEffortLevel);
                break;
            case Command.Chase:
                currentRider.IncomingOrder = Order.Chase;
                currentRider.MaxEffort = 1;
                break;
            case Command.AllOut:
                currentRider.IncomingOrder = Order.AllOut;
                currentRider.OrderedEffort = 1;
                currentRider.MaxEffort = 1;
                break;
            case Command.Escape:
                currentRider.IncomingOrder = Order.Escape;
                break;
            case Command.Attack:
                race.PrepareAttackInGroup(currentRider, PullAfterAttack);
                break;
            case Command.Answer:
                currentRider.IncomingOrder = Order.AnswerOrdered;
                break;
        }
        if (command != Command.Pull)
            close();
    }

    public void ChangeSliderEffort(int level)
    {
        if (SlidersUsable)
            SetEfforts(level, MaxEffortLevel);
    }

    public void ChangeMaxEffort(int level)
    {
        if (SlidersUsable && Marked == Command.Pull)
            SetEfforts(EffortLevel, level);
        else if (SlidersUsable)
            currentRider.MaxEffort = Marked == Command.AllOut ? 1 : EffortLevels[level];
    }

    /// <summary>A rider whose orders are open when they are no longer allowed stops what he is doing.</summary>
    public void LoadRiderOrders()
    {
        if (!currentRider.ordersAllowed && !Now.IsOut && Now != Order.None)
            currentRider.TakeOn(Order.None);
    }

    /// <summary>He may always give one level more than he is told to.</summary>
    void SetEfforts(int level, int maxLevel)
    {
        currentRider.OrderedEffort = EffortLevels[level];
        currentRider.MaxEffort = EffortLevels[Math.Min(Math.Max(maxLevel, level + 1), EffortLevels.Count - 1)];
    }

    static bool TakesOrders(Order order) =>
        order is Order.None or Order.Pull or Order.AllOut or Order.Escape or Order.EscapeWarned or Order.Chase;

    static int LevelOf(float effort) => effort switch { 0.7f => 0, 0.8f => 1, 0.9f => 2, _ => 3 };
}
