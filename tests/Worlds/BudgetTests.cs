/*
 * Plays a season's cash flow on a copy of a delivered world, without any racing. Season makes one
 * club the player's, equips it, then for each day fills sponsor slots, books income and costs, and
 * notes the balance. The tests count the days below zero and compare them with
 * DaysInTheRedAllowed.
 */
using Musette.Worlds;

namespace Musette.Tests.Worlds;

/// <summary>A season's money with the delivered wages and sponsors, paid day by day. Merchandise and prizes would come on top.</summary>
public class BudgetTests
{
    const int Days = 72, Slots = 5;
    const int Giant = 1, Middling = 13, Struggler = 39;

    /// <summary>Staff, race stays and a camp or two.</summary>
    const int SundriesADay = 12_000;

    [Theory]
    [InlineData(Delivery.Men, Giant, 3, 8)]
    [InlineData(Delivery.Women, Giant, 3, 8)]
    [InlineData(Delivery.Men, Middling, 0, 2)]
    [InlineData(Delivery.Men, Struggler, 0, 0)]
    public void A_sensible_manager_stays_solvent(string file, int club, int raceWins, int stageWins)
    {
        var cash = Season(file, club, new(raceWins, stageWins));

        // Stays at least one day under the limit, while the luxury test demands at least one day
        // over it; exactly the limit fails both.
        Assert.InRange(cash.Count(balance => balance < 0), 0, DaysInTheRedAllowed - 1);
        Assert.InRange(cash[^1], 0, 8_000_000);
    }

    [Theory]
    [InlineData(Giant, Slots, true)]
    [InlineData(Middling, Slots - 3, true)]
    [InlineData(Struggler, 0, false)]
    public void Luxury_without_wins_or_empty_sponsor_slots_end_in_the_red(int club, int sponsors, bool lavish)
    {
        // The win counts keep their default of zero, so no prizes are paid and offers are valued
        // as for a manager who wins nothing.
        var cash = Season(Delivery.Men, club, new(Sponsors: sponsors, Lavish: lavish));

        Assert.InRange(cash.Count(balance => balance < 0), DaysInTheRedAllowed + 1, Days);
    }

    /// <summary>The cash at the end of each day.</summary>
    static List<int> Season(string file, int club, Manager manager)
    {
        using var world = new TestStore(file);
        var (store, db) = (world.Store, world.Db);
        // Comes before the query for the level, which finds the club by this mark.
        world.Run("UPDATE Team SET Player = 1 WHERE TeamCode = @club", new { club });
        var level = world.Number("SELECT Level FROM Team WHERE Player = 1");
        var tour = world.Number("SELECT RaceCode FROM Races WHERE Category = 1 AND Stages = 5");
        return store.Together(db, () =>
        {
            Equip(store, db, manager.Lavish);
            // Each day builds on the balance that the day before left, so the order matters.
            // ToList runs all the days before Together returns; a lazy sequence would run them
            // afterwards.
            return Enumerable.Range(1, Days).Select(day =>
            {
                FillSponsorSlots(store, db, level, manager);
                store.ActualizarContratoSponsors(db, day, 1);
                store.PagarMaterial(db);
                store.PagarFrentes(db);
                store.PagarCiclistas(db);
                store.RestarPanoja(db, SundriesADay, Cause.StaffWages);
                if (FallsOn(day, manager.RaceWins))
                    store.Premios(db, race: true, win: true, tour);
                if (FallsOn(day, manager.StageWins))
                    store.Premios(db, race: false, win: true, tour);
                return store.Cash(db);
            }).ToList();
        });
    }

    /// <summary>
    /// Spreads wins evenly, each in the middle of its share of the season: 3 wins give shares of 24
    /// days and fall on days 12, 36 and 60. Zero is caught before it divides. The count is exact
    /// for divisors of 72, and above 72 the share would be zero and the remainder would throw.
    /// </summary>
    static bool FallsOn(int day, int winsASeason) => winsASeason > 0 && day % (Days / winsASeason) == Days / winsASeason / 2;

    static void Equip(SQLiteControl store, string db, bool lavish)
    {
        var range = lavish ? 3 : 1;
        store.CerrarTratoPatrocinadorMaterial(db, store.GetPatrocinadoresMaterial(db)[0].CodigoSponsorMaterial, range);
        foreach (var slot in new[] { 1, 2 })
            store.CerrarTratoTransporte(db, slot, range);
    }

    static void FillSponsorSlots(SQLiteControl store, string db, int level, Manager manager)
    {
        // Except reads these once, before the loop signs anything. With 5 sponsors wanted and
        // slots 1 and 3 taken, it leaves 2, 4 and 5.
        var taken = store.CargarPatrocinadoresContratados(db).Select(sponsor => sponsor.TipoPatrocinador);
        foreach (var slot in Enumerable.Range(1, manager.Sponsors).Except(taken))
        {
            // Needs at least one offer for the slot, or the test ends in an exception.
            var best = store.GetPatrocinadores(db, slot).MaxBy(offer => offer.Worth(manager.RaceWins, manager.StageWins))!;
            store.CerrarTratoPatrocinador(db, best.CodigoSponsor, level);
            // Credits the daily amount for the whole TiempoContrato at signing, with the fraction
            // cut off.
            store.SumarPanoja(db, (int)(SponsorDayAmount(best.AportacionInicial, level, slot) * best.TiempoContrato), Cause.Sponsors);
        }
    }

    sealed record Manager(int RaceWins = 0, int StageWins = 0, int Sponsors = Slots, bool Lavish = false);
}
