/*
 * Drives the transfer market through the game's own screen: its filters, the shortlist and the
 * reserve list, then the signings that join when the season turns. The tests change riders in the
 * database first, open the page with IndexMarket, and compare what the table shows with what the
 * store holds. Listed is the shared view of that table. The last test uses a career of its own
 * with its own store, so nothing in it touches Game or Db.
 */
using Musette.Game.Club;

namespace Musette.Tests.Club;

public sealed class MarketScreenTests : RiderTest
{
    /// <summary>
    /// Looks the table up again on each use, so it follows the filters and whichever page is open.
    /// Keep a count or a rider in a local before an action that changes the list.
    /// </summary>
    IReadOnlyList<RiderItem> Listed => Game.Find<Table<RiderItem>>().Ordered;

    [Fact]
    public void Each_filter_narrows_the_search()
    {
        // An average of 80.6 still passes a search whose upper end is 80, because the whole point
        // counts: the limit checked is below 81, not at most 80.
        Change(Stranger, "Age = 22, Average = 80.6");
        Game.Press("IndexMarket");
        Assert.All(Listed, rider => Assert.True(rider is { Age: >= 22 and <= 30, Average: >= 50 and < 81 }));
        Assert.Contains(Listed, rider => rider.RiderCode == Stranger);
        Assert.Equal(Listed.OrderByDescending(rider => rider.Average), Listed);

        // One value moves one end of a range: 24 is expected to raise the lower age from 22, and
        // 70 to bring the upper average down from 80, again with its fractions.
        Game.Slide("AgeRange", 24).Slide("AverageRange", 70).Choose("Specialities", Speciality.Climber);
        Assert.NotEmpty(Listed);
        Assert.All(Listed, rider => Assert.True(rider is { Age: >= 24, Average: < 71, Spec: Speciality.Climber }));

        // Taken before the country filter is set. Using the first listed rider's country
        // guarantees that the filter leaves at least one row.
        var (all, country) = (Listed.Count, Listed[0].Country);
        // Continent counts from 1 and the array from 0, so continent 2 opens the tab "Europe".
        var continent = Store.GetSimpleCountryData(Db).Single(known => known.Code == country).Continent;
        Game.Press("Country").Press("Continents/" + new[] { "Africa", "Europe", "Americas", "Oceania", "Asia" }[continent - 1]);
        Game.Picture("market-country").DoublePress($"Country{country}");
        Assert.Equal([country], Listed.Select(rider => rider.Country).Distinct());
        Game.Press("Country").Press("AnyCountry");
        Assert.Equal(all, Listed.Count);

        Game.Choose("Specialities", 0).Choose("ContractState", ContractFilter.WithoutClub).Press("OpenRider").Picture("rider-free");
        Assert.True(Game.Shows("no clause is due"));
        Assert.True(Game.Key(Key.Escape).Choose("ContractState", ContractFilter.NotRenewed).Picture("market-empty").Shows("from day 50"));
    }

    [Fact]
    public void The_whole_market_scrolls_to_its_last_rider()
    {
        // These two riders lie far outside the opening ranges. The count below matches the
        // database only if the fully opened sliders have no hidden limit at 100 for the average or
        // above 16 for the age.
        Change(Stranger, "Average = 104.5");
        Change(Stranger + 1, "Average = 14.5, Age = 16");
        Game.Press("IndexMarket").Slide("AgeRange", 0).Slide("AgeRange", 99).Slide("AverageRange", 0).Slide("AverageRange", 999);
        Assert.Equal(Store.EjecutarScalar<int>(Db, $"SELECT count(*) FROM Rider WHERE TeamCode <> {Hub.TeamCode}"), Listed.Count);

        var last = Listed[^1];
        Game.Press($"Rider{last.RiderCode}");
        Assert.StartsWith(last.Surname, Game.Read($"Rider{last.RiderCode}"), StringComparison.Ordinal);
        Assert.Equal(last.Surname, Game.Read("SideCard/Surname"));
    }

    [Fact]
    public void A_struck_rider_stays_off_until_the_next_search_and_the_shortlist_keeps_whom_it_is_given()
    {
        Game.Press("IndexMarket");
        // Both are kept now because removing the first row would shift the others, and Listed[1]
        // would then be another rider.
        var (struck, liked) = ($"Rider{Listed[0].RiderCode}", Listed[1].RiderCode);

        Game.Press(struck + "/Remove").DoublePress($"Rider{liked}").Press("Person/Shortlist");
        Assert.False(Game.Find("Person/Shortlist").IsEnabled);
        Assert.False(Game.Key(Key.Escape).Has(struck));
        Assert.True(Game.Has($"Rider{liked}/Shortlisted"));
        // Moving the slider runs a new search, which forgets the struck row. Removing a rider from
        // the shortlist further down deletes his stored entry instead.
        Assert.True(Game.Slide("AgeRange", 31).Has(struck));

        Game.Press("MarketTabs/Shortlist").Picture("market-shortlist");
        Assert.Equal(Stored(liked).Face, Assert.Single(Listed).Face);
        Game.Press($"Rider{liked}/Remove");
        Assert.Empty(Store.ObtenerCiclistasCartera(Db));
    }

    [Fact]
    public void A_signing_who_is_racing_waits_in_reserve_and_stays_with_his_club_when_it_is_cancelled()
    {
        Store.BlockRider(Db, Stranger, 12, 3, RiderStatus.AtRace);
        Hold(Cause.Cash, 50_000_000);
        var before = Stored(Stranger);
        OpenCard(Stranger).Press("Offer").Press("StartThisSeason").Slide("Salary", int.MaxValue).Press("MakeOffer");
        Assert.True(Game.Picture("offer-accepted").Shows("reserve list"));
        // Read after the offer was accepted, so the last check shows that cancelling neither costs
        // nor returns money.
        var cash = Store.Cash(Db);

        Game.Press("Confirm").Press("IndexInbox").Press("ReserveList").Picture("market-reserve").Press("Remove").Press("Confirm");

        Assert.Empty(Listed);
        var after = Stored(Stranger);
        Assert.Equal((before.TeamCode, before.Contract, RiderStatus.AtRace), (after.TeamCode, after.Contract, after.Status.Status));
        Assert.Equal(cash, Store.Cash(Db));
    }

    [Fact]
    public void The_new_season_brings_the_signings_in_the_roles_that_they_were_promised()
    {
        using var career = new IdleCareer();
        var store = career.Store;
        var squad = store.GetRiderData(career.Db, IdleCareer.OwnClub, free: false);
        var rivals = store.GetRiderData(career.Db, 2, free: false);
        var (renewed, newcomer, old) = (squad[0], rivals[0], rivals[1]);
        // The squads above were read before this update. It leaves one rider aged 37 and the rest
        // 25, lets only the renewed rider's contract run out, and sets all roles to 0, so that a
        // leader found later can only come from the new contracts.
        career.Run($"""
            UPDATE Rider SET Age = iif(RiderCode = {old.RiderCode}, 37, 25), Spec = 4;
            UPDATE RiderContract SET Seasons = iif(RiderCode = {renewed.RiderCode}, 1, 3), Role = 0
            """);
        store.AnadirACartera(career.Db, old.RiderCode);
        foreach (var rider in new[] { renewed, newcomer })
        {
            // The rider is read afresh, since the talks need the contract as the update left it.
            var talks = new Negotiation(store, store.GetOneRiderData(career.Db, rider.RiderCode, free: false));
            talks.ChangeCuandoFichar(Timing.NextSeason);
            talks.ChangeRole(ContractRole.GrandTourLeader);
            Assert.IsType<OfferAnswer.Accepted>(talks.MakeOffer([1, 3, 6]));
        }
        // A move between two other clubs. The message checked at the end must name the newcomer
        // alone, neither this rider nor the renewal.
        store.SignOnSameTerms(career.Db, rivals[2].RiderCode, club: 3, seasons: 2, startSeason: 2);

        career.JumpTo(72);
        career.PassDays();

        var roles = store.GetRiderData(career.Db, IdleCareer.OwnClub, free: false).ToLookup(rider => rider.Contract.Role, r => r.RiderCode);
        Assert.Equal([renewed.RiderCode, newcomer.RiderCode], roles[ContractRole.GrandTourLeader]);
        // All contracts had Role = 0 before the season turned, yet nobody in the new squad may be
        // left without a role.
        Assert.Empty(roles[ContractRole.None]);
        var message = store.ObtenerMensajes(career.Db).Single(sent => sent.Title == "msgTMovimientosCiclistas");
        Assert.Equal((" ", newcomer.FullName), (message.Valor2, message.Valor4));
        Assert.Empty(store.ObtenerCiclistasCartera(career.Db));
    }
}
