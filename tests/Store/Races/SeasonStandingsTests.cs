/*
 * Pins down how the store ranks clubs and riders, moves clubs between two divisions and closes a
 * season. The tests write counters into Team or Rider with SQL, call the store and compare what
 * comes back. The expected lists rest on 40 clubs, 1 to 18 in division 1 and the others in
 * division 2. Closing has an order: history is drawn from counters and results before the resets
 * wipe them.
 */
namespace Musette.Tests.Store;

public sealed class SeasonStandingsTests : RaceFixture
{
    [Fact]
    public void Clubs_rank_by_points_then_wins_then_level()
    {
        // One club per criterion shows their order: 5 points beat a race win, which beats four
        // stage wins, which beat a high level. Clubs 1 and 2, left untouched, follow by code.
        Test.Run("""
            UPDATE Team SET Points = 5 WHERE TeamCode = 30;
            UPDATE Team SET RaceWins = 1 WHERE TeamCode = 9;
            UPDATE Team SET StageWins = 4 WHERE TeamCode = 8;
            UPDATE Team SET Level = 99 WHERE TeamCode = 7;
            """);

        var both = Store.CargarClasificacion(Db, ClubStandings, BothDivisions);

        Assert.Equal([30, 9, 8, 7, 1, 2], both.Take(6).Select(line => line.TeamCode));
        Assert.Equal(Numbers("1-40"), both.Select(line => line.Posicion));
        Assert.Equal(Numbers("30 19-29 31-40"), Store.CargarClasificacion(Db, ClubStandings, 2).Select(line => line.TeamCode));
    }

    [Fact]
    public void The_players_riders_follow_the_top_twenty_at_their_true_positions()
    {
        Manage(2);
        // Rider 1 belongs to a division 2 club and drops out, so rider n stands at position n - 1.
        // Rider 3 of club 2 is already in the top twenty and is not repeated; rider 28 is added at
        // position 27.
        Array.ForEach(Numbers("1-30"), rider => AddRider(rider, club: rider switch { 1 => 25, 3 or 28 => 2, _ => 1 }));
        Test.Run("UPDATE Rider SET Points = 100 - RiderCode");

        var lines = Store.CargarClasificacion(Db, RiderStandings, 1);

        Assert.Equal(Numbers("2-21 28"), lines.Select(line => line.RiderCode));
        Assert.Equivalent(new { Posicion = 27, Nombre = "T. Lee", TeamName = "C2", Points = 72 }, lines[^1]);
    }

    [Fact]
    public void Four_clubs_go_up_and_four_others_down()
    {
        Test.Run("UPDATE Team SET Points = iif(Category = 1, 500 - TeamCode, TeamCode)");
        // Clubs 20 and 37 now tie on 37 points for the last place up, and 20, with a stage to its
        // name, takes it. Clubs 15 to 18 hold the fewest points above and go down.
        Test.Run("UPDATE Team SET Points = 37, Stages = 1 WHERE TeamCode = 20");

        Store.AscensosYDescensosEquipos(Db);

        Assert.Equal(Numbers("1-14 20 38-40"), Test.Rows<int>("SELECT TeamCode FROM Team WHERE Category = 1"));
        Assert.Equal(40, Store.GetClubData(Db, 40).Results.Points);
    }

    [Fact]
    public void A_season_is_archived_and_cleared()
    {
        const int Mover = 1, Dismissed = 2, Idle = 3, Unknown = 4;
        AddRace(7);
        AddRider(Mover, club: 5);
        AddRider(Dismissed, club: TeamCodes.Released);
        AddRider(Idle, club: 6);
        AddRider(Unknown, club: TeamCodes.FreePool);
        Store.solicitarCarrera(Db, 7);
        Store.PreRegisterInRace(Db, 2, 1, Season, 7);
        Store.InsertStageResults(Db, 7, 1, Slot, "1-2-100-0-0!2-2-100-0-0");
        // The dismissed rider's latest result is for club 3, so his history names C3. The mover
        // gets C2, for which he raced, not his present club 5; the idle rider has no results and
        // gets his own club.
        Store.InsertStageResults(Db, 7, 2, Slot, "2-3-100-0-0");
        const string Counters = "Races = 9, StageWins = 2, RaceWins = 1, Points = 80, Stages = 20, YoungWins = 1";
        Test.Run($"UPDATE Rider SET {Counters}; UPDATE Team SET {Counters}");

        // The argument is the season about to start; the history is filed under the one before it.
        Store.CrearHistoricoClubyRider(Db, Season + 1);
        Store.ReiniciarInscripciones(Db);
        Store.ReiniciarClasificaciones(Db);

        var past = new { Season, CarrerasDisputadas = 9, VictoriasEtapa = 2, VictoriasCarrera = 1, Puntos = 80 };
        int[] riders = [Mover, Dismissed, Idle];
        var seasons = riders.Select(rider => Assert.Single(Store.ObtenerHistoricoRider(Db, rider))).ToList();
        Assert.All([.. seasons, Assert.Single(Store.ObtenerHistorico(Db, 2))], season => Assert.Equivalent(past, season));
        Assert.Equal(["C2", "C3", "C6"], seasons.Select(season => season.Teamname));
        Assert.Empty(Store.ObtenerHistoricoRider(Db, Unknown));
        Assert.All([.. Test.Rows<ResultsItem>("SELECT * FROM Rider"), .. Test.Rows<ResultsItem>("SELECT * FROM Team")],
            results => Assert.Equivalent(new ResultsItem(), results));
        Assert.Equal(EntryStates.Open, Store.GetRace(Db, 7).Estado);
        Assert.Empty(Store.GetRaceTeamData(Db, 7));
        Assert.Empty(Store.GetRaceClasification(Db, 7));
    }
}
