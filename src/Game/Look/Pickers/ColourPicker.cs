/*
 * Keeps two charts, a set of dyes and a hex field in step with one colour. What the player does in
 * any of them ends in Choose, which sets Colour and then calls the callback. The setter of Colour
 * moves the rings and rewrites the hex text, but does not call the callback itself. The hue is
 * stored beside the colour, and both charts depend on it.
 */
using Musette.Game.Avatars;

namespace Musette.Game.Look;

/// <summary>
/// A colour from a chart, from a row of dyes or by its six digits. Setting <see cref="Colour"/> in code never counts as a choice.
/// </summary>
public sealed class ColourPicker : Column
{
    /// <summary>
    /// Hue 360 is the same red as hue 0, so the right end of the hue chart stops just short of it.
    /// </summary>
    const float FullCircle = 359.9f, Percent = 100;

    static readonly uint[] Dyes =
    [
        0xFFFFFF, 0xF2EBD8, 0xFFC21A, 0xFF6B0B, 0xD81E2C, 0x8A1538, 0xF25C9B, 0x7A4FD0,
        0x15171A, 0x8E99A4, 0xA6E22E, 0x1E8A3C, 0x00B3A4, 0x7CC4F0, 0x1746C9, 0x12355B,
    ];

    readonly Action<SKColor> changed;
    readonly Chart shades, hues;
    readonly TextField hex;

    // Kept apart from the colour, since a grey has no hue of its own.
    float hue;

    public ColourPicker(SKColor colour, Action<SKColor> changed) : base(12)
    {
        this.changed = changed;
        // Across is saturation, and down is brightness turned over: the spot (0.25, 0.1) gives 25
        // and 90 percent.
        shades = new Chart(PaintShades, spot => Choose(SKColor.FromHsv(hue, spot.X * Percent, (1 - spot.Y) * Percent)))
            .Named("PickerTouch");
        hues = new Chart(PaintHues, spot => TurnHue(spot.X * FullCircle)).Named("Hues").High(24);
        hex = new(changed: ReadHex) { Name = "Hex", Symbol = "hash", MaxLength = 9, Tidy = typed => typed.ToUpperInvariant() };
        Fill(shades.Grow(), hues, new Grid(8, 4, Dyes.Select(Colours.Rgb).Select(Dye)), hex);
        // Comes last, since the setter uses the field and both charts.
        Colour = colour;
    }

    public SKColor Colour
    {
        get;
        set
        {
            field = value;
            // While the player is in the field, the text stays as typed and is not rewritten under
            // the cursor.
            if (!hex.IsFocused)
            {
                hex.Text = Kit.ColorToHexidecimal(value);
                hex.IsWrong = false;
            }
            value.ToHsv(out var itsHue, out var saturation, out var brightness);
            // Black made from hue 200 reads back as hue 0 with no saturation, so the old hue is
            // kept. It is also kept while a chart is held, as a colour in whole bytes gives back
            // only a rounded hue.
            hue = saturation > 0 && !shades.IsHeld && !hues.IsHeld ? itsHue : hue;
            shades.Spot = new(saturation / Percent, 1 - brightness / Percent);
            hues.Spot = new(hue / FullCircle, 0.5f);
            // The hue can turn while the spot stays put, and PaintShades draws from the hue.
            shades.Repaint();
        }
    }

    /// <summary>
    /// Seven stops, 60 degrees apart. The remainder brings the last back to 0, so the bar starts
    /// and ends in red.
    /// </summary>
    static void PaintHues(Painter painter, SKRect box) =>
        Blend(painter, box, new(box.Right, box.Top),
            [.. Enumerable.Range(0, 7).Select(sixth => SKColor.FromHsv(sixth % 6 * 60, Percent, Percent))]);

    static void Blend(Painter painter, SKRect box, SKPoint towards, params SKColor[] colours)
    {
        using var blend = SKShader.CreateLinearGradient(box.Location, towards, colours, SKShaderTileMode.Clamp);
        painter.Fill(box, blend, 6);
    }

    void PaintShades(Painter painter, SKRect box)
    {
        // White to the pure hue across, then clear to black down over it. Together they show at
        // each spot the colour that a touch there chooses.
        Blend(painter, box, new(box.Right, box.Top), Colours.White, SKColor.FromHsv(hue, Percent, Percent));
        Blend(painter, box, new(box.Left, box.Bottom), SKColors.Black.WithAlpha(0), SKColors.Black);
    }

    Pressable Dye(SKColor dye) => new Pressable(() => Choose(dye))
    { Name = "Dye" + Kit.ColorToHexidecimal(dye), HoverGround = dye.Towards(Colours.Card, 0.3f) }
        .High(28).On(dye, 4).Edged(Colours.Ink.Faint(0.28f));

    /// <summary>
    /// The hue is stored before Choose runs, because the setter would not take it from a grey or
    /// from a held chart.
    /// </summary>
    void TurnHue(float to) => Choose(SKColor.FromHsv(hue = to, shades.Spot.X * Percent, (1 - shades.Spot.Y) * Percent));

    /// <summary>
    /// Text that does not parse only marks the field: the colour stays and nobody is told.
    /// </summary>
    void ReadHex(string typed)
    {
        hex.IsWrong = !Kit.TryParse(typed, out var colour);
        if (!hex.IsWrong)
            Choose(colour);
    }

    /// <summary>
    /// The colour is set first, so the callback already finds the new value in Colour.
    /// </summary>
    void Choose(SKColor colour) => changed(Colour = colour);

    /// <summary>A field of colours whose ring follows the held pointer. A spot runs from (0, 0) at the top left to (1, 1).</summary>
    sealed class Chart(Action<Painter, SKRect> paint, Action<SKPoint> touched) : Widget
    {
        public SKPoint Spot { get; set => Change(ref field, value); }
        public bool IsHeld => App.Input.Held == this;

        public override bool IsInteractive => true;
        public override bool IsTabStop => false;

        /// <summary>
        /// A press counts as a drag, so a click without movement chooses too.
        /// </summary>
        protected override void OnPointerDown(SKPoint point) => OnPointerDrag(point);

        /// <summary>
        /// A pointer dragged outside keeps choosing along the edge: 240 across a chart 200 wide
        /// gives 1, not 1.2.
        /// </summary>
        protected override void OnPointerDrag(SKPoint point) =>
            touched(new(
                Math.Clamp((point.X - Bounds.Left) / Bounds.Width, 0, 1),
                Math.Clamp((point.Y - Bounds.Top) / Bounds.Height, 0, 1)));

        protected override void Paint(Painter painter)
        {
            paint(painter, Bounds);
            painter.Edge(Bounds, Colours.Ink.Faint(0.28f), 1, 6);
            var ring = new SKPoint(Bounds.Left + Spot.X * Bounds.Width, Bounds.Top + Spot.Y * Bounds.Height);
            // A dark ring under a thinner white one shows up on light and dark colours alike.
            painter.Dot(ring, 20, Colours.None, Colours.Ink, 5);
            painter.Dot(ring, 17, Colours.None, Colours.White, 2.5f);
        }
    }
}
