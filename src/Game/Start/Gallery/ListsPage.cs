/*
 * Fills a sortable, searchable table with sample riders and sets it beside an ability list and an
 * empty state. Build splits Names into Sample records, draws their numbers from the dice, and lets
 * the search field show a filtered part of that list.
 */
using Musette.Game.Look;

namespace Musette.Game.Start;

static class ListsPage
{
    /// <summary>
    /// A name needs at least one space. Build cuts at the first only, so "Bastiaan van der
    /// Heuvelink" gets the surname "van der Heuvelink".
    /// </summary>
    static readonly string[] Names =
    [
        "Andrés Quiñonero Lobatón", "Søren Brandtkjær", "Mathéo Lacombrade", "Tesfalem Habtezghi",
        "Bastiaan van der Heuvelink", "Nicolò Ferrantini",
        "Łukasz Wierzchowski", "João Figueirinha", "Hiroto Kanegawa", "Emre Yıldızhan", "Žiga Petrovčan", "Oisín Mac Colgáin",
        "Yeison Carabalí Ospina", "Vojtěch Hrabáček", "Kjetil Stordalsvik",
        "Maximiliano-Bartolomé Etxebarrieta-Goikoetxeaundia de la Fuensanta",
        "Tancred Ashgrove-Lyle", "Rumi Guamán Chiluisa",
    ];

    public static Widget Build()
    {
        var dice = new Dice(7);
        // The list must be stored: left as a query, it would draw new numbers from the dice at
        // each search.
        var riders = Names.Select(name => name.Split(' ', 2))
            .Select(name => new Sample(
                name[1], name[0], dice.Between(1, 195), dice.Between(1, 9), dice.Between(60, 84), dice.Between(10, 99)))
            .ToList();
        // Columns without a last function have no sort key. Form and Tiredness show the same
        // number, the latter with muchIsBad set. Index 2 in SortBy, counted from 0, is Average.
        var table = new Table<Sample>(
            new("Rider", 0,
                rider => new Row(8, Signs.Flag(rider.Country), Blocks.PersonName(rider.Surname, rider.Name)).Grow(),
                rider => rider.Surname),
            new("Speciality", 130, rider => new Row(8, Signs.Speciality(rider.Spec), new Label(Signs.SpecialityName(rider.Spec)))),
            new("Average", 72, rider => new Label(N(rider.Average), Styles.Number), rider => rider.Average),
            new("Potential", 76, rider => Values.PotentialCell(rider.Average, rider.Average + 9)),
            new("Form", 76, rider => Values.Cell(rider.Form), rider => rider.Form),
            new("Tiredness", 76, rider => Values.Cell(rider.Form, muchIsBad: true)))
        {
            RowName = rider => rider.Surname,
            IsAvailable = rider => rider.Surname != "Figueirinha",
            SelectionChanged = _ => { },
        }.Show(riders).SortBy(2);
        // Must follow Show and SortBy, as it takes the third rider in the sorted order.
        table.Selected = table.Ordered[2];

        // Filters the full list each time, so deleting letters brings riders back and an empty
        // text matches all. Only surnames count, and accents must match: "quin" does not find
        // Quiñonero.
        var search = new TextField("", "Name",
            text => table.Show(riders.Where(rider => rider.Surname.Contains(text, StringComparison.OrdinalIgnoreCase))));
        return new Row(16,
            new TabbedCard(new(["Form", "Abilities", "Contracts"], 0, _ => { }), new Card(0, table.Grow()).Pad(0), search.High(30)).Grow(),
            new Column(16,
                new Card(4,
                    Blocks.Heading("Abilities"),
                    Blocks.Ruled(Ability.All.Take(6).Select(ability => Values.Line(T(Ability.TextKey(ability)), 14 * ability, 90)))),
                new Card(0, Blocks.EmptyState("No rider on the shortlist", "Add riders from their card.", new("Find riders", () => { })))
                    .Grow()).Wide(320));
    }

    sealed record Sample(string Surname, string Name, int Country, int Spec, int Average, int Form);
}
