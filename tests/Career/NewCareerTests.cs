/*
 * Drives the new-career pages by presses, keys and typed text, from the slot cards to the hub,
 * then reads the catalogue and the slot's database to see what was stored. Taking over a club and
 * founding one share the first steps; Found carries the founding path as far as the club's names,
 * and Cells reads the clubs on offer. Other tests go backwards, click twice or make the start
 * fail, and check that neither entries nor slots are lost.
 */
using Musette.Game.Avatars;
using Musette.Game.Career;
using Musette.Game.Common;
using Musette.Game.Rules;

namespace Musette.Tests.Career;

public sealed class NewCareerTests : IDisposable
{
    readonly TestGame game = new TestGame().Start();

    SQLiteControl Store => game.Store;
    CareerWindow Window => game.Find<GameSelection>().currentWindow;

    public void Dispose() => game.Dispose();

    [Theory, InlineData(CareerStart.MensWorld), InlineData(CareerStart.WomensWorld)]
    public void A_club_is_taken_over_in_the_chosen_slot_and_world(int world)
    {
        // A stray file already lies in slot 3 although no career is recorded there. The start has
        // to replace it, or the queries below would run into plain text.
        File.WriteAllText(Store.SlotPath(3), "left behind");
        game.Press("Game3/NewGame").Press("ExistingTeam").Press($"World{Words.N(world)}").Press("Team27").Key(Key.Enter);
        game.Type("ManagerName", "ana maría").Key(Key.Enter);
        // Enter with the surname still empty keeps the page open and marks that field.
        Assert.Equal((CareerWindow.ManagerName, true), (Window, game.Find<TextField>("ManagerSurname").IsWrong));

        // The text is typed without naming a field, so it reaches the surname only if the refused
        // Enter also moved the focus there.
        game.App.Input.Type("ØSTBY");
        game.Key(Key.Enter);

        var (user, slot) = (game.User, Store.GetUserBasicData().Single(entry => entry.Used == 1));
        Assert.Equal(
            (SceneId.Hub, 3, 27, "Ana María", "Østby"),
            (game.Scene, user.gameID, user.TeamID, user.managerName, user.managerSurname));
        Assert.Equal((3, world, Store.ObtenerNombreEquipo(Store.Db, 27)), (slot.Code, slot.UsedDB, slot.TeamName));
        Assert.Equal((27, world == CareerStart.WomensWorld), (Store.PlayerTeamCode(Store.Db), Store.IsWomensWorld(Store.Db)));
    }

    [Theory, InlineData(1, 0), InlineData(2, 10), InlineData(3, 18)]
    public void The_first_division_opens_from_its_weakest_clubs_up(int level, int open)
    {
        // The manager's level is kept in the catalogue, outside the careers, and has to be set
        // before the club page is opened.
        Store.EjecutarNonQuery(Store.mainDBPath, "UPDATE catalogue.UserData SET Level = @level", new { level });
        game.Press("NewGame").Press("ExistingTeam").Press("World0");
        // With no first-division club open the page starts on a division of 22 clubs, otherwise on
        // the first with its 18.
        Assert.Equal(open > 0 ? 18 : 22, Cells().Count);

        game.Press("First division");
        var cells = Cells();

        // Open clubs fill the list from the bottom: with 10 open, places 8 to 17 are enabled and 0
        // to 7 are not.
        Assert.Equal(Enumerable.Range(0, 18).Select(place => place >= 18 - open), cells.Select(cell => cell.Enabled));
        // The first enabled club is preselected. At level 1 both searches find nothing and give
        // null, so the line also proves that no closed club is selected, and Enter then leads
        // nowhere.
        Assert.Equal(cells.Find(cell => cell.Enabled), cells.Find(cell => cell.IsSelected));
        game.Key(Key.Enter);
        Assert.Equal(open > 0 ? CareerWindow.ManagerName : CareerWindow.NewSelectTeam, Window);
    }

    [Theory, InlineData(CareerStart.MensWorld), InlineData(CareerStart.WomensWorld)]
    public void A_founded_club_gets_its_names_kit_country_and_first_rider(int world)
    {
        var template = Store.TemplatePath(world);
        // The squad is read from the template before the founding, as the yardstick for who was
        // added and who was renamed.
        var squad = Store.GetRiderData(template, CareerStart.CreatedClub, free: false);
        // The new club takes the name of club 1, so the test also shows that a name already in use
        // is accepted.
        var namesake = Store.ObtenerNombreEquipo(template, 1);
        var country = Store.GetSimpleCountryData(template).Single(known => known.Name == "Japan").Code;
        Found(world, namesake).Press("Country").Press("Asia").DoublePress("Japan").Press("Onward");
        game.Press("Jersey/Previous").Press("Jersey/Previous").Type("Hex", "#ff8000").Press("Jersey2").Press("Dye15171A");
        // Copy gives the shorts the jersey's FF8000 and 15171A in that order, and Swap then
        // reverses them, which is why the expected kit lists the shorts' colours the other way
        // round.
        game.Press("Jersey/Copy").Press("Shorts/Swap").Press("Shorts/Next").Press("Onward");
        game.Type("RiderName", "iker").Type("RiderSurname", "quiñonero").Press("Speciality4").Press("Onward");

        // Restarting and continuing from the card makes the checks below read what was saved, not
        // what the pages still held.
        game.Restart().Press("Game1/Continue");

        var club = Store.GetClubData(Store.Db, game.User.TeamID);
        Assert.Equal((CareerStart.CreatedClub, namesake, "VC1", country), (club.TeamCode, club.Name, club.Abb, club.Country));
        Assert.Equal(Kit.FromStored(9, "FF8000", "15171A", 3, "15171A", "FF8000"), Kit.Of(club));
        var riders = Store.GetRiderData(Store.Db, club.TeamCode, free: false);
        // Taking away the riders whose codes were in the template squad must leave exactly one,
        // the rider created on the last page.
        var first = Assert.Single(riders.ExceptBy(squad.Select(rider => rider.RiderCode), rider => rider.RiderCode));
        Assert.Equal(("Iker Quiñonero", Speciality.Climber, squad.Count + 1), (first.FullName, first.Spec, riders.Count));
        Assert.All(riders, rider => Assert.Equal(country, rider.Country));
        Assert.Distinct(riders.Select(rider => rider.Surname));
        // No full name of the template squad may survive: the riders keep their codes but get new
        // names.
        Assert.Empty(riders.Select(rider => rider.FullName).Intersect(squad.Select(rider => rider.FullName)));
        // The template must keep its own name for the club, since later careers start from it.
        Assert.NotEqual(namesake, Store.ObtenerNombreEquipo(template, CareerStart.CreatedClub));
    }

    [Fact]
    public void A_club_is_not_founded_without_a_country_or_on_a_name_that_was_refused()
    {
        // Escape closes the country list without a choice, so Onward has to stay on this page.
        Found(0, "Vélo Club").Press("Country").Key(Key.Escape).Press("Onward");
        Assert.Equal(CareerWindow.NewCustomTeam, Window);

        // Enter takes the country the list suggests, which leaves the name as the sole obstacle.
        game.Press("Country").Key(Key.Enter).Type("TeamName", " 🚴 a;b ").Press("Step4");
        // The leading spaces, the emoji and the semicolon are dropped and the first letter is
        // raised, so the field reads "Ab " with its last space. Moving on then marks it as wrong.
        Assert.Equal((CareerWindow.NewCustomTeam, "Ab ", true), (Window, game.Read("TeamName"), game.Find<TextField>("TeamName").IsWrong));

        game.Type("TeamName", new string('w', 300)).Type("ManagerName", new string('w', 300)).Type("ManagerSurname", new string('w', 300));
        // The field cuts the 300 letters to the longest name allowed, and a name of exactly that
        // length passes the next step.
        Assert.Equal(NameRule.TeamName.Longest, game.Picture("careers-long-names").Read("TeamName").Length);
        game.Press("Step4");
        Assert.Equal(CareerWindow.TeamOutfit, Window);
    }

    [Fact]
    public void Escape_leads_back_to_the_title_and_loses_nothing()
    {
        // The arrow keys start from the Netherlands and must end on Norway, the country checked at
        // the end.
        Found(1, "Vélo Club").Press("Country").Press("Netherlands").Key(Key.Down).Key(Key.Right).Key(Key.Right).Key(Key.Up);
        game.Key(Key.Enter).Press("Onward");
        game.Press("DyeA6E22E").Press("Onward").Type("RiderName", "Liv").Type("RiderSurname", "Aas");

        // Ten presses are more than there are pages to leave, so the surplus ones have to do
        // nothing on the slot page.
        for (var presses = 0; presses < 10; presses++)
            game.Key(Key.Escape);
        Assert.Equal(CareerWindow.Slots, Window);
        Assert.DoesNotContain(Store.GetUserBasicData(), slot => slot.Used == 1);

        // The second attempt uses another slot and types nothing: names, country, colour and rider
        // all have to come from the abandoned attempt.
        game.Press("Game2/NewGame").Press("CreatedTeam").Press("World1").Press("Onward").Press("Step3");
        game.Press("Onward").Press("Onward").Press("Onward");
        var slot = Store.GetUserBasicData()[1];
        Assert.Equal(("Vélo Club", "A6E22E", "Norway"), (slot.TeamName, slot.MaillotC1, Store.NombreNacion(Store.Db, slot.Country)));
        // No speciality was pressed for this rider, so the start must have given him one between 1
        // and 8.
        Assert.InRange(Store.GetRiderData(Store.Db, game.User.TeamID, free: false).Single(rider => rider.FullName == "Liv Aas").Spec, 1, 8);
    }

    [Fact]
    public void A_double_click_chooses_nothing_on_the_next_page()
    {
        var poster = game.Press("NewGame").Find("ExistingTeam");
        game.App.Input.MovePointer(poster.Bounds.Middle);

        // The pointer stays where the poster was, and the second click comes 0.2 seconds after the
        // first. If the next page took it, the window would already be past SelectBD.
        for (var clicks = 0; clicks < 2; clicks++)
        {
            game.App.Input.PointerDown();
            game.App.Input.PointerUp();
            game.Wait(0.2f);
        }

        Assert.Equal(CareerWindow.SelectBD, Window);
    }

    [Fact]
    public void A_start_that_fails_leaves_the_slot_free_and_can_be_tried_again()
    {
        game.ExpectErrors("'no'").Press("NewGame").Press("ExistingTeam").Press("World0").Press("Onward");
        // The trigger makes any update of Finanzas fail, so the start breaks off after it has
        // begun its work.
        Store.EjecutarNonQuery(Store.Db, "CREATE TRIGGER Refuse BEFORE UPDATE ON Finanzas BEGIN SELECT RAISE(ABORT, 'no'); END");

        game.Type("ManagerName", "Ines").Type("ManagerSurname", "Moreau").Press("Onward");

        Assert.Equal((SceneId.Careers, false), (game.Scene, game.App.Curtain.Active));
        // A failed start must leave neither a used mark in the catalogue nor a file in the slot,
        // or the slot would look taken.
        Assert.Equal((0, false), (Store.GetUserBasicData()[0].Used, File.Exists(Store.SlotPath(1))));
        Store.EjecutarNonQuery(Store.Db, "DROP TRIGGER Refuse");
        // With the trigger gone, the same button works from the same page without typing the names
        // again.
        Assert.Equal(SceneId.Hub, game.Press("Onward").Scene);
    }

    List<Pressable> Cells() => [.. game.Find<Grid>().Shown.OfType<Pressable>()];

    /// <summary>
    /// Stops on the names page with no country chosen, so callers have to pick one before they can
    /// go on.
    /// </summary>
    TestGame Found(int world, string name) => game.Press("Game1/NewGame").Press("CreatedTeam").Press($"World{Words.N(world)}")
        .Type("ManagerName", "Ines").Type("ManagerSurname", "Moreau").Type("TeamName", name).Type("Abbreviation", "vc1");
}
