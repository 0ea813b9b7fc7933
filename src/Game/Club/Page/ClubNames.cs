/*
 * Lets the player rename club and manager while a licence beside the fields previews the result.
 * The four TypedName objects hold the typed text and are shared by the fields, the preview and the
 * saving. ClubForm builds the content once and calls Save on the button; a true result makes it
 * reload the club and go back.
 */
using Musette.Game.Hub;
using Musette.Game.Look;
using Musette.Game.Rules;

namespace Musette.Game.Club;

/// <summary>The form that renames the club and its manager.</summary>
public sealed class ClubNames(ManagerControl hub) : ClubForm(hub)
{
    static readonly NameRule NewTeamName = NameRule.TeamName with { Shortest = 6 };

    readonly TypedName teamName = new(NewTeamName, hub.clubItem.Name), abb = new(null, hub.clubItem.Abb);
    readonly TypedName managerName = new(NameRule.FirstName, hub.UserData.ManagerName);
    readonly TypedName managerSurname = new(NameRule.Surname, hub.UserData.ManagerSurname);
    readonly Panorama preview = new() { Radius = 4 };

    /// <summary>
    /// One altered name is enough for ClubForm to report unsaved work.
    /// </summary>
    protected override bool IsChanged => new[] { teamName, abb, managerName, managerSurname }.Any(name => name.IsChanged);

    protected override Widget Content() => RellenarDatosManager();

    protected override bool Save() => GuardarDatosNuevos();

    Row RellenarDatosManager()
    {
        NameField Field(string name, string key, TypedName typed) => new(name, T(key), typed, ShowLicence);

        // Fills the preview with the present names, since the fields only receive ShowLicence as a
        // callback.
        ShowLicence();
        return new(16,
            new Card(8,
                Blocks.Heading(T("txtClub")),
                Field("TeamName", "txtClubName", teamName),
                Field("Abbreviation", "txtAbbreviation", abb),
                new Hairline(),
                Blocks.Heading(T("txtStepManager")).Pad(0, 8, 0, 0),
                Field("ManagerName", "txtFirstName", managerName),
                Field("ManagerSurname", "txtSurname", managerSurname),
                NameField.Hint()).Wide(428),
            new Card(0, preview.Grow()).Pad(8).Grow());
    }

    /// <summary>
    /// Uses the text as typed, which may still be refused, and shows the abbreviation in capitals.
    /// </summary>
    void ShowLicence() => preview.Fill(new Licence(
        managerName.Text, managerSurname.Text, teamName.Text, abb.Text.ToUpperInvariant(),
        Hub.clubItem.Country, Hub.Kit, Hub.Season).Paper());

    bool GuardarDatosNuevos()
    {
        // A refused name ends here, before anything is renamed, and the false result keeps the
        // form open.
        if (NameField.MarkRefused(this))
            return false;
        Hub.Rename(teamName.Value, abb.Value, managerName.Value, managerSurname.Value);
        return true;
    }
}
