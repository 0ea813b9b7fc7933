/*
 * Keeps the fixed palette and derives further colours from it. Band picks a colour by value, and a
 * boundary belongs to the band above it, so 25 is already Orange. Faint and Towards return new
 * colours and leave the palette unchanged.
 */
namespace Musette.Engine;

/// <summary>The road book's colours. Yellow means "now", and nothing else is yellow.</summary>
public static class Colours
{
    public static readonly SKColor
        None = SKColors.Empty,
        Paper = Rgb(0xF1E9D8),
        Card = Rgb(0xFBF7EC),
        Well = Rgb(0xE7DCC5),
        Line = Rgb(0xD8CCB2),
        LineStrong = Rgb(0xB5A888),
        Select = Rgb(0xFFF0B8),
        Miss = Rgb(0xFBE3DC),
        RowHover = Rgb(0xF3EBD9),
        Ink = Rgb(0x1B2130),
        Ink2 = Rgb(0x4B4A4F),
        Ink3 = Rgb(0x625C51),
        Faded = Rgb(0x8A8371),
        Yellow = Rgb(0xFFCE1F),
        YellowHover = Rgb(0xFFDF66),
        YellowPressed = Rgb(0xF0BC00),
        Green = Rgb(0x17703C),
        Red = Rgb(0xBC1E2B),
        Orange = Rgb(0xCC6C0A),
        Blue = Rgb(0x1F5C99),
        White = SKColors.White,
        BarText = Rgb(0xC9C1AF),
        BarGain = Rgb(0x9BDCB0),
        BarLoss = Rgb(0xFFB4A8),
        Sky = Rgb(0xCFE0E0),
        Ridge = Rgb(0xB5C7BE),
        Hill = Rgb(0xDCC98F),
        Shadow = Rgb(0x4A3812).Faint(0.35f);

    /// <summary>
    /// Takes red, green and blue from the highest byte down and sets full alpha.
    /// </summary>
    public static SKColor Rgb(uint rgb) => new(0xFF000000 | rgb);

    /// <summary>The colour of a value from 0 to 100 of which much is good.</summary>
    public static SKColor Band(float value) => value switch
    {
        < 25 => Red,
        < 50 => Orange,
        < 75 => Rgb(0x6F8F1C),
        _ => Rgb(0x17803F),
    };

    /// <summary>
    /// Multiplies the alpha already there, so repeated calls add up. The product is cut, not
    /// rounded: 255 at 0.35 gives 89.
    /// </summary>
    public static SKColor Faint(this SKColor colour, float opacity) => colour.WithAlpha((byte)(colour.Alpha * Math.Clamp(opacity, 0, 1)));

    public static SKColor Towards(this SKColor from, SKColor to, float share)
    {
        // Fading from or to nothing must not pass through black.
        from = from.Alpha == 0 ? to.WithAlpha(0) : from;
        // With one end clear, only alpha changes: None to Yellow at 0.5 is Yellow with alpha 128.
        // With both clear, the result stays clear.
        to = to.Alpha == 0 ? from.WithAlpha(0) : to;
        // Expects a share from 0 to 1; beyond that the result may not fit a byte.
        byte Mix(byte a, byte b) => (byte)MathF.Round(float.Lerp(a, b, share));
        return new(Mix(from.Red, to.Red), Mix(from.Green, to.Green), Mix(from.Blue, to.Blue), Mix(from.Alpha, to.Alpha));
    }
}
