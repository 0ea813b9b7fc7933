namespace Musette.Game.Avatars;

/// <summary>A sponsor or a bike maker. The two are numbered apart, so the same code is another brand for each.</summary>
public sealed record Brand(int Code, string Name, bool MakesBikes = false);

/// <summary>A brand's logo, made up from its code and name. It is meant for a light ground, and shrinks to fit its width.</summary>
public sealed class BrandLogo : Widget
{
    /// <summary>The logo is laid out this high, and then scaled.</summary>
    const float Unit = 100;

    const float MarkSize = 80, MarkGap = 18, PlateMargin = 16, Slant = -0.2f;

    /// <summary>Bike makers take the designs that come after those of any likely number of sponsors.</summary>
    const int FirstMakersDesign = 100;

    // The counts of marks, palettes and letterings share no factor, so that neighbouring codes differ in all three
    // and a mark comes back in the same colours only after 247 brands.
    static readonly (SKColor Main, SKColor Accent)[] Palettes =
    [
        (0xFF14366B, 0xFF38B0E8), (0xFFB5202C, 0xFFF7A531), (0xFF14603A, 0xFF8CC63F), (0xFF4D2682, 0xFFF2709F),
        (0xFF22252B, 0xFFF2572B), (0xFF086A74, 0xFFF4B740), (0xFF5C3420, 0xFFDC9A4E), (0xFF1651C4, 0xFF3FD3B4),
        (0xFF86184B, 0xFFFF8F70), (0xFF2F4654, 0xFFA3C435), (0xFFB8440C, 0xFFFFBE5C), (0xFF1C2150, 0xFFCDA349),
        (0xFFB01672, 0xFF58C4EA),
    ];

    static readonly Lettering[] Letterings =
    [
        new(new(false, 700, 58, 58, Spacing: -1.5f), LetterCase.Lower),
        new(new(true, 800, 62, 62, Spacing: 1), LetterCase.Upper, Slanted: true),
        new(new(false, 600, 40, 40, Spacing: 6), LetterCase.Upper, Stacked: true),
        new(new(true, 700, 58, 58, Spacing: 2), LetterCase.Upper, OnPlate: true),
        new(new(false, 700, 52, 52, Spacing: -0.5f), LetterCase.AsWritten, Stacked: true, InInk: true),
        new(new(false, 700, 54, 54, Spacing: -1), LetterCase.AsWritten, Slanted: true, OnPlate: true),
        new(new(true, 600, 68, 68), LetterCase.AsWritten, MarkLast: true),
    ];

    static readonly TextStyle Trade = new(false, 600, 24, 24, Spacing: 5);
    static readonly SKRect MarkBox = new(-50, -50, 50, 50);

    readonly Brand brand;
    readonly BrandMarks.Mark mark;
    readonly (SKColor Main, SKColor Accent) palette;
    readonly Lettering lettering;
    readonly string firstLine, secondLine;

    /// <summary>Mark and name side by side.</summary>
    public BrandLogo(Brand brand, float height = 40)
    {
        var design = DesignOf(brand);
        this.brand = brand;
        Height = height;
        mark = BrandMarks.All[design % BrandMarks.All.Length];
        palette = ColoursOf(brand);
        lettering = Letterings[design % Letterings.Length];
        var words = lettering.Stacked ? brand.Name.Split(' ', 2) : [brand.Name];
        firstLine = lettering.Spell(words[0]);
        secondLine = words.ElementAtOrDefault(1)?.ToUpperInvariant() ?? "";
    }

    enum LetterCase { AsWritten, Upper, Lower }

    /// <summary>Where it stands when it is given more width than it needs.</summary>
    public Align LogoAlign { get; init; } = Align.Start;

    public override string? ShownText => IsTile ? null : brand.Name;

    protected override bool Shrinks => !IsTile;

    bool IsTile { get; init; }

    float Margin => lettering.OnPlate ? PlateMargin : 0;

    float MarkWidth => MarkSize - Margin;

    float NameWidth => Math.Max(App.Typesetter.Width(firstLine, lettering.Style), App.Typesetter.Width(secondLine, Trade));

    float FullWidth => MarkWidth + MarkGap + NameWidth + 2.5f * Margin;

    /// <summary>The mark alone on a square of the brand's colour, for rows and slots.</summary>
    public static BrandLogo Mark(Brand brand, float size = 32) => new(brand, size) { IsTile = true, Width = size, Tooltip = brand.Name };

    public static (SKColor Main, SKColor Accent) ColoursOf(Brand brand) => Palettes[DesignOf(brand) % Palettes.Length];

    protected override float ContentWidth() => FullWidth * ((Height ?? Unit) - Padding.Down) / Unit;

    protected override void Paint(Painter painter)
    {
        base.Paint(painter);
        PaintIn(painter, Inner);
    }

    /// <summary>For pictures that carry the logo.</summary>
    public void PaintIn(Painter painter, SKRect place)
    {
        if (IsTile)
        {
            painter.Fill(place, palette.Main, place.Height / 5);
            DrawMark(painter, place.Inset(place.Height * 0.17f), Colours.White);
            return;
        }
        var scale = Math.Min(place.Height / Unit, place.Width / FullWidth);
        using var saved = painter.Save();
        painter.Canvas.Translate(place.Left + (place.Width - FullWidth * scale) * LogoAlign.Share, place.MidY);
        painter.Canvas.Scale(scale);
        if (scale > 0)
            DrawWide(painter);
    }

    static long DesignOf(Brand brand) => (uint)brand.Code + (brand.MakesBikes ? FirstMakersDesign : 0);

    void DrawWide(Painter painter)
    {
        if (lettering.OnPlate)
            painter.Fill(SKRect.Create(0, -Unit * 0.46f, FullWidth, Unit * 0.92f), palette.Main, lettering.Slanted ? 24 : 8);
        var colour = lettering.OnPlate ? Colours.White : palette.Main;
        var (markX, nameX) = lettering.MarkLast ? (NameWidth + MarkGap, 0) : (Margin, Margin + MarkWidth + MarkGap);
        DrawMark(painter, SKRect.Create(markX, -MarkWidth / 2, MarkWidth, MarkWidth), colour);

        if (lettering.Slanted)
            painter.Canvas.Skew(Slant, 0);
        var lift = secondLine.Length > 0 ? 16 : lettering.Case == LetterCase.Lower ? 4 : 0;
        painter.Text(firstLine, lettering.Style, lettering.InInk ? Colours.Ink : colour, nameX, -lift);
        painter.Text(secondLine, Trade, colour, nameX + 1, 24);
    }

    void DrawMark(Painter painter, SKRect place, SKColor main)
    {
        using var view = painter.Canvas.Showing(MarkBox, place);
        mark(painter.Canvas, main, palette.Accent);
    }

    /// <param name="Stacked">All after the first word stands small below it.</param>
    sealed record Lettering(
        TextStyle Style, LetterCase Case,
        bool Slanted = false, bool Stacked = false, bool OnPlate = false, bool InInk = false, bool MarkLast = false)
    {
        public string Spell(string name) => Case switch
        {
            LetterCase.Upper => name.ToUpperInvariant(),
            LetterCase.Lower => name.ToLowerInvariant(),
            _ => name,
        };
    }
}
