/*
 * Exercises the club page with its name and kit editors, and the page of a training camp's
 * results. Most tests change the database directly with Run, open the page through the side index
 * and compare its text with the stored club. Edits are checked again after a new scene or a
 * restart, which tells what was saved from what was merely shown. The last test walks through the
 * pages in three languages and looks at each one.
 */
using Musette.Game.Avatars;
using Musette.Game.Common;
using Musette.Game.Hub;
using Musette.Game.Look;

namespace Musette.Tests.Club;

public sealed class ClubPageTests : EquipmentTest
{
    ManagerControl Hub => Game.Find<ManagerControl>();
    /// <summary>
    /// Read anew at each use, so it gives the club as the database has it at that moment.
    /// </summary>
    TeamItem Stored => Store.GetClubData(Db, Store.PlayerTeamCode(Db));

    /// <summary>
    /// Gives a club results for the current season and a row for each past one. The remainders vary
    /// the figures within bounds: the sixth value is 777 for season 1 and, since 1,131 leaves 231,
    /// 631 for season 3.
    /// </summary>
    void GivePast(int club, int seasons)
    {
        Run($"UPDATE Team SET Points = 812, Races = 14, StageWins = 6, RaceWins = 2 WHERE TeamCode = {club}");
        Run($"UPDATE Rider SET Points = RiderCode % 97 WHERE TeamCode = {club}");
        for (var season = 1; season <= seasons; season++)
            Run($"INSERT INTO TeamHistorico VALUES (NULL, {season}, 30, {season % 9}, {season % 4}, {400 + season * 377 % 900}, {club})");
    }

    [Fact]
    public void A_rivals_page_opens_from_the_standings_leads_to_its_squad_and_back()
    {
        GivePast(club: 3, seasons: 35);
        var rival = Store.GetClubData(Db, 3);
        Game.Press("IndexStandings").Press("Club3").Picture("club-rival");
        Assert.Equal(rival.Name, Game.Read("ClubName"));
        Assert.Equal($"{Store.NombreNacion(Db, rival.Country)} {rival.Abb}", Game.Read("Home"));
        Assert.EndsWith("812 Points 14 Races 6 Stage wins 2 Race wins", Game.Read("Results"), StringComparison.Ordinal);
        Assert.Equal(35, Game.Find<Table<Historical>>().Ordered.Count);
        // A rival's page must not offer the buttons that change names or kit.
        Assert.False(Game.Has("Rename") || Game.Has("EditKit"));

        Assert.Equal(rival.Name, Game.Press("OtherSquad").Read("Title"));
        // Back retraces the steps one by one, from the squad to the rival's page and from there to
        // the standings.
        Game.Press("Back").Press("Back");
        Assert.Equal(Window.Standings, OnShow);

        // The index entry leads to the player's own club even from a rival's page, and Back then
        // goes home instead of to the rival.
        Assert.Equal(Stored.Name, Game.Press("Club3").Press("IndexClub").Read("ClubName"));
        Game.Press("Back");
        Assert.Equal(Window.Home, OnShow);
    }

    [Fact]
    public void A_club_that_was_moved_abroad_is_shown_without_its_old_region()
    {
        // Takes the lowest country code other than the club's own, so the move is a real one
        // whichever country it had.
        Run("UPDATE Team SET Country = (SELECT min(CountryCode) FROM Countries WHERE CountryCode <> Team.Country) WHERE TeamCode = 3");
        var moved = Store.GetClubData(Db, 3);

        Assert.Equal($"{Store.NombreNacion(Db, moved.Country)} {moved.Abb}", Game.Press("IndexStandings").Press("Club3").Read("Home"));
    }

    [Fact]
    public void New_names_show_at_once_outlast_the_day_and_reach_the_save_slot()
    {
        Game.Press("IndexClub").Press("Rename").Type("TeamName", "CLUB ciclista nte").Type("Abbreviation", "abc");
        Game.Type("ManagerName", "ana maría").Type("ManagerSurname", "ruiz").Key(Key.Enter);
        Assert.Equal((Window.Club, "Club Ciclista Nte", "ABC"), (OnShow, Game.Read("ClubName"), Stored.Abb));
        // The new name has to stand in both places that show it, not just in the page's heading.
        Assert.Equal(2, Game.Texts.Count(text => text == "Club Ciclista Nte"));

        // The first check rebuilds the hub within the running program, the second starts the
        // program again from its files.
        Assert.True(Game.Start(SceneId.Hub).Has("Manager Ana María Ruiz"));
        Assert.True(Game.Restart().ContinueCareer().Has("Manager Ana María Ruiz"));
    }

    [Theory]
    [InlineData("Vélo")]
    [InlineData("Vinhos do Tejo-Alto")]
    public void A_name_that_is_left_alone_is_neither_checked_nor_rewritten(string name)
    {
        // The names are written past the editor. "Vélo" is shorter than "Rapid", which is refused
        // when typed, and the small "do" would become "Do" if the name were put into capitals like
        // a typed one.
        Run($"UPDATE Team SET Name = '{name}' WHERE Player = 1");
        Game.Start(SceneId.Hub).Press("IndexClub").Press("Rename").Type("ManagerSurname", "Ruiz").Press("Save");
        Assert.Equal((Window.Club, name, "Ruiz"), (OnShow, Stored.Name, Game.User.managerSurname));
    }

    [Theory]
    [InlineData("TeamName", "Rapid")]
    [InlineData("Abbreviation", "ab")]
    [InlineData("ManagerSurname", "x")]
    public void A_refused_name_is_marked_and_nothing_is_saved(string field, string text)
    {
        // The first name typed is valid, and one other field is not. That "Ines" is still there
        // after a restart shows that the valid part wasn't saved on its own.
        Game.Press("IndexClub").Press("Rename").Type("ManagerName", "Eva").Type(field, text).Press("Save");
        Assert.True(Game.Find<TextField>(field).IsWrong);
        Assert.Equal("Ines", Game.Restart().ContinueCareer().User.managerName);
    }

    [Fact]
    public void A_kit_is_worn_only_once_it_is_saved()
    {
        var before = Hub.Kit;
        // Leaving with a changed kit asks first, and Confirm throws the change away.
        Game.Press("IndexClub").Press("EditKit").Press("Jersey/Swap").Key(Key.Escape).Press("Confirm");
        Assert.Equal((Window.Club, before), (OnShow, Kit.Of(Stored)));

        Game.Press("EditKit").Press("Jersey/Swap").Press("Jersey/Copy").Press("Save");
        // Swap runs before Copy, so the shorts receive the jersey's colours in their new order:
        // the old second colour comes first on both.
        var after = before with { Jersey1 = before.Jersey2, Jersey2 = before.Jersey1, Shorts1 = before.Jersey2, Shorts2 = before.Jersey1 };
        Assert.Equal((Window.Club, after, after), (OnShow, Kit.Of(Stored), Game.Find<Outfit>().Kit));
        Assert.All(Game.All<JerseyBadge>(), badge => Assert.Equal(after, badge.Kit));
    }

    [Fact]
    public void A_camps_results_mark_whole_points_and_survive_a_rider_who_is_gone()
    {
        var rider = Hub.squadList[0];
        // Exclamation marks part the riders, semicolons the abilities, and a colon stands between
        // ability and value. The second rider's code, 999999, stands for one who has left the
        // squad, and 1E-05 checks that a gain in scientific notation can be read.
        Store.PostMessage(Db, "msgTFinStage", "msgCFinStage", "txtTrainer", " A&B;  C", $"{rider.RiderCode}! 999999",
            "3:65.1;7:64.69;10:9.5! 3:70;7:70;10:70", "80;71.5;60! 75;75;75", "0.3;0.4;0! 1;1E-05;1");
        Game.Press("IndexInbox").Press("CampResults");
        string Cell(int ability) => $"Rider{rider.RiderCode}/Ability{ability}";

        // Values and limits are cut, not rounded: 64.69 shows as 64.6 and 71.5 as 71.
        Assert.Equal(["65.1 +0.30 80", "64.6 +0.40 71", "9.5 +0.00 60"], [Game.Read(Cell(3)), Game.Read(Cell(7)), Game.Read(Cell(10))]);
        // Ability 3 rose by 0.3 to 65.1, so it came from 64.8 and passed 65. Ability 7 went from
        // 64.29 to 64.69 and stayed within the same whole number, so it gets no mark.
        Assert.Equal((true, false), (Game.Has(Cell(3) + "/WholePoint"), Game.Has(Cell(7) + "/WholePoint")));
        Assert.Contains(rider.Surname, Game.Picture("camp-results-gone").Read("Summary"));
    }

    [Theory]
    [InlineData("EN")]
    [InlineData("ES")]
    [InlineData("JP")]
    public void Every_page_has_room_for_its_words(string language)
    {
        Begin(language).Press("IndexClub");
        Look("club-new");
        Run("UPDATE Team SET Name = 'Wielerploeg Noordwest Meer' WHERE Player = 1");
        GivePast(Hub.TeamCode, seasons: 5);
        // Five past seasons were added, so the current one is set to 6 to fit them.
        Store.EjecutarNonQuery(Db, "UPDATE catalogue.GameData SET Season = 6");
        Game.Start(SceneId.Hub).Press("IndexClub");
        Look("club");
        Game.Press("Rename");
        Look("club-names");
        Game.Press("Leave").Press("EditKit");
        Look("club-kit");

        var campers = Hub.squadList[..8];
        // Joins one text per rider with the separator the message uses. Invariant formatting keeps
        // the decimal point, whatever language the test runs in.
        string Each(Func<RiderItem, FormattableString> value) =>
            string.Join("! ", campers.Select(value).Select(FormattableString.Invariant));
        // The gains are built from the riders' ages so that they differ: at 25 they are 0.74, 0.25
        // and 0.45.
        Store.PostMessage(Db, "msgTFinStage", "msgCFinStage", "txtTrainer", "", Each(rider => $"{rider.RiderCode}"),
            Each(rider => $"3:{rider.Stats[3]};7:{rider.Stats[7] + 0.4};10:{rider.Stats[10] + 0.8}"),
            Each(rider => $"{rider.Stats.Potential(3)};{rider.Stats.Potential(7)};{rider.Stats.Potential(10)}"),
            Each(rider => $"0.{99 - rider.Age};0.{rider.Age};0.{rider.Age + 20}"));
        Game.Press("IndexInbox").Press("CampResults");
        Look("camp-results");
    }
}
