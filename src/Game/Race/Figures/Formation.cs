namespace Musette.Game.Race;

/// <summary>
/// The shape of a group on the road. The race packs a hundred riders into ten units; figures need room, so they fan out behind the
/// group's head: wide when the pace is easy, long and thin when it is hard. For a line they close up into rows across the road.
/// </summary>
sealed class Formation(Func<RaceRiderItem, Figure> figureOf, Dice dice)
{
    const float RowLength = Figure.Length + 0.4f;
    const float LaneWidth = 1;
    const int GridLanes = 9;

    /// <summary>Before a line, every so many places in a group lie so many more metres behind where the race has them.</summary>
    const int PlacesInRow = 15, MetresPerRow = 20;

    static readonly Shape Easy = new(Widening: 0.4f, Widest: 8.5f);
    static readonly Shape Hard = new(Widening: 0.12f, Widest: 5);

    public void MakeRiders(IEnumerable<Figure> figures, float startLine)
    {
        foreach (var (place, figure) in figures.Index())
        {
            var (row, lane) = Math.DivRem(place, GridLanes);
            Stand(figure, startLine, row, lane - GridLanes / 2);
        }
    }

    /// <summary>Puts files of riders behind a line, each in the shortest lane nearest the middle.</summary>
    public void LineUp(IEnumerable<List<Figure>> files, float line)
    {
        var rows = Enumerable.Range(-GridLanes / 2, GridLanes).ToDictionary(lane => lane, _ => 0);
        foreach (var file in files)
        {
            var lane = rows.Keys.MinBy(lane => (rows[lane], Math.Abs(lane)));
            file.ForEach(figure => Stand(figure, line, rows[lane]++, lane));
        }
    }

    /// <summary>For a figure that joins the others on the way.</summary>
    public void ChooseLane(Figure figure)
    {
        figure.Lane = dice.Between(-1f, 1f);
        figure.StepsToDrift = StepsBetweenDrifts();
    }

    /// <summary>Now and then a rider tries another side of the group.</summary>
    public void Drift(Figure figure)
    {
        if (--figure.StepsToDrift > 0)
            return;
        var shifted = figure.Lane + dice.Between(0.15f, 0.4f) * (dice.Chance(0.5f) ? 1 : -1);
        figure.Lane = Math.Abs(shifted) <= 1 ? shifted : dice.Between(-1f, 1f);
        figure.StepsToDrift = StepsBetweenDrifts();
    }

    /// <summary>Marks where each rider of a group was when the last tick of so many seconds began.</summary>
    /// <param name="inRows">From 0 on the open road to 1 before a line.</param>
    public void Arrange(GroupItem group, int seconds, float inRows)
    {
        var widthOfRows = (Math.Min(group.Riders, GridLanes) - 1) * LaneWidth / 2;
        void Put(RaceRiderItem rider, float metres, float room) => Mark(
            rider, float.Lerp(metres, rider.Position - rider.PositionInGroup / PlacesInRow * MetresPerRow, inRows), seconds,
            float.Lerp(room, widthOfRows, inRows));

        var together = group.Members.FindAll(rider => !rider.OrderStatus.Attacks);
        foreach (var attacker in group.Members.Except(together))
            Put(attacker, attacker.Position, room: LaneWidth);
        if (together.Count == 0)
            return;

        var head = together.Max(rider => rider.Position);
        var shape = Shape.Between(Easy, Hard, (together[0].OrderedEffort - RaceRiderItem.Cruising) / 0.2f);
        var depth = 0f;

        // Who is about to attack moves up behind those who pull: from the back he would have the whole bunch to pass.
        foreach (var (place, rider) in together.OrderBy(rider => rider.PullPotential == 0 && !rider.OrderStatus.WindsUp).Index())
        {
            var abreast = shape.Abreast(place);
            var slot = head - depth * Circuit.MetresPerUnit;
            Put(rider, rider.Drop ? Math.Min(slot, rider.Position) : slot, room: (abreast - 1) * LaneWidth / 2);
            depth += RowLength / abreast;
        }
    }

    void Stand(Figure figure, float line, int row, int lane)
    {
        figure.Distance = line - 1 - row * RowLength - dice.Between(0, 0.3f);
        figure.offset = lane * LaneWidth + dice.Between(-0.15f, 0.15f);
        figure.Room = GridLanes / 2 * LaneWidth;
        figure.Lane = Math.Clamp(figure.offset / figure.Room, -1, 1);
        figure.StepsToDrift = StepsBetweenDrifts();
    }

    void Mark(RaceRiderItem rider, float metres, int seconds, float room)
    {
        var figure = figureOf(rider);

        // A group that is left without a leader for a tick freewheels; it does not stop dead.
        if (rider.RiddenSpeed > 0)
            figure.Pace = rider.RiddenSpeed;
        figure.Mark = (metres - figure.Pace * seconds) / Circuit.MetresPerUnit;
        figure.Room = room;
        if (!figure.Sprinting)
            figure.Pose = rider.OrderStatus.Attacks ? FigurePose.Attack : FigurePose.Riding;
    }

    int StepsBetweenDrifts() => dice.Between(400, 1199);

    /// <summary>How many more ride abreast with each place behind the first rider, and how many at the most.</summary>
    readonly record struct Shape(float Widening, float Widest)
    {
        public float Abreast(int place) => Math.Min(Widest, 1 + Widening * place);

        public static Shape Between(Shape one, Shape other, float share)
        {
            share = Math.Clamp(share, 0, 1);
            return new(float.Lerp(one.Widening, other.Widening, share), float.Lerp(one.Widest, other.Widest, share));
        }
    }
}
