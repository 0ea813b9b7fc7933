/*
 * Checks the sample rider that the gallery's portrait shows, and which pictures PortraitAlbum
 * keeps when its room runs out. Both run without comparing pixels.
 */
using Musette.Game.Avatars;
using Musette.Game.Common;
using SkiaSharp;

namespace Musette.Tests.Avatars;

public sealed class PortraitTests : IDisposable
{
    readonly TestGame game = new TestGame().Start(SceneId.Gallery);

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_sample_is_a_fixed_rider_in_yellow_and_black()
    {
        var sample = game.App.Root.Add(Portrait.Go());
        Assert.Equal((HairStyle.SlickedBack, Beard.Moustache), (sample.Avatar.HairStyle, sample.Avatar.Beard));
        Assert.Equal(Kit.FromStored(2, "FFFF00", "000000", 3, "FFFF00", "000000"), sample.Kit);
    }

    [Fact]
    public void The_album_draws_once_and_forgets_what_was_not_looked_at_for_longest()
    {
        const int Side = 32;
        // Room for two pictures of 32 by 32 pixels at four bytes each, 8192 bytes in all.
        var album = new PortraitAlbum(mostBytes: 2 * Side * Side * 4);
        SKImage Picture(string face, int jersey = 0) =>
            album.PictureOf(new(new(face), Kit.Neutral with { JerseyPattern = jersey }, PortraitCrop.Round, new(Side, Side), 1));

        var (first, second) = (Picture("1"), Picture("2"));
        // Looking at the first again leaves the second as the one unseen for longest, so the third
        // picture below pushes that one out.
        Assert.Same(first, Picture("1"));

        Assert.NotSame(first, Picture("1", jersey: 3));

        Assert.Same(first, Picture("1"));
        // A different object shows that the picture had to be drawn again.
        Assert.NotSame(second, Picture("2"));
    }
}
