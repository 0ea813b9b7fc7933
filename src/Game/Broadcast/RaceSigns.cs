using Musette.Game.Look;
using Musette.Game.Race;

namespace Musette.Game.Broadcast;

/// <summary>The words and signs that the race screen's panels have in common.</summary>
static class RaceSigns
{
    /// <summary>The keys lie under the left hand as the buttons lie on the panel.</summary>
    static readonly (string Icon, string Name, string Help, Key Key)[] Commands =
    [
        ("arrow-big-up", "txtOrderPull", "txtOrderPullHelp", Key.E),
        ("arrows-join", "txtOrderChase", "txtOrderChaseHelp", Key.R),
        ("run", "txtOrderEscape", "txtOrderEscapeHelp", Key.D),
        ("droplet-off", "txtOrderAllOut", "txtOrderAllOutHelp", Key.F),
        ("flame", "txtOrderAttack", "txtOrderAttackHelp", Key.C),
        ("arrow-back-up", "txtOrderAnswer", "txtOrderAnswerHelp", Key.V),
    ];

    public static (string Icon, string Name, string Help, Key Key) Of(Command command) => Commands[(int)command];

    /// <summary>A card over the road. It is opaque: even a faint hoarding behind it would read as a second text.</summary>
    public static T Floating<T>(this T widget) where T : Widget => widget.On(Colours.Card, 8).Edged(Colours.Line);

    public static void OpenIf(this Panel panel, bool open)
    {
        if (open)
            panel.Open();
        else
            panel.Close();
    }

    public static string WithKey(string text, object key) => $"{text}  [{key}]";

    public static string GroupText(int group) => $"G{N(group)}";

    public static string KmText(float km, int decimals = 1) => $"Km. {N(km, decimals)}";

    public static string Percent(float value) => $"{N((long)MathF.Round(value))}%";

    /// <summary>Where a group is, and on what slope.</summary>
    public static string Whereabouts(GroupItem group) => $"{KmText(group.LeaderPos / 1000)} · {Percent(group.Slope)}";

    /// <summary>Shows what a rider is doing, or hides where he just rides along.</summary>
    public static void ShowOrder(this Icon icon, Order order)
    {
        var (symbol, name) = order switch
        {
            Order.Finished => ("flag", "txtGroupFinished"),
            Order.Exhausted => ("battery-off", "txtExhausted"),
            { Command: { } command } => (Of(command).Icon, Of(command).Name),
            _ => (null, ""),
        };
        icon.Active = symbol is not null;
        if (symbol is not null)
        {
            icon.Symbol = symbol;
            icon.Tooltip = T(name);
            icon.Colour = order == Order.Exhausted ? Colours.Red : Colours.Ink;
        }
    }

    public static IEnumerable<Jersey> JerseysOf(ClasItem? line) =>
        Enum.GetValues<Jersey>().Where(jersey => line is not null && jersey switch
        {
            Jersey.Leader => line.isLead,
            Jersey.Mountain => line.isMount,
            Jersey.Points => line.isPoints,
            _ => line.isYoung,
        });

    public static Row Jerseys(ClasItem? line) =>
        new(0, JerseysOf(line).Select(jersey => Signs.LeaderJersey(jersey, 18)));

    /// <summary>
    /// Its colour tells the explosiveness that pays for an attack from that which pays for an answer only, or for nothing.
    /// </summary>
    public static SKColor ExplosivenessColour(float value) =>
        value < AttackSequence.AnswerCost ? Colours.Red : value < AttackSequence.AttackCost ? Colours.Orange : Colours.Band(100);

    public static string PointKind(SpecialItem point) =>
        T(point.IsFinish ? "txtPointFinish" : point.IsSprint ? "txtPointSprint" : "txtPointClimb");

    /// <summary>The sign of a sprint, climb or finish, its name, and where it lies.</summary>
    public static Row PointHeader(SpecialItem point, string title, int group) => new(10,
        PointSign(point),
        new Column(0,
            new Label(title, Styles.Heading).Squeezed(),
            new Label($"{KmText(point.Place.Km)} · {Percent(point.Place.Slope)}", Styles.Small, Colours.Ink2)).Grow(),
        Signs.Badge(GroupText(group)));

    public static Button CloseButton(string name, Action close) =>
        new Button("", close, ButtonKind.Quiet, "x").Small().Named(name).Tip(WithKey(T("txtClose"), "Esc"));

    static Widget PointSign(SpecialItem point) => PointTypes.ClimbCategory(point.type) is > 0 and var category
        ? Signs.ClimbStone(category)
        : new Icon(point.IsFinish ? "flag" : "bolt", 30, Colours.White).Pad(5).On(point.IsFinish ? Colours.Ink : Colours.Green, 4);
}
