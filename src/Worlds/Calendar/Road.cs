namespace Musette.Worlds.Calendar;

public sealed class RoadPoint(float height)
{
    public int Height { get; } = (int)MathF.Round(height);

    /// <summary>The leg that leads here; none at the start.</summary>
    public Leg? Leg { get; init; }

    public bool EndsLeg { get; init; }

    public ClimbCategory? Summit => EndsLeg && Leg is Climb climb ? climb.Kind.Category : null;

    public bool IsSprint => EndsLeg && Leg is OpenRoad { Sprint: true };

    public RoadSurface Surface => Leg switch
    {
        OpenRoad road => road.Surface,
        Climb climb => climb.Kind.Surface,
        _ => RoadSurface.Asphalt,
    };
}

/// <summary>Lays a route over a landscape: a height for every 500 m.</summary>
public sealed class Road
{
    public const int StepsPerKm = 2;

    /// <summary>What one per cent of gradient gains in a step.</summary>
    public const float MetresPerPercent = 5;

    /// <summary>From this gain on a climb is a mountain, with a valley at its foot.</summary>
    public const float PassGain = 300;

    const float SeaFront = 2, SteepestRamp = 13, SteepestOpenRoad = 3.9f, SteepestValley = 1.9f;
    const float PassToValley = 380, ClimbMoods = 0.33f, DescentMoods = 0.6f;
    const int ValleySteps = 50, OutletSteps = 24, RunInSteps = 5, ShelfFromSteps = 16;

    readonly List<Leg> legs;
    readonly Dice dice;
    readonly float floor, relief;
    readonly (Ripple Curve, float Weight)[] hills;
    readonly List<RoadPoint> points;
    float height;

    Road(List<Leg> legs, float floor, float relief, float? startHeight, Dice dice)
    {
        this.legs = legs;
        this.floor = floor;
        this.relief = relief;
        this.dice = dice;
        hills = [(new(26, dice), 0.8f), (new(8, dice), 0.52f), (new(2.5f, dice), 0.2f)];
        height = startHeight ?? floor + relief * dice.Between(0, 0.3f);
        points = [new(height)];
    }

    public static List<RoadPoint> Survey(List<Leg> legs, Landscape landscape, float relief, float? startHeight, Dice dice)
    {
        var road = new Road(legs, landscape.Floor.Draw(dice), relief * landscape.Relief, startHeight, dice);
        for (var index = 0; index < legs.Count; index++)
            road.Follow(index);
        return road.points;
    }

    void Follow(int index)
    {
        var leg = legs[index];
        var gradients = leg switch
        {
            Climb climb => Uneven(climb.Steps, climb.Gradient, ClimbMoods),
            Descent descent => Uneven(descent.Steps, descent.Gradient, DescentMoods).Reverse().Select(gradient => -gradient),
            _ => Enumerable.Range(0, leg.Steps).Select(step => OpenGradient(index, step)),
        };
        var done = 0;
        foreach (var gradient in gradients)
        {
            height = Math.Max(SeaFront, height + gradient * MetresPerPercent);
            points.Add(new(height) { Leg = leg, EndsLeg = ++done == leg.Steps });
        }
    }

    /// <summary>From foot to top: an easy beginning, ramps and respites, and on many a long climb a shelf.</summary>
    float[] Uneven(int steps, float mean, float moods)
    {
        var mood = new Ripple(4, dice);
        var shape = new float[steps];
        for (var step = 0; step < steps; step++)
        {
            mood.Advance();
            var foot = Math.Min(1, 0.55f + 3f * step / steps);
            shape[step] = foot * (1 + moods * (2 * mood.Value - 1)) * dice.Between(0.88f, 1.12f);
        }
        if (steps >= ShelfFromSteps && dice.Chance(0.6f))
        {
            var shelf = dice.Between(steps / 3, steps * 2 / 3);
            for (var step = dice.Between(2, 3) - 1; step >= 0; step--)
                shape[shelf + step] *= dice.Between(0.15f, 0.5f);
        }
        var scale = mean / shape.Average();
        return [.. shape.Select(part => Math.Min(SteepestRamp, part * scale))];
    }

    float OpenGradient(int index, int step)
    {
        var swell = hills.Sum(hill => hill.Curve.Advance() * hill.Weight) * relief / MetresPerPercent;
        var (ahead, toGo) = Beyond(index, +1, legs[index].Steps - step - 1);
        var (behind, gone) = Beyond(index, -1, step);
        var rise = ahead is Climb climb ? Valley(climb.Gain, (float)toGo / ValleySteps) : 0;
        var fall = behind is Descent descent ? Valley(descent.Drop, (float)gone / OutletSteps) : 0;
        var inValley = Math.Min(1, (rise + fall) / SteepestValley);

        var gradient = swell * (1 - inValley * 0.4f) + Homing() * Math.Max(0, 1 - 2 * inValley) + rise - fall + dice.Between(-0.2f, 0.2f);
        var level = legs[index] is OpenRoad { Sprint: true } || (ahead is null && toGo < RunInSteps);
        return level ? Math.Clamp(gradient * 0.3f, -0.6f, 0.8f) : Math.Clamp(gradient, -SteepestOpenRoad, SteepestOpenRoad);
    }

    /// <summary>The pull back to the landscape's own heights, after a pass or a start in other country.</summary>
    float Homing()
    {
        var land = floor + relief * (hills.Sum(hill => hill.Curve.Value * hill.Weight) - 0.3f);
        return Math.Clamp((Math.Max(floor, land) - height) / 130, -1.3f, 1.4f);
    }

    /// <summary>The false flat that leads to a pass and away from it, steeper the nearer.</summary>
    static float Valley(float gain, float distance) =>
        gain < PassGain ? 0 : Math.Min(SteepestValley, gain / PassToValley) * Math.Max(0, 1 - distance);

    /// <summary>The next leg in that direction that is no open road, if any, and the steps up to it or to the road's end.</summary>
    (Leg? Leg, int Steps) Beyond(int index, int direction, int steps)
    {
        for (index += direction; index >= 0 && index < legs.Count; index += direction)
        {
            if (legs[index] is not OpenRoad)
                return (legs[index], steps);
            steps += legs[index].Steps;
        }
        return (null, steps);
    }
}
