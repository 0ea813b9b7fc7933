/*
 * Checks the faces that UMAMaker2 makes and reads, and the shirt colours it takes from the
 * preferences. A fresh maker comes from the helper at the end, which uses the game's log unless a
 * test hands in its own to count complaints.
 */
using Musette.Game.Avatars;
using SkiaSharp;

namespace Musette.Tests.Avatars;

public sealed class ShortFaceTests : IDisposable
{
    /// <summary>
    /// The least and the greatest digit at each of 22 places. Race types 0 to 2 put three more
    /// digits in front, type 5 none.
    /// </summary>
    const string Lowest = "0021020020220220211202", Highest = "6478979979889889768797";

    readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(0, "100", "125")]
    [InlineData(1, "230", "253")]
    [InlineData(2, "360", "383")]
    [InlineData(5, "", "")]
    public void Every_digit_runs_through_its_range(int raceType, string lowest, string highest)
    {
        var maker = Maker();
        var faces = Enumerable.Range(0, 300).Select(_ => maker.GenerateFaceData(raceType)).ToList();
        // Takes the minimum place by place over 300 faces. The ranges have to be reached and not
        // only kept, so a narrower range fails as well.
        Assert.Equal(lowest + Lowest, string.Concat(faces[0].Select((_, place) => faces.Min(face => face[place]))));
        Assert.Equal(highest + Highest, string.Concat(faces[0].Select((_, place) => faces.Max(face => face[place]))));
    }

    [Theory]
    [InlineData("10564", 0.6f, 0.4f, HairStyle.Cropped, Beard.Full)]
    [InlineData("23079", 0.3f, 0f, HairStyle.Bald, Beard.Full)]
    [InlineData("39921", 1f, 0.5f, HairStyle.Ponytail, Beard.Stubble)]
    public void A_face_is_read_by_its_group_and_one_of_no_group_keeps_eyes_and_lips(
        string start, float lips, float eyes, HairStyle style, Beard beard)
    {
        var maker = Maker();
        var read = maker.Read(start + "7000000000000000000299");
        // Only the first digit differs: 7 is no group, where 1 to 3 are. Lips, eyes and skin have
        // to come out the same, while hair style and beard are not compared.
        var stranger = maker.Read("7" + start[1..]);

        Assert.Equal((lips, eyes, style, beard), (read.LipsSize, read.Shape(Feature.EyeOpenness), read.HairStyle, read.Beard));
        // These two come from the ending that the three cases share.
        Assert.Equal((0.7f, 0.2f), (read.Shape(Feature.HeadWidth), read.Shape(Feature.JawsSize)));
        Assert.Equal((lips, eyes, read.SkinColor), (stranger.LipsSize, stranger.Shape(Feature.EyeOpenness), stranger.SkinColor));
    }

    [Theory]
    [InlineData("#FF8000", 0xFFFF8000, 0)]
    [InlineData("0xFF8000", 0xFFFF8000, 0)]
    [InlineData("FF80001", 0xFFFF8000, 1)]
    [InlineData("orange", 0xFFB5A888, 1)]
    public void The_shirt_comes_from_the_preferences_and_survives_bad_colours(string stored, uint shirt, int complaints)
    {
        // Without stored colours the maker falls back on white and black.
        Assert.Equal((SKColors.White, SKColors.Black), (Maker().c1, Maker().c2));
        game.App.Preferences.SetString("M1", stored);
        var log = new MemoryLog();
        var maker = Maker(log);

        Assert.Equal((new SKColor(shirt), Kit.Undyed), (maker.c1, maker.c2));
        // One error is logged even for a good colour, when M1 alone is stored and the second
        // colour comes out undyed. A colour with a digit too many is still used but adds a
        // complaint.
        Assert.Equal(complaints + 1, log.Errors.Count());
    }

    UMAMaker2 Maker(ILog? log = null) => new(game.App.Preferences, log ?? game.Log, new(3));
}
