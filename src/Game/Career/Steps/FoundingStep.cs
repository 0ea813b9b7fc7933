/*
 * Collects the names of the manager and the club and the club's country, with a licence as
 * preview. Names go straight into the career's TypedName objects and the country through
 * SelectCountry; each change runs Refresh, which rebuilds the country button and the preview
 * before Changed is raised.
 */
using Musette.Game.Common;
using Musette.Game.Look;

namespace Musette.Game.Career;

/// <summary>The names and the country of a created club and its manager.</summary>
sealed class FoundingStep : CareerStep
{
    readonly NewCareer career;
    readonly Panorama preview = new();
    readonly Stack country = new();
    /// <summary>
    /// Set by the first attempt to go on too early and kept from then on; it shows only while no
    /// country is chosen.
    /// </summary>
    bool isMarked;

    public FoundingStep(NewCareer career) : base(T("txtAskFounding"))
    {
        this.career = career;
        var form = new Card(8,
            Blocks.Heading(T("txtStepManager")),
            new Row(16,
                Field("ManagerName", T("txtFirstName"), career.ManagerName).Grow(),
                Field("ManagerSurname", T("txtSurname"), career.ManagerSurname).Grow()),
            new Hairline(),
            new Spacer(0),
            Blocks.Heading(T("txtClub")),
            new Row(16,
                Field("TeamName", T("txtClubName"), career.TeamName).Grow(),
                Field("Abbreviation", T("txtAbbreviation"), career.Abbreviation).Wide(140)),
            new Column(4, new Label(T("txtCountry"), Styles.Head, Colours.Ink3), country),
            Blocks.Paragraph(T("txtFoundingHint")),
            new Spacer(),
            NameField.Hint());
        Fill(form.Pad(20).Wide(520), preview.Grow());
        Refresh();
    }

    /// <summary>
    /// Names come first: the missing country is reported only once all of them are accepted.
    /// </summary>
    public override string? Missing => base.Missing ?? (career.Country > 0 ? null : T("txtChooseCountry"));

    public override void MarkMissing()
    {
        base.MarkMissing();
        // Has to be set before Refresh, since CountryButton reads it to choose the marked form.
        isMarked = true;
        Refresh();
    }

    protected override void Refresh()
    {
        country.Fill(CountryButton().Named("Country"));
        // Capitals are for the preview alone; the typed abbreviation stays as it is.
        preview.Fill(Papers.Licence(career, career.TeamName.Text, career.Abbreviation.Text.ToUpperInvariant(), career.Country, career.Kit));
        base.Refresh();
    }

    Pressable CountryButton() => career.Country == 0 && isMarked
        ? Blocks.MissingChoice(T("txtChooseCountry"), () => new CountryPicker(career.Country, SelectCountry).Open())
        : CountryPicker.Field(App.Store, career.Country, SelectCountry);

    void SelectCountry(int code)
    {
        career.Country = code;
        Refresh();
    }
}
