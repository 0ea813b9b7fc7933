namespace Musette.Game.Avatars;

/// <summary>Draws and reads the shorter face string: 25 digits, three look groups, men in a shirt of two colours.</summary>
public sealed class UMAMaker2
{
    public const int Groups = 3;

    const int FaceLength = 25, ShirtPattern = 1;
    const float SingleSize = 64, ListSize = 48;

    static readonly SKColor[] skinColor =
        [0xFFF9DCC6, 0xFFF0C6A6, 0xFFE0AC86, 0xFFF3D6AE, 0xFFE6C093, 0xFFD2A474, 0xFF96623F, 0xFF774A30, 0xFF583624];

    static readonly SKColor[] hairCaucasian = [0xFF2A201A, 0xFF573823, 0xFF8A5C34, 0xFFD9AE5C, 0xFFB0522B, 0xFF9A948C];
    static readonly SKColor[] hairAsian = [0xFF15120F, 0xFF201915, 0xFF32251E, 0xFF4C3526];
    static readonly SKColor[] hairAfrican = [0xFF181311, 0xFF231915, 0xFF34241B, 0xFF483021];

    /// <summary>Hair style, beard, and the features from the head's width to the size of the jaws.</summary>
    static readonly (int Lowest, int Highest)[] Ranges =
    [
        (0, 6), (0, 4), (2, 7), (1, 8), (0, 9), (2, 7), (0, 9), (0, 9), (2, 7), (0, 9), (2, 8),
        (2, 8), (0, 9), (2, 8), (2, 8), (0, 9), (2, 7), (1, 6), (1, 8), (2, 7), (0, 9), (2, 7),
    ];

    readonly ILog log;
    readonly Dice dice;

    /// <summary>The look group that has the lips, and the digit for the eyes. A face of no known group keeps those of the last.</summary>
    (int Group, int Eyes) looks = (1, 4);

    public UMAMaker2(Preferences preferences, ILog log, Dice dice)
    {
        this.log = log;
        this.dice = dice;
        var isChosen = preferences.HasKey("M1");
        c1 = isChosen ? Parse(preferences.GetString("M1"), log) : SKColors.White;
        c2 = isChosen ? Parse(preferences.GetString("M2"), log) : SKColors.Black;
    }

    /// <summary>The shirt.</summary>
    public SKColor c1 { get; private set; }

    /// <summary>The mark on its chest.</summary>
    public SKColor c2 { get; private set; }

    public string[] myFaceArray { get; set; } = [];
    public string[] otherFaceArray { get; set; } = [];

    /// <summary>As <see cref="Kit.Parse"/>, but it complains of anything other than six hexadecimal digits.</summary>
    public static SKColor Parse(string hexstring, ILog log)
    {
        var digits = hexstring.TrimStart('#').Replace("0x", "", StringComparison.Ordinal);
        if (digits.Length != 6 || !Kit.TryParse(digits, out _))
            log.Write("Error parsing color");
        return Kit.Parse(hexstring);
    }

    /// <param name="raceType">0 to 2 for the groups 1 to 3. Any other gives only the 22 digits from the hair style on.</param>
    public string GenerateFaceData(int raceType)
    {
        var colouring = raceType switch { 0 => GenerateCaucasian(), 1 => GenerateAsian(), 2 => GenerateAfrican(), _ => "" };
        log.Write(colouring);
        return colouring + Digits(Ranges);
    }

    public string GenerateCaucasian() => "1" + Digits((0, 2), (0, 5));

    public string GenerateAsian() => "2" + Digits((3, 5), (0, 3));

    public string GenerateAfrican() => "3" + Digits((6, 8), (0, 3));

    /// <summary>Any text gives a face, as with the long format; digits after the 25th count for nothing.</summary>
    public Avatar Read(string face)
    {
        var digits = new Avatar(face[..Math.Min(face.Length, FaceLength)]).Face;
        int Digit(int place) => digits[place] - '0';
        SKColor From(SKColor[] table, int place) => table[Math.Min(Digit(place), table.Length - 1)];

        looks = Digit(0) switch { 1 => (1, 4), 2 => (4, 0), 3 => (2, 5), _ => looks };
        var style = Digit(3) > (int)HairStyle.Cropped ? (int)HairStyle.Bald : Digit(3);
        var beard = Math.Min(Digit(4), (int)Beard.Full);
        return new($"{looks.Group}{digits[1..3]}{style}{beard}{digits[(int)Feature.HeadWidth..(int)Feature.EyeOpenness]}{looks.Eyes}")
        {
            SkinColor = From(skinColor, 1),
            HairColor = Digit(0) switch
            {
                1 => From(hairCaucasian, 2),
                2 => From(hairAsian, 2),
                3 => From(hairAfrican, 2),
                _ => dice.Pick(hairCaucasian),
            },
            Muscle = dice.Between(10, 49) / 100f,
        };
    }

    /// <summary>The portraits of one's own list of faces or of the other. The colours become the maker's own.</summary>
    public List<Portrait> Data(bool miEquipo, SKColor color1, SKColor color2)
    {
        c1 = color1;
        c2 = color2;
        return [.. (miEquipo ? myFaceArray : otherFaceArray).Select(face => Portrait.Round(Read(face), Shirt(c1, c2), ListSize))];
    }

    /// <summary>Head and shoulders of one face.</summary>
    public Portrait TakeGeneralShot(string face, SKColor color1, SKColor color2) =>
        Portrait.Large(Read(face), Shirt(color1, color2), SingleSize);

    static Kit Shirt(SKColor cloth, SKColor mark) => Kit.Neutral with { JerseyPattern = ShirtPattern, Jersey1 = cloth, Jersey2 = mark };

    string Digits(params (int Lowest, int Highest)[] ranges) =>
        string.Concat(ranges.Select(range => dice.Between(range.Lowest, range.Highest)));
}
