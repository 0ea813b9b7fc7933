/*
 * Draws portraits and kits into bitmaps in memory and compares their pixels. With changes one
 * digit of a base face, Portrait and Picture turn a drawing into an array of colours, and
 * Differing and Gap measure how far two such arrays are apart. No stored pictures are needed, as
 * the drawings are only held against each other or against a plain colour.
 */
using Musette.Game.Avatars;
using Musette.Game.Rules;
using SkiaSharp;

namespace Musette.Tests.Avatars;

public class PortraitArtTests
{
    const int Side = 96;
    const string Face = "112405555555555555555555557";

    static readonly Kit RedAndBlue = new(0, SKColors.Red, SKColors.Blue, 0, SKColors.Lime, SKColors.Magenta);

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Every_digit_of_a_face_shows_but_a_womans_beard(bool woman)
    {
        SKColor[] Large(int place, int digit) => Portrait(With(place, digit), woman, side: 338);

        // A place counts as unseen if its lowest and highest digit give pictures without one
        // noticeable difference.
        var unseen = Enumerable.Range(0, 27).Where(place => Differing(Large(place, 0), Large(place, 9)) == 0);

        Assert.Equal(woman ? [Avatar.BeardPlace] : [], unseen);
    }

    [Theory]
    [InlineData(Beard.None)]
    [InlineData(Beard.Stubble)]
    [InlineData(Beard.Moustache)]
    public void The_more_prominent_a_chin_the_deeper_its_crease(Beard beard)
    {
        SKColor[] Chin(int digit) => Portrait($"1124{(int)beard}5555{digit}55555555555555557", woman: false, side: 338);
        // A chin of 0 is the measure for the others, so the first depth is 0.
        var smooth = Chin(0);

        var depths = Enumerable.Range(0, 10).Select(digit => smooth.Zip(Chin(digit), Gap).Sum()).ToList();

        // Sorting and dropping equal values changes nothing only if each depth is greater than the
        // one before.
        Assert.Equal(depths.Distinct().Order(), depths);
    }

    /// <summary>
    /// x counts from the middle of the picture, and the numbers in braces are the places in the
    /// face string that may change the area.
    /// </summary>
    [Theory]
    [InlineData(-30, 30, 60, 24, new[] { 0, 2, 3, 5 })] // the hair
    [InlineData(9, 84, 12, 15, new[] { 0, 1, 2, 5, 15, 25 })] // an eye and its brow
    [InlineData(-21, 112, 7, 5, new[] { 0, 1, 10 })] // the cheek, which may have a mole
    [InlineData(-9, 126, 18, 6, new[] { 0, 1, 4, 7, 18, 22, 23 })] // the mouth
    [InlineData(-24, 149, 12, 2, new[] { 0, 1, 4, 6, 7, 8 })] // the neck
    public void No_slider_of_the_face_editor_changes_another_region(int x, int y, int width, int height, int[] sliders)
    {
        const int pixelForPixel = 188;
        SKColor[] Region(int place, int digit)
        {
            var picture = Portrait(With(place, digit), woman: false, pixelForPixel);
            // Half of 188 is 94, so x = 9 is column 103, and y = 84 is row 66. The pixels lie row
            // after row, so a row is reached by skipping whole widths.
            return [.. Enumerable.Range(y - 18, height).SelectMany(row => picture.Skip(row * pixelForPixel + x + 94).Take(width))];
        }

        // The last of the 27 places is left out here. The others are tried with every digit
        // against 0.
        var changing = Enumerable.Range(0, 26).Where(place =>
            Enumerable.Range(1, 9).Any(digit => Differing(Region(place, 0), Region(place, digit)) > 0));

        Assert.Equal(sliders, changing);
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(2, true)]
    [InlineData(5, false)]
    public void No_two_in_a_squad_from_one_country_look_alike(int group, bool women)
    {
        var dice = new Dice(group);
        var squad = Enumerable.Range(0, 30).Select(_ => Portrait(FaceString.Draw(dice, group, group), women)).ToList();

        // Taking only those before number i compares each pair once and nobody with himself: 435
        // pairs for 30 riders.
        var closest = squad.SelectMany((one, i) => squad.Take(i).Select(other => Differing(one, other))).Min();

        // At least 184 of the 9216 pixels have to differ between the two that are most alike.
        Assert.InRange(closest, Side * Side / 50, Side * Side);
    }

    [Fact]
    public void The_first_colour_is_the_base_in_every_picture()
    {
        // Turns fractions of the side into an index: .35 and .95 are column 33 and row 91, so
        // pixel 91 × 96 + 33 = 8769.
        static SKColor At(SKColor[] picture, double x, double y) => picture[(int)(y * Side) * Side + (int)(x * Side)];

        Assert.Equal(SKColors.Red, At(Portrait(Face, woman: false), .35, .95));
        Assert.Equal(SKColors.Red, At(Picture((canvas, place) => KitArt.DrawJersey(canvas, place, RedAndBlue)), .4, .6));
        Assert.Equal(SKColors.Lime, At(Picture((canvas, place) => KitArt.DrawShorts(canvas, place, RedAndBlue)), .3, .5));
    }

    [Fact]
    public void Every_pattern_is_its_own()
    {
        var jerseys = Enumerable.Range(0, Kit.JerseyPatterns).Select(pattern =>
            Picture((canvas, place) => KitArt.DrawJerseyCloth(canvas, place, RedAndBlue with { JerseyPattern = pattern })));
        var shorts = Enumerable.Range(0, Kit.ShortsPatterns).Select(pattern =>
            Picture((canvas, place) => KitArt.DrawShortsCloth(canvas, place, RedAndBlue with { ShortsPattern = pattern })));

        // Drawn once and kept, because the check below goes through the list again for every
        // cloth.
        var cloths = jerseys.Concat(shorts).ToList();

        // The one match allowed is the cloth itself. Any other has to differ in at least 921
        // pixels, shorts from jerseys too.
        Assert.All(cloths, cloth => Assert.Single(cloths, other => Differing(cloth, other) < Side * Side / 10));
    }

    /// <summary>
    /// Takes one digit out and puts one in, so the length stays 27 as long as digit is below 10.
    /// </summary>
    static string With(int place, int digit) => Face.Remove(place, 1).Insert(place, $"{digit}");

    static SKColor[] Portrait(string face, bool woman, int side = Side) =>
        Picture((canvas, place) => PortraitArt.Draw(canvas, place, new(face, woman), RedAndBlue, PortraitCrop.Large), side);

    static SKColor[] Picture(Action<SKCanvas, SKRect> draw, int side = Side)
    {
        using var bitmap = new SKBitmap(side, side);
        using var canvas = new SKCanvas(bitmap);
        // Starts from transparent pixels, so what is not drawn on is the same in every picture.
        canvas.Clear();
        draw(canvas, SKRect.Create(side, side));
        return bitmap.Pixels;
    }

    /// <summary>How many pixels differ enough for an eye to notice.</summary>
    static int Differing(SKColor[] one, SKColor[] other) =>
        one.Zip(other, Gap).Count(gap => gap > 40);

    /// <summary>
    /// Runs from 0 to 765 and leaves alpha out: pure red against pure blue is 510.
    /// </summary>
    static int Gap(SKColor one, SKColor other) =>
        Math.Abs(one.Red - other.Red) + Math.Abs(one.Green - other.Green) + Math.Abs(one.Blue - other.Blue);
}
