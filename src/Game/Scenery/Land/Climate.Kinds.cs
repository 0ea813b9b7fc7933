/*
 * Defines the climates and picks one by country code. Each climate pairs a function, which takes a
 * kind of surroundings and its plain land and returns the land altered, with settings for light,
 * warmth, houses and colours. The functions copy the land by "with", so what they don't name
 * passes through unchanged. Where they name an avenue tree, they do so only for land that already
 * has an avenue, save Southern, which gives one to Farmland and Coast outright. Of is the way in
 * from a stored country code.
 */
using System.Numerics;
using static Musette.Game.Scenery.Countryside;
using static Musette.Game.Store.Surroundings;

namespace Musette.Game.Scenery;

// The climates there are, and which country has which.
public sealed partial class Climate
{
    /// <summary>
    /// Returns the land as it comes, and sets only the seafront tree, so all else here is the
    /// class's own default. Of falls back on it, so it must suit any country without a zone.
    /// </summary>
    public static readonly Climate Temperate = new((_, land) => land) { SeafrontTree = Tree.Pine };

    /// <summary>Wet pasture, poplars and brick under a milky sky.</summary>
    public static readonly Climate Atlantic = new((kind, land) => land.Tinged(0x7FA65C, 0.45f) with
    {
        Trees = [Tree.Round, Tree.Round, kind == Forest ? Tree.Birch : Tree.Poplar],
        Avenue = land.Avenue is null ? null : Tree.Poplar,
        Rows = [Maize],
    })
    {
        // Members left out, such as ToSun, keep the defaults of the light's type. Warmth is
        // subtracted from the altitude before ClimateEffectController compares it with 2150 and
        // 2500, so a negative one brings snow lower: at -400 it starts at 1750 and is full at
        // 2100.
        Light = new()
        {
            Sun = new(1.05f, 1.02f, 0.94f), FromSky = new(0.45f, 0.5f, 0.58f), HazeDistance = 720,
            Haze = 0xDDE2DF, Horizon = 0xE9EBE4, MidSky = 0xC6D6DD, Zenith = 0x96B3CA,
        },
        Warmth = -400,
        Walls = [0xA8604A, 0xB57055, 0x96584A, 0xEDE8DC],
        PaintedWalls = [0x8A5242, 0xC08A62, 0xDCD2BE, 0x7C5A4E],
        Roofs = [0x5A5F69, 0x4C5058, 0xA9553A],
        Shutters = [0xF4F0E4, 0xF4F0E4, 0x35594A],
    };

    /// <summary>Spruce, birch and painted wood in a low, clear light.</summary>
    public static readonly Climate Northern = new((kind, land) => land.Tinged(0x7F9C66, 0.4f) with
    {
        Trees = [Tree.Fir, Tree.Birch, kind is Forest or Mountain ? Tree.Fir : Tree.Birch],
        Avenue = land.Avenue is null ? null : Tree.Birch,
        Woods = land.Woods + 0.12f,
        Crops = 0,
    })
    {
        // The sun stands about 31 degrees up. The vector is normalized because its raw length is
        // about 0.97, so new figures may be typed in without minding their length. A Warmth of
        // -900 starts the snow at 1250 and makes it full at 1600.
        Light = new()
        {
            ToSun = Vector3.Normalize(new(-0.66f, 0.5f, -0.5f)), Sun = new(1.3f, 1.22f, 1.08f), FromSky = new(0.37f, 0.45f, 0.58f),
            HazeDistance = 1100, Haze = 0xDAE4E8, Horizon = 0xEAF0EC, MidSky = 0xB4D4E6, Zenith = 0x72A6D4,
        },
        Warmth = -900,
        StreetTree = Tree.Birch,
        SeafrontTree = Tree.Birch,
        Rock = 0x94969A,
        Walls = [0xA23E32, 0xA23E32, 0xF2EFE6, 0xE0B552],
        PaintedWalls = [0xA23E32, 0x8FAABB, 0xD9A05A],
        Roofs = [0x4C5058, 0x5F646C],
        Shutters = [0xF4F0E4],
    };

    /// <summary>Pines, olives and cypresses on land that the summer has dried.</summary>
    public static readonly Climate Southern = new((kind, land) => land.Tinged(0xC2B874, 0.25f) with
    {
        Trees = kind switch
        {
            Farmland => [Tree.Olive, Tree.Round, Tree.Cypress],
            Forest => [Tree.Pine, Tree.Round, Tree.Pine],
            _ => land.Trees,
        },
        Avenue = kind switch { Farmland => Tree.Cypress, Coast => Tree.Palm, _ => land.Avenue },
        Rows = kind == Dryland ? [Vine] : land.Rows,
    })
    {
        // Only the sun's colour and the zenith differ from the default light; haze and horizon are
        // left alone. A Warmth of 200 moves the snow up to between 2350 and 2700.
        Light = new() { Sun = new(1.38f, 1.24f, 0.98f), Zenith = 0x6FACD9 },
        Warmth = 200,
        SeafrontTree = Tree.Palm,
        Rock = 0xB3A68E,
    };

    /// <summary>Wide, pale grassland with few trees, and low houses under tin.</summary>
    public static readonly Climate Steppe = new((kind, land) => land.Tinged(0xC9B26E, 0.45f) with
    {
        Trees = kind is Forest or Mountain ? [Tree.Gum, Tree.Round] : [Tree.Gum, Tree.Acacia],
        Avenue = land.Avenue is null ? null : Tree.Gum,
        Woods = land.Woods * 0.6f,
        Rows = [kind == Vineyards ? Vine : Maize],
    })
    {
        // The longest HazeDistance set among these climates, which keeps the wide land in sight.
        // On a cold pass ClimateEffectController blends the sun, haze, horizon and zenith towards
        // its own colours, but MidSky and HazeDistance stay as given here. With a Warmth of 600
        // that begins at 2750.
        Light = new() { Sun = new(1.42f, 1.28f, 1.02f), HazeDistance = 1200, MidSky = 0xAED5E8, Zenith = 0x5FA2DA },
        Warmth = 600,
        Houses = Buildings.Hipped,
        StreetTree = Tree.Gum,
        SeafrontTree = Tree.Palm,
        Ranges = (0x9A8A66, 0x8A88A2),
        Rock = 0xB58868,
        Roofs = [0x9AA3A8, 0xA5503C, 0x5F7F6C],
    };

    /// <summary>Sand and red rock, date palms where there is water, and flat roofs.</summary>
    public static readonly Climate Desert = new((kind, land) => land.Tinged(0xE2C28C, kind is Farmland or Forest ? 0.6f : 0.9f) with
    {
        Trees = [kind is Dryland or Mountain ? Tree.Acacia : Tree.Palm],
        Avenue = land.Avenue is null ? null : Tree.Palm,
        Woods = land.Woods * (kind is Dryland or Mountain ? 0 : 0.4f),
        Crops = 0,
    })
    {
        // The sun stands about 50 degrees up, and this is the one climate here to set FromGround
        // and to clear the clouds. Woods are cut to nothing in Dryland and Mountain and to 0.4 of
        // the land's own elsewhere, so a share of 0.5 becomes 0.2. A Warmth of 1500 puts the first
        // snow at 3650.
        Light = new()
        {
            ToSun = Vector3.Normalize(new(-0.52f, 0.76f, -0.36f)), Sun = new(1.3f, 1.17f, 0.95f), FromGround = new(0.36f, 0.29f, 0.19f),
            Haze = 0xF0E0C2, Horizon = 0xF8E6C4, MidSky = 0xC6DCE0, Zenith = 0x74AEDA, CloudCover = 0,
        },
        Warmth = 1500,
        Houses = Buildings.Flat,
        StreetTree = Tree.Palm,
        SeafrontTree = Tree.Palm,
        Ranges = (0xB08560, 0xA08478),
        Rock = 0xB98A62,
        HasMeadows = false,
        Walls = [0xF4EEE0, 0xE6CFA4, 0xD9B488],
        PaintedWalls = [0xF7F3E8, 0xD6A07A, 0xEBD9B4],
        Shutters = [0x3F7FA8, 0x7C6248, 0x3F8A80],
    };

    /// <summary>Deep green in damp air: palms, bananas, great crowns, and bright houses under wide roofs.</summary>
    public static readonly Climate Tropical = new((kind, land) => land.Tinged(0x62A04C, kind == Dryland ? 0.25f : 0.65f) with
    {
        Trees = kind switch
        {
            Forest => [Tree.Giant, Tree.Giant, Tree.Palm, Tree.Round, Tree.Banana],
            Mountain => [Tree.Round, Tree.Palm],
            Dryland => [Tree.Acacia],
            _ => [Tree.Palm, Tree.Palm, Tree.Banana],
        },
        Avenue = land.Avenue is null ? null : Tree.Palm,
        Woods = land.Woods + 0.12f,
        Rows = [Tea, Rice],
    })
    {
        // The shortest HazeDistance set here, for damp air, under a sun about 52 degrees up.
        // UplandRoofs repeats the first two colours of Roofs, so a change to either of those
        // belongs in both lists. A Warmth of 1900 keeps snow above 4050.
        Light = new()
        {
            ToSun = Vector3.Normalize(new(-0.5f, 0.78f, -0.36f)), Sun = new(1.18f, 1.12f, 0.94f), FromSky = new(0.4f, 0.47f, 0.52f),
            HazeDistance = 700, Haze = 0xDCE9DE, Horizon = 0xF0F2DE, MidSky = 0xB8E0E2, Zenith = 0x6DB6DA,
        },
        Warmth = 1900,
        Houses = Buildings.Hipped,
        StreetTree = Tree.Palm,
        SeafrontTree = Tree.Palm,
        Ranges = (0x477F58, 0x5F8C8C),
        Rock = 0xA8724E,
        HasMeadows = false,
        Walls = [0xF4EEE0, 0xA9805A, 0xF0D98C],
        PaintedWalls = [0x8FCFC4, 0xF0B0A0, 0xF2CF62, 0x9CC0E0],
        Roofs = [0xA5503C, 0x8E989C, 0x4F86A0],
        UplandRoofs = [0xA5503C, 0x8E989C],
    };

    /// <summary>Rice and tea, cedars and blossom, and dark, wide roofs.</summary>
    public static readonly Climate Eastern = new((kind, land) => land.Tinged(0x86AC5E, 0.5f) with
    {
        Trees = kind is Forest or Mountain ? [Tree.Fir, Tree.Round, Tree.Round] : [Tree.Pine, Tree.Round, Tree.Round, Tree.Cherry],
        Avenue = land.Avenue is null ? null : Tree.Cherry,
        Rows = [Tea, Rice],
    })
    {
        // The sun and sky light keep their defaults; only the haze and the horizon change. Houses
        // is a copy of Buildings.Hipped with another landmark, so Steppe and Tropical, which use
        // Hipped itself, get no pagoda. A Warmth of 300 starts the snow at 2450.
        Light = new() { HazeDistance = 720, Haze = 0xE4E6E2, Horizon = 0xF3ECE2 },
        Warmth = 300,
        Houses = Buildings.Hipped with { Landmark = Buildings.Pagoda },
        StreetTree = Tree.Cherry,
        SeafrontTree = Tree.Pine,
        HasMeadows = false,
        Walls = [0xF4F0E6, 0xE4DCCB, 0x9A7B5C],
        PaintedWalls = [0xD5D6D2, 0xF4F0E6, 0xC9B89C],
        Roofs = [0x4C5460, 0x5F6670, 0x4A6480],
        Shutters = [0x5C4636, 0x9B3B34],
    };

    /// <summary>By the countries' codes, which also name their flags. All others are temperate.</summary>
    static readonly (Climate Climate, int[] Countries)[] Atlas =
    [
        (Atlantic, [17, 45, 67, 82, 124]),
        (Northern, [16, 31, 56, 60, 77, 95, 101, 131, 145, 170]),
        (Southern, [2, 41, 43, 68, 83, 84, 96, 108, 115, 117, 130, 135, 142, 151, 166, 179, 180, 190]),
        (Steppe,
        [
            5, 7, 8, 9, 11, 21, 23, 27, 35, 57, 58, 63, 89, 90, 93, 97, 104, 112, 116, 119, 139, 154, 163, 165, 173, 174, 186, 187, 194,
            195,
        ]),
        (Desert,
        [
            1, 3, 13, 32, 34, 46, 52, 55, 80, 81, 88, 92, 99, 107, 110, 118, 121, 127, 132, 133, 143, 153, 162, 168, 172, 181, 185, 188,
            193,
        ]),
        (Eastern, [20, 36, 87, 123, 129, 164]),
        (Tropical,
        [
            6, 12, 14, 15, 18, 19, 24, 25, 28, 29, 30, 33, 37, 38, 39, 40, 42, 47, 48, 49, 50, 51, 53, 54, 59, 62, 66, 69, 70, 71, 72,
            73, 74, 75, 78, 79, 85, 86, 91, 94, 98, 103, 105, 106, 109, 111, 113, 120, 122, 126, 128, 134, 136, 137, 138, 140, 146, 147,
            148, 149, 150, 152, 156, 157, 158, 161, 167, 169, 175, 176, 177, 178, 182, 183, 189, 191, 192,
        ]),
    ];

    /// <summary>
    /// Find gives an empty pair when no zone lists the code, and its null Climate turns into
    /// Temperate: 17 gives Atlantic, 4 gives Temperate. The first zone that matches wins, so a code
    /// belongs in one zone only. Static fields are set in the order they are written, so Atlas must
    /// stay below the climates; one declared after it would be null there, and its countries would
    /// turn temperate without any error.
    /// </summary>
    public static Climate Of(int country) => Array.Find(Atlas, zone => zone.Countries.Contains(country)).Climate ?? Temperate;
}
