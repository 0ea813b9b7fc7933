using Musette.Game.Hub;

namespace Musette.Game.Club;

/// <summary>Scouting, camp and research: how far each has come, or that none is running.</summary>
sealed class JobsCard : Card
{
    // A scout's mission, and research by an average mechanic. A better one's bar starts partly full.
    const float JobDays = 10;

    readonly ManagerControl hub;

    public JobsCard(ManagerControl hub, ClubSurvey club) : base(4)
    {
        this.hub = hub;
        var lines = new Column(0, ProgresoOjeador(club).Concat(ProgresoStage(club)).Concat(Research(club)));
        this.Pad(8, 12, 8, 6).Fill(new Label(T("txtUnderWay"), Styles.Heading).Pad(8, 0), new ScrollView(lines).Grow());
    }

    /// <summary>How far the scout's mission has come.</summary>
    IEnumerable<Widget> ProgresoOjeador(ClubSurvey club) => club.ScoutOnMission is { } scout
        ? [Running(Window.Scouting, $"{T("txtScouting")} · {scout.FullName}", scout.StatusDays, JobDays)]
        : [Idle(Window.Scouting, T(club.HasScout ? "txtIdleScouting" : "txtScoutNeeded"))];

    /// <summary>How far the training camp has come.</summary>
    IEnumerable<Widget> ProgresoStage(ClubSurvey club) => club.Camp is { CodigoStage: > 0 } camp
        ? [Running(Window.Camps, T("txt" + club.CampName), camp.NumeroDias, camp.DiaFin - camp.DiaInicio)]
        : [Idle(Window.Camps, T("txtIdleCamp"))];

    IEnumerable<Widget> Research(ClubSurvey club) => club.BikesInResearch
        .Select(Widget (bike) => Running(Window.Material, bike.Name, bike.DaysLeft, JobDays))
        .DefaultIfEmpty(Idle(Window.Material, T("txtIdleResearch")));

    Pressable Running(Window window, string what, int daysLeft, float days) => Line(window, 1 - daysLeft / Math.Max(1, days),
        new Label(what).Squeezed().Grow(), new Label(T("txtDaysShort", daysLeft), Styles.Heading.Sized(15))).Named($"Job{window}");

    Pressable Idle(Window window, string text) =>
        Line(window, 0, new Label(text, Styles.Body, Colours.Ink3).Squeezed().Grow(), new Icon("chevron-right", 14, Colours.Blue));

    Pressable Line(Window window, float done, Widget what, Widget end)
    {
        var caption = new Row(8, new Icon(HubWindows.Of(window).Entry!.Icon, 16, Colours.Ink2), what, end);
        return new Pressable(() => hub.Open(window), new Column(5, caption, new Bar(done)).Grow()) { Radius = 4 }.High(44).Pad(8, 0);
    }
}
