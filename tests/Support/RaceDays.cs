/*
 * Enters computer clubs in a race and decides its stages in order: RunRace calls EnterClubs, which
 * resets riders and clock before EnterAsComputerClubs registers each club's line-up and roles.
 */
using Musette.Game.Race;

namespace Musette.Tests.Support;

/// <summary>Races decided in the background, without the days between them.</summary>
public static class RaceDays
{
    const int Clubs = 16, Slot = 1;

    /// <summary>Lines up sixteen clubs from <paramref name="firstClub"/> on, whatever race their riders were at.</summary>
    public static void EnterClubs(this SQLiteControl store, FullRaceItem race, int firstClub) => store.Together(store.Db, () =>
    {
        // Covers the whole Rider table, not just the clubs lined up here.
        store.EjecutarNonQuery(store.Db, "UPDATE Rider SET Status = 0 WHERE Status <> 0");
        store.EjecutarNonQuery(
            store.Db, "UPDATE catalogue.GameData SET Season = 1, Day = @StartDate WHERE Code = @Slot", new { race.StartDate, Slot });
        // Range takes a start and a count, so firstClub 17 enters clubs 17 to 32.
        store.EnterAsComputerClubs(race, Enumerable.Range(firstClub, Clubs));
    });

    /// <summary>
    /// The season goes into both registrations, so callers past season 1 must pass theirs.
    /// </summary>
    public static void EnterAsComputerClubs(this SQLiteControl store, FullRaceItem race, IEnumerable<int> clubs, int season = 1)
    {
        foreach (var club in clubs)
        {
            var lineUp = store.GetRidersToRace(store.Db, club, race.RaceCode);
            // The first element of each entry is the rider's code; the roles below need the full
            // entries.
            var codes = lineUp.ConvertAll(rider => rider[0]);
            store.PreRegisterInRace(store.Db, club, race.Category, season, race.RaceCode);
            store.RegisterInRace1(store.Db, club, season, race.RaceCode, EncodeRiders(codes), codes);
            store.AsignarRolACarrera(store.Db, club, lineUp, race.RaceCode, race.Category, race.Stages, race.RaceStyle);
        }
        store.FlushDayBatch();
    }

    /// <summary>
    /// With stages at 3 it decides stages 1, 2 and 3; with 0 it only enters the clubs.
    /// </summary>
    public static void RunRace(this SQLiteControl store, FullRaceItem race, int stages, int firstClub = 1)
    {
        store.EnterClubs(race, firstClub);
        for (var stage = 1; stage <= stages; stage++)
            new MegaSimulator(store, store.Dice).Decide(Slot, store.PlayerTeamCode(store.Db), race.RaceCode, stage);
    }
}
