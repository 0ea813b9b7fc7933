using Point = (double X, double Y);

namespace Musette.Game.Avatars;

/// <summary>A point that a smooth curve passes through; at a sharp one it has a corner.</summary>
readonly record struct Knot(double X, double Y, bool Sharp = false)
{
    public static implicit operator Knot(Point point) => new(point.X, point.Y);

    public static Knot Corner(double x, double y) => new(x, y, Sharp: true);
}

/// <summary>A chain of curves. Unlike a Skia path it never changes and needs no disposing, so shapes can be kept in tables.</summary>
sealed class Outline
{
    /// <summary>The start, then two handles and an end for each curve.</summary>
    readonly Point[] points;

    Outline(Point[] points) => this.points = points;

    public static Outline From(double x, double y) => new([(x, y)]);

    public static Outline Polygon(params Point[] corners) => From(corners[0].X, corners[0].Y).Line(corners[1..]);

    public static Outline Box(double x, double y, double width, double height) =>
        Polygon((x, y), (x + width, y), (x + width, y + height), (x, y + height));

    public static Outline Disc(double x, double y, double radius) => Oval(x, y, radius, radius);

    public static Outline Oval(double x, double y, double halfWidth, double halfHeight, double turn = 0)
    {
        const double k = .5523;
        return From(-1, 0).Curve((-1, -k), (-k, -1), (0, -1)).Curve((k, -1), (1, -k), (1, 0))
            .Curve((1, k), (k, 1), (0, 1)).Curve((-k, 1), (-1, k), (-1, 0))
            .Scaled(halfWidth, halfHeight).Turned(turn).Moved(x, y);
    }

    /// <summary>A closed Catmull-Rom curve.</summary>
    public static Outline Smooth(params Knot[] knots)
    {
        Knot At(int index) => knots[(index + knots.Length) % knots.Length];
        Point Handle(Knot knot, Knot behind, Knot ahead) =>
            knot.Sharp ? (knot.X, knot.Y) : (knot.X + (ahead.X - behind.X) / 6, knot.Y + (ahead.Y - behind.Y) / 6);

        var outline = From(knots[0].X, knots[0].Y);
        for (var i = 0; i < knots.Length; i++)
        {
            var (from, to) = (At(i), At(i + 1));
            outline = outline.Curve(Handle(from, At(i - 1), to), Handle(to, At(i + 2), from), (to.X, to.Y));
        }
        return outline;
    }

    /// <summary>A smooth shape from its right half; knots on the axis x = 0 are not doubled.</summary>
    public static Outline Symmetric(params Knot[] half) =>
        Smooth([.. half, .. Enumerable.Reverse(half).Where(knot => knot.X != 0).Select(knot => knot with { X = -knot.X })]);

    public Outline Curve(Point firstHandle, Point secondHandle, Point end) => new([.. points, firstHandle, secondHandle, end]);

    public Outline Line(params Point[] corners) => corners.Aggregate(this, (so, corner) => so.Curve(so.points[^1], corner, corner));

    /// <summary>Goes on from the end with its own mirror image in x = 0, backwards.</summary>
    public Outline AndBack() => new([.. Line((-points[^1].X, points[^1].Y)).points, .. Enumerable.Reverse(Scaled(-1, 1).points).Skip(1)]);

    public Outline Moved(double x, double y) => Map(point => (point.X + x, point.Y + y));

    public Outline Scaled(double x, double y) => Map(point => (point.X * x, point.Y * y));

    /// <summary>Clockwise around the origin.</summary>
    public Outline Turned(double degrees)
    {
        var (sin, cos) = Math.SinCos(double.DegreesToRadians(degrees));
        return Map(point => (point.X * cos - point.Y * sin, point.X * sin + point.Y * cos));
    }

    public SKPath ToPath(bool closed)
    {
        SKPoint At(int index) => new((float)points[index].X, (float)points[index].Y);

        var path = new SKPath();
        path.MoveTo(At(0));
        for (var i = 1; i < points.Length; i += 3)
            path.CubicTo(At(i), At(i + 1), At(i + 2));
        if (closed)
            path.Close();
        return path;
    }

    Outline Map(Converter<Point, Point> move) => new(Array.ConvertAll(points, move));
}
