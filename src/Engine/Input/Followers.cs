/*
 * Shows two things that float with the pointer: the picture of what is dragged and the tooltip.
 * Input creates and destroys both. They take their place from another widget when they are built,
 * and they ignore input so that the search for the widget under the pointer passes through them.
 */
namespace Musette.Engine;

/// <summary>The picture of a dragged widget under the pointer.</summary>
sealed class DragGhost : Widget
{
    readonly Widget dragged;

    public DragGhost(Widget dragged)
    {
        this.dragged = dragged;
        Layer = Layer.Pointer;
        Opacity = 0.9f;
        Width = dragged.Bounds.Width;
        Height = dragged.Bounds.Height;
        Position = dragged.Bounds.Location;
    }

    public override bool IgnoresInput => true;

    /// <summary>
    /// Takes the whole way since the press, not the last step, because Position stays where the
    /// drag began.
    /// </summary>
    public void Follow(SKPoint moved) => Shift = moved;

    protected override void Paint(Painter painter)
    {
        painter.Shadow(Bounds, 6);
        painter.Fill(Bounds, Colours.Card, 6);
        dragged.Draw(painter, dragged.Bounds);
        painter.Edge(Bounds, Colours.Ink, 1.5f, 6);
    }
}

/// <summary>A widget's tooltip: under it, or above it at the bottom of the screen.</summary>
public sealed class TooltipBubble : Widget
{
    const float Distance = 6;

    public TooltipBubble(Widget owner)
    {
        Layer = Layer.Pointer;
        Ground = Colours.Ink;
        Radius = 4;
        Padding = new(10, 4, 10, 4);
        MaxWidth = 360;
        (AlignX, AlignY) = (Align.Start, Align.Start);
        Text = owner.Tooltip!;
        // Has to be added before the measuring below, which depends on it.
        Add(new Label(Text, Styles.Small, Colours.White) { MaxLines = 12 });

        var canvas = App.Display.Canvas.Inset(8);
        var height = HeightFor(NaturalWidth);
        // A large owner's edge may be far from the pointer, so the tooltip goes by the pointer
        // instead, with 18 units kept free below it.
        var around = owner.Bounds.Height > 120 || owner.Bounds.Width > 400 ? SKRect.Create(App.Input.Pointer, new(0, 18)) : owner.Bounds;
        var below = around.Bottom + Distance;
        // With the canvas ending at 712, an owner from 660 to 690 and a height of 30, below is 696
        // and would reach 726, so the tooltip goes above, to 624.
        Position = owner.TipsBeside ? new(around.Right + Distance, around.MidY - height / 2) : new(
            Math.Clamp(around.MidX - NaturalWidth / 2, canvas.Left, canvas.Right - NaturalWidth),
            below + height <= canvas.Bottom ? below : around.Top - Distance - height);
    }

    public string Text { get; }

    public override bool IgnoresInput => true;
}
