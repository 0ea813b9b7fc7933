/*
 * Builds what the player reads before the start: the stage with its profile and reading help on
 * the left, the teams on the right. Everything is filled in once by the constructor; the panel is
 * no IRacePanel and isn't refreshed with the others. The start button runs the action handed in by
 * RaceScreen, which closes this panel, opens the race panels and starts the race after a short
 * delay. Leaving goes through the screen's PopUpExit, which asks first.
 */
using Musette.Game.Avatars;
using Musette.Game.Look;
using Musette.Game.Race;

namespace Musette.Game.Broadcast;

/// <summary>On the start line: today's road, how to read the riders' bars, and who is racing. Closing it starts the race.</summary>
sealed class RaceInfoPanel : Panel
{
    /// <summary>
    /// Both cards are centred vertically and pinned to opposite sides, which keeps the middle of
    /// the view free.
    /// </summary>
    public RaceInfoPanel(RaceScreen screen, Action start) => this.Pad(12).Fill(
        Stage(screen, start).Pinned(Align.Start, Align.Centre),
        Teams(screen).Pinned(Align.End, Align.Centre));

    static Card Stage(RaceScreen screen, Action start)
    {
        var field = screen.Race.Field;
        // The first and last points name the start and finish towns, so the road must not be
        // empty.
        var road = field.stageData;
        // The legend is made from RiderTile.Readings, the same list by which the tiles are
        // described, so a new reading shows up here unasked. Caveats yields null where the rules
        // use strategy.
        return new Card(10,
            new Row(8, RaceTitle.StageLine(field).Grow(), new Label(T("txtDayNumber", field.currentDay), Styles.Body, Colours.Ink2)),
            new Column(2,
                new Label(field.fullRace.Name, Styles.Title).Squeezed(),
                new Row(8,
                    Signs.StageType(field.currentStageType),
                    new Label($"{road[0].Name} – {road[^1].Name}", Styles.Strong).Squeezed().Grow(),
                    new Label(InKm(field.stageBasic.Length), Styles.Number))),
            new ProfileGraph(ProfileSize.Medium).DrawProfile(road).High(168),
            new Hairline(),
            new Column(8, RiderTile.Readings.Select(reading => new Row(10,
                new Icon(reading.Icon, 18) { Filled = true },
                new Column(0, new Label(T(reading.Name), Styles.Strong), Blocks.Paragraph(T(reading.Help))).Grow()))),
            Caveats(field.Rules),
            new Row(12,
                new Button(T("txtLeave"), screen.PopUpExit).Large().Named("LeaveStart"),
                new Button(T("txtStartRace"), start, ButtonKind.Primary).Large().Onward().OnKey(Key.Enter).Named("StartRace").Grow())
                .Pad(0, 6, 0, 2)).Floating().Wide(400);
    }

    /// <summary>What does not count in this race as it does in the career's.</summary>
    static Row? Caveats(RaceRules rules) => rules.UsesStrategy ? null : new Row(10,
        new Icon("info-circle", 18),
        new Column(4,
            Blocks.Paragraph(T("txtPreparationIdle")),
            rules.StoresResultOnly ? Blocks.Paragraph(T("txtOnlyResultStored")) : null).Grow()).Pad(8).On(Colours.Well, 6);

    static Card Teams(RaceScreen screen)
    {
        var race = screen.Race;
        var wardrobe = screen.Wardrobe;
        // Strongest teams come first; those of equal level keep their order from teamList, as the
        // sort is stable.
        var rows = race.Field.teamList.OrderByDescending(team => team.Level).Select(team => new Row(8,
            new JerseyBadge(wardrobe.KitOf(team.TeamCode), 22),
            new Gauge(new Row(8, Signs.Flag(team.Country), new Label(team.Abb, Styles.Value).Wide(36))).Show(team.Level).Grow())
            .High(29).Pad(8, 0).On(wardrobe.GroundOf(team.TeamCode), 4).Tip(team.Name));
        // The number in the heading counts riders, not the teams listed below it.
        return new Card(6,
            Blocks.Heading(T("txtClubs"), new Icon("users", 16, Colours.Ink2), new Label(N(race.raceRiders.Count), Styles.Value)).Pad(8, 0),
            new ScrollView(new Column(0, rows)).Grow()).Floating().Wide(240).Pad(8, 14);
    }
}
