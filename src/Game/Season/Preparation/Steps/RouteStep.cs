/*
 * Lets the player leaf through the stages of the race, with a profile, the marks along the road
 * and general facts. Build makes a tile for each stage of a stage race and then calls ShowStage
 * with today's stage. Arrows, keys and tiles all come back to ShowStage, which refills the two
 * stacks and moves the selection. Only showStage changes, never the plan.
 */
using Musette.Game.Club;
using Musette.Game.Look;

namespace Musette.Game.Season;

/// <summary>The race and its stages. Leafing through them changes nothing.</summary>
sealed class RouteStep(RoadBook book) : WizardStep(book, T("txtRoute"))
{
    /// <summary>
    /// Kept across stages and refilled by ShowStage, so that leafing needs no new Build.
    /// </summary>
    readonly Stack profile = new Stack().Grow(), marks = new Stack().Grow();
    List<Pressable> stageTiles = [];
    int showStage;

    FullRaceItem Race => Plan.fullRace;

    protected override Widget Build()
    {
        // A one-day race gets an empty list: the card then has neither line nor tiles, and the
        // loop in ShowStage has nothing to mark.
        stageTiles = Race.Stages > 1 ? [.. Enumerable.Range(1, Race.Stages).Select(Book.Page).Select(StageTile)] : [];
        var page = RoadBook.Spread(
            new Card(12, profile, stageTiles.Count > 0 ? new Hairline() : null, stageTiles.Count > 0 ? new Row(4, stageTiles) : null),
            RaceInfo(),
            new Card(4, Blocks.Heading(T("txtAlongTheRoad")), marks).Pad(16, 12, 16, 8));
        // Comes after the tiles are made, because it also selects today's.
        ShowStage(Plan.todayStage);
        return page;
    }

    /// <summary>
    /// Neither this nor NextStage checks the range. They rely on StageHead, which disables the
    /// arrow at the first or last stage and makes none for a one-day race.
    /// </summary>
    void PrevStage() => ShowStage(showStage - 1);

    void NextStage() => ShowStage(showStage + 1);

    void ShowStage(int stage)
    {
        var page = Book.Page(showStage = stage);
        profile.Fill(new Column(8, StageHead(page), new ProfileGraph().DrawProfile(page.Road).Grow()));
        marks.Fill(page.AlongTheRoad());
        // Index counts from 0 and stages from 1: the tile at 2 belongs to stage 3.
        foreach (var (before, tile) in stageTiles.Index())
            tile.IsSelected = before + 1 == stage;
    }

    Row StageHead(StagePage page)
    {
        Button? Arrow(string name, string icon, Key key, Action turn, bool leadsOn) => Race.Stages > 1
            ? new Button("", turn, icon: icon) { Name = name, CountsEveryClick = true }.OnKey(key).EnabledIf(leadsOn)
            : null;
        // The day is counted from today by the distance between stages. If today is day 100 and
        // stage 5, stage 7 falls on day 102 and stage 3 on day 98.
        var day = page.Stage == Plan.todayStage ? T("txtToday") : T("txtDayNumber", Plan.currentDay + page.Stage - Plan.todayStage);
        // Null facts are dropped before joining, so a one-day race leaves no stray separator.
        string?[] facts = [Race.Stages > 1 ? T("txtStageOf", page.Stage, Race.Stages) : null, day, Signs.StageTypeName(page.Type)];
        return new Row(12,
            Signs.StageType(page.Type, 44),
            new Column(0,
                new Label(page.Towns, Styles.Title).Squeezed(),
                new Label(string.Join("  ·  ", facts.OfType<string>()), Styles.Text, Colours.Ink2)).Grow(),
            new Label(page.Length, Styles.Display.Sized(42)).Pad(8, 0),
            Arrow("PrevStage", "chevron-left", Key.Left, PrevStage, page.Stage > 1),
            Arrow("NextStage", "chevron-right", Key.Right, NextStage, page.Stage < Race.Stages)).Named("StageHead");
    }

    Pressable StageTile(StagePage page)
    {
        // Yellow marks today's stage, ink the earlier ones and the pale colour those still to
        // come.
        var cap = page.Stage == Plan.todayStage ? Colours.Yellow : page.Stage < Plan.todayStage ? Colours.Ink : Colours.LineStrong;
        var content = new Column(4,
            new Row(8, new Stone(N(page.Stage), cap, 24), Signs.StageType(page.Type, 22)) { Justify = Align.Centre },
            new Label(page.Length, Styles.Head, Colours.Ink2).Centred());
        return new Pressable(() => ShowStage(page.Stage), content.Grow()) { Radius = 6 }.Named($"Stage{N(page.Stage)}").Pad(2, 8).Grow();
    }

    Card RaceInfo() => new Card(4,
        Blocks.Heading(Race.Stages > 1 ? T("txtStageRace") : T("txtOneDayRace")),
        Blocks.Ruled(
            Values.Fact(T("txtDate"), SeasonRibbon.Dates(Race)),
            Values.Fact(T("txtRaceSuits"), Signs.RaceStyleName(Race.RaceStyle)),
            new Row(12, Signs.StageCounts(Race).Prepend<Widget>(
                new Label(T("txtStages"), Styles.Body, Colours.Ink2).Squeezed().Grow())).High(30)))
        .Pad(16, 12, 16, 8);
}
