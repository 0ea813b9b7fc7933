namespace Musette.Game.Look;

/// <summary>The steps of a wizard as kilometre stones along a road that climbs to the right.</summary>
public sealed class StepRoad(IReadOnlyList<string> captions, int current) : Widget
{
    const float Margin = 26, Foot = 16, Climb = 38;

    protected override float ContentHeight(float width) => 89;

    protected override void Paint(Painter painter)
    {
        var spacing = (Bounds.Width - Margin) / captions.Count;
        float StoneAt(int step) => Bounds.Left + Margin + step * spacing;

        using var road = new SKPath();
        road.AddPoly([.. Enumerable.Range(0, 41).Select(i => OnRoad(Bounds.Left + Bounds.Width * i / 40))], close: false);
        painter.Polygon(Colours.Well, [.. road.Points, new(Bounds.Right, Bounds.Bottom), new(Bounds.Left, Bounds.Bottom)]);
        painter.Stroke(road, Colours.LineStrong, 3);
        using (painter.Clip(Bounds with { Right = StoneAt(current) + 17 }))
            painter.Stroke(road, Colours.Ink, 4);
        for (var step = 0; step < captions.Count; step++)
            PaintStep(painter, step, StoneAt(step), spacing);
    }

    SKPoint OnRoad(float x) => new(x, Bounds.Bottom - Foot - Climb * MathF.Pow((x - Bounds.Left) / Bounds.Width, 1.6f));

    void PaintStep(Painter painter, int step, float left, float room)
    {
        var (width, height) = step == current ? (34f, 42f) : (28f, 34f);
        var stone = SKRect.Create(left, MathF.Round(OnRoad(left + width / 2).Y) - height, width, height);
        var face = Stone.Draw(painter, stone, step < current ? Colours.Ink : step == current ? Colours.Yellow : Colours.LineStrong, step < current ? "" : N(step + 1));
        if (step < current)
            painter.Icon("check", face.Middle, face.Height * 0.8f, Colours.Green, weight: 3.4f);
        var words = SKRect.Create(stone.Right + 8, stone.MidY - 12, room - width - 16, 24);
        painter.Text(captions[step], Styles.Heading.Sized(step == current ? 21 : 17), step > current ? Colours.Ink3 : Colours.Ink, words);
    }
}
