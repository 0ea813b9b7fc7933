/*
 * Collects the player's search wishes in one RiderToFind that the controls change in place. Each
 * control writes its own field through Set, which then calls the owner's callback, so the owner
 * reads ValoresBusqueda with the new value already in it.
 */
using Musette.Game.Common;
using Musette.Game.Look;

namespace Musette.Game.Club;

/// <summary>What the player asks of the riders that a search finds.</summary>
sealed class SearchBar : Row
{
    // By ContractFilter.
    static readonly string[] ContractKeys = ["txtAnyContract", "txtSinContrato", "txtConContrato", "txtSinRenovar"];

    readonly Action changed;
    readonly Button country;

    /// <param name="widest">The ends of the two tracks.</param>
    public SearchBar(RiderToFind widest, Action changed) : base(16)
    {
        this.changed = changed;
        // The same object as the property, not a copy, so the lambdas below change the search
        // itself. Its starting values place the slider handles, while widest gives only the ends
        // of the tracks.
        var wanted = ValoresBusqueda;
        country = new Button(T("txtAnyCountry"), () => new CountryPicker(wanted.Nacionalidad, SelectCountry).OrAny().Open(), icon: "world")
        { MinWidth = 144, MaxWidth = 208 };
        // The position picked in the contract list is stored as Estado, so the order of
        // ContractKeys decides what a choice means.
        Fill(
            Range("AverageRange", "txtAverage", widest.MediaMin, widest.MediaMax, wanted.MediaMin, wanted.MediaMax, (min, max) =>
                (wanted.MediaMin, wanted.MediaMax) = (min, max)),
            Range("AgeRange", "txtAge", widest.EdadMin, widest.EdadMax, wanted.EdadMin, wanted.EdadMax, (min, max) =>
                (wanted.EdadMin, wanted.EdadMax) = (min, max)),
            new Row(8,
                country.Small().Named("Country"),
                new DropDown(ContractKeys.Select(key => new DropDownOption(T(key))), 0, state => Set(() => wanted.Estado = state))
                    .Named("ContractState").Sized(168, 30),
                RiderColumns.SpecialityFilter(0, spec => Set(() => wanted.Especialidad = spec))));
        this.Pad(16, 10, 16, 8);
    }

    /// <summary>The search as it stands.</summary>
    public RiderToFind ValoresBusqueda { get; } = new() { MediaMin = 50, MediaMax = 80, EdadMin = 22, EdadMax = 30 };

    Column Range(string name, string key, int min, int max, int lower, int upper, Action<int, int> set)
    {
        var shown = new Label($"{N(lower)}–{N(upper)}", Styles.Heading);
        var slider = new SliderDouble(min, max, lower, upper, (from, to) =>
        {
            // The label is renewed before the owner hears of the change.
            shown.Text = $"{N(from)}–{N(to)}";
            Set(() => set(from, to));
        });
        return new Column(0, new Row(8, new Label(T(key), Styles.Small, Colours.Ink2).Grow(), shown), slider.Named(name)).Grow();
    }

    void SelectCountry(int code)
    {
        // Code 0 stands for any country and has no name to look up in the store.
        country.Text = code == 0 ? T("txtAnyCountry") : CountryName(App.Store.NombreNacion(App.Store.Db, code));
        Set(() => ValoresBusqueda.Nacionalidad = code);
    }

    void Set(Action change)
    {
        change();
        changed();
    }
}
