using Musette.Game.Common;
using Musette.Game.Look;

namespace Musette.Game.Career;

/// <summary>The names and the country of a created club and its manager.</summary>
sealed class FoundingStep : CareerStep
{
    readonly NewCareer career;
    readonly Panorama preview = new();
    readonly Stack country = new();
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

    public override string? Missing => base.Missing ?? (career.Country > 0 ? null : T("txtChooseCountry"));

    public override void MarkMissing()
    {
        base.MarkMissing();
        isMarked = true;
        Refresh();
    }

    protected override void Refresh()
    {
        country.Fill(CountryButton().Named("Country"));
        preview.Fill(Papers.Licence(career, career.TeamName.Text, career.Abbreviation.Text.ToUpperInvariant(), career.Country, career.Kit));
        base.Refresh();
    }

    Pressable CountryButton()
    {
        if (career.Country == 0 && isMarked)
            return Blocks.MissingChoice(T("txtChooseCountry"), ShowCountryList);
        var name = career.Country == 0 ? T("txtChooseCountry") : App.Store.NombreNacion(App.Store.Db, career.Country);
        return new Pressable(
            ShowCountryList, Signs.Flag(career.Country, 28), new Label(name, Styles.Text).Grow(), new Icon("chevron-right", 16))
            .High(44).Pad(12, 0).On(Colours.White, 6).Edged(Colours.LineStrong, 1.5f);
    }

    void ShowCountryList() => new CountryPicker(career.Country, SelectCountry).Open();

    void SelectCountry(int code)
    {
        career.Country = code;
        Refresh();
    }
}
