using Musette.Game.Avatars;

namespace Musette.Game.Season;

/// <summary>The first three of a table on their steps, the winner in the middle.</summary>
sealed class Podium(Wardrobe wardrobe) : Row(8)
{
    static readonly (int Ahead, float Step, float Portrait)[] Steps = [(1, 60, 84), (0, 84, 108), (2, 48, 84)];

    public void Show(IReadOnlyList<ResultLine> lines, Func<ResultLine, string> value) =>
        Fill(Steps.Select(step => lines.ElementAtOrDefault(step.Ahead) is { } line
            ? Stand(line, value(line), step.Step, step.Portrait)
            : (Widget)new Spacer()));

    Column Stand(ResultLine line, string value, float step, float size)
    {
        var (rider, won) = (line.Rider, line.Place == 1);
        var picture = new Stack(
            wardrobe.Round(rider.Face, rider.TeamCode, size),
            new JerseyBadge(wardrobe.KitOf(rider.TeamCode), 34).Pinned(Align.End, Align.End, 8, 2),
            new Column(0, line.Jerseys.Select(jersey => Signs.LeaderJersey(jersey, 24))).Pinned(Align.Start, Align.End, -12));
        var block = new Column(0,
            new Label(N(line.Place), won ? Styles.Display.Sized(48) : Styles.Screen.Sized(24)).Centred(),
            new Label(value, Styles.Value).Centred().Squeezed())
        { Justify = Align.Centre };
        return new Column(2,
            picture.Sized(size, size).AlignX(Align.Centre),
            new Spacer(2),
            new Label(rider.RiderName, Styles.Heading).Centred().Squeezed(),
            new Row(4, Signs.Flag(rider.Country, 16), new Label(rider.Abb, Styles.Head, Colours.Ink3)) { Justify = Align.Centre },
            new Spacer(2),
            block.High(step).On(rider.TeamCode == wardrobe.MyTeam ? Colours.Select : Colours.Well, 6)
                .Edged(won ? Colours.Ink : Colours.Line, won ? 1.5f : 1))
        { Justify = Align.End }.Grow().AlignY(Align.Stretch).Named($"Podium{line.Place}");
    }
}
