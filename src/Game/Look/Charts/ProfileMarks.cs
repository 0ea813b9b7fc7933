/*
 * Draws marks over a chart at foot points that the caller has already worked out, either as small
 * dots or as signs on poles. For signs, it lays out the whole list of boxes before drawing
 * anything, because where a sign stands depends on those placed before it. The order of that list,
 * set by rank, then decides who keeps the lowest place, who is painted on top and who gets a name
 * first. The class keeps no state between calls.
 */
namespace Musette.Game.Look;

/// <summary>The signs on poles over a profile: start, sprints, climbs and finish.</summary>
static class ProfileMarks
{
    /// <summary>
    /// Height from the foot to the lower edge of most signs, before BoxOf scales it.
    /// </summary>
    const float Pole = 26;

    public static void PaintDots(Painter painter, IEnumerable<(RaceItem Point, SKPoint Foot)> marks)
    {
        foreach (var (point, foot) in marks)
        {
            // What is neither finish nor sprint turns red, and red marks get a white middle below.
            var colour = PointTypes.IsFinish(point.Type) ? Colours.Ink : point.Type == PointTypes.Sprint ? Colours.Green : Colours.Red;
            painter.Line(foot.X, foot.Y, foot.X, foot.Y - 8, colour, 1.2f);
            painter.Dot(foot - new SKPoint(0, 10), 7, colour == Colours.Red ? Colours.White : colour, colour);
        }
    }

    public static void PaintSigns(Painter painter, SKRect frame, IEnumerable<(RaceItem Point, SKPoint Foot)> marks, bool withNames)
    {
        var signs = new List<(RaceItem Point, SKPoint Foot, SKRect Box)>();
        // The sort is stable, so signs of equal rank stay in the order they came in. Those placed
        // first stay lowest.
        foreach (var (point, foot) in marks.OrderBy(mark => Rank(mark.Point)))
        {
            var box = BoxOf(point, foot, withNames ? 1 : 0.85f);
            // A sign that would cover another goes up its pole, as far as there is sky.
            while (signs.Exists(other => other.Box.IntersectsWith(box.Inset(-1))) && box.Top - 4 >= frame.Top)
                box.Offset(0, -4);
            // A sign with no sky left is kept although it still overlaps. With its top 10 below
            // the frame's it climbs to 6, then 2, and stops there.
            signs.Add((point, foot, box));
        }

        // All poles go down before any sign, so that a neighbour's pole never crosses a sign.
        foreach (var (_, foot, box) in signs)
            painter.Line(foot.X, foot.Y, foot.X, box.Top + 2, Colours.Ink, 1.5f);
        // Painted backwards, so the best ranked sign ends on top. The static call leaves the list
        // itself in order for PaintNames, where List's own Reverse would turn it round.
        foreach (var (point, _, box) in Enumerable.Reverse(signs))
            PaintSign(painter, point, box);
        if (withNames)
            PaintNames(painter, frame, signs);
    }

    // The finish first, then the climbs from the hardest down: they keep their names when room is short.
    static int Rank(RaceItem point) => PointTypes.IsFinish(point.Type) ? -1 : PointTypes.ClimbCategory(point.Type) switch
    {
        0 => point.Type == PointTypes.Sprint ? 5 : 6,
        PointTypes.SpecialCategory => 0,
        var category => category,
    };

    static SKRect BoxOf(RaceItem point, SKPoint foot, float scale)
    {
        // The third value is a share of the width: 0 hangs the box to the right of its pole, -0.5
        // centres it and -1 hangs it to the left. The summit finish must be tested before the
        // plain finish.
        var (width, height, left, lift) = point.Type switch
        {
            PointTypes.Start => (22, 15, 0f, 18),
            PointTypes.Sprint => (22, 22, -0.5f, Pole),
            _ when PointTypes.IsSummitFinish(point.Type) => (25, 46, -1, Pole - 8),
            _ when PointTypes.IsFinish(point.Type) => (24, 18, -1, Pole),
            _ => (25, 27, -0.5f, Pole),
        };
        // A sprint with its foot at (100, 200) and scale 1 gets a box from 89 to 111 across and
        // from 152 to 174 down, 26 clear of the road.
        return SKRect.Create(foot.X + left * width * scale, foot.Y - (lift + height) * scale, width * scale, height * scale);
    }

    static void PaintSign(Painter painter, RaceItem point, SKRect box)
    {
        var category = PointTypes.ClimbCategory(point.Type);
        if (point.Type == PointTypes.Start)
        {
            painter.Polygon(Colours.Ink,
                box.Location, new(box.Right, box.Top), new(box.Right - 5, box.MidY),
                new(box.Right, box.Bottom), new(box.Left, box.Bottom));
        }
        else if (point.Type == PointTypes.Sprint)
        {
            painter.Fill(box, Colours.Green, 4);
            painter.Edge(box.Inset(1.5f), Colours.White, 1, 3);
            painter.Text("S", Styles.Heading.Sized(14), Colours.White, box, Align.Centre);
        }
        else if (PointTypes.IsFinish(point.Type))
        {
            PaintChequers(painter, box.TopPart(box.Width * 0.75f));
        }
        // Not part of the chain above, so a summit finish gets both signs. Its box of 25 by 46 has
        // room for a flag of 18.75 and a stone of 27.
        if (category > 0)
            Stone.Draw(painter, box.BottomPart(box.Width * 1.08f), Colours.Red, Signs.ClimbName(category), box.Width * 0.44f);
    }

    static void PaintChequers(Painter painter, SKRect flag)
    {
        var square = flag.Width / 4;
        painter.Fill(flag, Colours.White);
        // Four columns by three rows, which fill the flag because it is three quarters as high as
        // it is wide. Square 5 is column 1, row 1: the sum is even, so it is inked.
        for (var i = 0; i < 12; i++)
        {
            if ((i % 4 + i / 4) % 2 == 0)
                painter.Fill(SKRect.Create(flag.Left + i % 4 * square, flag.Top + i / 4 * square, square, square), Colours.Ink);
        }
        painter.Edge(flag, Colours.Ink);
    }

    static void PaintNames(Painter painter, SKRect frame, List<(RaceItem Point, SKPoint Foot, SKRect Box)> signs)
    {
        // No name is written across a pole.
        var taken = signs.ConvertAll(sign => sign.Box with { Bottom = sign.Foot.Y });
        // A start gets no name, but its sign and pole are still in the taken list.
        foreach (var (point, _, box) in signs.Where(sign => sign.Point.Type != PointTypes.Start))
        {
            var name = PointTypes.IsSummitFinish(point.Type) ? FormattableString.Invariant($"{point.Name} {point.Height} m") : point.Name;
            var width = painter.Width(name, Styles.Head);
            var left = PointTypes.IsFinish(point.Type)
                ? box.Right - width
                : Math.Max(frame.Left, Math.Min(box.MidX - width / 2, frame.Right - width));
            var above = SKRect.Create(left, box.Top - 20, width, 16);
            var beside = SKRect.Create(box.Left - 6 - width, box.Top, width, 16);
            // Above is tried before beside. A name may stick out 6 over the frame's top or foot,
            // but not past its sides.
            foreach (var place in new[] { above, beside }.Where(place => frame.Inset(0, -6).Contains(place)))
            {
                // Names already written count as taken too. If both places fail, the sign goes
                // without its name.
                if (taken.Exists(other => other.IntersectsWith(place.Inset(-4, 0))))
                    continue;
                // A name may come to lie on the flank of a higher hill.
                painter.Fill(place.Inset(-3, 0), Colours.Card.Faint(0.9f), 3);
                painter.Text(name, Styles.Head, Colours.Ink, place.Left, place.MidY);
                taken.Add(place);
                break;
            }
        }
    }
}
