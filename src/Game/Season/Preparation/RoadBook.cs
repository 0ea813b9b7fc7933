using Musette.Game.Avatars;
using Musette.Game.Look;

namespace Musette.Game.Season;

/// <summary>What the wizard's steps show besides the plan, and the pieces that several of them are made of.</summary>
sealed class RoadBook
{
    const float SideWidth = 332;

    readonly SQLiteControl store;
    readonly Wardrobe wardrobe;

    public RoadBook(SQLiteControl store, RaceDayPlan plan)
    {
        this.store = store;
        Plan = plan;
        wardrobe = new(store);
        Today = Page(plan.todayStage);
    }

    public RaceDayPlan Plan { get; }
    public TeamItem Club => wardrobe.Club(Plan.UserData.TeamCode);
    public StagePage Today { get; }
    public Kit Kit => Kit.Of(Club);

    public StagePage Page(int stage) => StagePage.Read(store, Plan.fullRace, stage);

    /// <summary>The usual page: the step's business on the left, and on the right today's profile over a card of its own.</summary>
    public Row BesideProfile(Widget main, Widget side) => Spread(main, new Card(4,
        new Row(8,
            Signs.StageType(Today.Type),
            new Label(Signs.StageTypeName(Today.Type), Styles.Strong).Grow(),
            new Label(Today.Length, Styles.Heading)),
        new ProfileGraph(ProfileSize.Medium).DrawProfile(Today.Road).Grow()).Pad(16, 12, 16, 8).High(200), side);

    public static Row Spread(Widget main, Widget upper, Widget lower) =>
        new(16, main.Grow(), new Column(16, upper, lower.Grow()).Wide(SideWidth));

    public Portrait Face(RiderItem rider, float size) => wardrobe.Round(rider.Face, Club.TeamCode, size);

    /// <summary>The rating to expect today, and how far it lies from the rider's own.</summary>
    public static Row Estimate(RiderItem rider, float size)
    {
        var today = (int)rider.EstimatedAverage;
        var gain = today - (int)rider.Average;
        return new Row(4,
            new Label(N(today), Styles.Number.Sized(size)),
            gain == 0 ? null : new Label(Signed(gain), Styles.Heading.Sized(15), Values.ColourOf(gain))).Named("Today");
    }
}
