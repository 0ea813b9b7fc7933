namespace Musette.Game.Race;

/// <summary>
/// Moves the figures along the road without letting them touch. Neighbours make room for each other, and for whoever comes up
/// from behind; a rider who finds no gap stays on the wheel ahead until one opens. Only those who race for a line wait for nobody:
/// they squeeze through, shoulder to shoulder. Nobody passes a rider who has a better time.
/// </summary>
sealed class Traffic(int mostFigures)
{
    public const float Verge = Circuit.HalfWidth - 0.5f;

    /// <summary>The distance that riders like to keep, side by side.</summary>
    const float Elbows = 0.85f;

    /// <summary>How far ahead a rider looks: in seconds at the speed he closes in, and at the most in units.</summary>
    const float Foresight = 0.5f, Sight = 4.5f;

    // Per second: how firmly riders give way and seek their own lane. A swerve is at most a share of a rider's speed.
    const float Courtesy = 7, Homing = 0.6f, SharpestSwerve = 0.3f, SteeringEase = 6;

    /// <summary>A rider so much further behind his place than those ahead has right of way: a lane opens so far before him.</summary>
    const float RightOfWayFrom = 8, LaneAhead = 9, Deference = 4 * Courtesy;

    /// <summary>Whoever makes way passes most of the shove on to a neighbour this close, or a tight bunch could never open.</summary>
    const float Shoulder = 0.04f, PassedOn = 0.9f;

    /// <summary>Who races for a line uses the whole road, and swerves less sharply at his speed.</summary>
    const float Gutter = Circuit.HalfWidth - 0.3f, SharpestInSprint = 0.15f;

    /// <summary>How far apart racing riders push each other, and by how much of what is missing in each of so many rounds.</summary>
    const float ElbowRoom = 0.6f, Push = 0.15f;
    const int Pushes = 8;

    /// <summary>Units a second by which a rider drops back from one whom he still touches after a sprint.</summary>
    const float DroppingBack = 5;

    const float Hair = 0.001f;

    readonly Place[] places = new Place[mostFigures];

    /// <summary>From the front.</summary>
    public List<Figure> OnRoad { get; } = [];

    /// <summary>Puts figures on the road where they stand.</summary>
    public void Enter(IEnumerable<Figure> figures)
    {
        OnRoad.RemoveAll(figure => !figure.Shown);
        foreach (var figure in figures)
        {
            figure.Shown = true;
            figure.Before = figure.Now;
            OnRoad.Add(figure);
        }
        RestoreOrder();
    }

    /// <summary>Puts a figure into the gap that is nearest to his place and lane.</summary>
    public void Merge(Figure figure)
    {
        const int lanes = (int)(2 * Verge / Elbows);
        var wanted = figure.Lane * figure.Room;
        var offsets = Enumerable.Range(-lanes, 2 * lanes + 1).OrderBy(Math.Abs).Select(lane => wanted + lane * Elbows);
        for (var distance = figure.Mark; ; distance -= Figure.Length / 2)
        {
            var beside = OnRoad.FindAll(other => other.Shown && Math.Abs(other.Distance - distance) < Figure.Length + 2 * Hair);
            bool IsFree(float at) => Math.Abs(at) <= Verge && !beside.Exists(other => Math.Abs(other.offset - at) < Elbows - Hair);
            if (!offsets.Any(IsFree))
                continue;
            figure.Distance = distance;
            figure.offset = offsets.First(IsFree);
            Enter([figure]);
            return;
        }
    }

    public void Move(float dt)
    {
        OnRoad.RemoveAll(figure => !figure.Shown);
        var road = places.AsSpan(0, OnRoad.Count);
        for (var i = 0; i < road.Length; i++)
            road[i] = new(OnRoad[i]);

        FeelNeighbours(road);
        for (var i = 0; i < road.Length; i++)
            Swerve(OnRoad[i], ref road[i], dt);
        for (var round = OnRoad.Exists(figure => figure.Sprinting) ? Pushes : 0; round > 0; round--)
            Jostle(road);
        for (var i = 0; i < road.Length; i++)
        {
            Steer(OnRoad[i], ref road[i], dt);
            Advance(OnRoad[i], road[..(i + 1)], dt);
        }
        RestoreOrder();
    }

    static void FeelNeighbours(Span<Place> road)
    {
        for (var i = 1; i < road.Length; i++)
        {
            ref var rider = ref road[i];
            for (var j = i - 1; j >= 0 && road[j].Distance - rider.Distance < LaneAhead; j--)
            {
                ref var ahead = ref road[j];
                if (Math.Abs(ahead.Offset - rider.Offset) < 2 * Elbows)
                    Feel(ref rider, ref ahead);
            }
        }
    }

    static void Feel(ref Place rider, ref Place ahead)
    {
        var gap = ahead.Distance - rider.Distance;
        var apart = Math.Abs(ahead.Offset - rider.Offset);

        // Right behind a wheel, he pulls out towards the middle of the road.
        var passesLeft = apart > Hair ? rider.Offset > ahead.Offset : rider.Offset < 0;
        var overlap = Math.Max(0, Elbows - apart) * (passesLeft ? 1 : -1);

        // Making way for two at once, one on either side, would be making way for neither.
        if (overlap != 0 && rider.Urgency > ahead.YieldsFrom)
        {
            ahead.YieldsFrom = rider.Urgency;
            ahead.Yield = -overlap * Deference;
        }
        if (gap > Math.Min(Sight, Figure.Length + 0.1f + Math.Max(0, rider.Speed - ahead.Speed) * Foresight))
            return;

        rider.Swerve += overlap * Courtesy;
        ahead.Swerve -= overlap * Courtesy;
        if (gap >= Figure.Length)
            return;
        ref var left = ref passesLeft ? ref rider : ref ahead;
        ref var right = ref passesLeft ? ref ahead : ref rider;
        var room = Math.Max(0, apart - Figure.Width - Hair) / 2;
        left.RoomRight = Math.Min(left.RoomRight, room);
        right.RoomLeft = Math.Min(right.RoomLeft, room);
        if (room > Shoulder)
            return;
        left.ShovedLeft = Math.Max(left.ShovedLeft, right.Shove * PassedOn);
        right.ShovedRight = Math.Min(right.ShovedRight, left.Shove * PassedOn);
    }

    static void Swerve(Figure figure, ref Place place, float dt)
    {
        var sharpest = figure.speed * SharpestSwerve * dt;
        figure.Shove = place.Yield != 0 ? place.Yield : place.ShovedLeft + place.ShovedRight;
        place.Offset += Math.Clamp(
            (place.Swerve + figure.Shove) * dt, -Math.Min(sharpest, place.RoomRight), Math.Min(sharpest, place.RoomLeft));
    }

    /// <summary>Small pushes in many rounds spread through a tight bunch, and none of its riders is thrown aside.</summary>
    static void Jostle(Span<Place> road)
    {
        for (var i = 1; i < road.Length; i++)
        {
            ref var rider = ref road[i];
            for (var j = i - 1; j >= 0 && road[j].Distance - rider.Distance < Figure.Length; j--)
            {
                ref var ahead = ref road[j];
                var apart = rider.Offset - ahead.Offset;
                if (Math.Abs(apart) >= ElbowRoom)
                    continue;
                var push = MathF.CopySign(ElbowRoom - Math.Abs(apart), apart) * Push;
                if (rider.Races)
                    rider.Offset = Math.Clamp(rider.Offset + push, -Gutter, Gutter);
                if (ahead.Races)
                    ahead.Offset = Math.Clamp(ahead.Offset - push, -Gutter, Gutter);
            }
        }
    }

    static void Steer(Figure figure, ref Place place, float dt)
    {
        var sharpest = figure.speed * SharpestInSprint * dt;
        if (place.Races)
            place.Offset = Math.Clamp(place.Offset, figure.offset - sharpest, figure.offset + sharpest);
        var shift = place.Offset - figure.offset;
        figure.offset = place.Offset;
        figure.Steering += ((shift == 0 ? 0 : -shift / (figure.speed * dt)) - figure.Steering) * SteeringEase * dt;
    }

    /// <summary>The last of <paramref name="road"/> is the figure's own place; all before it have already moved.</summary>
    static void Advance(Figure figure, Span<Place> road, float dt)
    {
        ref var place = ref road[^1];
        var reach = place.Distance + figure.speed * dt;
        for (var j = road.Length - 2; j >= 0 && road[j].Distance < reach + Figure.Length + 2 * Hair; j--)
        {
            var isInTheWay = !place.Races && Math.Abs(road[j].Offset - place.Offset) < Figure.Width;
            if (!isInTheWay && (place.HasTime || !road[j].HasTime))
                continue;
            var besideHim = road[j].Reached - (road[j].Distance - place.Distance) - DroppingBack * dt;
            reach = Math.Min(reach, Math.Max(besideHim, road[j].Reached - Figure.Length - 2 * Hair));
        }
        figure.Distance = place.Reached = Math.Max(place.Distance, reach);
    }

    void RestoreOrder()
    {
        for (var i = 1; i < OnRoad.Count; i++)
        {
            for (var j = i; j > 0 && OnRoad[j].Distance > OnRoad[j - 1].Distance; j--)
                (OnRoad[j], OnRoad[j - 1]) = (OnRoad[j - 1], OnRoad[j]);
        }
    }

    /// <summary>A figure during one step. Offsets and swerves count to the left.</summary>
    struct Place(Figure figure)
    {
        public readonly float Distance = figure.Distance, Speed = figure.speed;
        public readonly float Urgency = figure.Urgency, Shove = figure.Shove;
        public readonly bool Races = figure.Sprinting, HasTime = figure.HasTime;
        public float YieldsFrom = figure.Urgency + RightOfWayFrom, Yield, ShovedLeft, ShovedRight;
        public float Offset = figure.offset, Reached;
        public float Swerve = figure.Sprinting ? 0 : (figure.Lane * figure.Room - figure.offset) * Homing;
        public float RoomLeft = Math.Max(0, Verge - figure.offset), RoomRight = Math.Max(0, Verge + figure.offset);
    }
}
