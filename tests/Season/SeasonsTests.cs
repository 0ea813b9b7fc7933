/*
 * Plays three idle seasons in each of the two worlds, with an Audit on the same store checking the
 * league after each step, and ends by requiring an empty error log.
 */
using Musette.Game.Career;
using Musette.Game.Season;

namespace Musette.Tests.Season;

/// <summary>The league lives on by itself.</summary>
public sealed class SeasonsTests
{
    const int Seasons = 3;

    [Theory]
    [InlineData(CareerStart.MensWorld)]
    [InlineData(CareerStart.WomensWorld)]
    public void Seasons_pass_without_the_player(int world)
    {
        using var career = new IdleCareer(world);
        var audit = new Audit(career.Store);

        for (var season = 1; season <= Seasons; season++)
        {
            while (career.Days.Day < PasoDia.LastDay)
            {
                career.PassDays();
                audit.EveryDay();
            }
            career.Days.SimularCarrerasNoDisputadas();
            audit.LastEvening();

            // The inner loop has stopped at the last day, so this call alone must turn the season
            // and land on day 1.
            career.PassDays();

            Assert.Equal((season + 1, 1), (career.Clock.Season, career.Clock.Day));
            audit.NewSeason();
        }
        Assert.Empty(career.Log.Errors);
    }
}
