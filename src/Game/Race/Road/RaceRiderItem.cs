namespace Musette.Game.Race;

/// <summary>A rider in a stage that is raced second by second.</summary>
public sealed class RaceRiderItem : StageRider
{
    /// <summary>The effort of riding along.</summary>
    public const float Cruising = 0.7f;

    public RaceRiderItem(StageField field, RiderItem rider, Dice dice) : base(field, rider, field.Rules.Simulation, dice)
    {
        Standing = field.Standings.Of(rider.RiderCode);
        PlannedRole = Role;
        if (!field.Rules.UsesStrategy)
            Role = (RaceRoles)dice.Between((int)RaceRoles.Leader, (int)RaceRoles.Launcher);
        if (field.Rules.DrawsRivalsCondition && field.todayStage > 1 && !isPlayer)
            Condition = dice.Between(90f, 99f) - 1.5f * field.todayStage;
    }

    /// <summary>The role that his club gave him, also in a race that draws roles of its own.</summary>
    public RaceRoles PlannedRole { get; set; }

    /// <summary>His line in the classification before the stage, with the jerseys he wears; none in a first stage.</summary>
    public ClasItem? Standing { get; }

    public bool isLeader => Standing?.isLead ?? false;
    public bool isYoung => Standing?.isYoung ?? false;
    public bool isPoints => Standing?.isPoints ?? false;
    public bool isMountain => Standing?.isMount ?? false;

    public int Average => (int)Record.Average;

    /// <summary>The player may see his rating.</summary>
    public bool Known => isPlayer || ScoutingMark.IsKnown(Record.Scouted);

    /// <summary>The reserve that attacks are paid from, 0 to 100.</summary>
    public float Explosiveness { get; set; } = 100;

    public Order OrderStatus { get; set; }

    /// <summary>Becomes <see cref="OrderStatus"/> at the next tick.</summary>
    public Order IncomingOrder { get; set; }
    public bool ordersAllowed { get; set; }

    /// <summary>This and the next two: shares of all he can give. What he is told to give, at the most, and is giving.</summary>
    public float OrderedEffort { get; set; } = Cruising;
    public float MaxEffort { get; set; } = 1;
    public float CurrentEffort { get; set; } = Cruising;

    /// <summary>The gap in seconds that he chases to keep.</summary>
    public int PullingTime { get; set; }

    /// <summary>From 1 at the head of his group.</summary>
    public int PositionInGroup { get; set; }
    public int PullPotential { get; set; }

    /// <summary>He takes turns at the front.</summary>
    public bool Pulling { get; set; }

    /// <summary>He cannot hold his group's pace.</summary>
    public bool Drop { get; set; }

    /// <summary>Per cent, where the head of his group is.</summary>
    public int Slope { get; set; }

    /// <summary>The speed at which he covered the last tick; <see cref="StageRider.Speed"/> is for the next one.</summary>
    public float RiddenSpeed { get; set; }

    /// <summary>The scoring point that he comes to next, as an index into the stage's.</summary>
    public int NextPoint { get; set; }

    /// <summary>The group, as it was then, with which he set off for the finish line.</summary>
    public GroupItem? FinishingWith { get; set; }

    public bool lastKM => FinishingWith is not null;

    public bool Finished => OrderStatus == Order.Finished;

    /// <summary>An attack is coming in his group, and he has not been told to answer it.</summary>
    public bool UnderAttack => OrderStatus.IsWarned && IncomingOrder.IsWarned;

    /// <summary>Metres a second on his own at an effort.</summary>
    public float SpeedAt(float effort, int slopeClass) => effort * Multipliers[slopeClass] * RaceTables.TopSpeed(slopeClass);

    /// <summary>He starts racing for his next point, in that company.</summary>
    public void SetOffFor(SpecialItem point, GroupItem group)
    {
        NextPoint++;
        FinishingWith = point.IsFinish ? group : null;
    }

    /// <summary>Gives an order that is in force at once, without a word on the ticker.</summary>
    public void TakeOn(Order order) => OrderStatus = IncomingOrder = order;
}
