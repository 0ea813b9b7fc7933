using Musette.Game.Race;
using static Musette.Game.Broadcast.RaceSigns;

namespace Musette.Game.Broadcast;

/// <summary>Covers the 3D view while another road is built, and says where the camera is going.</summary>
sealed class SwitchingPanel : Panel
{
    readonly Label title = new Label("", Styles.Title, Colours.Card).Centred();
    readonly Label place = new Label("", Styles.Number, Colours.Card).Centred();

    public SwitchingPanel()
    {
        Name = "switchingPanel";
        this.On(Colours.Ink).Fill(new Column(4, title, place).Pinned(Align.Centre, Align.Centre));
    }

    public override bool IgnoresInput => true;

    public void Cover(WatchedRace race)
    {
        var group = race.GroupOf(race.rider3D);
        var point = race.scenario.Choice?.Point.Place;
        title.Text = point?.Name ?? race.rider3D.Record.ShortName;
        place.Text = $"{GroupText(group.Group)} · {KmText(point?.Km ?? group.LeaderPos / 1000)}";
        OpenAtOnce();
    }

    protected override void Show(float presence) => Opacity = presence;
}

/// <summary>The way out of a zone, once everybody in it is over the line.</summary>
sealed class BackToRaceButton : Panel, IRacePanel
{
    readonly RaceController race;

    public BackToRaceButton(RaceScreen screen, RaceController race)
    {
        this.race = race;
        Fill(new Button(T("txtBackToRace"), () => screen.Do(race.BackToRace), ButtonKind.Primary)
            .Large().Onward().OnKey(Key.Enter).Named("backToRaceButton"));
    }

    public void Refresh() => this.OpenIf(race.CanGoBackToRace);
}
