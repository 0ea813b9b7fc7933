/*
 * Edits one club with a live preview of its kit: names and country go straight into the club
 * object, the kit into a field. A change of name or country refills the wardrobe with a new
 * KitEditor, and Save hands club and kit together to the working copy.
 */
using Musette.Game.Avatars;
using Musette.Game.Common;
using Musette.Game.Look;
using Musette.Game.Rules;

namespace Musette.Game.Editor;

/// <summary>A club's name, abbreviation, country and kit.</summary>
sealed class ClubForm(EditorControl editor, WorldDraft world, TeamItem club) : FormPage(editor)
{
    readonly TypedName name = new(NameRule.EditorTeamName, club.Name), abbreviation = new(NameRule.EditorAbbreviation, club.Abb);
    readonly Stack wardrobe = new();
    Kit kit = Kit.Of(club);

    public override void Refresh()
    {
        var identity = new Row(16,
            new NameField("TeamName", T("txtClubName"), name, Changed).Grow(),
            new NameField("Abbreviation", T("txtAbbreviation"), abbreviation, Changed).Wide(200),
            Captioned("txtCountry", CountryField(club.Country, country => club.Country = country)).Wide(324))
        { Items = Align.Start };
        ShowForm(club.Name, new Column(12, new Card(0, identity).Pad(16, 10, 16, 0).High(92), wardrobe.Grow()).Grow());
        CargarEquipacion();
    }

    protected override void Changed()
    {
        base.Changed();
        // Refused text goes in too, so that the preview follows the typing; FormPage does not call
        // Save while a name is refused.
        club.Name = name.IsAccepted ? name.Value : name.Text;
        club.Abb = abbreviation.IsAccepted ? abbreviation.Value : abbreviation.Text;
        CargarEquipacion();
    }

    protected override void Save() => world.SaveTeamData(club, kit);

    /// <summary>Shows the kit as it stands, under the names as they stand.</summary>
    void CargarEquipacion() => wardrobe.Fill(new KitEditor(App.Store, club, kit, next =>
    {
        kit = next;
        // The base method only marks the form as changed. The override would replace the KitEditor
        // that is making this call.
        base.Changed();
    }));
}
