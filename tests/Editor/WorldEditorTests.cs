/*
 * Plays through the world editor from its cards to clubs, riders and faces, and checks what is
 * stored once a page is saved, discarded or left. InNewWorld creates a world in the first free
 * card and stops at its list of clubs, and OpenClub goes on to the squad. Saving a form writes to
 * the open draft, which game.Store.Db reads at that point; only SaveExit turns the draft into the
 * world that careers can choose. Helpers read the store or the table anew at each call, so their
 * answers hold only until the next step.
 */
using Musette.Game.Avatars;
using Musette.Game.Common;
using Musette.Game.Editor;

namespace Musette.Tests.Editor;

public sealed class WorldEditorTests
{
    /// <summary>
    /// Templates 0 and 1 are the delivered worlds, so the editor's first own world has number 2,
    /// although its file is Custom1.DB.
    /// </summary>
    const int Club = 1, FirstCustom = 2;

    static TestGame InNewWorld(int template = 0, string language = "EN") =>
        new TestGame(language).Start().Press("Editor").Press("World2/Create").Press($"Template{template}");

    static TestGame OpenClub(TestGame game) => game.Press($"Team{Club}").Press("OpenClub");

    static List<RiderItem> Squad(TestGame game) => game.Store.GetRiderData(game.Store.Db, Club, free: false);

    /// <summary>
    /// Goes by the order on show, which may change after an edit or a deletion; tests that follow
    /// one rider therefore keep the code and not the row.
    /// </summary>
    static RiderItem TopRow(TestGame game) => game.Find<Table<RiderItem>>().Ordered[0];

    [Fact]
    public void A_club_is_checked_saved_and_found_again_by_a_new_career_while_the_other_files_stay()
    {
        // The apostrophe and the ampersand would show up careless quoting on the way through form,
        // database and career.
        const string Name = "VC d'Oc-Rueda Libre & les Amis du Col";
        using var game = InNewWorld(template: 1);
        string[] others = [game.Store.TemplatePath(0), game.Store.TemplatePath(1)];
        // ToList reads the files now. Left lazy, the bytes would be read only after the save, and
        // the files compared with themselves.
        var before = others.Select(File.ReadAllBytes).ToList();

        // Both entries are refused, the blank name and the abbreviation "ab", and the form stays
        // open so that they can be corrected.
        OpenClub(game).Press("EditClub").Type("TeamName", " ").Type("Abbreviation", "ab").Press("Save");
        Assert.Equal(2, game.All<TextField>().Count(field => field.IsWrong));
        game.Type("TeamName", Name).Type("Abbreviation", "R&e").Press("Country").Key(Key.Right).Press("Confirm");
        var country = game.Read("Country");
        game.Press("Shorts1").Type("Hex", "123456").Press("Shorts2").Type("Hex", "FEDCBA");
        game.Press("Save").Press("SaveExit");

        Assert.Equal(SceneId.Careers, game.Scene);
        Assert.Equal(before, others.Select(File.ReadAllBytes));
        // The draft's working file must be gone once the world is saved.
        Assert.False(File.Exists(game.Folder["CustomTemp.DB"]));
        var saved = game.Store.TemplatePath(FirstCustom);
        var club = game.Store.GetClubData(saved, Club);
        Assert.Equal((Name, "R&e", country), (club.Name, club.Abb, game.Store.NombreNacion(saved, club.Country)));
        Assert.Equal(("123456", "FEDCBA"), (club.C1, club.C2));

        // A new career has to find the world by its number and take over the edited name and the
        // kind of world from template 1.
        game.Press("NewGame").Press("ExistingTeam").Press("World2").Press("Onward");
        game.Type("ManagerName", "Ines").Type("ManagerSurname", "Moreau").Press("Onward");
        Assert.Equal((SceneId.Hub, Name), (game.Scene, game.Store.ObtenerNombreEquipo(game.Store.Db, Club)));
        Assert.True(game.Store.IsWomensWorld(game.Store.Db));
    }

    [Fact]
    public void A_rider_is_stored_as_shown_and_a_name_that_was_left_alone_keeps_its_spelling()
    {
        using var game = InNewWorld();
        // Set for all riders, so whichever stands in the top row has a surname with a capital in
        // the middle, which tidying the spelling would spoil.
        game.Store.EjecutarNonQuery(game.Store.Db, "UPDATE Rider SET Surname = 'O''Keeffe'");
        var code = TopRow(OpenClub(game)).RiderCode;
        RiderItem Stored() => Squad(game).Single(rider => rider.RiderCode == code);
        var (age, home) = (Stored().Age, Stored().Country);

        // The age is moved to a value that surely differs from the old one, as a slide to the same
        // age would prove nothing about leaving without saving.
        game.Press($"Rider{code}/Edit").Slide("Age", age == 18 ? 19 : 18).Key(Key.Escape).Press("Confirm").Press($"Rider{code}/Edit");
        Assert.Equal(age, game.Find<Slider>("Age").Value);

        // The order matters for the second ability. Its potential is first lowered to 1, and
        // raising the ability to 100 must then pull it up to 100. For the first, lowering the
        // potential must pull the ability down to 1.
        game.Type("RiderName", "ana").Slide("Age", 37).Slide("Potential1", 1).Slide("Potential2", 1).Slide("Ability2", 100)
            .Choose("Speciality", 8).Choose("Role", 5).Slide("Seasons", 4).Slide("txtTraitCold", 4)
            .Press("Country").Key(Key.Right).Press("Confirm");
        // Read before saving, while the form is still there, to be compared with the store
        // afterwards.
        var (shown, country) = (game.Read("Average"), game.Read("Country"));
        game.Press("Save");

        var rider = Stored();
        Assert.Equal(("Ana", "O'Keeffe", 37, Speciality.Rouleur), (rider.Name, rider.Surname, rider.Age, rider.Spec));
        Assert.Equal([1, 1, 100, 100], new[] { rider.Stats[1], rider.Stats.Potential(1), rider.Stats[2], rider.Stats.Potential(2) });
        Assert.Equal((ContractRole.Lieutenant, 4, 4), (rider.Contract.Role, rider.Contract.Seasons, rider.Stats.Frio));
        Assert.Equal(shown, Words.N((int)rider.Average));
        Assert.NotEqual(home, rider.Country);
        Assert.Equal(country, game.Store.NombreNacion(game.Store.Db, rider.Country));
        // Saving a rider must also renew the club's level, the squad's average with its fraction
        // cut off.
        Assert.Equal((int)Squad(game).Average(one => one.Average), game.Store.GetClubData(game.Store.Db, Club).Level);
    }

    [Fact]
    public void Row_and_form_cut_a_rating()
    {
        using var game = InNewWorld();
        // Rounding would give 68 and 91; both places must show 67 and 90.
        game.Store.EjecutarNonQuery(game.Store.Db, "UPDATE Rider SET Average = 67.6, AveragePot = 90.6");
        var row = $"Rider{TopRow(OpenClub(game)).RiderCode}";
        Assert.Contains(" 67 90 ", game.Read(row), StringComparison.Ordinal);
        Assert.True(game.Press(row + "/Edit").Shows("Until now the average was 67."));
    }

    [Fact]
    public void The_arrow_keys_choose_a_club_and_Enter_opens_it()
    {
        using var game = InNewWorld();
        // ElementAt counts from 0, so 5 is the sixth club of the first category, where the arrow
        // keys have to arrive.
        var sixth = game.Store.GetTeamData(game.Store.Db).Where(club => club.Category == 1).ElementAt(5);
        game.Key(Key.Left).Key(Key.Down).Key(Key.Right).Key(Key.Enter);
        Assert.True(game.Has("EditClub") && game.Shows(sixth.Name));
    }

    [Fact]
    public void A_surname_may_have_two_words()
    {
        using var game = OpenClub(InNewWorld());
        var code = TopRow(game).RiderCode;
        game.Press($"Rider{code}/Edit").Type("RiderSurname", "del olmo").Press("Save");
        Assert.Equal("Del Olmo", Squad(game).Single(rider => rider.RiderCode == code).Surname);
    }

    /// <summary>
    /// The number of sliders depends on the template, though the stored face has 27 digits in both.
    /// </summary>
    [Theory]
    [InlineData(0, 26)]
    [InlineData(1, 25)]
    public void The_portrait_follows_a_slider_at_once_and_only_saving_keeps_the_face(int template, int sliders)
    {
        using var game = OpenClub(InNewWorld(template));
        var code = TopRow(game).RiderCode;
        // A known face is stored before the form opens, so that the expected digits do not depend
        // on the rider on top.
        game.Store.UpdateRiderFace(game.Store.Db, code, "312405555555555555555555557");
        game.Press($"Rider{code}/Edit").Press("Face").Slide("Face1", 1).Press("Discard").Press("Face");
        Assert.Equal(sliders, game.All<Slider>().Count());

        // The first digit goes from 3 to 5. The click aims at the point for 10, but the digit at
        // place 25 stops at 9, since each place holds a single digit.
        game.Slide("Face0", 5).ClickAt(game.Find<Slider>("Face25").PointOf(10));
        Assert.Equal("512405555555555555555555597", game.Find<Portrait>("Portrait").Avatar.Face);

        // Save closes the face page and Discard the rider's form behind it, so a saved face is
        // kept even when the form is given up.
        game.Press("Save").Press("Discard");
        Assert.Equal("512405555555555555555555597", Squad(game).Single(rider => rider.RiderCode == code).Face);
    }

    [Fact]
    public void Riders_are_deleted_down_to_twenty_and_leaving_unsaved_keeps_the_old_world()
    {
        // The world is saved once and opened again, so that there is an old state to return to.
        using var game = OpenClub(InNewWorld().Press("SaveExit").Press("Editor").Press("World2/Edit"));
        var full = Squad(game).Count;
        for (var left = full; left > WorldDraft.SmallestSquad; left--)
            game.Press($"Rider{TopRow(game).RiderCode}/Delete").Press("Confirm");
        // One deletion more, with twenty left, must bring up a notice in place of the question,
        // and confirming it removes nobody.
        game.Press($"Rider{TopRow(game).RiderCode}/Delete");
        Assert.True(game.Shows("at least 20 riders"));
        Assert.Equal(20, Squad(game.Press("Confirm")).Count);

        game.Key(Key.Escape).Key(Key.Escape).Press("Confirm").Press("World2/Edit");
        Assert.Equal(full, Squad(game).Count);

        // Nothing is asked where nothing would be lost.
        Assert.False(game.Key(Key.Escape).Has("Confirm") || game.Has("Divisions"));
    }

    [Theory]
    [InlineData("Confirm")]
    [InlineData(null)]
    public void Closing_the_window_asks_about_the_unsaved_world_until_it_is_confirmed_or_closed_again(string? answer)
    {
        using var game = OpenClub(InNewWorld()).Press("EditClub");
        game.App.AskToQuit();
        // Cancel withdraws the first request, so the next one asks again and does not quit. Only a
        // request made while the question is open counts as an answer, which is the null case
        // below.
        game.Settle().Press("Cancel").App.AskToQuit();
        Assert.False(game.Settle().App.IsQuitting);

        if (answer is null)
            game.App.AskToQuit();
        else
            game.Press(answer);

        Assert.True(game.App.IsQuitting);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_lost_or_damaged_world_blocks_no_other_and_can_be_deleted(bool lost)
    {
        using var game = InNewWorld().Press("SaveExit").ExpectErrors("WorldCover");
        // The store has to let go of its databases first, because Windows refuses to delete a file
        // that is held open.
        game.Store.ForzarcierresDDBB();
        if (lost)
            File.Delete(game.Store.TemplatePath(FirstCustom));
        else
            File.WriteAllText(game.Store.TemplatePath(FirstCustom), "no world at all");

        game.Press("NewGame").Press("ExistingTeam").Picture("editor-damaged");
        // The card stays in the list but cannot be chosen, and the delivered world beside it still
        // opens.
        Assert.False(game.Find("World2").IsEnabled);
        Assert.True(game.Press("World0").Has("Divisions"));

        // Deleting must work even if the file is already gone, and it frees the card for a new
        // world.
        game.Start(SceneId.Editor).Press("World2/Delete").Press("Confirm");
        Assert.True(game.Has("World2/Create"));
        Assert.Equal(SceneId.Careers, game.Key(Key.Escape).Scene);
    }

    [Fact]
    public void A_world_whose_file_goes_while_its_card_is_on_show_is_offered_no_longer()
    {
        using var game = InNewWorld().Press("SaveExit").Press("Editor").ExpectErrors("Custom1.DB");
        game.Store.ForzarcierresDDBB();
        // The card was drawn while the file existed, so the loss is noticed only when Edit is
        // pressed.
        File.Delete(game.Store.TemplatePath(FirstCustom));

        Assert.True(game.Press("World2/Edit").Has("World2/Create"));
        Assert.Contains(game.Log.Errors, line => line.Contains("No se ha generado customTemp", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData("EN")]
    [InlineData("ES")]
    [InlineData("JP")]
    public void Every_page_has_room_for_its_words(string language)
    {
        using var game = InNewWorld(language: language);
        // Takes a picture of the page and fails if any text in it was cut off; page and language
        // name the picture.
        void See(string page) => Assert.Empty(game.Picture($"editor-{page}-{language}").CutTexts);

        See("clubs");
        OpenClub(game);
        See("squad");
        game.Press("EditClub");
        See("club");
        game.Press("Discard").Press($"Rider{TopRow(game).RiderCode}/Edit");
        See("rider");
        game.Press("Face");
        See("face");
        game.Press("Discard").Press("Discard").Press("SaveExit").Wait(4);
        See("title");
        game.Press("Editor");
        See("worlds");
        // A second world fills the next card too, so the step that chooses a world is seen with
        // more of them.
        game.Press("World3/Create").Press("Template1").Press("SaveExit").Wait(4).Press("NewGame").Press("CreatedTeam");
        See("step");
    }
}
