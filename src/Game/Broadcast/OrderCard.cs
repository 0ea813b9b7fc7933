/*
 * Lets the player command the selected rider, and offers a hint in the same corner while nobody is
 * selected. OrderCard.Refresh copies the state of Race.Selection into the buttons, sliders and
 * advice. Presses and slider moves go the other way through Steer and RaceScreen.Do, which runs
 * the order and then refreshes all the race panels. OrderHint needs no link to the card: every
 * condition that opens it fails once there is a selection, so the two don't overlap.
 */
using Musette.Game.Look;
using Musette.Game.Race;
using static Musette.Game.Broadcast.RaceSigns;

namespace Musette.Game.Broadcast;

/// <summary>The selected rider's six orders and two sliders. An order that can't be given says why.</summary>
sealed class OrderCard : Panel, IRacePanel
{
    readonly RaceScreen screen;
    readonly Label name = new Label("", Styles.Screen.Sized(22)).Squeezed().Grow();
    readonly Label advice = Blocks.Paragraph("").Named("Advice");
    readonly Gauge explosiveness = new(new Label(T("txtExplosivity"), Styles.Body, Colours.Ink2));
    readonly Dictionary<Command, Button> buttons;
    readonly EffortSlider effortSlider, maxSlider;
    readonly Button statsButton;

    public OrderCard(RaceScreen screen)
    {
        this.screen = screen;
        // Each Command value gets a button, with its name, icon, key and help looked up through
        // Of. A new value therefore appears here by itself, but needs an entry there and a reason
        // in Obstacle.
        buttons = Enum.GetValues<Command>().ToDictionary(command => command, command =>
            new Button(T(Of(command).Name), () => Steer(orders => orders.Give(command)), icon: Of(command).Icon) { Gap = 4 }
                .Named(command.ToString()).OnKey(Of(command).Key).Pad(4, 0));
        // The two are never possible together, so one button at most is yellow.
        buttons[Command.Attack].Kind = buttons[Command.Answer].Kind = ButtonKind.Primary;
        effortSlider = new(nameof(effortSlider), T("txtEffort"), level => Steer(orders => orders.ChangeSliderEffort(level)));
        maxSlider = new(nameof(maxSlider), T("txtEffortLimit"), level => Steer(orders => orders.ChangeMaxEffort(level)));
        statsButton = new Button("", screen.OpenStats, icon: "chart-bar").Small()
            .Named(nameof(statsButton)).OnKey(Key.I).Tip(WithKey(T("txtStrengths"), Key.I));
        var head = new Row(4, name, statsButton, CloseButton("CloseOrders", () => screen.Do(Race.YouCloseMyTralala)));
        Fill(new Card(10,
            new Column(4, head, explosiveness),
            new Grid(2, 8, buttons.Select(pair => new Stack(pair.Value, new KeyCap(Of(pair.Key).Key.ToString())))),
            maxSlider.Tip(T("txtEffortLimitHelp")),
            effortSlider,
            new Hairline(),
            advice).Floating().Wide(240).Pad(12));
    }

    /// <summary>
    /// Read through the screen each time; it hides nothing but the longer path.
    /// </summary>
    WatchedRace Race => screen.Race;

    public void Refresh()
    {
        this.OpenIf(Race.Selection is not null);
        // With no selection the texts keep the last rider's values, which is harmless to the
        // reader as the panel is closing.
        if (Race.Selection is not { } orders)
            return;
        var rider = orders.Rider;
        name.Text = rider.Record.Surname;
        advice.Text = Advice(orders);
        statsButton.IsSelected = screen.statsShown;
        explosiveness.Show(rider.Explosiveness, ExplosivenessColour(rider.Explosiveness));
        foreach (var (command, button) in buttons)
        {
            var obstacle = Obstacle(orders, command);
            button.IsSelected = rider.IncomingOrder.Command == command;
            // The order he already has stays enabled even if something now prevents giving it, so
            // it still shows as his current one.
            button.Enabled = obstacle is null || button.IsSelected;
            button.Tooltip = obstacle is null ? Help(command) : $"{Help(command)}\n{obstacle}";
        }
        // An effort slider that doesn't apply disappears altogether, while sliders that can't be
        // moved just now stay visible but disabled.
        effortSlider.Active = orders.ShowsEffort;
        effortSlider.Show(orders.EffortLevel, orders.SlidersUsable);
        maxSlider.Show(orders.MaxEffortLevel, orders.SlidersUsable);
    }

    /// <summary>
    /// The cost goes into the text as its argument: the attack's for Attack, the answer's for every
    /// other command.
    /// </summary>
    static string Help(Command command) =>
        T(Of(command).Help, command == Command.Attack ? AttackSequence.AttackCost : AttackSequence.AnswerCost);

    /// <summary>What keeps him from taking an order; nothing if he can.</summary>
    string? Obstacle(OrderPanel orders, Command command)
    {
        var rider = orders.Rider;
        // Comes first because it blocks every command alike, so all the buttons give the same
        // reason.
        if (TooLate(rider))
            return WhyTooLate(rider);
        if (command == Command.Attack && Race.RefusesAttackOf(rider))
            return T("txtTooNearFinish");
        // Arms are tried from the top, so the broadest reason wins. An exhausted rider reads that
        // he is exhausted whatever the command; one who lacks explosiveness for an answer is told
        // so even if there is no attack to answer. The last arm covers whatever else makes Can
        // refuse.
        return orders.Can(command) ? null : T(command switch
        {
            _ when rider.OrderStatus == Order.Exhausted => "txtExhaustedHelp",
            Command.Attack when rider.Explosiveness < AttackSequence.AttackCost => "txtLacksExplosiveness",
            Command.Answer when rider.Explosiveness < AttackSequence.AnswerCost => "txtLacksExplosiveness",
            Command.Answer when !rider.OrderStatus.IsWarned => "txtNoAttackToAnswer",
            Command.Chase when rider.Group == 1 => "txtNobodyToChase",
            _ => "txtNotDuringAction",
        });
    }

    /// <summary>What he is doing, in a sentence.</summary>
    string Advice(OrderPanel orders) => orders.Rider switch
    {
        { OrderStatus: Order.Exhausted } => T("txtExhaustedHelp"),
        var rider when TooLate(rider) => WhyTooLate(rider),
        { IncomingOrder.IsWarned: true } => T("txtAttackComing"),
        { IncomingOrder.Command: { } command } => Help(command),
        _ => T("txtRidesAlong"),
    };

    /// <summary>Orders are not allowed on the start line either.</summary>
    static bool TooLate(RaceRiderItem rider) => rider is { ordersAllowed: false, TotalTime: > 0 };

    /// <summary>A group that races for the finish also holds up the orders of all who are far behind it.</summary>
    string WhyTooLate(RaceRiderItem rider) => T(AttackSequence.ComesTooLate(rider, Race.Field) ? "txtTooNearFinish" : "txtFinishAhead");

    /// <summary>
    /// The buttons are built once and outlive any selection, so the rider is looked up at the
    /// moment of the press. Without one, nothing is ordered, though the panels are still refreshed.
    /// </summary>
    void Steer(Action<OrderPanel> order) => screen.Do(() =>
    {
        if (Race.Selection is { } orders)
            order(orders);
    });

    sealed class EffortSlider : Column
    {
        readonly Slider slider;
        readonly Label shown = new("", Styles.Number.Sized(19));

        public EffortSlider(string name, string caption, Action<int> changed)
        {
            // The slider moves over indexes into EffortLevels, not over the efforts themselves, so
            // its last position is one less than their count.
            slider = new Slider(0, OrderPanel.EffortLevels.Count - 1, 0, changed).Named(name);
            Fill(new Row(8, new Label(caption).Grow(), shown), slider);
        }

        public void Show(int level, bool usable)
        {
            slider.Value = level;
            slider.Enabled = usable;
            // The index is turned back into its effort here: a level of 0.5 reads as 50 percent.
            shown.Text = Percent(OrderPanel.EffortLevels[level] * 100);
        }
    }
}

/// <summary>
/// Stands where the orders will open: until the player has first opened them, whenever he could answer an attack, and while the
/// camera waits at the finish for riders of his who are far behind.
/// </summary>
sealed class OrderHint : Panel, IRacePanel
{
    readonly WatchedRace race;
    readonly Label hint = Blocks.Paragraph("").Grow();
    /// <summary>
    /// Once true it stays true, so the introduction doesn't return in this race.
    /// </summary>
    bool understood;

    public OrderHint(WatchedRace race)
    {
        this.race = race;
        Fill(new Card(0, new Row(10, new Icon("info-circle", 20), hint)).Floating().Wide(240).Pad(12));
    }

    public void Refresh()
    {
        // Selecting any rider settles it, as does a special scenario or the first finisher, after
        // which an introduction would come too late.
        understood |= race.Selection is not null || race.scenario.special || race.finishedRiders.Count > 0;
        // Riders who are under attack but can't pay for an answer don't count, since the hint
        // would ask for something impossible.
        var attacked = race.Selection is null && !race.scenario.special && race.myTeam.Exists(rider =>
            rider.UnderAttack && rider.Explosiveness >= AttackSequence.AnswerCost);
        // Applies only to RaceControllerV2 running below x3, when the followed rider has finished
        // without his finish being shown.
        var waits = race is RaceControllerV2 { ShowsFinish: false, raceNominalSpeed: < RaceCore.x3, Selection: null }
            && race.scenario is { special: false, Followed: { Shown: false, Rider.Finished: true } };
        this.OpenIf(attacked || waits || !understood);
        // Several reasons can hold at once; the attack goes first because it is urgent, and the
        // introduction last.
        if (IsOpen)
            hint.Text = attacked ? T("txtAnswerHint", T("txtOrderAnswer"))
                : waits ? T("txtStillOnTheRoadHint")
                : $"{T("txtChooseRiderHint", race.myTeam.Count)}\n\n{T("txtChaseIsYours", T("txtOrderEscape"), T("txtOrderChase"))}";
    }
}
