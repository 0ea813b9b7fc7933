/*
 * Edits a rider's face as an array of digit characters, one for each place. Line makes a slider
 * for a place; moving it runs UpdateRiderFace, which writes the digit and gives both portraits a
 * new avatar, and then marks the form as changed. The rider keeps the old face until Save passes
 * the digits to WorldDraft, which stores them and then sets rider.Face.
 */
using Musette.Game.Avatars;
using Musette.Game.Look;
using static Musette.Game.Avatars.Feature;

namespace Musette.Game.Editor;

/// <summary>A slider for each digit of a face but the last, beside the portrait that follows them.</summary>
sealed class FaceForm : FormPage
{
    readonly WorldDraft world;
    readonly RiderItem rider;
    readonly Portrait large, small;
    readonly char[] modifiedFace;

    public FaceForm(EditorControl editor, WorldDraft world, RiderItem rider, Kit kit) : base(editor)
    {
        this.world = world;
        this.rider = rider;
        var avatar = new Avatar(rider.Face, world.IsWomens);
        // Comes from the avatar rather than from the rider, so that the sliders start from the
        // same digits that the portraits are given.
        modifiedFace = avatar.Face.ToCharArray();
        large = Portrait.Large(avatar, kit, 338).Named("Portrait");
        small = Portrait.Race(avatar, kit, 120);
    }

    public override void Refresh() => ShowForm($"{rider.Name} {rider.Surname}",
        new Card(0,
            large,
            new Column(12,
                RiderBlocks.NamePlate(rider, Styles.Title),
                new Hairline(),
                new Row(16, small, Blocks.Paragraph(T("txtFaceInRace")).Grow()).Grow()).Pad(15).Grow()).Wide(340).Pad(1).Clipped(),
        Groups(
            Group("txtAppearance",
                Line(0, "txtFaceType"), Line(1, "txtFaceSkin"), Line(2, "txtFaceHairColour"), Line(3, "txtFaceHairStyle"),
                world.IsWomens ? null : Line(Avatar.BeardPlace, "txtFaceBeard")),
            Group("txtFaceHead", Line(HeadWidth, "txtFaceWidth")),
            Group("txtFaceEyes", Line(EyeRotation, "txtFaceTilt")),
            Group("txtFaceMouth", Line(MouthSize, "txtFaceSize"))),
        Groups(
            Group("txtFaceCheeks", Line(CheekPosition, "txtFacePosition"), Line(CheekSize, "txtFaceSize")),
            Group("txtFaceJaw", Line(JawsPosition, "txtFacePosition"), Line(JawsSize, "txtFaceWidth"), Line(MandibleSize, "txtFaceSize")),
            Group("txtFaceChin",
                Line(ChinPosition, "txtFacePosition"), Line(ChinSize, "txtFaceSize"), Line(ChinProminence, "txtFaceProminence"))),
        Groups(
            Group("txtFaceNose",
                Line(NosePosition, "txtFacePosition"), Line(NoseSize, "txtFaceSize"), Line(NoseWidth, "txtFaceWidth"),
                Line(NoseProminence, "txtFaceProminence"), Line(NoseCurve, "txtFaceCurve"), Line(NoseFlattening, "txtFaceFlatness"),
                Line(NoseInclination, "txtFaceTilt")),
            Group("txtFaceEars", Line(EarsPosition, "txtFacePosition"), Line(EarsSize, "txtFaceSize"), Line(EarsRotation, "txtFaceTilt"))));

    protected override void Save() => world.SaveRiderFace(rider, new(modifiedFace));

    static Card Groups(params IEnumerable<Widget> groups) => new Card(20, groups).Grow();

    /// <summary>
    /// The lines may include null, as the beard does in a women's world.
    /// </summary>
    static Column Group(string key, params IEnumerable<Widget?> lines) => new(0, lines.Prepend(Blocks.Heading(T(key))));

    /// <summary>
    /// The number of a Feature is its place in the face, so renumbering the enum would move the
    /// sliders to other digits.
    /// </summary>
    Row Line(Feature feature, string key) => Line((int)feature, key);

    // Every slider counts from 1, whichever digit its place begins with.
    Row Line(int place, string key)
    {
        var (lowest, highest) = Avatar.DigitsAt(place);
        // A digit out of range shows at the nearest end, but modifiedFace keeps it until the
        // slider is moved.
        var digit = Math.Clamp(modifiedFace[place] - '0', lowest, highest);
        // With digits 2 to 6 the slider runs from 1 to 5. Digit 4 shows as 4 - 2 + 1 = 3, and step
        // 5 gives back 2 + 5 - 1 = 6.
        var slider = Slider($"Face{N(place)}", (1, highest - lowest + 1), digit - lowest + 1,
            step => UpdateRiderFace(place, lowest + step - 1));
        return new Row(4, new Label(T(key)).Squeezed().Wide(88), slider).High(46);
    }

    void UpdateRiderFace(int place, int digit)
    {
        // Holds one character for each place, so the digit must be from 0 to 9; the bounds from
        // DigitsAt set the range.
        modifiedFace[place] = (char)('0' + digit);
        large.Avatar = small.Avatar = new(new(modifiedFace), world.IsWomens);
    }
}
