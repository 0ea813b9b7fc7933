/*
 * Turns the words of a stage plan into legs that together make up the wanted distance. Settled
 * gives sprints, cobbles, numbers and climbs their lengths first, with Hill adding the way down.
 * Lay then shares out the remaining steps among the stretches marked with ~ and joins all legs in
 * the plan's order.
 */
using System.Globalization;

namespace Musette.Worlds.Calendar;

/// <summary>A piece of a route, so many steps of 500 m long.</summary>
public abstract record Leg(int Steps);

/// <summary>Road that follows the land. It may be cobbled, or end at a sprint.</summary>
public sealed record OpenRoad(int Steps, RoadSurface Surface = RoadSurface.Asphalt, bool Sprint = false) : Leg(Steps);

public sealed record Climb(int Steps, float Gradient, ClimbKind Kind) : Leg(Steps)
{
    /// <summary>
    /// Ten kilometres at 7 % are 20 steps of 35 m each, so 700 m.
    /// </summary>
    public float Gain => Steps * Gradient * Road.MetresPerPercent;
}

public sealed record Descent(int Steps, float Gradient) : Leg(Steps)
{
    public float Drop => Steps * Gradient * Road.MetresPerPercent;
}

/// <summary>Turns a stage plan into legs of settled length.</summary>
public static class Route
{
    const int SprintSteps = 3, ShortestShare = 4;
    const float SteepestDescent = 6.8f, RidgeChance = 0.45f;

    /// <summary>
    /// Itinerary calls this again with the same seed and fewer kilometres. No throw may therefore
    /// depend on km, or the climbs would change with the length.
    /// </summary>
    public static List<Leg> Lay(StagePlan plan, int km, Dice dice)
    {
        var pieces = plan.Road.Select((word, index) => Settled(word, index == plan.Road.Length - 1, dice)).ToList();
        var shares = plan.Road.Select(word => word.Count(letter => letter == '~') * dice.Between(0.7f, 1.3f)).ToList();
        var open = Enumerable.Range(0, shares.Count).Where(index => shares[index] > 0).ToList();
        // Each open stretch has its four steps set aside before the rest is shared, so even a
        // small share leaves some road.
        var left = km * Road.StepsPerKm - pieces.Sum(legs => legs.Sum(leg => leg.Steps)) - open.Count * ShortestShare;
        if (left < 0)
            throw new InvalidOperationException($"\"{string.Join(' ', plan.Road)}\" does not fit into {km} km.");

        foreach (var index in open)
        {
            // With 12 steps left and shares 1 and 2, the first takes 12 * 1/3 = 4 and the second 8
            // * 2/2 = 8. Dividing by the shares still to come hands the last stretch whatever
            // rounding left over.
            var steps = (int)MathF.Round(left * shares[index] / shares.Skip(index).Sum());
            pieces[index] = [new OpenRoad(ShortestShare + steps)];
            left -= steps;
        }
        return [.. pieces.SelectMany(legs => legs)];
    }

    /// <summary>
    /// The climb lookup must stay last: it takes any word that is neither mark nor number, and
    /// throws on an unknown name.
    /// </summary>
    static Leg[] Settled(string word, bool last, Dice dice) => word switch
    {
        ['~', ..] => [],
        "S" => [new OpenRoad(SprintSteps, Sprint: true)],
        "#" => [new OpenRoad(dice.Between(2, 6), RoadSurface.Cobbles)],
        _ when int.TryParse(word, CultureInfo.InvariantCulture, out var km) => [new OpenRoad(km * Road.StepsPerKm + dice.Below(2))],
        _ => Hill(ClimbKind.Named[word], last, dice),
    };

    static Leg[] Hill(ClimbKind kind, bool last, Dice dice)
    {
        var climb = new Climb((int)MathF.Round(kind.Km.Draw(dice) * Road.StepsPerKm), kind.Gradient.Draw(dice), kind);
        // The stage finishes at this top, so nothing leads down from it.
        if (last)
            return [climb];

        // A pass falls away at once; a hill often leads onto a ridge first.
        var ridge = climb.Gain < Road.PassGain && kind.Surface == RoadSurface.Asphalt && dice.Chance(RidgeChance);
        return ridge ? [climb, new OpenRoad(dice.Between(2, 6)), DescentFrom(climb, dice)] : [climb, DescentFrom(climb, dice)];
    }

    static Descent DescentFrom(Climb climb, Dice dice)
    {
        var drop = climb.Gain * dice.Between(0.65f, 1.1f);
        var gradient = Math.Min(climb.Gradient, SteepestDescent) * dice.Between(0.6f, 1f);
        // A drop of 630 m at 6.8 % is 18.5 steps, rounded up to 19, so Drop comes to 646 m.
        return new((int)MathF.Ceiling(drop / gradient / Road.MetresPerPercent), gradient);
    }
}
