using Musette.Game.Hub;

namespace Musette.Game.Season;

/// <summary>The home's large card: what the day holds next, and the one button that moves it on.</summary>
public sealed partial class DayCard : Card
{
    readonly ManagerControl hub;
    readonly PasoDia pasodia;
    readonly Button ProximoEstado;
    readonly Stack title = new(), facts = new(), picture = new();

    public DayCard(ManagerControl hub) : base(8)
    {
        this.hub = hub;
        pasodia = new(hub.sqLite, hub.UserData);
        ProximoEstado = new Button(T("txtPassDay"), Press, ButtonKind.Primary).Large().Onward().Named("DayButton").OnKey(Key.Enter);
        this.Pad(20, 16, 20, 8).Fill(new Row(16, title.Grow(), ProximoEstado), facts.High(20), picture.Grow());
    }

    public DayStop Stop => pasodia.Stop;

    /// <summary>Takes the day up where it stands.</summary>
    public void Refresh() => Move(pasodia.CargarActual);

    void Press()
    {
        if (!App.IsLoading && ProximoEstado.IsEnabled)
            GoOn();
    }

    void GoOn()
    {
        if (pasodia.SeasonChangesNext)
        {
            ChangeSeason();
            return;
        }
        Move(pasodia.siguienteEstado);
        Answer();
    }

    /// <summary>The longest work of the year: the card says so before it begins.</summary>
    void ChangeSeason()
    {
        ProximoEstado.Enabled = false;
        ShowSeasonChange();
        After(Motion.Tab, () =>
        {
            ProximoEstado.Enabled = true;
            Move(pasodia.siguienteEstado);
            Answer();
        });
    }

    void Move(Func<DayStop> move)
    {
        try
        {
            move();
        }
        catch
        {
            App.Log.Try(Name, Show);
            throw;
        }
        if (pasodia.DayChanged)
        {
            hub.ReloadRaceScene();
            return;
        }
        hub.ReadClock();
        Show();
        if (pasodia.Decided is not var (race, stage))
            return;

        // The club's own stages are decided here only when they were broken off.
        var note = pasodia.Descalificado(race.RaceCode) ? null : T("txtStageBrokenOff");
        ResultPanel.Open(race.RaceCode, stage, closed: () => hub.Open(Window.Home), note);
    }

    /// <summary>What a press brings up besides the card's new face.</summary>
    void Answer()
    {
        switch (pasodia.Stop)
        {
            case DayStop.Launch { Today: var (race, stage) }:
                hub.StartSelectedGame(race.RaceCode, stage);
                break;
            case DayStop.NotReady notReady:
                hub.ShowRaceBlockPanel(notReady, withdraw: () => Move(pasodia.Renunciar));
                break;
            case DayStop.EntriesClosing closing:
                hub.OpenUltimoDiaInscripcion(closing.Races, passDay: GoOn);
                break;
            case DayStop.InTheRed overdrawn:
                hub.ShowNegativoBlockPanel(overdrawn.Days);
                break;
        }
    }
}
