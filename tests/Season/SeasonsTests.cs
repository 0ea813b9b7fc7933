using Musette.Game.Career;
using Musette.Game.Season;

namespace Musette.Tests.Season;

/// <summary>The league lives on by itself.</summary>
public sealed class SeasonsTests
{
    const int Seasons = 3;
    const string InComputerClubs = "FROM Rider JOIN Team USING (TeamCode) WHERE Player = 0";

    [Theory]
    [InlineData(CareerStart.MensWorld)]
    [InlineData(CareerStart.WomensWorld)]
    public void Seasons_pass_without_the_player(int world)
    {
        using var career = new IdleCareer(world);
        var rating = career.Number($"SELECT avg(Average) {InComputerClubs}");

        for (var season = 1; season <= Seasons; season++)
        {
            var cash = career.Store.Cash(career.Db) - Movements(career);
            while (career.Days.Day < PasoDia.LastDay)
            {
                career.PassDays();
                Assert.All(career.Rows<int>($"SELECT count(*) {InComputerClubs} GROUP BY TeamCode"), size => Assert.InRange(size, 20, 30));
            }
            career.Days.SimularCarrerasNoDisputadas();
            Assert.Equal(cash + Movements(career), career.Store.Cash(career.Db));
            EveryStageWasDecidedOnceWithEveryStarter(career);
            Assert.InRange(career.Number("SELECT max(StageWins) FROM Rider"), 1, 40);

            career.PassDays();

            Assert.Equal((season + 1, 1), (career.Clock.Season, career.Clock.Day));
            Assert.Equal(0, career.Number("SELECT count(*) FROM Rider WHERE Morale NOT BETWEEN 0 AND 100"));
            Assert.Equal(0, career.Number("SELECT count(*) FROM RiderContract WHERE Seasons < 0"));
            Assert.Equal([18, 22], career.Rows<int>("SELECT count(*) FROM Team GROUP BY Category ORDER BY Category"));
            Assert.Equal(40, career.Number("SELECT count(*) FROM TeamHistorico WHERE Season = @season", new { season }));
            Assert.InRange(career.Number($"SELECT avg(Average) {InComputerClubs}"), rating - 6, rating + 6);
            Assert.InRange(career.Number($"SELECT avg(Age) {InComputerClubs}"), 25, 31);
        }
        Assert.Empty(career.Log.Errors);
    }

    static int Movements(IdleCareer career) => (int)career.Number("SELECT sum(Temporada) FROM Finanzas WHERE Indice < 16");

    static void EveryStageWasDecidedOnceWithEveryStarter(IdleCareer career)
    {
        foreach (var race in career.Store.GetRaces(career.Db))
        {
            var starters = career.Store.ObtenerCorredoresCarrera(career.Db, race.RaceCode, career.Clock.Season).Order().ToList();
            var results = career.Store.GetRaceClasification(career.Db, race.RaceCode);
            Assert.InRange(starters.Count, 100, 128);
            Assert.Equal(Enumerable.Range(1, race.Stages), results.Select(result => result.Stage).Order());
            Assert.All(results, result => Assert.Equal(starters, ResultText.Parse(result.Result).Select(rider => rider.RiderCode).Order()));
        }
    }
}
