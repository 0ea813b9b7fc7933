using static Musette.Game.Avatars.Feature;

namespace Musette.Game.Avatars;

/// <summary>
/// An avatar as the painter sees it: colours, and measures in a box 200 high whose x runs from the middle of the face.
/// Widths are half widths.
/// </summary>
sealed class Likeness
{
    public const int FairGroup = 1;
    const int DarkGroup = 2;

    /// <summary>Picked for looks that are far apart: the digits of eyes and hair differ little from rider to rider.</summary>
    const uint Seed = 703616;

    /// <summary>Things that the face string has no digit for.</summary>
    public enum Quirk { Parting, Hairline, Volume, HairShade, EyeColour, EyeDistance, BrowArch, BrowHeight, Smile, BeardLine, Mark }

    public Likeness(Avatar avatar)
    {
        Avatar = avatar;
        Skin = avatar.SkinColor;
        Shade = Dark ? Skin.Towards(0xFF2A120C, .34f) : Skin.Towards(0xFFA2401F, .24f);
        Deep = Skin.Towards(0xFF4A1410, Dark ? .55f : .5f);
        Hair = SetOffFrom(Skin, avatar.HairColor.Towards(0xFF4A3428, .1f + .1f * Own(Quirk.HairShade)));

        HeadW = (Woman ? 33 : 34.5) + 3.2 * Lean(HeadWidth);
        CheekY = 99 - 3 * Lean(CheekPosition);
        CheekW = HeadW + .4 + 1.5 * Lean(CheekSize);
        JawY = 123 + 2.5 * Lean(JawsPosition);
        JawW = HeadW * (Woman ? .72 : .80) + 2.2 * Lean(JawsSize) + 1.8 * Lean(MandibleSize);
        ChinY = (Woman ? 144 : 147) + 3.5 * Lean(ChinPosition) + 1.5 * Lean(MandibleSize);
        ChinW = (Woman ? 9.5 : 13) + 2.6 * Lean(ChinSize);
        NeckW = (Woman ? 14.5 : 19.5) + 1.5 * Lean(MandibleSize) + 20 * (avatar.Muscle - .45);
        EyeX = 14.8 + .8 * Lean(HeadWidth) + .9 * Own(Quirk.EyeDistance);
        MouthW = 10.4 + 2.2 * Lean(MouthSize);
        MouthY = Math.Min(ChinY - 15, 128.5 + 1.2 * Lean(JawsPosition) + .8 * Lean(NosePosition));
        NoseY = Math.Min(115 + 2.2 * Lean(NosePosition), MouthY - 11);
        NoseW = (5.8 + 1.5 * Lean(NoseWidth) + (Dark ? 1.6 : 0) - (Woman ? 1 : 0)) * (1 + .14 * Lean(NoseSize));
        Head = Outline.Symmetric(
            (0, 39.5), (HeadW * .56, 43.2), (HeadW * .91, 57), (HeadW, 76), (CheekW, CheekY),
            (JawW + (CheekW - JawW) * .55, (CheekY + JawY) / 2 + 1), (JawW, JawY),
            (ChinW + 4, ChinY - 6.5), (ChinW * .55, ChinY - .8), (0, ChinY));
    }

    public Avatar Avatar { get; }
    public bool Woman => Avatar.Woman;
    public bool Dark => Avatar.Group == DarkGroup;

    public SKColor Skin { get; }
    public SKColor Shade { get; }
    public SKColor Deep { get; }
    public SKColor Hair { get; }

    /// <summary>What hair and helmet cast on the forehead.</summary>
    public SKColor CastShadow => Skin.Towards(Dark ? 0xFF2A120C : 0xFF7A2A18, .3f).Faint(.75f);

    public Outline Head { get; }
    public double HeadW { get; }
    public double CheekY { get; }
    public double CheekW { get; }
    public double JawY { get; }
    public double JawW { get; }
    public double ChinY { get; }
    public double ChinW { get; }
    public double NeckW { get; }
    public double EyeX { get; }
    public double NoseY { get; }
    public double NoseW { get; }
    public double MouthY { get; }
    public double MouthW { get; }

    /// <summary>A feature's digit as -1 to 1.</summary>
    public double Lean(Feature feature) => Avatar.Shape(feature) / .45 - 1;

    /// <summary>
    /// -1 to 1, the same for ever for one face. It goes by the digits of the quirk's own region, so that no slider of the face editor
    /// changes another one, and by the one without a slider, which tells apart team mates who share skin, hair and beard.
    /// </summary>
    public float Own(Quirk quirk)
    {
        var hash = Seed + (uint)quirk;
        foreach (var place in PlacesOf(quirk).Append((int)EyeOpenness))
            hash = (hash ^ (hash >> 15) ^ Avatar.Face[place]) * 0x9E3779B1;
        return hash / (uint.MaxValue / 2f) - 1;
    }

    static int[] PlacesOf(Quirk quirk) => quirk switch
    {
        Quirk.HairShade => [Avatar.HairTonePlace],
        Quirk.Parting or Quirk.Hairline or Quirk.Volume => [Avatar.HairStylePlace],
        Quirk.BeardLine => [Avatar.BeardPlace],
        Quirk.Smile => [(int)MouthSize],
        Quirk.Mark => [(int)CheekPosition, (int)CheekSize],
        _ => [(int)EyeRotation], // eyes and brows
    };

    /// <summary>Brown hair on skin of the same brown would leave a head without a hairline: it is darkened until it shows.</summary>
    SKColor SetOffFrom(SKColor skin, SKColor hair) =>
        Dark && hair.Red > skin.Red * .55 ? SKColors.Black.Towards(hair, skin.Red * .55f / hair.Red) : hair;
}
