/*
 * Passes command lines to StartOptions.Parse, which must read one full mixture of options and
 * return null for lines that it cannot accept.
 */
using Musette.Game.Common;

namespace Musette.Tests.Start;

public sealed class StartOptionsTests
{
    [Fact]
    public void Options_combine_in_any_order()
    {
        // The numbers after podium are rider codes up to the next option, so -1 must be read as a
        // code although it begins with a dash.
        var options = StartOptions.Parse(["--scene", "podium", "31", "-1", "--debug", "--import", "teams", "https://data.example/"])!;

        Assert.Equal((SideScene.Podium, true, false), (options.Scene, options.Debug, options.Gallery));
        Assert.Equal([31, -1], options.RiderCodes);
        Assert.Equal((ImportKind.Teams, "https://data.example/"), options.Import);
    }

    /// <summary>
    /// Among these, village takes no number, podium no fourth one, and a scene may be named just
    /// once.
    /// </summary>
    [Theory]
    [InlineData("--fast")]
    [InlineData("--debug --scene")]
    [InlineData("--scene velodrome")]
    [InlineData("--scene village 4")]
    [InlineData("--scene village --scene showroom")]
    [InlineData("--scene podium 1 2 3 4")]
    [InlineData("--import riders")]
    [InlineData("--import bikes https://data.example/")]
    public void What_is_unknown_or_incomplete_is_refused(string line) => Assert.Null(StartOptions.Parse(line.Split(' ')));
}
