/*
 * Paints the picture on a camp's card: scenery that suits the terrain, a hotel between two trees,
 * and three riders in the club's kit. Everything is drawn in the units of View, and PaintSubject
 * calls the parts in turn.
 */
using Musette.Game.Avatars;
using Musette.Game.Look;

namespace Musette.Game.Season;

/// <summary>Three of the club's riders on a training ride past their hotel.</summary>
sealed class CampPicture(int terrain, Kit kit) : Backdrop
{
    static readonly SKColor Wall = Colours.Rgb(0xF1E4C8), Roof = Colours.Rgb(0xC4693F), Skin = Colours.Rgb(0xD9A47E);
    static readonly SKColor Leaves = Colours.Rgb(0x5F8A48), Needles = Colours.Rgb(0x3F6B48);

    /// <summary>
    /// Terrain other than the two kinds of mountain gets the plain.
    /// </summary>
    protected override Land Scenery => terrain switch
    {
        StageTypes.HighMountain => Land.Peaks,
        StageTypes.MidMountain => Land.Hills,
        _ => Land.Plain,
    };

    /// <summary>
    /// The ground is at 0 and up is negative, so whatever stands on it has negative heights.
    /// </summary>
    protected override SKRect View => new(0, -96, 300, 0);

    protected override void PaintSubject(Painter painter)
    {
        PaintTree(painter, 196);
        PaintHotel(painter);
        PaintTree(painter, 290);
        // Each shift adds to the one before, putting the riders at 0, 56 and 112. It is not undone
        // here, so the trees and the hotel have to be painted first or they would move along.
        for (var rider = 0; rider < 3; rider++)
        {
            PaintRider(painter);
            painter.Canvas.Translate(56, 0);
        }
    }

    static void PaintHotel(Painter painter)
    {
        Fill(painter, "M210 -6V-56H276V-6z", Wall);
        Fill(painter, "M204 -55L218 -72H268L282 -55z", Roof);
        // Two rows of four, at 216, 231, 246 and 261. Number 5 is in the lower row and 24 high,
        // which takes it from -30 to the foot of the wall at -6, as a door.
        for (var window = 0; window < 8; window++)
            painter.Fill(
                SKRect.Create(216 + window % 4 * 15, window < 4 ? -48 : -30, 9, window == 5 ? 24 : 11),
                Colours.Blue.Faint(0.7f), 1);
    }

    void PaintTree(Painter painter, float x)
    {
        painter.Fill(SKRect.Create(x - 1.5f, -20, 3, 14), Roof.Towards(Colours.Ink, 0.5f));
        // Pointed trees belong to the high mountains, round ones to all other scenery.
        if (Scenery == Land.Peaks)
            painter.Polygon(Needles, new(x - 12, -14), new(x, -62), new(x + 12, -14));
        else
            painter.Dot(new(x, -31), 26, Leaves);
    }

    /// <summary>
    /// Later strokes cover earlier ones, so the order runs from the wheels and frame through limbs
    /// and shorts to the jersey and head. The body's joints rely on that overlap.
    /// </summary>
    void PaintRider(Painter painter)
    {
        Stroke(painter, "M2 -10a9.5 9.5 0 1 0 19 0a9.5 9.5 0 1 0 -19 0M32 -10a9.5 9.5 0 1 0 19 0a9.5 9.5 0 1 0 -19 0", Colours.Ink, 1.6f);
        Stroke(painter, "M11.5 -10H24L19 -26zM24 -10L37 -24H20M41.5 -10L36.5 -27H41", Colours.Ink2, 1.5f);
        Stroke(painter, "M28 -22L25 -10M33 -37L36 -30L41 -28", Skin, 3);
        Stroke(painter, "M18.5 -30L28 -22", kit.Shorts1, 5.5f);
        Stroke(painter, "M19 -32Q24 -39 33 -38", kit.Jersey1, 7.5f);
        Stroke(painter, "M32.5 -38L34.5 -33", kit.Jersey2, 3.8f);
        painter.Dot(new(39.5f, -41), 7, Skin);
        Fill(painter, "M34.5 -42.5Q38 -49 44.5 -42z", Colours.White);
    }
}
