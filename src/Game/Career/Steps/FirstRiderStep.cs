/*
 * Asks for the name and speciality of a created club's first rider and previews the race number.
 * Typing and pressing a tile both end in Refresh, which marks the tiles from the career, redraws
 * the preview and then raises Changed through the base class. The choice itself is held only in
 * the career.
 */
using Musette.Game.Look;

namespace Musette.Game.Career;

/// <summary>The rider whom the manager brings to a created club.</summary>
sealed class FirstRiderStep : CareerStep
{
    const int KeyAbilities = 2;

    readonly NewCareer career;
    readonly Panorama preview = new();
    readonly Dictionary<int, Pressable> tiles;

    public FirstRiderStep(NewCareer career) : base(T("txtAskFirstRider"))
    {
        this.career = career;
        // Filled before the first Refresh, which walks through these tiles to mark the chosen one.
        tiles = Speciality.All.ToDictionary(spec => spec, Tile);
        var form = new Card(8,
            new Row(16,
                Field("RiderName", T("txtFirstName"), career.RiderName).Grow(),
                Field("RiderSurname", T("txtSurname"), career.RiderSurname).Grow()),
            Blocks.Heading(T("txtSpeciality"), new Label(T("txtSpecialityDrawn"), Styles.Small, Colours.Ink3)),
            new Grid(3, 8, tiles.Values).Grow());
        Fill(form.Pad(20).Grow(), preview.Wide(ClubBrief.CardWidth));
        Refresh();
    }

    protected override void Refresh()
    {
        foreach (var (spec, tile) in tiles)
        {
            tile.IsSelected = spec == career.Especialidad;
            tile.EdgeColour = spec == career.Especialidad ? Colours.Ink : Colours.Line;
        }
        preview.Fill(Papers.RaceNumber(career));
        base.Refresh();
    }

    Pressable Tile(int spec)
    {
        // The two abilities with the highest percentages describe the speciality. The sort is
        // stable, so equal ones keep their order in Ability.All.
        var strengths = Ability.All.OrderByDescending(ability => RiderRating.Percent(spec, ability)).Take(KeyAbilities);
        var words = new Column(2,
            new Label(Signs.SpecialityName(spec), Styles.Number with { Tabular = false }).Squeezed(),
            new Label(string.Join(" · ", strengths.Select(ability => T(Ability.TextKey(ability)))), Styles.Small, Colours.Ink2).Wrapped(2));
        return new Pressable(() => SeleccionarEspecialidad(spec), Signs.Speciality(spec, 44), words.Grow())
        { Name = $"Speciality{N(spec)}", Gap = 12, Radius = 6, EdgeWidth = 1.5f }.Pad(16, 0, 8, 0);
    }

    // Pressed again, it leaves the speciality to chance once more.
    void SeleccionarEspecialidad(int especialidad)
    {
        // With 3 chosen, pressing 3 stores 0 and no tile stays marked, provided that no speciality
        // has the code 0; pressing 5 stores 5.
        career.Especialidad = especialidad == career.Especialidad ? 0 : especialidad;
        Refresh();
    }
}
