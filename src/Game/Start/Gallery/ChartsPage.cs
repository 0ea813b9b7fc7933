/*
 * Draws the sample charts of one gallery page from fixed numbers. Build calls Road once and hands
 * the same list to a large, a medium and a small profile, next to a season graph and a bar
 * animation. Road expands the few marks of Route into a point for each half kilometre.
 */
using Musette.Game.Look;

namespace Musette.Game.Start;

static class ChartsPage
{
    /// <summary>
    /// Marks must rise in Km, start at 0 and lie on whole or half kilometres: Road looks for
    /// neighbours by distance, and a mark between its steps would lose its name and type.
    /// </summary>
    static readonly (float Km, int Height, int Type, string Name)[] Route =
    [
        (0, 410, PointTypes.Start, "Saint-Aubrin"), (28, 480, PointTypes.Plain, ""), (44, 1120, PointTypes.Climb2, "Côte du Merlet"),
        (62, 490, PointTypes.Plain, ""), (78, 540, PointTypes.Sprint, "Beauvignes"), (88, 720, PointTypes.Plain, ""),
        (101, 1640, PointTypes.Climb1, "Col de Valcendre"), (122, 560, PointTypes.Plain, ""), (140, 680, PointTypes.Plain, ""),
        (152, 1390, PointTypes.Climb1, "Pas de l’Ormeraie"), (168, 690, PointTypes.Plain, ""),
        (182, 1802, PointTypes.SummitSpecial, "Montcrestel"),
    ];

    public static Widget Build()
    {
        var road = Road();
        var season = new DataGraph
        {
            Form = [20, 40, 60, 40, 60, 80, 82, 80, 100, 80, 60, 40, 20, 20],
            Today = 6,
            Races = [(6, "Haut-Verlon"), (9, "Sierras Altas"), (13, "Sørmark")],
        }.DrawTiredness([58, 65, 72, 80, 76, 81, 72, 86, 94, 100, 98, 90, 80, 70]);
        var racing = new ProfileGraph(ProfileSize.Small) { ShownKm = 143, OtherKms = [135, 140, 146] };
        return new Row(16,
            new Column(16,
                new Card(8, Blocks.Heading("Stage profile"), new ProfileGraph().DrawProfile(road).Grow()).Grow(1.2f),
                new Card(8, Blocks.Heading("Season plan"), season.Grow()).Grow()).Grow(),
            new Column(16,
                new Card(0, new ProfileGraph(ProfileSize.Medium).DrawProfile(road).High(170)),
                new Card(0, racing.DrawProfile(road).High(72)),
                new Card(8, Blocks.Heading("Under way"), new BarAnim())).Wide(400));
    }

    static List<RaceItem> Road() => [.. Enumerable.Range(0, 2 * (int)Route[^1].Km + 1).Select(index =>
    {
        var km = index / 2f;
        // Both searches find the same mark when km falls on one, so its exact height is kept.
        var (from, to) = (Route.Last(mark => mark.Km <= km), Route.First(mark => mark.Km >= km));
        if (from == to)
            return new RaceItem { Km = km, Height = to.Height, Type = to.Type, Name = to.Name };
        var share = (km - from.Km) / (to.Km - from.Km);
        // Climbs steepen towards the top and descents drop fastest at first, with a ripple of up
        // to 9. At km 14, between 410 and 480, share is 0.5, the power gives 0.406, and the height
        // comes to 438.
        var height = float.Lerp(from.Height, to.Height, MathF.Pow(share, to.Height > from.Height ? 1.3f : 0.7f)) + 9 * MathF.Sin(km * 0.9f);
        return new RaceItem { Km = km, Height = (int)height, Type = PointTypes.Plain };
    })];
}
