/*
 * Builds three columns side by side, each a step with the rider's portrait, jerseys and club above
 * it. The constructor matches lines to steps by place and gets the step's text from the caller's
 * function, so the same podium serves times and points. A place without a line keeps its numbered
 * step but has no rider.
 */
using Musette.Game.Avatars;
using Musette.Game.Look;

namespace Musette.Game.Season;

/// <summary>The first three of a table on their steps, the winner in the middle.</summary>
sealed class Podium : Row
{
    /// <summary>
    /// Listed from left to right as drawn, which puts the winner between second and third. The
    /// length also limits how many lines are searched.
    /// </summary>
    static readonly (int Place, float Height, float Portrait)[] Steps = [(2, 64, 84), (1, 84, 108), (3, 54, 84)];

    readonly Wardrobe wardrobe;

    /// <param name="value">What is written on a rider's step.</param>
    public Podium(IReadOnlyList<ResultLine> lines, Func<ResultLine, string> value, Wardrobe wardrobe) : base(8)
    {
        this.wardrobe = wardrobe;
        Height = 244;
        foreach (var (place, height, portrait) in Steps)
        {
            // The match goes by Place within the first three lines. With two lines, places 1 and 2
            // find their riders and step 3 stays empty.
            var line = lines.Take(Steps.Length).FirstOrDefault(line => line.Place == place);
            var step = Step(place, line is null ? null : value(line), line?.Rider.TeamCode == wardrobe.MyTeam).High(height);
            Add(new Column(4, line is null ? null : Rider(line, portrait), step) { Justify = Align.End, Name = $"Podium{place}" }
                .Grow().AlignY(Align.Stretch));
        }
    }

    /// <summary>
    /// The kit badge is pinned to the portrait's lower right, and the jerseys he leads in to its
    /// lower left.
    /// </summary>
    Column Rider(ResultLine line, float size)
    {
        var rider = line.Rider;
        var picture = new Stack(
            wardrobe.Round(rider.Face, rider.TeamCode, size),
            new JerseyBadge(wardrobe.KitOf(rider.TeamCode), 34).Pinned(Align.End, Align.End, 12, 2),
            new Column(0, line.Jerseys.Select(jersey => Signs.LeaderJersey(jersey, 24))).Pinned(Align.Start, Align.End, -12));
        return new(2,
            picture.Sized(size, size).AlignX(Align.Centre),
            new Label(rider.RiderName, Styles.Heading).Centred().Squeezed().Pad(0, 4, 0, 0),
            new Row(4, Signs.Flag(rider.Country, 16), new Label(wardrobe.Club(rider.TeamCode).Abb, Styles.Head, Colours.Ink3))
            { Justify = Align.Centre });
    }

    static Column Step(int place, string? value, bool ours)
    {
        // A missing value means nobody stands here, so the number is pale, and so is the winner's
        // edge, which takes the same ink.
        var ink = value is null ? Colours.LineStrong : Colours.Ink;
        return new Column(0,
            new Label(N(place), place == 1 ? Styles.Display.Sized(48) : Styles.Screen.Sized(24), ink).Centred(),
            value is null ? null : new Label(value, Styles.Value).Centred().Squeezed())
        { Justify = Align.Centre }
        .On(ours ? Colours.Select : Colours.Well, 6).Edged(place == 1 ? ink : Colours.Line, place == 1 ? 1.5f : 1);
    }
}
