/*
 * Shows a grid of countries, filled from a continent's tab or from a search, and hands the code of
 * the chosen one to a callback. Both ways go through List, which rebuilds the cells and selects
 * the first country. SwitchCountry is the only place that sets the selection, and it marks the
 * cell with the matching name. A choice leaves through the confirming button or, with a double
 * press or the button for any country, through ChooseAtOnce.
 */
using Musette.Game.Common;

namespace Musette.Game.Look;

/// <summary>The countries of the current world by continent or by name, to choose one.</summary>
public sealed class CountryPicker : Popup
{
    const int Columns = 4;

    /// <summary>
    /// The order here is the order of the tabs, and the codes are compared with each country's
    /// Continent.
    /// </summary>
    static readonly (int Code, string Key)[] Continents =
        [(2, "txtEurope"), (3, "txtAmerica"), (5, "txtAsia"), (1, "txtAfrica"), (4, "txtOceania")];

    readonly List<CountrySimpleItem> countryDataList;
    readonly Grid cells = new Grid(Columns, 4).AlignY(Align.Start);
    readonly Widget nothing = new Label(T("txtNoResults"), Styles.Text, Colours.Ink3).Centred().High(120).AlignY(Align.Start);
    readonly ScrollView view;
    readonly Choice tabs;
    readonly TextField search;
    readonly Action<int> chosen;
    List<CountrySimpleItem> countries = [];
    CountrySimpleItem? selected;
    int openTab;

    /// <param name="current">The country that it opens on; 0 for none.</param>
    public CountryPicker(int current, Action<int> chosen) : base(T("txtChooseCountry"))
    {
        this.chosen = chosen;
        // Sorted once by translated name in the order of the current language. The lists filtered
        // from it keep that order.
        countryDataList =
            [.. App.Store.GetSimpleCountryData(App.Store.Db).OrderBy(country => CountryName(country.Name), App.Texts.Current.Order)];
        var known = countryDataList.Find(country => country.Code == current);
        // Without a known country the search gives -1, which becomes 0, so the picker opens on the
        // first tab.
        var tab = Math.Max(0, Array.FindIndex(Continents, continent => continent.Code == known?.Continent));
        view = new ScrollView(new Stack(cells, nothing)).High(436);
        tabs = new Choice(Continents.Select(continent => T(continent.Key)), tab, SwitchContinent).Evenly();
        search = new("", T("txtSearch"), Search) { Symbol = "search" };
        Body.Fill(new Row(12, tabs.Named("Continents").Grow(), search.Named("CountrySearch").Sized(200, 30)), view);
        // With nothing selected, the code that the picker was opened with goes back.
        Across(900).Safe(T("txtCancel")).Deciding(T("txtChoose"), () => chosen(selected?.Code ?? current));
        // This fills the grid and selects its first country, so the known country can only be
        // selected afterwards.
        SwitchContinent(tab);
        if (known is not null)
            SwitchCountry(known);
    }

    /// <summary>Shows a form's country, and opens the picker when it is pressed.</summary>
    public static Pressable Field(SQLiteControl store, int country, Action<int> chosen)
    {
        var name = country == 0 ? T("txtChooseCountry") : CountryName(store.NombreNacion(store.Db, country));
        return new Pressable(() => new CountryPicker(country, chosen).Open(),
            Signs.Flag(country, 28), new Label(name, Styles.Text).Squeezed().Grow(), new Icon("chevron-right", 16))
            .High(44).Pad(12, 0).On(Colours.White, 6).Edged(Colours.LineStrong, 1.5f);
    }

    /// <summary>Adds a button that chooses no country in particular: 0.</summary>
    public Popup OrAny() => WithButton(new Button(T("txtAnyCountry"), () => ChooseAtOnce(0), icon: "world").Named("AnyCountry"), place: 1);

    protected override void Start() => RevealSelected();

    // The arrows move the choice itself, so that Enter confirms it.
    protected override bool OnShortcut(KeyPress press)
    {
        // A step of one row is four places in the list. Sideways steps run on from one row to the
        // next, and the ends hold: from place 9 of 0 to 10, a row down gives 10.
        var step = press.Sideways + Columns * press.Rows;
        if (step == 0 || selected is null)
            return base.OnShortcut(press);
        App.Input.Focused = null;
        SwitchCountry(countries[Math.Clamp(countries.IndexOf(selected) + step, 0, countries.Count - 1)]);
        RevealSelected();
        return true;
    }

    void RevealSelected() => cells.Shown.OfType<Pressable>().FirstOrDefault(cell => cell.IsSelected)?.Reveal();

    /// <summary>
    /// The name ties a cell to its country: List gives it and SwitchCountry compares it, so both
    /// must use this method.
    /// </summary>
    static string CellName(CountrySimpleItem? country) => $"Country{N(country?.Code ?? 0)}";

    void SwitchContinent(int tab)
    {
        // Search sets the index to -1, so openTab remembers which continent to return to when the
        // words are cleared.
        tabs.Index = openTab = tab;
        search.Text = "";
        List(countryDataList.Where(country => country.Continent == Continents[tab].Code));
    }

    // A search goes through all the continents, so none is marked meanwhile. What it finds only in English comes last.
    void Search(string words)
    {
        if (string.IsNullOrWhiteSpace(words))
        {
            SwitchContinent(openTab);
            return;
        }
        tabs.Index = -1;
        // Union drops repeats and keeps the first, so a country that answers in both languages
        // appears once, among the translated matches.
        List(countryDataList.Where(country => Answers(CountryName(country.Name), words))
            .Union(countryDataList.Where(country => Answers(country.Name, words))));
    }

    void List(IEnumerable<CountrySimpleItem> found)
    {
        // The query is run once into a list, which the cells and the arrow keys then share, so
        // places in both agree.
        countries = [.. found];
        nothing.Active = countries.Count == 0;
        (Find("Confirm") as Widget)?.EnabledIf(countries.Count > 0);
        cells.Fill(countries.Select(country =>
            new Pressable(() => SwitchCountry(country),
                Signs.Flag(country.Code, 28), new Label(CountryName(country.Name), Styles.Text).Squeezed().Grow())
            { Name = CellName(country), Radius = 6, DoublePressed = () => ChooseAtOnce(country.Code) }.High(32).Pad(8, 0)));
        view.Offset = 0;
        // The first match is selected at once, ready to confirm. An empty list gives null, which
        // clears the selection.
        SwitchCountry(countries.FirstOrDefault());
    }

    void ChooseAtOnce(int country)
    {
        // The popup is closed before the callback runs.
        Close();
        chosen(country);
    }

    void SwitchCountry(CountrySimpleItem? country)
    {
        selected = country;
        // One pass clears the old mark and sets the new one, so the cells must be filled before
        // this is called.
        foreach (var cell in cells.Shown.OfType<Pressable>())
            cell.IsSelected = cell.Name == CellName(country);
    }
}
