/*
 * Draws a value as a bar beside its whole number, and returns itself from Show so that the call
 * can be chained.
 */
namespace Musette.Game.Broadcast;

/// <summary>A bar of 0 to 100 with its number.</summary>
sealed class Gauge : Row
{
    readonly Bar bar = new Bar(0, height: 7).Grow();
    readonly Label number = new Label("", Styles.Value.Sized(15)).Right().Wide(24);

    public Gauge(Widget caption) : base(6) => Fill(caption, bar, number);

    public Gauge Show(float value, SKColor? colour = null)
    {
        // Fractions are cut off: 62.9 reads 62 and fills 0.62.
        var whole = (int)Math.Max(0, value);
        bar.Share = whole / 100f;
        bar.Colour = colour ?? Colours.Band(whole);
        number.Text = N(whole);
        return this;
    }
}
