/*
 * Shows the kit picker with a known kit and checks which colours change after a press on the chart
 * or after typing digits.
 */
using Musette.Game.Avatars;
using Musette.Game.Look;

namespace Musette.Tests.Look;

public sealed class KitPickerTests
{
    static readonly Kit Plain = Kit.FromStored(1, "FF0000", "FFFFFF", 2, "000000", "808080");

    [Fact]
    public void The_chart_dyes_the_chosen_cloth_alone_and_a_grey_keeps_the_hue_that_was_turned_to()
    {
        using var game = new TestGame();
        var picker = game.Show(new KitPicker(Plain, _ => { }));

        // Choosing a cloth and opening the chart must not dye anything yet.
        game.Press("Shorts2").Press("Hues");
        Assert.Equal(Plain, picker.Kit);

        game.Press("PickerTouch");
        picker.Kit.Shorts2.ToHsv(out var hue, out var saturation, out var brightness);
        Assert.All([hue - 180, saturation - 50, brightness - 50], (float off) => Assert.InRange(off, -2, 2));
        // With the old Shorts2 put back the kit must equal Plain, which proves that no other cloth
        // was dyed.
        Assert.Equal(Plain, picker.Kit with { Shorts2 = Plain.Shorts2 });
        Assert.Equal(Kit.ColorToHexidecimal(picker.Kit.Shorts2), game.Read("Hex"));
    }

    /// <summary>
    /// One digit short, the right length with wrong letters, and nothing at all.
    /// </summary>
    [Theory, InlineData("12345"), InlineData("GGGGGG"), InlineData("")]
    public void Digits_that_are_no_colour_are_marked_and_change_nothing(string typed)
    {
        using var game = new TestGame();
        var picker = game.Show(new KitPicker(Plain, _ => { }));

        game.Type("Hex", typed);

        Assert.Equal((Plain, true), (picker.Kit, game.Find<TextField>("Hex").IsWrong));
    }
}
