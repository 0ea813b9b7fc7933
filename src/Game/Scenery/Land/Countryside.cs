namespace Musette.Game.Scenery;

/// <summary>What the land looks like in one kind of surroundings. Those here are temperate; a <see cref="Climate"/> adapts them.</summary>
/// <param name="Relief">Height of the hills beside the road.</param>
/// <param name="Peaks">Height of the mountains on the horizon, 1 for the highest.</param>
/// <param name="Woods">Share of the land under trees.</param>
/// <param name="Crops">Share of the fields planted in rows, of the colours in <paramref name="Rows"/>.</param>
/// <param name="Farms">Chance of a farm or a village on a patch of land.</param>
sealed record Countryside(
    float Relief, float Peaks, float Woods, float Crops, float Farms, Tint Grass, Tint[] Fields, Tint[] Rows, Tree[] Trees, Tree? Avenue)
{
    public static readonly Tint Vine = 0x6C9444, Maize = 0x7FA04A, Tea = 0x4F8A44, Rice = 0x9CC254;

    static readonly Tint Sunflower = 0xE3B52E, Lavender = 0x968BB4;

    static readonly Countryside Farmland = new(
        Relief: 17, Peaks: 0.3f, Woods: 0.22f, Crops: 0.16f, Farms: 0.42f, Grass: 0xA2B566,
        Fields: [0x8DA763, 0xA6B56E, 0x7D995A, 0xD9C074, 0xB5BE7C, 0xE2CB86, 0x9AB06A, 0x728F56, 0xC8A673],
        Rows: [Sunflower, Maize], Trees: [Tree.Round, Tree.Round, Tree.Round, Tree.Poplar], Avenue: Tree.Poplar);

    static readonly Countryside Forest = new(
        Relief: 30, Peaks: 0.55f, Woods: 0.72f, Crops: 0, Farms: 0.1f, Grass: 0x8AA75C,
        Fields: [0x7D995A, 0x728F56, 0x8DA763, 0x6B8A52, 0x9AB06A],
        Rows: [], Trees: [Tree.Fir, Tree.Fir, Tree.Round], Avenue: null);

    static readonly Countryside Mountain = new(
        Relief: 66, Peaks: 1, Woods: 0.2f, Crops: 0, Farms: 0.08f, Grass: 0x9BAE68,
        Fields: [0x8DA763, 0x9AB06A, 0x86A062, 0xA3AE74, 0x93A56C],
        Rows: [], Trees: [Tree.Fir], Avenue: null);

    static readonly Countryside Coast = new(
        Relief: 20, Peaks: 0.45f, Woods: 0.24f, Crops: 0.05f, Farms: 0.4f, Grass: 0xAEB96F,
        Fields: [0xA6B56E, 0xB5BE7C, 0x9AB06A, 0xC6C283, 0x8DA763],
        Rows: [Vine], Trees: [Tree.Pine, Tree.Pine, Tree.Cypress, Tree.Round], Avenue: Tree.Pine);

    static readonly Countryside Dryland = new(
        Relief: 32, Peaks: 0.55f, Woods: 0.12f, Crops: 0.1f, Farms: 0.15f, Grass: 0xC6B878,
        Fields: [0xD3B97D, 0xC8A673, 0xDCC48A, 0xBBAE74, 0xC49A6C, 0xCDB47A],
        Rows: [Lavender], Trees: [Tree.Olive, Tree.Olive, Tree.Pine], Avenue: null);

    static readonly Countryside Vineyards = new(
        Relief: 26, Peaks: 0.45f, Woods: 0.14f, Crops: 0.62f, Farms: 0.45f, Grass: 0xA8B868,
        Fields: [0xA6B56E, 0xB5BE7C, 0xD9C074, 0x9AB06A, 0x8DA763],
        Rows: [Vine, Vine, 0x7FA04A, 0x93A548], Trees: [Tree.Cypress, Tree.Round, Tree.Olive], Avenue: Tree.Cypress);

    public static Countryside Of(Surroundings surroundings) => surroundings switch
    {
        Surroundings.Forest => Forest,
        Surroundings.Mountain => Mountain,
        Surroundings.Coast => Coast,
        Surroundings.Dryland => Dryland,
        Surroundings.Vineyards => Vineyards,
        _ => Farmland,
    };

    public Countryside Tinged(Tint tint, float share) =>
        this with { Grass = Grass.Mixed(tint, share), Fields = Array.ConvertAll(Fields, field => field.Mixed(tint, share * 0.85f)) };
}
