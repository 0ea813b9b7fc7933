using Musette.Game.Hub;
using Musette.Game.Rules;
using Musette.Game.Season;

namespace Musette.Game.Club;

/// <summary>The club's home: the day, what needs the manager, the standings and the jobs under way.</summary>
public sealed class HomeControl : HubScreen
{
    const float SideWidth = 336, LowerHeight = 180;

    readonly Stack ribbon = new(), standings = new(), checklist = new(), jobs = new();
    readonly DayCard dayCard;

    public HomeControl(ManagerControl hub) : base(hub)
    {
        dayCard = new(hub);
        Fill(
            new Column(12, ribbon, new Row(16, dayCard.Grow(), standings.Wide(SideWidth)) { Items = Align.Stretch }.Grow()).Grow(),
            new Row(16, checklist.Grow(), jobs.Wide(SideWidth)) { Items = Align.Stretch }.High(LowerHeight));
    }

    /// <summary>A rider whose scouting report has not been marked as seen; 0 for none.</summary>
    public int CodigoOjeado => Store.ObtenerOjeoCiclista(Db, ScoutingMark.ReportWaiting).RiderCode;

    public override void Refresh()
    {
        App.Guard(dayCard.Name, dayCard.Refresh);
        MyUpdate();
    }

    /// <summary>Lets the automatics work, then shows how the club stands.</summary>
    public void MyUpdate()
    {
        App.Guard(nameof(Automatics), () => Automatics.Run(Store));
        App.Log.OnFailure("Fallo en Recoger datos", Hub.ActualizarBarraSuperior);
        App.Log.OnFailure("Fallo en Avisos", () => Show(Hub.Survey));
    }

    /// <summary>Marks every scouting report as seen.</summary>
    public void QuitarAvisoScout()
    {
        Store.MarkReportsSeen(Db);
        MyUpdate();
    }

    void Show(ClubSurvey club)
    {
        ribbon.Fill(new SeasonRibbon(club, () => Hub.Open(Window.Calendar)));
        checklist.Fill(new Checklist(Hub, HomeWarnings.Of(club)));
        jobs.Fill(new JobsCard(Hub, club));
        standings.Fill(new HomeStandings(Hub, club));
    }
}
