using System.Collections.Immutable;

namespace Musette.Game.Race;

/// <summary>A sprint, a climb or the finish, and who has passed it.</summary>
public sealed class SpecialItem(int index, RaceItem place, int pointType)
{
    /// <summary>Its index in the stage's profile.</summary>
    public int pointInDB => index;

    /// <summary>Its name, kilometre and slope.</summary>
    public RaceItem Place => place;

    /// <summary>One of <see cref="PointTypes"/>.</summary>
    public int type { get; } = pointType;

    /// <summary>What each place wins.</summary>
    public ImmutableArray<int> points { get; } = RaceTables.Scale(pointType);
    public int competitors => points.Length;

    public List<RaceRiderItem> passedPeople { get; } = [];
    public int passedTotal { get; set; }

    public bool IsFinish => PointTypes.IsFinish(type);
    public bool HasPlacesLeft => passedTotal < competitors;

    /// <summary>Sprinting decides it, not climbing.</summary>
    public bool IsSprint => type is PointTypes.Finish or PointTypes.Sprint;

    /// <summary>The scoring points of a road, in order. It ends in a finish whatever its last point says.</summary>
    public static List<SpecialItem> Along(List<RaceItem> road) =>
    [
        .. road.Index().SkipLast(1).Skip(1)
            .Where(point => point.Item.Type == PointTypes.Sprint || PointTypes.IsClimb(point.Item.Type))
            .Select(point => new SpecialItem(point.Index, point.Item, point.Item.Type)),
        new(road.Count - 1, road[^1], PointTypes.IsFinish(road[^1].Type) ? road[^1].Type : PointTypes.Finish),
    ];

    /// <summary>How good a rider is at this kind of point, 0 to about 100.</summary>
    public float Rating(RaceRiderItem rider) => IsSprint ? rider.Factors.SprintMult : rider.Factors.MountMult;

    public int PointsFor(int ridersAhead) => points.ElementAtOrDefault(ridersAhead);

    /// <summary>Gives a rider the next place.</summary>
    public void Pass(RaceRiderItem rider)
    {
        passedPeople.Add(rider);
        passedTotal++;
    }

    /// <summary>Gives a rider what a place wins. A summit finish counts for both classifications.</summary>
    public void Award(RaceRiderItem rider, int ridersAhead)
    {
        rider.MountainPoints += RaceTables.MountainScale(type).ElementAtOrDefault(ridersAhead);
        if (!PointTypes.IsClimb(type))
            rider.Points += PointsFor(ridersAhead);
    }
}
