/*
 * Edits a rider in three cards: person, abilities and character. Sliders and lists write into the
 * rider object at once, while typed names wait in their TypedName fields until Save. Each change
 * ends in Changed, which rates the rider again and redraws the poster. Leaving without Save stores
 * none of this in the working copy.
 */
using Musette.Game.Avatars;
using Musette.Game.Club;
using Musette.Game.Look;
using Musette.Game.Rules;

namespace Musette.Game.Editor;

/// <summary>All that makes a rider, but for the face. The poster shows the rating that saving will store.</summary>
sealed class RiderForm(EditorControl editor, WorldDraft world, RiderItem rider, Kit kit) : FormPage(editor)
{
    static readonly ContractRole[] Roles = [.. Negotiation.Roles];

    readonly TypedName name = new(NameRule.FirstName, rider.Name), surname = new(NameRule.EditorSurname, rider.Surname);
    /// <summary>
    /// Read when the page is made, before ShowPoster first rates the rider, so the note under the
    /// abilities keeps this figure while the sliders move. The cast drops decimals: 71.9 gives 71.
    /// </summary>
    readonly string storedAverage = N((int)rider.Average);
    Stack poster = new();

    public override void Refresh()
    {
        // Replaced before Person places it in the new card, so that ShowPoster then fills the one
        // on view. Returning from the face page runs this again; the rider and the typed names
        // outlast the rebuilding.
        poster = new();
        ShowForm($"{rider.Name} {rider.Surname}", Person().Wide(300), Abilities().Grow(), Character().Wide(372));
        ShowPoster();
    }

    protected override void Changed()
    {
        base.Changed();
        ShowPoster();
    }

    protected override void Save()
    {
        rider.Name = name.Value;
        rider.Surname = surname.Value;
        world.SaveRider(rider);
    }

    /// <summary>
    /// The face page gets this same rider object, so a face saved there is on the poster after the
    /// return. It is stored at once, and discarding this form does not take it back.
    /// </summary>
    void EditRiderAppearance() => Editor.Open(new FaceForm(Editor, world, rider, kit));

    void ShowPoster()
    {
        RiderRating.RatePlainly(rider);
        poster.Fill(RiderBlocks.Poster(rider, world.IsWomens, kit, 196));
    }

    Card Person() => new Card(0,
        poster,
        new Column(4,
            new Button(T("txtAppearance"), EditRiderAppearance, icon: "mood-smile").Named("Face"),
            new Spacer(),
            new NameField("RiderName", T("txtFirstName"), name, Changed),
            new NameField("RiderSurname", T("txtSurname"), surname, Changed),
            Captioned("txtCountry", CountryField(rider.Country, country => rider.Country = country)),
            new Spacer(),
            Captioned("txtAge", new Row(0, Slider("Age", WorldDraft.Ages, rider.Age, age => rider.Age = age))))
            .Pad(15, 12, 15, 12).Grow()).Pad(1).Clipped();

    Card Abilities() => new(4,
    [
        new Row(16,
            new Spacer(134).High(1),
            new Label(T("txtAbilities"), Styles.ListHeading).Squeezed().Grow(),
            new Label(T("txtPotential"), Styles.ListHeading).Squeezed().Grow()),
        .. Ability.All.Select(AbilityLine),
        new Hairline(),
        new Label(T("txtPlainMean", storedAverage), Styles.Small, Colours.Ink3).Wrapped(3).Pad(0, 4, 0, 0),
    ]);

    // Each of the two sliders pushes the other, so that no ability lies above its potential.
    Row AbilityLine(int ability)
    {
        var stats = rider.Stats;
        // Declared first because UpdateAtrib sets both sliders; it runs only when one is moved,
        // after both exist.
        NumberSlider now = null!, potential = null!;
        void UpdateAtrib(float value, float most)
        {
            stats[ability] = value;
            stats.SetPotential(ability, most);
            now.Value = (int)value;
            potential.Value = (int)most;
        }

        // With ability 60 and potential 70, moving this to 75 sets both to 75.
        now = Slider($"Ability{N(ability)}", WorldDraft.Abilities, (int)stats[ability],
            value => UpdateAtrib(value, Math.Max(value, stats.Potential(ability))));
        // With ability 60, lowering this to 55 sets both to 55. A potential above the ability
        // leaves the ability as it was, decimals included.
        potential = Slider($"Potential{N(ability)}", WorldDraft.Abilities, (int)stats.Potential(ability),
            most => UpdateAtrib(Math.Min(most, stats[ability]), most));
        return new Row(16, new Label(T(Ability.TextKey(ability))).Squeezed().Wide(128), now, potential).Grow();
    }

    Card Character()
    {
        var contract = rider.Contract;
        // Spec counts from 1 and the list from 0: Spec 3 is index 2.
        var speciality = new DropDown(RiderColumns.SpecialityOptions, rider.Spec - 1, Choosing(index => rider.Spec = index + 1));
        // Options and setter share the order of Roles. A role that is not among them gives -1,
        // which is no option's index.
        var role = new DropDown(Roles.Select(role => new DropDownOption(RiderColumns.RoleName(role))),
            Array.IndexOf(Roles, contract.Role), Choosing(index => contract.Role = Roles[index]), placeholder: "–");
        var seasons = Slider("Seasons", WorldDraft.Seasons, contract.Seasons, value => contract.Seasons = value);
        return new(8,
            Captioned("txtSpeciality", speciality.Named("Speciality")),
            new Row(12,
                Captioned("txtContractRole", role.Named("Role")).Grow(),
                Captioned("txtSeasons", new Row(0, seasons).High(38)).Wide(116)),
            new Label(T("txtRolesDealtAnew"), Styles.Small, Colours.Ink3).Wrapped(2),
            new Hairline(),
            TraitGrid.Heading(),
            new Column(0, Trait.Kinds.SelectMany(kind => kind).Select(TraitLine)).Grow());
    }

    Row TraitLine(Trait trait)
    {
        var mark = new Stack(TraitGrid.Mark(trait.Of(rider.Stats)));
        // The mark is drawn apart from the slider, so the setter has to refill it.
        var slider = Slider(trait.Key, WorldDraft.Traits, trait.Of(rider.Stats), value =>
        {
            trait.Set(rider.Stats, value);
            mark.Fill(TraitGrid.Mark(value));
        });
        return new Row(8, trait.Caption().Wide(152), slider, mark.Sized(18, 18)).Grow();
    }

    /// <summary>
    /// Does for a list what Slider does for a number: stores the choice, then reports the change.
    /// </summary>
    Action<int> Choosing(Action<int> set) => index =>
    {
        set(index);
        Changed();
    };
}
