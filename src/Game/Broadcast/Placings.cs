/*
 * Lists riders by place, at a scoring point along the road and at the finish. PointOverlay and
 * FinishPanel both fill PlaceRow widgets and are refreshed by RaceScreen. The overlay lays out all
 * its places when a new scene begins and fills them as riders pass, whereas the finish list gains
 * a row for each finisher. The overlay stays shut while the finish is shown, so the two never
 * compete for the corner.
 */
using Musette.Game.Look;
using Musette.Game.Race;
using static Musette.Game.Broadcast.RaceSigns;

namespace Musette.Game.Broadcast;

/// <summary>A place at a line, which may still be open or change hands.</summary>
sealed class PlaceRow : Row
{
    readonly Label name = new Label("", Styles.Strong.Sized(14)).Grow(), team = new("", Styles.Head, Colours.Ink3);
    readonly Label[] values;

    /// <param name="widths">Of the columns of numbers at its right end.</param>
    public PlaceRow(int place, params float[] widths) : base(6)
    {
        Name = $"Place{N(place)}";
        // One label per width, so the widths given here decide how many numbers Show can display.
        values = Array.ConvertAll(widths, width => new Label("", Styles.Value).Right().Wide(width));
        var rank = new Label(N(place), Styles.Value, Colours.Ink2).Right().Wide(26).Pad(0, 0, 2, 0);
        this.High(25).Pad(6, 0, 12, 0).Fill([rank, name, team, .. values]);
    }

    public void Show(RaceRiderItem? rider, params string[] numbers)
    {
        (name.Text, team.Text) = rider is null ? ("-", "") : (rider.Record.ShortName, $"({rider.Team.Abb})");
        Tooltip = rider?.Team.Name;
        Ground = rider is { isPlayer: true } ? Colours.Select : Colours.None;
        // Pairs stop at the shorter list: numbers beyond the columns are dropped, and columns
        // without a number keep their former text.
        foreach (var (label, number) in values.Zip(numbers))
            label.Text = number;
    }
}

/// <summary>The scoring places of the point that the player's riders race for, filled as they are taken.</summary>
sealed class PointOverlay(WatchedRace race) : Panel, IRacePanel
{
    /// <summary>Seconds that the places stay once the race for them is over.</summary>
    const float TimeToRead = 5;

    /// <summary>
    /// Kept after the race's own overlay has ended, because the rows are still filled from its
    /// point during the reading time.
    /// </summary>
    SpecialScene? scene;
    List<PlaceRow> rows = [];
    double readBy;

    public void Refresh()
    {
        // A scene that still awaits the player's choice is left out; its places show once it is no
        // longer the one being asked about.
        if (race.scenario.Overlay is { } running && running != race.scenario.Choice)
        {
            if (running != scene)
                Build(scene = running);
            // Pushed ahead at each refresh while the scene runs. If the last such refresh is at
            // 100 seconds, the panel closes with the first refresh from 105 on.
            readBy = App.Clock.Time + TimeToRead;
        }
        // A selected rider's orders need the same corner. The deadline isn't extended for that, so
        // the places may have expired when he is deselected.
        this.OpenIf(App.Clock.Time < readBy && race.Selection is null && !race.ShowsFinish);
        if (!IsOpen || scene?.Point is not { } point)
            return;
        // Places count from 0 here, as PointsFor expects, though the rows are labelled from 1. An
        // untaken place shows a dash but already tells its points.
        foreach (var (place, row) in rows.Index())
            row.Show(point.passedPeople.ElementAtOrDefault(place), $"+{N(point.PointsFor(place))}");
    }

    void Build(SpecialScene contested)
    {
        var point = contested.Point;
        rows = [.. Enumerable.Range(1, point.competitors).Select(place => new PlaceRow(place, 28))];
        Fill(new Card(0, [PointHeader(point, point.Place.Name, contested.Group).Pad(11, 10), new Hairline(), .. rows])
            .Floating().Wide(240).Pad(1, 0, 1, 6));
    }
}

/// <summary>The stage's result as it grows, from when the player's last rider is in until everybody is.</summary>
sealed class FinishPanel : Panel, IRacePanel
{
    /// <summary>
    /// Time, points and mountain points, in the order of the numbers given to Show. The jerseys in
    /// the head are 24 wide to stand over the last two.
    /// </summary>
    static readonly float[] Widths = [76, 24, 24];

    readonly WatchedRace race;
    readonly Column rows = new();
    readonly Label finishedText = new Label("", Styles.Number).Named(nameof(finishedText));
    readonly Label waiting = new(T("txtWaitingForRiders"), Styles.Small, Colours.Ink2);

    public FinishPanel(WatchedRace race)
    {
        this.race = race;
        static Stack Head(Jersey jersey, string key) => new Stack(Signs.LeaderJersey(jersey, 18).AlignX(Align.End)).Wide(24).Tip(T(key));
        var head = new Column(2,
            new Row(8, new Icon("flag", 20), new Label(race.points[^1].Place.Name, Styles.ListHeading).Squeezed().Grow(), finishedText),
            new Row(6, waiting.Grow(), Head(Jersey.Points, "txtTablePoints"), Head(Jersey.Mountain, "txtTableMountain")).Pad(0, 0, 6, 0));
        Fill(new Card(0, head.Pad(12, 10, 12, 6), new Hairline(), new ScrollView(rows) { Gutter = 8 }.Grow())
            .Floating().Wide(380).Pad(1, 0, 1, 6));
    }

    public void Refresh()
    {
        this.OpenIf(race.ShowsFinish);
        if (!IsOpen)
            return;
        finishedText.Text = $"{N(race.finishedRiders.Count)} / {N(race.raceRiders.Count)}";
        if (race.raceStatus == RaceStatus.Finished)
        {
            finishedText.Colour = Colours.Green;
            // The confirmation appears only if the result was stored; otherwise the waiting text
            // is merely cleared.
            waiting.Text = race.ResultStored ? T("txtRaceFinished") : "";
        }
        foreach (var (place, rider) in race.finishedRiders.Index())
        {
            // Rows follow the finishing order and are made on demand: with 12 rows and 14
            // finishers, places 13 and 14 are added. Earlier rows are written again as well, so
            // points that change later still show.
            var row = (PlaceRow?)rows.Children.ElementAtOrDefault(place) ?? rows.Add(new PlaceRow(place + 1, Widths));
            row.Show(rider, race.FinishTimeText(place), N(rider.Points), N(rider.MountainPoints));
        }
    }
}
