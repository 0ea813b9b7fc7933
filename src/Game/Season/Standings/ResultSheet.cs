/*
 * Puts a stage's road and podium beside the race's result tables. The ResultTabs hold the stage
 * and the table on show, and this sheet reads both from them. A change there raises Changed, which
 * redraws the podium and the player's best places. The road is redrawn separately, after an arrow
 * has set a new stage, since switching tables leaves it as it is.
 */
using Musette.Game.Common;
using Musette.Game.Look;

namespace Musette.Game.Season;

/// <summary>A stage's page in the results: what was ridden, who stands on the podium, and the tables.</summary>
public sealed class ResultSheet : Row
{
    readonly SQLiteControl store;
    readonly FullRaceItem fullRace;
    readonly Wardrobe wardrobe;
    readonly ResultTables tables;
    readonly ResultTabs tabs;
    readonly bool paging;
    readonly Card road = new(8), ceremony = new(8);

    /// <param name="paging">Arrows lead to the race's other stages.</param>
    public ResultSheet(int race, int stage, bool paging) : base(16)
    {
        store = App.Store;
        this.paging = paging;
        tables = ResultTables.CargarClasificacionCarrera(store, race);
        fullRace = tables.Race;
        wardrobe = new(store);
        // The tabs load their first table while being constructed, before ShowPodium is
        // subscribed, so the constructor has to call ShowPodium itself at the end.
        tabs = new(tables, wardrobe, stage);
        tabs.Changed += ShowPodium;
        Fill(new Column(16, road.Grow(), ceremony).Wide(420), tabs.Grow().AlignY(Align.Stretch));
        ShowRoad();
        ShowPodium();
    }

    /// <summary>
    /// Read from the tabs each time, so there is no second copy to keep in step.
    /// </summary>
    int Stage => tabs.Stage;

    /// <summary>
    /// Rebuilds the whole card for the current stage, including the arrows, whose targets are fixed
    /// when they are made.
    /// </summary>
    void ShowRoad()
    {
        var profile = store.GetStageProfile(store.Db, fullRace.RaceCode, Stage);
        var points = store.GetStageSpecialPoints(store.Db, fullRace.RaceCode, Stage);
        var length = store.GetStageBasicData(store.Db, fullRace.RaceCode, Stage).Length;
        var type = fullRace.StageType(Stage);
        var title = new Label(fullRace.Name, Styles.Screen).Squeezed().Grow();
        // A one-day race has no stage number worth showing, so the type's name takes its place.
        var which = fullRace.Stages == 1 ? Signs.StageTypeName(type) : T("txtStageOf", Stage, fullRace.Stages);
        var facts = new Column(2,
            new Row(8, Signs.StageType(type), new Label(which, Styles.Strong), new Label(InKm(length), Styles.Text, Colours.Ink2)),
            new Label($"{points.FirstOrDefault()?.Name} – {points.LastOrDefault()?.Name}", Styles.Body, Colours.Ink2).Squeezed());
        road.Fill(
            new Row(8, Signs.Category(fullRace.Category, 24), Signs.Flag(fullRace.Country, 28), title),
            new Row(4, facts.Grow(), Arrow("prevStageBtn", "chevron-left", -1), Arrow("nextStageBtn", "chevron-right", 1)),
            new ProfileGraph(ProfileSize.Medium).DrawProfile(profile).Grow());
    }

    /// <summary>
    /// Gives no button without paging or in a one-day race. Otherwise the target must lie between 1
    /// and the number of stages: on stage 1 of 5 the left arrow aims at 0 and is disabled, while
    /// the right one leads to 2.
    /// </summary>
    Button? Arrow(string name, string icon, int step)
    {
        if (!paging || fullRace.Stages == 1)
            return null;
        var target = Stage + step;
        return new Button("", () =>
        {
            // Setting the stage reloads the table and, through Changed, the podium. It must come
            // before ShowRoad, which reads the stage back from the tabs.
            tabs.Stage = target;
            ShowRoad();
        }, icon: icon)
        { Name = name, CountsEveryClick = true, Enabled = target >= 1 && target <= fullRace.Stages };
    }

    void ShowPodium() => ceremony.Fill(new Podium(tabs.Lines, tabs.ValueOf, wardrobe).FadeIn(), OurBest());

    /// <summary>Whoever won a tour may have come in late today, so either place stands beside the other.</summary>
    Column? OurBest()
    {
        // Beside the general table stands the stage's result; beside the stage, young, mountain
        // and points tables stands the general one.
        var (other, caption) = tabs.Table == ResultTable.General
            ? (ResultTable.Stage, "txtTableStage") : (ResultTable.General, "txtTableGeneral");
        // In a one-day race the second place is left out. The general table counts the stages
        // decided so far, whichever of them is on show, but a stage still to come gives no rows
        // and so no place.
        Row?[] places =
        [
            BestOf(tabs.Lines, "txtOurBest"),
            fullRace.Stages == 1 ? null : BestOf(tables.RellenarDatos(other, Stage), caption),
        ];
        // With no rider of the player's in either table, the whole panel is dropped.
        return places.All(place => place is null) ? null : new Column(0, places).On(Colours.Select, 6).Named("OurBest");
    }

    /// <summary>
    /// The lines come in table order, so the first one of the player's team is its best placed;
    /// without one there is no row.
    /// </summary>
    Row? BestOf(IEnumerable<ResultLine> lines, string caption) =>
        lines.FirstOrDefault(line => line.Rider.TeamCode == wardrobe.MyTeam) is not { } best ? null : new Row(8,
            new Label(T(caption), Styles.Body, Colours.Ink2),
            new Label(best.Rider.RiderName, Styles.Strong.Bold).Right().Grow(),
            Signs.Badge(N(best.Place))).High(32).Pad(8, 0);
}
