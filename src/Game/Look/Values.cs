using Musette.Game.Rules;

namespace Musette.Game.Look;

/// <summary>Numbers with their bars and captions. A bar never stands without its number.</summary>
public static class Values
{
    public const float StepHeight = 228;

    /// <summary>A bar of 0 to 100 in its band's colour.</summary>
    /// <param name="muchIsBad">As with tiredness.</param>
    public static Bar Banded(float value, float potential = 0, bool muchIsBad = false, float height = 5) =>
        new(value / 100, Colours.Band(muchIsBad ? 100 - value : value), height) { Potential = potential / 100 };

    /// <summary>For a table's cell: the number above its bar.</summary>
    public static Widget Cell(float value, float potential = 0, bool muchIsBad = false) =>
        Above(N((int)value), Banded(value, potential, muchIsBad));

    /// <summary>For a table's cell: the potential as a number, above a neutral bar of the rating and what may come.</summary>
    public static Widget PotentialCell(float rating, float potential) =>
        Above(N((int)potential), new Bar(rating / 100, height: 5) { Potential = potential / 100 });

    /// <summary>For a card: caption, bar and number on one line.</summary>
    public static Row Line(string caption, float value, float potential = 0, bool muchIsBad = false, float barWidth = 92) => new Row(8,
        new Label(caption).Squeezed().Grow(),
        Banded(value, potential, muchIsBad, height: 7).Wide(barWidth),
        new Label(N((int)value), Styles.Number.Sized(19)).Right().Wide(32)).High(29);

    /// <summary>A strong number over a small caption.</summary>
    public static Column Figure(string value, string caption, SKColor? colour = null) =>
        new(0, new Label(value, Styles.Number with { Tabular = false }, colour).Squeezed(), new Label(caption, Styles.Small, Colours.Ink2));

    /// <summary>A caption at the left and its value at the right.</summary>
    public static Row Fact(string caption, string value, SKColor? colour = null) =>
        new Row(8, new Label(caption, Styles.Body, Colours.Ink2).Squeezed().Grow(), new Label(value, Styles.Heading, colour)).High(30);

    /// <summary>A slider under a line with its caption and, at the right end, its value.</summary>
    public static Column Slider(
        string name, string caption, int min, int max, int value, Func<int, string> format, Action<int> changed, int step = 1)
    {
        var shown = new Label(format(value), Styles.Number.Sized(19));
        var slider = new Slider(min, max, value, next =>
        {
            shown.Text = format(next);
            changed(next);
        })
        { Name = name, Step = step };
        return new(0, new Row(8, new Label(caption).Grow(), shown), slider);
    }

    /// <summary>A value and what an upgrade makes of it, large, over its bar.</summary>
    public static Column Step(int now, int next, Bar bar) => new Column(20,
        new Row(16,
            next == now ? null : new Label(N(now), Styles.Display, Colours.Ink3),
            next == now ? null : new Icon("arrow-right", 28, Colours.Ink3),
            new Label(N(next), Styles.Display))
        { Justify = Align.Centre },
        bar)
    { Justify = Align.Centre }.Pad(32, 0).High(StepHeight).On(Colours.Paper, 6);

    /// <summary>A sum to the last coin, which may be a debt: "-1.234.567".</summary>
    public static string Money(long sum) => (sum < 0 ? "-" : "") + Salaries.FormatDinero(sum);

    /// <summary>Green for a gain, red for a loss.</summary>
    public static SKColor ColourOf(long change) => change > 0 ? Colours.Green : change < 0 ? Colours.Red : Colours.Ink;

    static Column Above(string number, Bar bar) => new Column(1, new Label(number, Styles.Value), bar).Wide(56);
}
