/*
 * Chooses the colours, words and icon for the club's standing with a race, and paints them. Of
 * makes the choice from the entry state, the day and the division; the calendar's bars and the
 * race card both use it, so they agree. The looks are fixed values shared by all races, and Paint
 * draws the legend's samples as well as the bars.
 */
using Musette.Game.Hub;

namespace Musette.Game.Season;

/// <summary>How a race's bar shows where the club stands with it.</summary>
sealed record RaceLook(string TextKey, SKColor Ground, SKColor Edge, SKColor Ink, string? Icon = null)
{
    static readonly RaceLook
        Open = new("txtEntryOpen", Colours.White, Colours.LineStrong, Colours.Ink),
        Requested = new("txtRequested", Colours.White, Colours.Ink, Colours.Ink, "clock"),
        Accepted = new("txtEntryAccepted", Colours.Ink, Colours.None, Colours.White, "check"),
        Closed = new("txtEntryClosed", Colours.White, Colours.LineStrong, Colours.Ink3, "x"),
        Running = new("txtUnderWay", Colours.Yellow, Colours.Ink, Colours.Ink, "player-play"),
        FirstDivisionOnly = new("txtFirstDivisionOnly", Colours.Paper, Colours.Line, Colours.Ink3),
        SecondDivisionOnly = FirstDivisionOnly with { TextKey = "txtSecondDivisionOnly" },
        Passed = new("txtWithoutYourTeam", Colours.Line, Colours.None, Colours.Ink2),
        Ridden = new("txtEntryRidden", Colours.LineStrong, Colours.None, Colours.Ink);

    /// <summary>
    /// Static initialisers run in the order they are written, so this list has to stay below the
    /// looks that it holds.
    /// </summary>
    public static IReadOnlyList<RaceLook> Legend { get; } = [Open, Requested, Accepted, Closed, Running, Ridden];

    /// <summary>
    /// The order of the cases matters. A race being ridden is settled first, and counts as ridden
    /// once its end day is past or its last stage has a result. Then the date rules: a request for
    /// a race that has started shows Passed, not Requested. Division is tested only after requests
    /// and acceptances, so these keep their own look.
    /// </summary>
    public static RaceLook Of(FullRaceItem race, ManagerControl hub) => race.Estado switch
    {
        EntryStates.Running => race.EndDate < hub.Day || hub.sqLite.StageHasResult(hub.Db, race.RaceCode, race.Stages) ? Ridden : Running,
        _ when race.StartDate <= hub.Day => Passed,
        EntryStates.Requested => Requested,
        EntryStates.Accepted => Accepted,
        _ when !RaceCategories.Admits(race.Category, hub.clubItem.Category) => OutOfReach(race),
        EntryStates.Open => Open,
        _ => Closed,
    };

    /// <summary>
    /// Does not test the club's division; callers have to know already that the race is closed to
    /// it.
    /// </summary>
    public static RaceLook OutOfReach(FullRaceItem race) => race.Category == RaceCategories.WC ? FirstDivisionOnly : SecondDivisionOnly;

    public void Paint(Painter painter, SKRect bar, float? iconAt, float hover = 0)
    {
        painter.Fill(bar, Ground.Towards(Colours.LineStrong, hover * 0.3f), 4);
        painter.Edge(bar, Edge, Edge == Colours.Ink ? 1.5f : 1, 4);
        // No icon is drawn when iconAt is null, even if the look has one. Records compare by
        // value, and the cross of a closed entry is red though its text is not.
        if (Icon is not null && iconAt is { } x)
            painter.Icon(Icon, new(x, bar.MidY), 13, this == Closed ? Colours.Red : Ink, weight: 2.8f);
    }
}
