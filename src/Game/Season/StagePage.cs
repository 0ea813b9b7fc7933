/*
 * Gathers one stage's type, profile and special points from the store, and turns them into the
 * heading texts and the ruled list of marks.
 */
using Musette.Game.Look;

namespace Musette.Game.Season;

/// <summary>One stage as the road book prints it.</summary>
sealed record StagePage(int Stage, int Type, List<RaceItem> Road, List<SpecialPoint> Marks)
{
    /// <summary>
    /// The first and last marks stand for start and finish, so the text depends on the order of
    /// Marks; with none, just the dash is left.
    /// </summary>
    public string Towns => $"{Marks.FirstOrDefault()?.Name} – {Marks.LastOrDefault()?.Name}";

    /// <summary>
    /// The last road item's Km serves as the stage's length, and an empty road gives 0.
    /// </summary>
    public string Length => InKm(Road.LastOrDefault()?.Km ?? 0);

    public static StagePage Read(SQLiteControl store, FullRaceItem race, int stage) => new(stage, race.StageType(stage),
        store.GetStageProfile(store.Db, race.RaceCode, stage), store.GetStageSpecialPoints(store.Db, race.RaceCode, stage));

    /// <summary>Start, climbs, sprints and finish, a line each.</summary>
    public ScrollView AlongTheRoad() => new(Blocks.Ruled(Marks.Select(Mark)));

    static Row Mark(SpecialPoint point) => new Row(8,
        new Stack(Sign(point.Type).Pinned(Align.Centre, Align.Centre)).Sized(24, 28),
        new Label(point.Name, Styles.Text).Squeezed().Grow(),
        new Label(InKm(point.Km), Styles.Value, Colours.Ink2)).High(34);

    /// <summary>
    /// A climb category above 0 decides first; a mark that is neither climb nor sprint gets a flag,
    /// chequered at the finish.
    /// </summary>
    static Widget Sign(int type) => PointTypes.ClimbCategory(type) switch
    {
        > 0 and var category => Signs.ClimbStone(category, 22),
        _ when type == PointTypes.Sprint => Signs.Badge("S", Colours.Green),
        _ => new Icon(PointTypes.IsFinish(type) ? "flag-check" : "flag", 20),
    };
}
