/*
 * Settles race entries in one transaction. For each race that starts tomorrow, the clubs picked
 * with the help of the two division rankings are registered, and a request by the player's club is
 * granted only if that club is among them. The answers must be stored before the closing updates
 * run, since those shut whatever is still open or requested.
 */
namespace Musette.Game.Store;

public sealed partial class SQLiteControl
{
    /// <summary>
    /// On the morning of <paramref name="today"/>: fills the fields of tomorrow's races, answers the player's requests for them,
    /// and marks today's races as started.
    /// </summary>
    public void ActualizarInscripciones(string db, TeamItem clubItem, int today, int game) => Together(db, () =>
    {
        var tomorrow = today + 1;
        var season = GetSeason(game);
        var fields = new RaceFields(DivisionRanking(db, 1), DivisionRanking(db, 2), clubItem, dice);
        foreach (var race in RacesStartingOn(db, tomorrow))
        {
            var requested = EstoyInscrito(db, race.RaceCode);
            var field = fields.Pick(race.Category, requested);
            EnterField(db, race, field, season);
            if (requested)
                AnswerRequest(db, race, accepted: field.Contains(clubItem.TeamCode), today, season);
        }
        // With today at 10, a race of day 11 is closed now unless it was accepted, and the next
        // morning it becomes passed, or running if accepted. A refused request is still in the
        // requested state here, so the first update closes it.
        Run(db, """
            UPDATE Races SET Estado = @Closed WHERE Estado IN (@Open, @Requested) AND StartDate = @tomorrow;
            UPDATE Races SET Estado = @Running WHERE Estado = @Accepted AND StartDate <= @today;
            UPDATE Races SET Estado = @Passed WHERE Estado IN (@Open, @Closed) AND StartDate <= @today;
            """, new
        {
            today,
            tomorrow,
            EntryStates.Open,
            EntryStates.Requested,
            EntryStates.Accepted,
            EntryStates.Closed,
            EntryStates.Passed,
            EntryStates.Running,
        });
    });

    List<int> DivisionRanking(string db, int division) =>
        CargarClasificacion(db, ClubStandings, division).ConvertAll(line => line.TeamCode);

    void EnterField(string db, FullRaceItem race, List<int> field, int season)
    {
        // Read once for the whole field; a picked club without a row in Team would throw at the
        // lookup.
        var divisions = Rows<(int, int)>(db, "SELECT TeamCode, Category FROM Team").ToDictionary();
        foreach (var club in field)
            PreRegisterInRace(db, club, divisions[club], season, race.RaceCode);
    }

    void AnswerRequest(string db, FullRaceItem race, bool accepted, int today, int season)
    {
        var manager = GetNombreManager(db)[0];
        if (!accepted)
        {
            InsertarMensaje(db, "msgTRechazadoEnCarrera", "msgCRechazadoEnCarrera", manager, today, season, race.Name);
            return;
        }
        // Matches by category and start date, not by race code, so requested races that share both
        // are accepted together.
        Run(db, "UPDATE Races SET Estado = @Accepted WHERE Estado = @Requested AND Category = @Category AND StartDate = @StartDate",
            new { race.Category, race.StartDate, EntryStates.Requested, EntryStates.Accepted });
        var stay = GastoEstancia(db, race.Category, race.RaceCode);
        InsertarMensaje(db, "msgTAceptadoEnCarrera", "msgCAceptadoEnCarrera", manager, today, season, race.Name, stay);
    }
}
