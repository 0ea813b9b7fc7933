/*
 * Lets a ComputerManager play three full seasons and checks the game's books and screens on each
 * evening. Begin, supplied by the nested classes, opens the career; then each day runs as work,
 * audit, checks and night, with a review on the last evening of a season. The checks read the hub
 * and the database side by side, so a figure that is stored correctly but shown wrongly also
 * fails.
 */
using System.Globalization;
using Musette.Game.Career;
using Musette.Game.Club;
using Musette.Game.Common;
using Musette.Game.Hub;
using Musette.Game.Rules;
using Musette.Game.Season;
using Musette.Tests.Season;

namespace Musette.Tests.Career;

/// <summary>Whole careers from the title screen on. A class for each, so that they run side by side.</summary>
public abstract class SelfPlayingTests(ITestOutputHelper output)
{
    /// <summary>
    /// The finance page is compared in the second season, when the club has a finished one behind
    /// it and opens with carried-over cash.
    /// </summary>
    const int Seasons = 3, AuditedSeason = 2, FewestStagesASeason = 40;

    [Fact]
    public void A_sensible_manager_gets_through_three_seasons()
    {
        using var game = new TestGame().Start();
        var manager = new ComputerManager(game);
        Begin(game, manager);
        // The audit is made after Begin, when the career it follows is open.
        var audit = new Audit(game.Store);

        for (var season = 1; season <= Seasons; season++)
        {
            // StagesRidden counts over the whole career, so the difference gives the stages of
            // this season.
            var riddenBefore = manager.StagesRidden;
            for (var day = 1; day <= PasoDia.LastDay; day++)
            {
                manager.WorkUntilEvening();
                audit.EveryDay();
                Assert.InRange(manager.Hub.Survey.Riders, ComputerManager.FewestRiders, SquadLimit);
                Assert.InRange(manager.Hub.Survey.Cash, 0, int.MaxValue);
                TheHomeTellsTheTruth(game, manager.Hub);
                if (season == AuditedSeason)
                    TheFinancesAddUp(game, audit.OpeningCash);
                if (day == PasoDia.LastDay)
                {
                    // The review has to come before the night, which carries the game into the
                    // next season, as the check after the loop confirms.
                    audit.LastEvening();
                    Review(manager.Hub, manager.StagesRidden - riddenBefore);
                }
                // The balance is evaluated before the call, while the night is passed as a method
                // to run inside it. The audit can so compare the forecast with what the night
                // really changed.
                audit.EveryNight(manager.Hub.Survey.DailyBalance, manager.PassTheNight);
            }
            Assert.Equal(season + 1, manager.Hub.Season);
            audit.NewSeason();
        }
        // A count of nought would mean that three seasons went by without that part of the game
        // being used.
        Assert.DoesNotContain(0, new[] { manager.Camps, manager.Renewals, manager.Signings, manager.Promotions, manager.Dismissals });
    }

    /// <summary>
    /// Must leave the career open in the hub, since the day loop starts there at once.
    /// </summary>
    protected abstract void Begin(TestGame game, ComputerManager manager);

    // The player's squad is his own affair: nobody fills it up, but he is told when it is short.
    static void TheHomeTellsTheTruth(TestGame game, ManagerControl hub)
    {
        var riders = game.Store.GetRiderData(hub.Db, hub.TeamCode, free: false).Count;
        Assert.True(game.Has(Salaries.ParseDinero(game.Store.Cash(hub.Db))), "The cash on show is not the cash in the bank");
        // The two sides must agree in both directions: a missing warning fails, and so does one
        // shown for a full squad.
        Assert.Equal(riders < ClubSurvey.FullSquad, game.Has(Words.T("txtWarnRiders", riders)));
    }

    static void TheFinancesAddUp(TestGame game, int openingCash)
    {
        // Tooltips have the figures to the last coin.
        static long Exact(Widget figure) => long.Parse(figure.Tooltip!.Replace(".", ""), CultureInfo.InvariantCulture);
        // Finds a statement line by its name, which may be a string such as "Opening" or a Cause
        // value.
        long Line(object name) => Exact(game.Find($"Statement/{name}/Season"));

        game.Press("IndexFinances");
        // The figure itself may carry no tooltip, so the search climbs to the nearest widget that
        // does.
        var cash = Exact(game.Find("BarCash").SelfAndAncestors().OfType<Widget>().First(widget => widget.Tooltip is not null));
        Assert.Equal((openingCash, cash), (Line("Opening"), Line("Closing")));
        // Expenses are shown as negative figures, so they are added: 1,000 with an income of 300
        // and expenses of -200 closes at 1,100.
        Assert.Equal(cash, openingCash + Line("Income") + Line("Expenses"));
        // The same closing cash is reached again from the single causes, so a cause missing from
        // both the page's totals and its lines can't hide. It relies on the enum listing the
        // causes of a statement before Cash.
        Assert.Equal(cash, openingCash + Enum.GetValues<Cause>().Where(cause => cause < Cause.Cash).Sum(cause => Line(cause)));
        game.Press("Back");
    }

    void Review(ManagerControl hub, int stagesRidden)
    {
        var (club, results) = (hub.Survey, hub.sqLite.GetClubData(hub.Db, hub.TeamCode).Results);
        var ledger = hub.sqLite.ObtenerFinanzas(hub.Db).ToDictionary(row => (Cause)row.Index, row => row.Temporada);
        // Income is the sum of the causes that stand before Bought in the enum, so a new cause has
        // to be placed on the right side of it.
        var income = ledger.Where(row => row.Key < Cause.Bought).Sum(row => row.Value);
        // IndexOf counts from 0, hence the added 1, and wages are stored as negative sums, hence
        // the minus sign.
        output.WriteLine($"Season {hub.Season}: place {club.Division.IndexOf(club.OwnStanding!) + 1} in division {hub.clubItem.Category}, "
            + $"{results.Points} points, {results.RaceWins} races and {results.StageWins} stages won, "
            + $"{club.Riders} riders, level {hub.clubItem.Level}, wages {-ledger[Cause.RiderWages]}, income {income}, cash {club.Cash}");
        Assert.Equal(0, ledger[Cause.Bought]);
        Assert.InRange(stagesRidden, FewestStagesASeason, int.MaxValue);
        // With a full squad and the best bikes, a season without a point would be the game's fault.
        if (hub.Season == 1)
            Assert.InRange(results.Points, 1, int.MaxValue);
    }

    public sealed class FirstDivisionMen(ITestOutputHelper output) : SelfPlayingTests(output)
    {
        const int MiddlingClub = 13;

        protected override void Begin(TestGame game, ComputerManager manager)
        {
            // The manager's level is raised before the takeover, because a lower one leaves the
            // first division closed.
            game.Store.EjecutarNonQuery(
                game.Store.mainDBPath,
                "UPDATE catalogue.UserData SET Level = @LevelForFirstDivision",
                new { ClubOffers.LevelForFirstDivision });
            manager.TakeOver(CareerStart.MensWorld, MiddlingClub);
        }
    }

    public sealed class FoundedWomen(ITestOutputHelper output) : SelfPlayingTests(output)
    {
        protected override void Begin(TestGame game, ComputerManager manager) => manager.FoundClub(CareerStart.WomensWorld);
    }
}
