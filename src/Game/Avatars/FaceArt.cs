/*
 * Paints ears, head and facial features on a canvas from the measures, colours and personal quirks
 * of a Likeness. The three public methods are separate so that a caller can put other layers
 * between them; each paints over what is there, so ears belong before the head and features after
 * it. Most parts are outlined once for the right side and mirrored by a side factor of -1 or 1.
 * Shading is not mirrored, which keeps the light on one side. The class holds no changing state,
 * so the same face gives the same picture.
 */
using static Musette.Game.Avatars.Feature;
using static Musette.Game.Avatars.Likeness;
using static Musette.Game.Avatars.Outline;
using static Musette.Game.Avatars.Sketching;

namespace Musette.Game.Avatars;

/// <summary>Paints a head and what is in the face. The light comes from the upper left.</summary>
sealed class FaceArt(SKCanvas canvas, Likeness face)
{
    /// <summary>
    /// The eyes have a fixed height; pupils, lids and brows are all placed from it.
    /// </summary>
    const double EyeY = 97;
    /// <summary>
    /// Values of HairTone, compared only together with FairGroup.
    /// </summary>
    const int Blond = 3, Ginger = 4;

    /// <summary>
    /// The eye colour is an index modulo the length, so adding or removing an entry changes the
    /// eyes of existing faces.
    /// </summary>
    static readonly SKColor[] FairEyes = [0xFF4A3323, 0xFF5C6B3A, 0xFF3F6E8C, 0xFF6B4A26, 0xFF3C6FA0, 0xFF4E7B5A, 0xFF66757F];
    static readonly SKColor[] DarkEyes = [0xFF2C1B13, 0xFF3A2418, 0xFF55351D];
    static readonly (double X, double Y)[] Freckles = [(20, 106), (15, 109), (11, 105.5), (23, 110), (18.5, 112)];

    static readonly Outline Ear =
        From(-3, -9).Curve((2, -14), (7.5, -11), (6.5, -3)).Curve((6, 3), (3, 10), (-1, 10)).Curve((-4, 10), (-5, 4), (-5, 0));

    static readonly Outline EarFold = From(0, -6.5).Curve((4.2, -8), (4.7, -3), (2.8, 0)).Curve((1.5, 2.5), (1, 4), (0, 5.5));

    readonly Avatar avatar = face.Avatar;

    SKColor BeardColour => face.Hair.Towards(face.Deep, .16f);

    public void DrawEars()
    {
        var outwards = face.Lean(EarsRotation);
        var size = 1 + .18 * face.Lean(EarsSize);
        foreach (var side in Sides)
        {
            // Mirroring comes last, so the tilt and the distance from the middle are mirrored too
            // and both ears match.
            Outline Put(Outline part) => part.Scaled(size, size).Turned(8 + 9 * outwards)
                .Moved(face.HeadW + 1.5 + .8 * outwards, 99 - 3 * face.Lean(EarsPosition)).Scaled(side, 1);

            canvas.Fill(Put(Ear), side > 0 ? face.Shade : face.Skin);
            canvas.Stroke(Put(EarFold), side > 0 ? face.Deep : face.Shade, 1.8);
        }
    }

    public void DrawHead()
    {
        canvas.Fill(face.Head, face.Shade);
        using var inside = canvas.Inside(face.Head);
        // The lit copy is shifted left and up inside the clip, so a rim of shade remains on the
        // right and below.
        canvas.Fill(face.Head.Moved(-7, -2), face.Skin);
        var blush = new SKColor(0xFFE0483A).Faint(face.Woman && !face.Dark ? .14f : .07f);
        foreach (var side in Sides)
            canvas.Fill(Oval(side * (face.EyeX + 5), face.CheekY + 12, 7.5, 5.5), blush);
    }

    /// <summary>
    /// The order matters: the beard's bare patch would cover the mouth if it came later, and the
    /// nose has to overlap the top of the moustache.
    /// </summary>
    public void DrawFeatures()
    {
        DrawMarks();
        DrawBeard();
        foreach (var side in Sides)
        {
            DrawEye(side);
            DrawBrow(side);
        }
        DrawMouth();
        if (avatar.Beard == Beard.Moustache)
            DrawMoustache();
        DrawNose();
    }

    void DrawMarks()
    {
        // Freckles take precedence over a mole: a fair, ginger rider of skin tone 0 with a mark of
        // .95 gets only freckles. Others beyond .88 get a mole on the side the sign gives, so -.9
        // puts it at x = -17.1.
        var mark = face.Own(Quirk.Mark);
        if (avatar is { Group: FairGroup, SkinTone: 0 } && (avatar.HairTone == Ginger || Math.Abs(mark) < .15))
        {
            foreach (var side in Sides)
                foreach (var (x, y) in Freckles)
                    canvas.Fill(Disc(side * x, y, .9), face.Deep.Faint(.4f));
        }
        else if (Math.Abs(mark) > .88)
            canvas.Fill(Disc(mark * 19, 115, 1), face.Deep);

        var crease = From(-4, 0).Curve((-1.5, -1.5), (1.5, -1.5), (4, 0)).Moved(0, face.ChinY - 6.5);
        canvas.Stroke(crease, face.Deep.Faint(avatar.Shape(ChinProminence) * .7f), 1.8);
    }

    void DrawBeard()
    {
        // A moustache has no case here because DrawFeatures paints it after the mouth.
        switch (avatar.Beard)
        {
            case Beard.Stubble:
                // The whiskers reach 2 past the cheeks and 9 below the chin, and the clip trims
                // them to the head. A long beard is drawn without it and so hangs over the edge.
                using (canvas.Inside(face.Head))
                    canvas.Fill(Whiskers(2, 9), face.Hair.Faint((face.Dark ? .38f : .22f) + .07f * face.Own(Quirk.BeardLine)));
                break;
            case Beard.Goatee:
                var (mouthW, mouthY) = (face.MouthW, face.MouthY);
                DrawAroundMouth(Symmetric((0, mouthY - 7), (3.5, mouthY - 7.8), (mouthW + 3.5, mouthY - 4), (mouthW + 4.5, mouthY + 6),
                    (face.ChinW * .85, face.ChinY - 1.5), (0, face.ChinY + 1)), BeardColour.Faint(.88f));
                break;
            case Beard.Full:
                using (canvas.Inside(face.Head))
                    DrawAroundMouth(Whiskers(2, 9), BeardColour.Faint(.76f + .14f * face.Own(Quirk.BeardLine)));
                break;
            case Beard.Long:
                DrawAroundMouth(Whiskers(.3, 6.5 + 2 * face.Own(Quirk.BeardLine)), BeardColour);
                break;
        }
    }

    /// <summary>From the sideburns over the upper lip, and back around the jaw at the given distances from cheek and chin.</summary>
    Outline Whiskers(double beside, double below)
    {
        var mouthW = face.MouthW;
        var mouthY = face.MouthY;
        // Shifts only the cheek line. The sideburns stay at 90 and the jaw keeps its distances.
        var sag = 4 * face.Own(Quirk.BeardLine);
        return From(0, mouthY - 7.5).Curve((3, mouthY - 8.5), (mouthW - 2, mouthY - 8), (mouthW + 2, mouthY - 5))
            .Curve((mouthW + 8, mouthY - 3 + sag), (face.CheekW - 6, 118 + sag), (face.HeadW - 3, 90))
            .Line((face.HeadW + beside, 90), (face.CheekW + beside, face.CheekY))
            .Curve((face.CheekW + beside, 110), (face.JawW + beside + 3.5, face.JawY - 3), (face.JawW + beside + .5, face.JawY + 6))
            .Curve((face.JawW - 3, face.ChinY - 6), (face.ChinW + 4, face.ChinY + below), (0, face.ChinY + below))
            .AndBack();
    }

    /// <summary>A beard leaves some skin bare below the lip, or the mouth would drown in it.</summary>
    void DrawAroundMouth(Outline beard, SKColor colour)
    {
        // The patch is painted in plain skin colour over the beard, so this has to run before
        // DrawMouth. Its lower edge rises to a corner in the middle, where a tuft of beard shows.
        canvas.Fill(beard, colour);
        var width = face.MouthW;
        var y = face.MouthY;
        canvas.Fill(Symmetric((0, y - 2.4), (width - .5, y - 1.8), (width - .5, y + 4), (4, y + 8), Knot.Corner(0, y + 6)), face.Skin);
    }

    void DrawMoustache()
    {
        // Narrow mouths still get a full moustache: a MouthW of 9 gives 11.5, with the tips 14.5
        // from the middle.
        var width = Math.Max(face.MouthW, 10.5) + 1;
        var droop = 1.5 * face.Own(Quirk.BeardLine);
        var half = From(0, -6.4).Curve((4, -8), (width + 1, -7.5), (width + 3, droop)).Curve((width - 2, -2), (4, -1.8), (0, -2.8));
        canvas.Fill(half.AndBack().Moved(0, face.MouthY), BeardColour);
    }

    /// <summary>
    /// The switch binds tighter than the plus, so the group only adds a correction. An openness of
    /// .2 in group 3 gives .14 and is raised to .22, which keeps EyeHeight above 3.4.
    /// </summary>
    double EyeOpening => Math.Max(.22, avatar.Shape(EyeOpenness) + avatar.Group switch { 3 => -.06, 4 => .06, _ => 0 });

    double EyeHeight => 2.5 + 4.2 * EyeOpening;

    /// <summary>
    /// In degrees, and level where the shape value is .35; a value of .5 gives 2.55.
    /// </summary>
    double EyeTilt => (avatar.Shape(EyeRotation) * 10 - 3.5) * 1.7;

    void DrawEye(int side)
    {
        var w = face.Woman ? 7.2 : 6.7;
        var h = EyeHeight;
        var x = side * face.EyeX;
        Outline Put(Outline part) => part.Turned(-EyeTilt).Scaled(side, 1).Moved(x, EyeY);
        // The upper lid alone, from the inner corner to a chosen end. The white closes it with a
        // lower lid, while the lash line reuses it with a longer end.
        Outline Lid(double endX, double endY) => From(-w, 1).Curve((-w * .55, -h * 1.02), (w * .45, -h * 1.12), (endX, endY));

        var white = Put(Lid(w, -.4).Curve((w * .6, h * .72), (-w * .5, h * .8), (-w, 1)));
        var colours = avatar.Group == FairGroup ? FairEyes : DarkEyes;
        canvas.Fill(white, 0xFFFFFBF3);
        // The lids cut off whatever part of the iris reaches beyond the white.
        using (canvas.Inside(white))
        {
            // A quirk of .375 becomes 37, which picks index 2 of the seven fair colours or index 1
            // of the three dark ones. The side plays no part, so both eyes match.
            var iris = colours[(int)(Math.Abs(face.Own(Quirk.EyeColour)) * 100) % colours.Length];
            canvas.Fill(Disc(x, EyeY - .6, Math.Min(4.1, 3.4 + EyeOpening)), iris);
            canvas.Fill(Disc(x, EyeY - .6, 2), 0xFF15100E);
            // The glint lies to the left in both eyes, since this offset is not multiplied by the
            // side.
            canvas.Fill(Disc(x - 1.3, EyeY - 1.7, 1), SKColors.White);
        }
        canvas.Stroke(Put(face.Woman ? Lid(w + 1.8, -1.6) : Lid(w + .4, -.2)), 0xFF241713, face.Woman ? 2.2 : 1.6);
    }

    void DrawBrow(int side)
    {
        var thickness = face.Woman ? 2.8 : 4.2 + .9 * face.Lean(NoseCurve);
        var arch = 1.3 * face.Own(Quirk.BrowArch) + (face.Woman ? .6 : -.4);
        var brow = From(-8.6, 0).Curve((-5, -2.2 - arch), (3, -3.4 - arch), (10, 2.2))
            .Curve((3, -3 - arch + thickness * .9), (-4, -1.6 - arch + thickness), (-8.4, .3 + thickness * .8));
        // Wide eyes push the brow up: with an EyeHeight of 5 and no quirk it lies at 97 - 10.5 -
        // 1.4 = 85.1.
        var y = EyeY - 10.5 - EyeHeight * .28 + 1.2 * face.Own(Quirk.BrowHeight);
        // Blond brows go towards brown, where the rest are darkened towards black.
        var colour =
            avatar is { Group: FairGroup, HairTone: Blond } ? face.Hair.Towards(0xFF6B4420, .45f) : face.Hair.Towards(SKColors.Black, .28f);
        canvas.Fill(brow.Turned(-EyeTilt * .15).Moved(face.EyeX, y).Scaled(side, 1), colour);
    }

    void DrawNose()
    {
        var y = face.NoseY;
        var w = face.NoseW;
        var length = 20 + 2 * face.Lean(NoseProminence);
        var bend = 1.6 * face.Lean(NoseCurve);
        var tip = 1.4 * face.Lean(NoseInclination);
        var low = 2.6 - .65 * face.Lean(NoseFlattening) - tip;

        // Only the right flank is outlined and shaded; the left one stays as skin. The stroke
        // under the nose ends at the same low point, so the two join.
        var flank = From(2.4, -length).Curve((3 + bend, -length * .6), (3.2 + bend, -8), (w * .85, -2.5))
            .Curve((w + 1, .6), (w * .5, 2.2), (0, low)).Curve((1.5, -5), (-.4, -length * .6), (2.4, -length));
        canvas.Fill(flank.Moved(0, y), face.Shade);
        canvas.Stroke(From(w, -.8).Curve((w * .7, 2.2), (2.5, 1.2 - tip), (0, low)).AndBack().Moved(0, y), face.Deep, 1.8);
    }

    void DrawMouth()
    {
        var w = face.MouthW;
        var lip = avatar.LipsSize + (face.Woman ? .35 : 0);
        // A larger value lifts the corners and lowers the middle of the line between the lips.
        var smile = 1.9 + .6 * face.Lean(MouthSize) + face.Own(Quirk.Smile);
        var colour = face.Woman ? face.Skin.Towards(0xFFB0303C, .45f)
            : face.Dark ? face.Skin.Towards(0xFFB0604F, .3f) : face.Skin.Towards(0xFF8E2F2A, .3f);

        var lips = From(0, -.4 - lip * 1.2).Curve((2, -1 - lip * 2), (w * .4, -1.2 - lip * 2), (w * .84, -smile * .3))
            .Curve((w * .6, 1.4 + lip * 1.8), (w * .3, 2 + lip * 2.7), (0, 2 + lip * 2.7));
        canvas.Fill(lips.AndBack().Moved(0, face.MouthY), colour);
        // Drawn over the lips and wider than they are: the lips end at .84 of the width, the line
        // at the full width.
        var line = From(-w, -smile * .7).Curve((-w * .5, smile * .8), (w * .5, smile * .8), (w, -smile * .7));
        canvas.Stroke(line.Moved(0, face.MouthY), face.Deep.Towards(0xFF2A0C0C, .35f), 1.7);
    }
}
