namespace Musette.Game.Race;

/// <summary>
/// The shape of a group on the road. The race packs a hundred riders into ten units; figures need room, so they fan out behind the
/// group's head: wide when the pace is easy, long and thin when it is hard.
/// </summary>
sealed class Formation(List<SpecialItem> points, Func<RaceRiderItem, Figure> figureOf, Dice dice)
{
    const float RowLength = Figure.Length + 0.4f;
    const float LaneWidth = 1;
    const int GridLanes = 9;

    /// <summary>So many metres before a line the riders who can win it start to move up.</summary>
    const float RunIn = 4000;
    const int LeadingTheRunIn = 2;
    const float LuckInRunIn = 0.05f;

    /// <summary>So many metres before it those who pull have done their work, and swing off.</summary>
    const float SwingOff = 2000;

    /// <summary>What it is worth, as a share of the top speed, to know one's way through a bunch that winds up for a sprint.</summary>
    const float SprintersCraft = 0.05f;

    /// <summary>The share of its strength by which a train moves its man up. With all of it, any sprinter would do to win.</summary>
    const float TrainInRunIn = 0.25f;

    static readonly Shape Easy = new(Front: 1, Widening: 0.4f, Widest: 8.5f);
    static readonly Shape Hard = new(Front: 1, Widening: 0.12f, Widest: 5);
    static readonly Shape Jostling = new(Front: 3, Widening: 0.6f, Widest: 7);

    public void MakeRiders(IEnumerable<Figure> figures, float startLine)
    {
        foreach (var (place, figure) in figures.Index())
        {
            var (row, lane) = Math.DivRem(place, GridLanes);
            figure.Distance = startLine - 1 - row * RowLength - dice.Between(0, 0.3f);
            figure.offset = (lane - GridLanes / 2) * LaneWidth + dice.Between(-0.15f, 0.15f);
            figure.Room = GridLanes / 2 * LaneWidth;
            figure.Lane = Math.Clamp(figure.offset / figure.Room, -1, 1);
            figure.StepsToDrift = StepsBetweenDrifts();
            DrawLuck(figure);
        }
    }

    public void DrawLuck(Figure figure) => figure.Luck = 1 + dice.Between(-LuckInRunIn, LuckInRunIn);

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
    public void Arrange(GroupItem group, int seconds)
    {
        var together = group.Members.FindAll(rider => !rider.OrderStatus.Attacks);
        foreach (var attacker in group.Members.Except(together))
            Mark(attacker, attacker.Position, seconds, room: LaneWidth);
        if (together.Count == 0)
            return;

        var head = together.Max(rider => rider.Position);
        var point = Contested(together[0]);
        var shape = point is null ? Shape.Between(Easy, Hard, (together[0].OrderedEffort - RaceRiderItem.Cruising) / 0.2f) : Jostling;
        var depth = 0f;
        foreach (var (place, rider) in (point is null ? ByIntent(together) : ByChance(together, point, group.ZoneMult)).Index())
        {
            var abreast = shape.Abreast(place);
            var slot = head - depth * Circuit.MetresPerUnit;
            Mark(rider, rider.Drop ? Math.Min(slot, rider.Position) : slot, seconds, room: (abreast - 1) * LaneWidth / 2);
            depth += RowLength / abreast;
        }
    }

    SpecialItem? Contested(RaceRiderItem head) => points.ElementAtOrDefault(head.NextPoint) is { HasPlacesLeft: true } point
        && MetresTo(point, head) < RunIn ? point : null;

    static float MetresTo(SpecialItem point, RaceRiderItem rider) => point.pointInDB * RaceItem.MetresApart - rider.Position;

    /// <summary>Behind those who pull, the riders who mean to get away: from the back they would have the whole bunch to pass.</summary>
    static IEnumerable<RaceRiderItem> ByIntent(List<RaceRiderItem> riders) =>
        riders.OrderBy(rider => rider.OrderStatus switch { { Pulls: true } => 0, { WindsUp: true } or Order.Escape => 1, _ => 2 });

    /// <summary>Behind those who pull, the riders with the best kick for the line; the player's ride up together as a train.</summary>
    IEnumerable<RaceRiderItem> ByChance(List<RaceRiderItem> riders, SpecialItem point, int slopeClass)
    {
        var train = riders.Where(rider => rider.isPlayer).Sum(Kick.LeadOut);
        float Chance(RaceRiderItem rider) => figureOf(rider).Luck * (Kick.Unaided(rider, point, slopeClass)
            + (rider.isPlayer ? (train - Kick.LeadOut(rider)) * TrainInRunIn : 0)
            + (point.IsSprint && rider.Record.Spec == Speciality.Sprinter ? SprintersCraft : 0));
        bool Leads(RaceRiderItem rider) =>
            rider is { Pulling: true, PositionInGroup: <= LeadingTheRunIn } && MetresTo(point, rider) > SwingOff;
        return riders.OrderByDescending(Leads).ThenByDescending(Chance);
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

    /// <summary>How many ride abreast at the front, how many more with each place, and at the most.</summary>
    readonly record struct Shape(float Front, float Widening, float Widest)
    {
        public float Abreast(int place) => Math.Min(Widest, Front + Widening * place);

        public static Shape Between(Shape one, Shape other, float share)
        {
            share = Math.Clamp(share, 0, 1);
            return new(one.Front, float.Lerp(one.Widening, other.Widening, share), float.Lerp(one.Widest, other.Widest, share));
        }
    }
}
