/*
 * Walks through the pages for founding, choosing, deleting and setting up careers in three
 * languages, and fails on a page whose texts are cut off. It is one long path in which each page
 * depends on the presses before it, so a step added or removed shifts what the later pictures
 * show.
 */
using Musette.Game.Common;

namespace Musette.Tests.Career;

public sealed class CareerScreenTests
{
    [Theory, InlineData("EN"), InlineData("ES"), InlineData("JP")]
    public void Every_page_has_room_for_its_texts(string language)
    {
        using var game = new TestGame(language).Start();
        void See(string page) => Assert.Empty(game.Picture("careers-" + page).CutTexts);

        See("title-empty");
        game.Press("Game1/NewGame");
        See("kind");
        game.Press("ExistingTeam");
        See("world");
        game.Press("World1");
        See("clubs");
        game.Press(Words.T("txtFirstDivision"));
        See("clubs-locked");
        game.Press(Words.T("txtSecondDivision")).Press("Onward").Type("ManagerName", "ana maría").Press("Onward");
        See("manager");
        // Goes back to the choice of kind and founds a team instead; Onward with the form still
        // incomplete brings up the refusal.
        game.Press("Back").Press("Back").Press("Back").Press("CreatedTeam").Press("World0").Press("Onward");
        See("founding-refused");
        game.Type("ManagerSurname", "Etxeberria").Type("TeamName", "vélo club tarvenna").Type("Abbreviation", "vct").Press("Country");
        See("country");
        game.Press("Confirm");
        See("founding");
        game.Press("Onward").Press("Jersey2").Press("DyeFF6B0B");
        See("kit");
        game.Press("Onward").Type("RiderName", "Iker").Type("RiderSurname", "Quiñonero").Press("Speciality4");
        See("rider");
        game.Press("Onward").StartCareer().StartCareer(team: 3).StartCareer(team: 19, women: true).ExpectErrors("Slot3.DB: Damaged");
        // Spoils the third slot while its career exists, so that the title has a damaged game to
        // show after the restart. The expected error was announced beforehand.
        File.WriteAllText(game.Store.SlotPath(3), "torn");
        game.Restart();
        See("title");
        game.Press("Game2/Delete");
        See("delete");
        game.Key(Key.Escape).StartCareer(team: 5).StartCareer(team: 30).Restart();
        See("title-full");
        game.Press("Settings");
        See("settings");
    }
}
