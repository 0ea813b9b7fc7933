/*
 * Checks the numbers that the charts work out from their data: height scale, marked points and
 * tiredness.
 */
using Musette.Game.Look;

namespace Musette.Tests.Look;

public sealed class ChartTests : IDisposable
{
    readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The scale lies 100 above the labelled height in these rows. A bound belongs to the next
    /// step: 1999 still gives 2100, but 2000 gives 2600.
    /// </summary>
    [Theory]
    [InlineData(999, 1100, "1000m.")]
    [InlineData(1999, 2100, "2000m.")]
    [InlineData(2000, 2600, "2500m.")]
    [InlineData(2500, 3600, "3500m.")]
    [InlineData(3500, 4600, "4500m.")]
    public void The_height_scale_goes_in_steps(int topValue, int scale, string label)
    {
        var graph = game.Show(new ProfileGraph().DrawProfile([], topValue));
        game.Picture("profile-empty");
        Assert.Equal((scale, label), (graph.HeightScale, graph.topValueText));
    }

    /// <summary>
    /// Without a top value the scale comes from the highest point, and the chart's size matters:
    /// 1500 gives 2100 in full and 1650 in small.
    /// </summary>
    [Theory]
    [InlineData(ProfileSize.Full, 300, 500)]
    [InlineData(ProfileSize.Full, 1500, 2100)]
    [InlineData(ProfileSize.Small, 1500, 1650)]
    [InlineData(ProfileSize.Small, 200, 510)]
    public void A_low_road_fills_its_chart(ProfileSize size, int highest, int scale) =>
        Assert.Equal(scale, new ProfileGraph(size).DrawProfile([new() { Height = highest }]).HeightScale);

    [Fact]
    public void Sprints_and_climbs_are_marked_also_on_the_line()
    {
        // The points lie half a kilometre apart, so the summit at 2 km is also the end of the road
        // and must keep its mark. Type 12 gets none.
        int[] types = [PointTypes.Start, PointTypes.Plain, PointTypes.Sprint, 12, PointTypes.Summit2];
        var graph = new ProfileGraph().DrawProfile([.. types.Select((type, i) => new RaceItem { Km = i / 2f, Type = type })]);
        Assert.Equal([PointTypes.Sprint, PointTypes.Summit2], graph.Markers.Select(point => point.Type));
    }

    /// <summary>
    /// Values up to 50 become 0, higher ones lose 50: 51 gives 1.
    /// </summary>
    [Fact]
    public void Tiredness_is_drawn_from_fifty_up() =>
        Assert.Equal([0, 0, 1, 50], new DataGraph().DrawTiredness([10, 50, 51, 100]).Tiredness);
}
