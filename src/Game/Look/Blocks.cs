namespace Musette.Game.Look;

/// <summary>The parts that cards are put together from.</summary>
public static class Blocks
{
    /// <summary>A card's heading, with whatever stands at its right end.</summary>
    public static Row Heading(string text, params IEnumerable<Widget?> tools) =>
        new(8, tools.Prepend(new Label(text, Styles.ListHeading).Squeezed().Grow()));

    /// <summary>The small capitals over a group.</summary>
    public static Label GroupLabel(string text) => new(text.ToUpperInvariant(), Styles.Group, Colours.Ink3);

    /// <summary>A sentence or two of explanation.</summary>
    public static Label Paragraph(string text) => new Label(text, Styles.Body, Colours.Ink2).Wrapped();

    /// <summary>Rows with a hairline between each two.</summary>
    public static Column Ruled(params IEnumerable<Widget?> rows) =>
        new(0, rows.OfType<Widget>().SelectMany(row => new[] { new Hairline(), row }).Skip(1));

    /// <summary>The surname strong, then the first name as far as there is room.</summary>
    public static Row PersonName(string surname, string name) =>
        new Row(4, new Label(surname, Styles.Strong.Bold), new Label(name, Styles.Text, Colours.Ink2).Grow()).Grow();

    /// <summary>Blue words with a chevron that lead to another screen.</summary>
    public static Button Link(string text, Action pressed) => new Button(text, pressed, ButtonKind.Link).Onward("chevron-right");

    /// <summary>The arrow at the left end of a top bar.</summary>
    public static Button BackOnInk(Action back) =>
        new Button("", back, ButtonKind.OnInk, "arrow-left").Named("Back").Tip(T("txtBack")).On(Colours.White.Faint(0.1f), 6);

    /// <summary>Stands where a list has nothing to show: hills, a stone with 0, a heading, a sentence and at most one button.</summary>
    public static Widget EmptyState(string heading, string sentence, Button? button = null, string stone = "0") => new Column(8,
        new Drawing((painter, box) => DrawHills(painter, box, stone)).Sized(240, 104),
        new Spacer(0),
        new Label(heading, Styles.ListHeading).Centred().Wrapped(2),
        Paragraph(sentence).Centred().With(label => label.MaxWidth = 380),
        button is null ? null : new Stack(button).Pad(0, 8, 0, 0))
    { Justify = Align.Centre, Items = Align.Centre }.Pad(16).Grow();

    /// <summary>The barrier and what is missing, for a footer.</summary>
    public static Row Gate(string reason) =>
        new(8, new Icon("barrier-block", 20, Colours.Red), new Label(reason, Styles.Strong.Sized(14), Colours.Red).Squeezed());

    /// <summary>The control that stands in for a choice that is still missing.</summary>
    public static Pressable MissingChoice(string what, Action pressed) =>
        new Pressable(pressed, new Icon("barrier-block", 20, Colours.Red), new Label(what, Styles.Strong)) { HoverGround = Colours.White }
            .High(44).Pad(12, 0).On(Colours.Miss, 6).Edged(Colours.Red, 2);

    /// <summary>Three red beats around a widget that was passed over.</summary>
    public static void Pulse(this Widget missed)
    {
        const float Beat = 0.5f;
        missed.Animate(
            3 * Beat,
            share => missed.Halo = Colours.Red.Faint(0.6f * MathF.Abs(MathF.Sin(share * 3 * MathF.PI))),
            () => missed.Halo = Colours.None);
    }

    static void DrawHills(Painter painter, SKRect box, string stone)
    {
        using (painter.Clip(box, 8))
        {
            painter.Canvas.Translate(box.Location);
            using var peaks = SKPath.ParseSvgPathData("M0 104V72L48 32l36 20L130 0l40 44 34-22 36 30v52z");
            using var meadow = SKPath.ParseSvgPathData("M0 104V88Q70 68 130 76T240 70v34z");
            painter.Fill(peaks, Colours.Well);
            painter.Fill(meadow, Colours.Line);
        }
        Stone.Draw(painter, box.Centred(42, 52).Moved(0, 12), Colours.LineStrong, stone);
    }
}
