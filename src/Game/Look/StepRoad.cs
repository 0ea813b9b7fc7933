/*
 * Lays out a pressable stone with a title for each step and paints the road beneath them. Setting
 * Current rebuilds the milestones and gives the eased position its new target, and Paint inks the
 * road up to that position. Layout and painting share Stretch and RoadAt, so a change to either
 * moves the stones and the road together.
 */
namespace Musette.Game.Look;

/// <summary>The steps of a wizard as kilometre stones along a road that climbs to the right.</summary>
public sealed class StepRoad : Widget
{
    const float Margin = 24, Foot = 15, Rise = 38;

    readonly IReadOnlyList<string> titles;
    readonly Action<int> chosen;
    /// <summary>
    /// Counted in steps, not pixels; Paint multiplies it by Stretch, so it holds at any width.
    /// </summary>
    readonly Eased ridden;

    /// <param name="chosen">Hears which stone was pressed.</param>
    public StepRoad(IReadOnlyList<string> titles, int current, Action<int> chosen)
    {
        this.titles = titles;
        this.chosen = chosen;
        ridden = new(this, Motion.Value);
        Height = 89;
        // Must come last, since the setter uses the titles and the eased value.
        Current = current;
    }

    public int Current
    {
        set
        {
            ridden.Target = value;
            Fill(titles.Select((title, step) => Milestone(title, step, value)));
        }
    }

    /// <summary>
    /// The width for one step: 624 wide with three titles gives (624 - 24) / 3 = 200.
    /// </summary>
    float Stretch => (Bounds.Width - Margin) / titles.Count;

    protected override void ArrangeContent(SKRect inner)
    {
        foreach (var (step, milestone) in Shown.Index())
        {
            var x = inner.Left + Margin + step * Stretch;
            var height = milestone.HeightFor(Stretch);
            // The milestone's bottom rests on the road as it is 14 to the right of its left edge,
            // the middle of a stone 28 wide. The 8 taken off keeps neighbours apart.
            milestone.Arrange(SKRect.Create(x, RoadAt(x + 14) - height, Math.Min(milestone.NaturalWidth, Stretch - 8), height));
        }
    }

    protected override void Paint(Painter painter)
    {
        const int Bends = 32;
        var road = Enumerable.Range(0, Bends + 1).Select(bend => Bounds.Left + Bounds.Width * bend / Bends)
            .Select(x => new SKPoint(x, RoadAt(x))).ToArray();
        painter.Polygon(Colours.Well, [.. road, new(Bounds.Right, Bounds.Bottom), new(Bounds.Left, Bounds.Bottom)]);
        using var line = new SKPath();
        line.AddPoly(road, close: false);
        painter.Stroke(line, Colours.LineStrong, 2.5f);
        // Redraws the same line in ink, clipped 16 past the left edge of the current milestone:
        // step 2 at a stretch of 200 ends at 440.
        using (painter.Clip(Bounds.LeftPart(Margin + 16 + ridden.Value * Stretch)))
            painter.Stroke(line, Colours.Ink, 3.5f);
    }

    /// <summary>
    /// Climbs from 15 above the bottom to 53, gently at first: halfway along it has gained about 14
    /// of the 38, not 19.
    /// </summary>
    float RoadAt(float x) => Bounds.Bottom - Foot - Rise * MathF.Pow((x - Bounds.Left) / Bounds.Width, 1.4f);

    Pressable Milestone(string title, int step, int current)
    {
        var isNow = step == current;
        var cap = isNow ? Colours.Yellow : step < current ? Colours.Ink : Colours.LineStrong;
        return new Milepost(() => chosen(step),
            new Stone(N(step + 1), cap, isNow ? 34 : 28) { IsTicked = step < current },
            new Label(title, Styles.Heading.Sized(isNow ? 22 : 18), step > current ? Colours.Ink3 : Colours.Ink).Squeezed())
        { Name = $"Step{N(step + 1)}", HoverGround = Colours.None };
    }

    // The keyboard has the wizard's own buttons for going back and on, so Tab goes straight to the step's content.
    sealed class Milepost(Action pressed, Stone stone, Label title) : Pressable(pressed, stone, title)
    {
        public override bool IsTabStop => false;
    }
}
