/*
 * Turns the numeric codes of countries, races, stages and specialities into small widgets and
 * their texts. Names and icons come from arrays or switches, and the drawings run as callbacks
 * that paint into the box they are handed. Drawings made from SVG paths first move and scale the
 * canvas to a small grid of their own, and the saved state puts it back when disposed.
 */
namespace Musette.Game.Look;

public enum Jersey
{
    Leader,
    Mountain,
    Points,
    Young,
}

/// <summary>Flags, badges and road signs. One icon has one meaning.</summary>
public static class Signs
{
    /// <summary>
    /// The position is the speciality number less one: 1 is "stopwatch", 9 is "road". Reordering
    /// the entries changes the riders' signs.
    /// </summary>
    static readonly string[] SpecialityIcons =
        ["stopwatch", "crown", "medal", "mountain", "bolt", "wall", "building-monument", "flame", "road"];

    /// <summary>
    /// Ordered by stage type, starting at 1, so type 3 reads "txtPaves".
    /// </summary>
    static readonly string[] StageTypeKeys = ["txtMidMountain", "txtHighMountain", "txtPaves", "txtLlano", "txtContra"];

    static readonly string[] RaceStyleKeys = ["txtSuitsAllRounders", "txtSuitsClimbers", "txtSuitsSprinters", "txtSuitsCobbleRiders"];

    /// <summary>
    /// A country of 0 or less gets no picture but keeps its frame and size, so rows stay aligned. A
    /// width of 20 gives a height of 15 and a corner radius of 2.
    /// </summary>
    public static Widget Flag(int country, float width = 20) =>
        new Picture(country > 0 ? FlagImage(country) : null) { Radius = width / 10 }
            .Sized(width, width * 0.75f).Edged(Colours.Ink.Faint(0.18f));

    public static string FlagImage(int country) => $"flags/{N(country)}";

    /// <summary>
    /// Any category other than WC and HC counts as the lowest, "CC". Category and AboutCategory
    /// follow the same rule, so change the three together.
    /// </summary>
    public static string CategoryName(int category) => category switch { RaceCategories.WC => "WC", RaceCategories.HC => "HC", _ => "CC" };

    public static Widget Category(int category, float height = 20) => new Drawing((painter, box) =>
    {
        var isLowest = category is not (RaceCategories.WC or RaceCategories.HC);
        painter.Fill(box, isLowest ? Colours.White : category == RaceCategories.WC ? Colours.Ink : Colours.Blue, 3);
        // The lowest category has an ink edge on the rim of its white ground. The other two have a
        // thin white line set 1.5 inside their coloured ground, with a smaller radius to match.
        painter.Edge(isLowest ? box : box.Inset(1.5f), isLowest ? Colours.Ink : Colours.White, isLowest ? 1.5f : 1, isLowest ? 3 : 2);
        painter.Text(
            CategoryName(category), Styles.Heading.Sized(height * 0.7f), isLowest ? Colours.Ink : Colours.White, box, Align.Centre);
    }).Sized(MathF.Round(height * 1.48f), height).Tip(AboutCategory(category));

    public static string AboutCategory(int category) =>
        T(category switch { RaceCategories.WC => "txtAboutWC", RaceCategories.HC => "txtAboutHC", _ => "txtAboutCC" });

    /// <summary>
    /// Speciality 0 asks for index -1, which yields null, as does a number past the end. Blue then
    /// draws its square without an icon.
    /// </summary>
    public static Widget Speciality(int spec, float size = 21) =>
        Blue(SpecialityIcons.ElementAtOrDefault(spec - 1), size).Tip(SpecialityName(spec));

    /// <summary>The blue square sign of what somebody is good at.</summary>
    public static Widget Blue(string? icon, float size) => new Drawing((painter, box) =>
    {
        painter.Fill(box, Colours.Blue, size / 7);
        painter.Edge(box.Inset(1.5f), Colours.White.Faint(0.85f), 1, size / 10);
        if (icon is not null)
            painter.Icon(icon, box.Middle, size * 0.62f, Colours.White, weight: 2.3f);
    }).Sized(size, size);

    public static string DivisionName(int division) => T(division == 1 ? "txtFirstDivision" : "txtSecondDivision");

    /// <summary>Which stage of its race it is, or that the race has only the one.</summary>
    public static string StageName(FullRaceItem race, int stage) =>
        race.Stages > 1 ? T("txtStageOf", stage, race.Stages) : T("txtOneDayRace");

    public static string ClimbName(int category) => category == PointTypes.SpecialCategory ? "HC" : N(category);

    public static Stone ClimbStone(int category, float width = 28) => new(ClimbName(category), Colours.Red, width);

    public static string SpecialityName(int spec) => Store.Speciality.Exists(spec) ? T(Store.Speciality.TextKey(spec)) : "";

    /// <summary>
    /// The type counts from 1, and one outside the array gives an empty text instead of an
    /// exception.
    /// </summary>
    public static string StageTypeName(int type) => StageTypeKeys.ElementAtOrDefault(type - 1) is { } key ? T(key) : "";

    /// <summary>The riders whom a race of that style suits.</summary>
    public static string RaceStyleName(int style) => RaceStyleKeys.ElementAtOrDefault(style - 1) is { } key ? T(key) : "";

    /// <summary>
    /// An unknown type still gets a drawing, the flat profile, but its tooltip text is empty.
    /// </summary>
    public static Widget StageType(int type, float width = 24) =>
        new Drawing((painter, box) => DrawStageType(painter, box, type, Colours.Ink))
            .Sized(width, MathF.Round(width * 0.7f)).Tip(StageTypeName(type));

    /// <summary>How many stages of each type a race has.</summary>
    public static IEnumerable<Row> StageCounts(FullRaceItem race) => Enumerable.Range(1, race.Stages).CountBy(race.StageType)
        .OrderBy(count => count.Key).Select(count => new Row(4, StageType(count.Key, 20), new Label(N(count.Value), Styles.Heading)));

    /// <summary>A few letters on a ground: "G3" on ink, "3 new" on yellow.</summary>
    public static Label Badge(string text, SKColor? ground = null) =>
        new Label(text, Styles.Heading.Sized(15), ground == Colours.Yellow || ground == Colours.Well ? Colours.Ink : Colours.White)
            .Centred().High(20).Pad(6, 0).On(ground ?? Colours.Ink, 3);

    /// <summary>Red means "needs you", yellow "new".</summary>
    public static Widget Dot(SKColor colour, float size = 8) => new Widget().Sized(size, size).On(colour, size / 2);

    public static Widget LeaderJersey(Jersey jersey, float size = 20) => new Drawing((painter, box) =>
    {
        // The shirt is drawn on a grid 24 units wide, hence the scale of size / 24 below.
        using var shirt = SKPath.ParseSvgPathData("M8 3L2 6l2 5 2.500-1V21h11V10L20 11l2-5-6-3c-1 2.500-7 2.500-8 0z");
        using var saved = painter.Save();
        painter.Canvas.Translate(box.Location);
        painter.Canvas.Scale(size / 24);
        // Mountain and Young are both white here, and only the dots tell them apart.
        painter.Fill(shirt, jersey switch { Jersey.Leader => Colours.Yellow, Jersey.Points => Colours.Green, _ => Colours.White });
        using (painter.Clip(shirt))
        {
            for (var dot = 0; jersey == Jersey.Mountain && dot < 20; dot++)
                painter.Dot(new(dot % 4 * 5.6f + (dot / 4 % 2 == 0 ? 3.6f : 6.4f), 5.5f + dot / 4 * 3.6f), 3.2f, Colours.Red);
        }
        // Comes after the clip has ended, so the outline keeps its outer half and covers the cut
        // edges of the dots.
        painter.Stroke(shirt, Colours.Ink, 1.3f);
    }).Sized(size, size);

    /// <summary>The game's name beside its feed bag.</summary>
    public static Widget Wordmark(float height, SKColor? colour = null) => new Row(height / 5,
        new Drawing((painter, box) => DrawMusette(painter, box, colour ?? Colours.Ink)).Sized(height, height),
        new Label(GameTitle, Styles.Display.Sized(height * 1.05f), colour));

    public static void DrawMusette(Painter painter, SKRect box, SKColor strap)
    {
        using var saved = painter.Save();
        painter.Canvas.Translate(box.Location);
        // The shapes use a grid of 100 by 100 and the scale comes from the width alone, so the box
        // should be square, as Wordmark makes it.
        painter.Canvas.Scale(box.Width / 100);
        using var loop = SKPath.ParseSvgPathData("M10 50L44 7Q50 0 56 7L90 50");
        using var hills = SKPath.ParseSvgPathData("M6 92V82L29 66l12 9L62 56 94 82V92z");
        var bag = new SKRect(3, 45, 97, 95);
        // The order makes the layers: the bag hides the ends of the strap, which reach down to 50
        // while the bag begins at 45. The hills lie on the bag, and the edge is drawn last.
        painter.Stroke(loop, strap, 5);
        painter.Fill(bag, Colours.Yellow, 7);
        painter.Fill(hills, Colours.Ink);
        painter.Edge(bag, strap, 5, 7);
    }

    static void DrawStageType(Painter painter, SKRect box, int type, SKColor colour)
    {
        // Handled before the canvas is moved, because the icon is placed in the box's own
        // coordinates.
        if (type == StageTypes.TimeTrial)
        {
            painter.Icon("stopwatch", box.Middle, box.Height * 1.2f, colour, weight: 2.8f);
            return;
        }
        using var saved = painter.Save();
        painter.Canvas.Translate(box.Location);
        // The remaining signs use a grid 32 units wide. At the default width of 24 the scale is
        // 0.75 and the height 17, which leaves room for about 22 units, enough for shapes that end
        // at 20.
        painter.Canvas.Scale(box.Width / 32);
        if (type == StageTypes.Cobbles)
        {
            // Two courses of stones, given as x, y and width. The gaps of the lower course are
            // offset from those of the upper one.
            foreach (var (x, y, width) in new[] { (1, 4, 9), (12, 4, 9), (23, 4, 8), (0, 13, 5), (7, 13, 9), (18, 13, 8), (28, 13, 4) })
                painter.Fill(SKRect.Create(x, y, width, 7), colour, 2.5f);
            return;
        }
        using var land = SKPath.ParseSvgPathData(type switch
        {
            StageTypes.MidMountain => "M0 20L9 10l5 5L21 7 32 20z",
            StageTypes.HighMountain => "M0 20L9 6l4 6L20 0 32 20z",
            _ => "M0 19V14l8-1.500 8 1.500 9-2 7 1.500V19z",
        });
        painter.Fill(land, colour);
        // The snow goes over the filled land, on the summit at x 20. It begins at 2.2, below the
        // peak at 0, so a dark tip remains above it.
        if (type == StageTypes.HighMountain)
            painter.Polygon(Colours.White, new(20, 2.2f), new(22.8f, 7), new(20.6f, 6), new(19, 7.6f), new(17.5f, 6.4f));
    }
}
