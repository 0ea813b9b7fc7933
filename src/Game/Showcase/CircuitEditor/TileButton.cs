/*
 * Offers one TileKind as a button, with its drawn sign above its number. Sign also works without
 * the button, as in BuildingPanel's table of sections, and draws the road from the kind's bend,
 * while Arrow picks the chevron beside it.
 */
using Musette.Game.Race;

namespace Musette.Game.Showcase;

/// <summary>A kind of tile to choose: its shape over its code.</summary>
sealed class TileButton : Pressable
{
    public TileButton(TileKind kind, Action pressed)
        : base(pressed, new Column(0, Sign(kind).High(34), new Label(N((int)kind), Styles.Head).Centred()).Pad(4).Grow())
    {
        Kind = kind;
        this.On(Colours.Card, 6).Edged(Colours.Line);
        Name = $"Tile{(int)kind}";
        // The remaining kinds are named by side and angle: a bend above 0 goes right, others left,
        // and the sign is dropped from the number.
        Tooltip = kind switch
        {
            TileKind.RoadStraight => T("txtTileStraight"),
            TileKind.RoadUp => T("txtTileUp"),
            TileKind.RoadDown => T("txtTileDown"),
            TileKind.RoadRightLean or TileKind.RoadLeftLean => T("txtTileLeaning"),
            _ => $"{T(kind.Bend > 0 ? "txtCircuitRight" : "txtCircuitLeft")} {N(Math.Abs(kind.Bend))}°",
        };
    }

    public TileKind Kind { get; }

    /// <summary>The road from above, its bend drawn double; a tile that rises, falls or leans has an arrow for that.</summary>
    public static Drawing Sign(TileKind kind) => new((painter, box) =>
    {
        // A bend of 30 is drawn as 60 degrees, so across is 0.87 and up 0.5. A bend of 0 gives 0
        // and 1, a straight line upwards.
        var (across, up) = MathF.SinCos(float.DegreesToRadians(2 * kind.Bend));
        var half = box.Height * 0.38f;
        // Shifted against the bend by half its sideways reach, which keeps the curve near the
        // middle of the box.
        var middle = new SKPoint(box.MidX - across * half / 2, box.MidY);
        using var road = new SKPath();
        road.MoveTo(middle.X, middle.Y + half);
        road.QuadTo(middle, new(middle.X + across * half * 1.3f, middle.Y - up * half));
        painter.Stroke(road, Colours.Ink2, box.Height / 6);
        if (Arrow(kind) is { } arrow)
            painter.Icon(arrow, new(box.MidX + half * 1.1f, box.MidY), half * 1.2f, Colours.Ink);
    });

    static string? Arrow(TileKind kind) => kind switch
    {
        TileKind.RoadUp => "chevron-up",
        TileKind.RoadDown => "chevron-down",
        TileKind.RoadRightLean => "chevron-right",
        TileKind.RoadLeftLean => "chevron-left",
        _ => null,
    };
}
