/*
 * Drives the squad table: its order, search, tabs, next season's list and the view of another
 * club's riders. Expectations are compared with Listed, the rows in the order on screen, so
 * sorting and filtering are tested as the player sees them. Riders are altered in the store before
 * the list is opened, often through the prepare step of StartCareer, because the table shows what
 * was read at that time.
 */
using Musette.Game.Club;
using Musette.Game.Common;
using Musette.Game.Hub;

namespace Musette.Tests.Club;

public sealed class SquadTests : IDisposable
{
    readonly TestGame game = new();

    ManagerControl Hub => game.Find<ManagerControl>();
    /// <summary>
    /// Finds the table at each use, so the result follows the screen. A test that needs an earlier
    /// state has to copy it, as with ToList, before it presses anything.
    /// </summary>
    IReadOnlyList<RiderItem> Listed => game.Find<Table<RiderItem>>().Ordered;
    IEnumerable<string> Surnames => Listed.Select(rider => rider.Surname);

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_squad_opens_from_A_to_Z_and_each_head_sorts_downwards_first()
    {
        game.StartCareer(prepare: store => Change(store, 0, "Surname = 'Álvarez'")).Press("IndexSquad");
        Assert.Equal(Hub.squadList.Select(rider => rider.Surname).Order(StringComparer.InvariantCultureIgnoreCase), Surnames);
        // A comparison by character code would put Á behind Z; this catches it even where the line
        // above might be changed to match.
        Assert.NotEqual("Álvarez", Surnames.Last());

        (string Head, Func<RiderItem, float> Key)[] heads =
        [
            ("Age", rider => rider.Age), ("Morale", rider => rider.Status.Morale), ("Condition", rider => rider.Status.Condition),
            ("Form", rider => rider.Status.FormOn(Hub.Day)), ("Average", rider => rider.Average),
        ];
        foreach (var (head, key) in heads)
        {
            game.Press("Sort" + head);
            // Compares the sorted keys and not the riders, so riders with equal values may stand
            // in either order.
            Assert.Equal(Listed.Select(key).OrderDescending(), Listed.Select(key));
            game.Press("Sort" + head);
            Assert.Equal(Listed.Select(key).Order(), Listed.Select(key));
        }
        // The list already stands by another column, so the first press on the surname sorts from
        // Z to A, as with the other heads.
        game.Press("SortSurname");
        Assert.Equal(Surnames.OrderDescending(StringComparer.InvariantCultureIgnoreCase), Surnames);
    }

    [Fact]
    public void Order_and_selection_outlast_a_change_of_tab_and_a_look_at_the_card_after_which_the_squad_is_read_again()
    {
        game.StartCareer().Press("IndexSquad").Press("SortPotential");
        var order = Surnames.ToList();
        // Taken before the tab changes and before the dismissal, after which the same places hold
        // other riders.
        var (gone, chosen) = (Listed[0], Listed[3]);
        game.Press(RiderColumns.RowName(chosen)).Press("Contracts");
        Assert.Equal(order, Surnames);

        game.Press("SortSalary").Press("OpenRider");
        Assert.Equal(Window.RiderCard, Hub.currentWindow);
        // Dismisses the top rider behind the open card. On return the list must be one shorter,
        // still sorted by salary, and the selection must stay with the chosen rider although the
        // places may have moved.
        game.Store.Despedir(Hub.Db, gone.RiderCode);
        game.Press("Back");

        Assert.Equal(order.Count - 1, Listed.Count);
        Assert.Equal(Listed.Select(rider => rider.Contract.Salary).OrderDescending(), Listed.Select(rider => rider.Contract.Salary));
        Assert.Equal(chosen.Surname, game.Read("SideCard/Surname"));
    }

    [Fact]
    public void Name_and_speciality_narrow_the_list_whatever_the_accents()
    {
        game.StartCareer(prepare: store => Change(store, 2, "Name = 'Žiga', Surname = 'Petrovčan', Spec = 4, Average = 67.9"))
            .Press("IndexSquad");

        // The search ignores accents and case, takes parts of names and accepts the surname before
        // the first name. The average of 67.9 reads 67: it is cut, not rounded.
        game.Type("Search", "petrovc zig");
        Assert.Equal(["Petrovčan"], Surnames);
        Assert.Equal("67", game.Read("SideCard/Average"));

        // The speciality applies on top of the search, and the one rider found is no sprinter, so
        // nobody is left and there is no card to open. Clearing the search then leaves the
        // speciality in force.
        game.Choose("Specialities", Speciality.Sprinter).Picture("squad-none");
        Assert.Empty(Listed);
        Assert.False(game.Has("OpenRider"));

        game.Type("Search", "");
        Assert.Equal(Hub.squadList.Count(rider => rider.Spec == Speciality.Sprinter), Listed.Count);
    }

    [Fact]
    public void Another_clubs_riders_show_their_abilities_only_once_scouted()
    {
        game.StartCareer();
        var other = game.Store.GetTeamData(Hub.Db).First(club => club.Code != Hub.TeamCode);
        var riders = game.Store.GetRiderData(Hub.Db, other.Code, free: false);
        // The mark also serves as the place in the list, so the first four riders each carry a
        // different one. The second and the fourth are the ones whose abilities show.
        for (var mark = ScoutingMark.None; mark <= ScoutingMark.ReportWaiting; mark++)
            Change(game.Store, mark, $"Scouted = {mark}, Training = 3", other.Code);
        game.Press("IndexStandings").Press($"Club{other.Code}").Press("OtherSquad").Picture("squad-other");

        Assert.Equal(other.Name, game.Read("Title"));
        Assert.False(game.Has("InTraining"));
        foreach (var (rider, isKnown) in riders.Zip([false, true, false, true]))
        {
            var row = RiderColumns.RowName(rider);
            game.Press(row);
            Assert.Equal((isKnown, isKnown), (game.Has(row + "/Known"), game.Has("AbilityList")));
        }
        game.Press("Abilities").Press("SortSprint").Picture("squad-other-abilities");
        // Unscouted riders sink below the scouted ones even when sorted downwards, so their place
        // gives nothing away. The two codes are put in order because either may be the better
        // sprinter.
        Assert.Equal([riders[1].RiderCode, riders[3].RiderCode], Listed.Take(2).Select(rider => rider.RiderCode).Order());
        Assert.EndsWith("? ? ?", game.Read(RiderColumns.RowName(riders[0])));

        game.DoublePress("Back");
        Assert.Equal(Window.Standings, Hub.currentWindow);
    }

    [Fact]
    public void Next_season_lists_who_stays_and_who_has_signed_with_the_seasons_from_then_on()
    {
        game.StartCareer();
        // Two seasons keep this rider for one more year, which the list then calls final. The age
        // limit leaves out those who may retire instead.
        var stays = Hub.squadList.First(rider => rider.Contract.Seasons == 2 && rider.Age < RetirementAge);
        var leaves = Hub.squadList.First(rider => rider.Contract.Seasons == 1);
        var other = game.Store.GetClubData(Hub.Db, game.Store.GetTeamData(Hub.Db).First(club => club.Code != Hub.TeamCode).Code);
        var signed = game.Store.GetRiderData(Hub.Db, other.TeamCode, free: false)[0];
        // The contract begins in season 2, so the rider still belongs to the other club and
        // appears here with its abbreviation.
        var offer = signed.Contract with { Status = Hub.TeamCode, StartSeason = 2, Seasons = 2, Salary = 123_000 };
        game.Store.Fichar(Hub.Db, offer, signed.RiderCode, 1);

        game.Press("IndexNextSeason").Picture("squad-next-season");

        // Unlike the squad, this list is expected to open from Z to A.
        Assert.Equal(Surnames.OrderDescending(StringComparer.InvariantCultureIgnoreCase), Surnames);
        Assert.EndsWith($"{other.Abb} 2 123.000", game.Read(RiderColumns.RowName(signed)));
        Assert.Contains(" final ", game.Read(RiderColumns.RowName(stays)));
        Assert.False(game.Has(RiderColumns.RowName(leaves)));
    }

    [Fact]
    public void Every_tab_has_room_for_its_words_in_every_language()
    {
        game.StartCareer(prepare: store =>
        {
            Change(store, 0, "Status = 1, Training = 3, Surname = 'Aalto'");
            Change(store, 1, "Status = 2, Surname = 'Abad de Etxebarrieta-Goikoetxeaundia'");
        }).Press("IndexSquad");
        Assert.True(game.Has("AtRace") && game.Has("AtCamp") && game.Has("InTraining"));
        var names = Hub.squadList.SelectMany(rider => new[] { rider.Name, rider.Surname }).ToList();
        var cut = new List<string>();
        foreach (var language in Language.All)
        {
            game.App.Texts.ChangeLang(language.Number);
            // Texts already drawn keep the old language, so the hub is redrawn and the window
            // opened again before the tabs are pressed.
            Hub.Redraw();
            Hub.Open(Window.Squad);
            foreach (var tab in new[] { "Form", "Abilities", "Contracts" })
            {
                game.Settle().Press("ColumnSets/" + Words.T("txt" + tab));
                if (language.Tag is "EN" or "ES" or "JP")
                    game.Picture("squad-" + tab.ToLowerInvariant());
                // Riders' names may be cut, the game's own words may not. Cuts are gathered over
                // all languages and tabs, so one run reports them together.
                cut.AddRange(game.CutTexts.Except(names).Select(text => $"{language.Tag} {text}"));
            }
        }
        Assert.True(cut.Count == 0, string.Join('\n', cut.Distinct()));
    }

    /// <summary>
    /// The place counts from 0 in the team's list as the store returns it, and team 0 stands for
    /// the player's own club. The columns go into the SQL as written, so text needs its own quotes.
    /// </summary>
    static void Change(SQLiteControl store, int place, string columns, int team = 0)
    {
        var rider = store.GetRiderData(store.Db, team == 0 ? store.PlayerTeamCode(store.Db) : team, free: false)[place];
        store.EjecutarNonQuery(store.Db, $"UPDATE Rider SET {columns} WHERE RiderCode = {rider.RiderCode}");
    }
}
