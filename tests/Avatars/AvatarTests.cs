/*
 * Checks how a face string of 27 digits is read, mended and drawn at random, and how the stored
 * colours and patterns of a kit are read. The faces are compared as strings and values here,
 * without a picture.
 */
using Musette.Game.Avatars;
using Musette.Game.Rules;
using SkiaSharp;

namespace Musette.Tests.Avatars;

public class AvatarTests
{
    const string Face = "122436391281438336525539247";

    [Fact]
    public void Each_digit_has_its_meaning()
    {
        // The string starts with 12243: group 1, skin tone 2, hair tone 2, then the digits for
        // hair style and beard. A woman with the same string has no beard.
        var man = new Avatar(Face);
        Assert.Equal((1, 2, 2, HairStyle.SlickedBack, Beard.Moustache), (man.Group, man.SkinTone, man.HairTone, man.HairStyle, man.Beard));
        Feature[] features = [Feature.HeadWidth, Feature.EarsSize, Feature.JawsPosition, Feature.EyeOpenness];
        Assert.Equal([0.6f, 0.8f, 0.9f, 0.7f], features.Select(man.Shape));
        Assert.Equal(Beard.None, new Avatar(Face, woman: true).Beard);
    }

    [Theory]
    [InlineData(null)]
    [InlineData("21")]
    [InlineData("0x-٣ 🚲")]
    [InlineData("99999999999999999999999999999999")]
    public void A_damaged_string_still_gives_a_face(string? face)
    {
        // The cases are no string, one too short, one with signs and a digit outside 0 to 9, and
        // one of 32 digits.
        var avatar = new Avatar(face);
        Assert.Matches("^[0-9]{27}$", avatar.Face);
        Assert.Equal((255, 255), (avatar.SkinColor.Alpha, avatar.HairColor.Alpha));
        Assert.True(Enum.IsDefined(avatar.Beard));
    }

    [Fact]
    public void New_faces_follow_the_look_groups_of_their_country()
    {
        var dice = new Dice(1);
        var faces = Enumerable.Range(0, 1000).Select(_ => FaceString.Draw(dice, smallerGroup: 5, largerGroup: 1)).ToList();
        Assert.All(faces, face => Assert.Matches("^(1[0-2][0-4].[0-5][4-7].{19}[34][6-8]|5[0-2][0-4].[0-5][4-6].{19}[89][3-6])$", face));
        // The smaller group is to get about a fifth of the faces, 200 of 1000, give or take 40.
        Assert.InRange(faces.Count(face => face[0] == '5'), 160, 240);
        // Groups of 0 still have to give a first digit from 1 to 5.
        Assert.Matches("^[1-5][0-9]{26}$", FaceString.Draw(dice, 0, 0));
    }

    /// <summary>
    /// A prefix, small letters and two digits for alpha are accepted. Five digits, a word or null
    /// give B5A888.
    /// </summary>
    [Theory]
    [InlineData("0A1B2C", "0A1B2C")]
    [InlineData("#0a1b2c", "0A1B2C")]
    [InlineData("0x0A1B2CFF", "0A1B2C")]
    [InlineData("0A1B2", "B5A888")]
    [InlineData("yellow", "B5A888")]
    [InlineData(null, "B5A888")]
    public void Kit_colours_are_read_and_written_as_hex(string? stored, string written) =>
        Assert.Equal(written, Kit.ColorToHexidecimal(Kit.Parse(stored)));

    /// <summary>
    /// Neither 10 nor -1 is a pattern: both become 0, while the colours stay as stored.
    /// </summary>
    [Fact]
    public void A_pattern_that_does_not_exist_is_plain() => Assert.Equal(
        new Kit(0, SKColors.Red, SKColors.White, 0, SKColors.Black, SKColors.Blue),
        Kit.FromStored(10, "FF0000", "FFFFFF", -1, "000000", "0000FF"));
}
