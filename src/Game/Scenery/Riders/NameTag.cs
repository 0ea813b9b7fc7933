/*
 * Places a rider's name on the screen as a label and fades it in or out over a quarter of a
 * second. Show projects the point over the helmet, picks or paints the plate, and compares it with
 * the labels already in the view. Calls must therefore run from the most important tag to the
 * least, as a tag gives way only to those shown before it.
 */
using System.Numerics;
using Musette.Game.Avatars;

namespace Musette.Game.Scenery;

/// <summary>A name over a rider's helmet. It fades out while a tag that matters more is in its way.</summary>
sealed class NameTag(string name, Typesetter type)
{
    const float Plate = 21, Pointer = 6, TextSize = 15, Padding = 10, CanvasHeight = Display.CanvasHeight;
    const float Sharpness = 3, InSight = 75, FadeSeconds = 0.25f;

    /// <summary>
    /// Keyed by the ground colour alone, which is enough while each ground goes with one ink.
    /// </summary>
    readonly Dictionary<SKColor, Picture3D> pictures = [];
    float opacity;

    /// <summary>It has not yet faded out.</summary>
    public bool Lingers => opacity > 0;

    /// <summary>Tags are shown in the order of their importance.</summary>
    /// <param name="size">1 for the usual one; 0 lets it fade out.</param>
    public void Show(View3D view, Vector3 over, bool own, bool followed, float seconds, float size)
    {
        // Off the screen or beyond 150 the tag vanishes at once; between 75 and 150 it still has
        // time to fade.
        if (view.Camera.OnScreen(over, view.Aspect) is not { } foot || Vector3.Distance(over, view.Camera.Eye) > 2 * InSight)
        {
            opacity = 0;
            return;
        }
        var (ground, ink) = !own ? (Colours.Card, Colours.Ink) : followed ? (Colours.Yellow, Colours.Ink) : (Colours.Ink, Colours.White);
        var picture = pictures.GetValueOrDefault(ground) ?? (pictures[ground] = Paint(ground, ink));
        // A size below 1 does not shrink the label, so a tag sent away with 0 fades at its usual
        // size.
        var label = new Label3D(picture, foot, MathF.Max(1, size) * (Plate + Pointer) / CanvasHeight);
        var wanted = size > 0 && Vector3.Distance(over, view.Camera.Eye) < InSight
            && !view.Labels.Exists(other => Covers(other, label, view.Aspect));
        opacity = Math.Clamp(opacity + (wanted ? seconds : -seconds) / FadeSeconds, 0, 1);
        if (opacity > 0)
            view.Labels.Insert(0, label with { Opacity = opacity });
    }

    static bool Covers(Label3D one, Label3D other, float aspect)
    {
        // Distances become canvas units here. A label of the usual size covers others within 27 -
        // 6 - 2 = 19 units of height, and only once it is more than half opaque.
        var apart = Vector2.Abs(one.Foot - other.Foot) * new Vector2(aspect, 1) * CanvasHeight;
        static float Width(Label3D label) => label.Height * CanvasHeight * label.Picture.Width / label.Picture.Height;
        return one.Opacity > 0.5f && apart.Y < one.Height * CanvasHeight - Pointer - 2 && apart.X < (Width(one) + Width(other)) / 2 - 3;
    }

    Picture3D Paint(SKColor ground, SKColor ink)
    {
        // The plate ends at 21 and the pointer's tip at 27, the lower edge of the picture.
        var plate = SKRect.Create(1, 1, MathF.Ceiling(type.Lettered(name, TextSize).Width) + 2 * Padding, Plate - 1);
        return new((int)((plate.Width + 2) * Sharpness), (int)((Plate + Pointer) * Sharpness), canvas =>
        {
            using var paint = new SKPaint { Color = ground, IsAntialias = true };
            canvas.Scale(Sharpness);
            canvas.DrawRoundRect(plate, 4, 4, paint);
            canvas.Fill(Outline.Polygon((-Pointer, -1), (Pointer, -1), (0, Pointer)).Moved(plate.MidX, Plate), ground);
            type.Letter(canvas, name, plate, TextSize, ink);
        });
    }
}
