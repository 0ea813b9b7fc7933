using Musette.Game.Avatars;

namespace Musette.Game.Look;

/// <summary>The club's stall at the roadside: an awning in its colours, and on the counter something in a box of 200 x 150.</summary>
public abstract class Stall(Kit kit) : Backdrop
{
    protected static readonly SKColor Trim = Colours.Rgb(0x2B303C), Steel = Colours.Rgb(0xC9CED4);
    protected static readonly SKColor Shade = Colours.Ink.Faint(0.14f), Gleam = Colours.White.Faint(0.35f);

    static readonly SKColor Wood = Colours.Rgb(0xC8A673);

    protected Kit Kit => kit;

    protected override SKRect View => new(0, -12, 200, 150);

    /// <summary>A shape in one colour, with whatever is painted on it kept inside its edge.</summary>
    protected static void Solid(Painter painter, string shape, SKColor colour, Action? paintOn = null)
    {
        using var path = SKPath.ParseSvgPathData(shape);
        painter.Fill(path, colour);
        using (painter.Clip(path))
            paintOn?.Invoke();
        painter.Stroke(path, Colours.Ink.Faint(0.35f), 1.2f);
    }

    protected override void PaintGround(Painter painter, SKRect ground)
    {
        painter.Fill(ground, Wood);
        painter.Fill(ground.TopPart(2), Gleam);
        painter.Fill(ground.BottomPart(ground.Height * 0.24f), Wood.Towards(Colours.Ink, 0.25f));

        var depth = Math.Min(36, Bounds.Height * 0.1f);
        var stripes = 2 * (int)(Bounds.Width / depth / 3) + 1;
        var width = Bounds.Width / stripes;
        for (var stripe = 0; stripe < stripes; stripe++)
        {
            var cloth = SKRect.Create(Bounds.Left + stripe * width, Bounds.Top - depth, width, 2 * depth);
            painter.Fill(cloth.Moved(0, depth / 7), Shade, width / 2);
            painter.Fill(cloth, stripe % 2 == 0 ? kit.Jersey1 : kit.Jersey2, width / 2);
        }
    }
}
