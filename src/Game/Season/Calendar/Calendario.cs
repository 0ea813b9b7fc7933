using Musette.Game.Hub;

namespace Musette.Game.Season;

/// <summary>The season's 72 days with every race, and beside them the race that the player points at.</summary>
public sealed class Calendario(ManagerControl hub) : HubScreen(hub)
{
    readonly Stack grid = new Stack().Grow(), infoPanel = new Stack().Wide(340);
    List<FullRaceItem> Races = [];
    int currentRace, currentStage;

    public override void Refresh()
    {
        GetCalendar();
        var legend = new Row(16, RaceLook.Legend.Select(look => new Row(6,
            new Drawing((painter, box) => look.Paint(painter, box, iconAt: box.MidX)).Sized(22, 16),
            new Label(T(look.TextKey), Styles.Small, Colours.Ink2)))).Pad(CalendarGrid.LaneLabels, 0, 0, 0).High(20);
        Fill(new Row(16, new Card(6, grid, legend).Pad(8, 12, 12, 8).Grow(), infoPanel).Grow());
        if (currentRace == 0)
            Point(Suggested(), stage: null);
        else
            GetRaceData(currentRace, currentStage);
    }

    /// <summary>Asks for a place in a race. A request that could not be stored is reported, and answers false.</summary>
    internal static bool solicitarCarreraDesdePanel(SQLiteControl store, int race)
    {
        try
        {
            store.solicitarCarrera(store.Db, race);
            return true;
        }
        catch (Exception failure)
        {
            store.Log.Write($"Error al solicitar la carrera: {failure.Message}");
            Notices.Bad(Explain(failure));
            return false;
        }
    }

    // Left and right turn the stages; up and down go from race to race.
    protected override bool OnShortcut(KeyPress press)
    {
        if (press.Key is not (Key.Up or Key.Down))
            return false;
        if (Races.ElementAtOrDefault(Races.FindIndex(race => race.RaceCode == currentRace) + press.Rows) is { } next)
            Point(next, stage: null);
        return true;
    }

    void GetCalendar()
    {
        Races = [.. Store.GetRaces(Db).OrderBy(race => race.StartDate).ThenBy(race => race.Category)];
        grid.Fill(new CalendarGrid(Races, Hub, (race, stage) => Point(race, stage)));
    }

    void Point(FullRaceItem race, int? stage) =>
        GetRaceData(race.RaceCode, stage ?? (Hub.Day <= race.EndDate ? Math.Max(1, race.StageOn(Hub.Day)) : race.Stages));

    void GetRaceData(int race, int stage)
    {
        currentRace = race;
        currentStage = stage;
        grid.Find<CalendarGrid>()!.Selected = race;
        var outlook = new EntryOutlook(Hub, Races, Races.Single(known => known.RaceCode == race));
        infoPanel.Fill(new RaceInformation(Hub, outlook, stage, next => GetRaceData(race, next), solicitarCarrera));
    }

    /// <summary>Asks for a place in the race on show.</summary>
    void solicitarCarrera()
    {
        if (!solicitarCarreraDesdePanel(Store, currentRace))
            return;
        Notices.Good(T("txtEntryRequestedFor", Store.GetRaceName(Db, currentRace)));
        Refresh();
        Hub.ActualizarBarraSuperior();
    }

    // The next race that would have the club, so that a new manager's first request is one that comes true.
    FullRaceItem Suggested() =>
        Races.Find(race => new EntryOutlook(Hub, Races, race) is { CanRequest: true, Refusal: null })
        ?? Races.Find(race => race.EndDate >= Hub.Day)
        ?? Races[^1];
}
