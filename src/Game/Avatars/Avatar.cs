namespace Musette.Game.Avatars;

/// <summary>The measures of a face, each numbered by its place in the face string.</summary>
public enum Feature
{
    HeadWidth = 5, MandibleSize, ChinPosition, ChinSize, ChinProminence, CheekPosition, CheekSize,
    EarsPosition, EarsRotation, EarsSize,
    NoseCurve, NoseFlattening, NoseInclination, NosePosition, NoseProminence, NoseSize, NoseWidth,
    MouthSize, JawsPosition, JawsSize, EyeRotation, EyeOpenness,
}

/// <summary>Named for the men's cuts; women wear a cut of their own for each.</summary>
public enum HairStyle { Bald, Shaggy, Ponytail, Fringe, SlickedBack, Long, Cropped, Crest, SideParting, Curls }

public enum Beard { None, Stubble, Goatee, Moustache, Full, Long }

/// <summary>What a rider looks like, read from a face string. Portraits and the riders on the road are both made from it.</summary>
public sealed record Avatar
{
    public const int HairTonePlace = 2, HairStylePlace = 3, BeardPlace = 4;

    /// <summary>Lends its digit wherever a damaged string has none.</summary>
    const string PlainFace = "111605555555455555555455537";

    static readonly Looks[] Groups =
    [
        new([0xFFF7D6BD, 0xFFEFC3A2, 0xFFDDA780], [0xFF2C211B, 0xFF5B3A24, 0xFF8E5F35, 0xFFD6A955, 0xFFB4532A], Lips: 0.6f),
        new([0xFF9A6644, 0xFF7A4C33, 0xFF5B3826], [0xFF1A1412, 0xFF241A16, 0xFF33241C, 0xFF4A3022, 0xFF7B5230], Lips: 1f),
        new([0xFFDCA87C, 0xFFC99168, 0xFFAE7750], [0xFF1D1613, 0xFF2D201A, 0xFF46301F, 0xFF614128, 0xFF7C5634], Lips: 0.8f),
        new([0xFFF5D5B0, 0xFFEAC398, 0xFFD9AB7C], [0xFF17130F, 0xFF211A16, 0xFF30241E, 0xFF4A3426, 0xFF74532F], Lips: 0.3f),
        new([0xFFD9A676, 0xFFC08A5C, 0xFFA26F47], [0xFF17130F, 0xFF1F1814, 0xFF2B201A, 0xFF3D2B20, 0xFF563B26], Lips: 0.7f),
    ];

    /// <summary>Any text gives a face: what is missing or no digit is taken from a plain one.</summary>
    public Avatar(string? face, bool woman = false)
    {
        face ??= "";
        Face =
            string.Concat(PlainFace.Select((plain, place) => place < face.Length && char.IsAsciiDigit(face[place]) ? face[place] : plain));
        Woman = woman;
        SkinColor = OwnLooks.Skins[SkinTone];
        HairColor = OwnLooks.Hairs[HairTone];
        Muscle = (40 + (Digit((int)Feature.MandibleSize) + Digit((int)Feature.EyeOpenness)) % 10) / 100f;
    }

    /// <summary>Always 27 digits.</summary>
    public string Face { get; }

    public bool Woman { get; }

    /// <summary>The look group, 1 to 5.</summary>
    public int Group => Math.Clamp(Digit(0), 1, Groups.Length);

    public int SkinTone => Math.Min(Digit(1), OwnLooks.Skins.Length - 1);

    public int HairTone => Math.Min(Digit(HairTonePlace), OwnLooks.Hairs.Length - 1);

    public SKColor SkinColor { get; init; }

    public SKColor HairColor { get; init; }

    public HairStyle HairStyle => (HairStyle)Digit(HairStylePlace);

    public Beard Beard => Woman ? Beard.None : (Beard)Math.Min(Digit(BeardPlace), (int)Beard.Long);

    public float LipsSize => OwnLooks.Lips;

    /// <summary>Unless it is given, 0.40 to 0.49 by the jaw, so that a rider keeps the same build from picture to picture.</summary>
    public float Muscle { get; init; }

    Looks OwnLooks => Groups[Group - 1];

    /// <summary>The digits that draw something of their own at a place of the face string.</summary>
    public static (int Lowest, int Highest) DigitsAt(int place) => place switch
    {
        0 => (1, Groups.Length),
        1 => (0, Groups[0].Skins.Length - 1),
        HairTonePlace => (0, Groups[0].Hairs.Length - 1),
        BeardPlace => (0, (int)Beard.Long),
        _ => (0, 9),
    };

    /// <summary>0 to 0.9.</summary>
    public float Shape(Feature feature) => Digit((int)feature) / 10f;

    int Digit(int place) => Face[place] - '0';

    sealed record Looks(SKColor[] Skins, SKColor[] Hairs, float Lips);
}
