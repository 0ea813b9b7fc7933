/*
 * Paints a stone as a rounded outline in the cap's colour with a white face over its lower part.
 * The static Draw does this for any painter and box, without a Stone widget. Paint calls it with
 * the widget's own values and uses the returned face to place the tick.
 */
namespace Musette.Game.Look;

/// <summary>A kilometre stone. Its cap is yellow for now, ink for done, line-strong for to come and red for a climb.</summary>
public sealed class Stone : Widget
{
    public Stone(string text, SKColor cap, float width = 28)
    {
        Text = text;
        Cap = cap;
        Width = width;
        // A width of 28 gives 34.16, rounded to 34.
        Height = MathF.Round(width * 1.22f);
    }

    public string Text { get; set => Change(ref field, value); }
    public SKColor Cap { get; set => Change(ref field, value); }

    /// <summary>A green tick instead of the number.</summary>
    public bool IsTicked { get; set => Change(ref field, value); }

    /// <summary>
    /// Stays the number even when a tick is painted in its place.
    /// </summary>
    public override string ShownText => Text;

    /// <summary>Returns the white face under the cap.</summary>
    public static SKRect Draw(Painter painter, SKRect box, SKColor cap, string text = "", float? capHeight = null)
    {
        // Inset by half the 1.5 stroke, so the line stays inside the box.
        using var outline = Outline(box.Inset(0.75f));
        var face = box with { Top = box.Top + (capHeight ?? box.Width / 2) };
        painter.Fill(outline, cap);
        using (painter.Clip(face))
            painter.Fill(outline, Colours.White);
        painter.Stroke(outline, Colours.Ink, 1.5f);
        // The smaller limit wins: a box of 28 by 34 has a face 20 high, so 18.4 against 17.36
        // gives size 17.
        var style = Styles.Heading.Sized(MathF.Round(Math.Min(face.Height * 0.92f, box.Width * 0.62f)));
        painter.Text(text, style, Colours.Ink, face.MidX, face.MidY - 0.5f, Align.Centre);
        return face;
    }

    protected override void Paint(Painter painter)
    {
        var face = Draw(painter, Bounds, Cap, IsTicked ? "" : Text);
        if (IsTicked)
            painter.Icon("check", face.Middle, face.Height * 0.8f, Colours.Green, weight: 3.4f);
    }

    static SKPath Outline(SKRect box)
    {
        var arc = Math.Min(box.Width, box.Height) / 2;
        var foot = new SKPoint(1.5f, 1.5f);
        using var shape = new SKRoundRect();
        shape.SetRectRadii(box, [new(box.Width / 2, arc), new(box.Width / 2, arc), foot, foot]);
        // The caller owns the path and must dispose it, as Draw does.
        var path = new SKPath();
        path.AddRoundRect(shape);
        return path;
    }
}
