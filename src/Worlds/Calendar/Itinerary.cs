namespace Musette.Worlds.Calendar;

/// <summary>Leads a race through its country, each stage from where the last one left the riders.</summary>
public sealed class Itinerary
{
    const int ShorteningKm = 2;
    const float SameTownChance = 0.4f, DownTheValley = 0.7f;

    readonly RacePlan race;
    readonly Dice dice;
    readonly Gazetteer places;
    readonly HashSet<StagePlan> ridden = [];
    (string Town, float? Height) start;

    Itinerary(RacePlan race, Dice dice)
    {
        this.race = race;
        this.dice = dice;
        places = new(race.Language, dice);
        start = (places.Invent(Place.Town), null);
    }

    public static List<Stage> Of(RacePlan race, Dice dice)
    {
        var itinerary = new Itinerary(race, dice);
        return [.. race.Stages.Select((stage, index) => itinerary.Next(index + 1, stage.Plan, stage.Landscape))];
    }

    Stage Next(int number, string planName, Landscape landscape)
    {
        var plan = Draw(planName);
        var road = Watchable(plan, landscape);
        var surroundings = Countryside.Along(road, landscape, dice);
        var profile = new List<ProfileRow>();
        for (var index = 0; index < road.Count; index++)
        {
            var (type, name) = index == 0 ? (PointTypes.Start, start.Town)
                : index == road.Count - 1 ? Arrival(road[index])
                : Passage(road[index]);
            var surface = road[Math.Min(index + 1, road.Count - 1)].Surface;
            var km = (double)index / Road.StepsPerKm;
            profile.Add(new(number, km, road[index].Height, type, name, Slope(road, index), surroundings[index], surface));
        }
        start = Transfer(road, profile[^1].Name);
        return new(plan.Type, profile);
    }

    StagePlan Draw(string name)
    {
        var plans = dice.Shuffled(StagePlan.Named[name]);
        var plan = plans.OrderBy(ridden.Contains).FirstOrDefault() ?? throw new KeyNotFoundException($"{race.Name}: no plan \"{name}\".");
        ridden.Add(plan);
        return plan;
    }

    List<RoadPoint> Watchable(StagePlan plan, Landscape landscape)
    {
        // A time trial is too short to reach other country: it would be one long slope towards it.
        if (plan.Type == StageType.TimeTrial && start.Height is { } height)
            landscape = landscape with { Floor = new(height * 0.85f, height) };

        var seed = dice.Below(int.MaxValue);
        for (var km = (int)MathF.Round(plan.Km.Draw(dice)); ; km -= ShorteningKm)
        {
            // The same throws each time, so that the climbs stay and only the open road shrinks.
            var throws = new Dice(seed);
            var road = Road.Survey(Route.Lay(plan, km, throws), landscape, plan.Relief, start.Height, throws);
            if (Viewing.Minutes(road.Select((_, index) => Slope(road, index))) <= Viewing.MostMinutes)
                return road;
        }
    }

    /// <summary>Of the 500 m ahead. Where points are won, of those behind: the fight for the line is ridden on that slope.</summary>
    static double Slope(List<RoadPoint> road, int index)
    {
        var to = index == road.Count - 1 || road[index].Summit is not null || road[index].IsSprint ? index : index + 1;
        return (road[to].Height - road[to - 1].Height) / (double)Road.MetresPerPercent;
    }

    (int Type, string Name) Passage(RoadPoint point) => point switch
    {
        { Summit: { } category } => (PointTypes.Climb1 + (int)category - 1, places.Invent(IsPass(category) ? Place.Pass : Place.Hill)),
        { IsSprint: true } => (PointTypes.Sprint, places.Invent(Place.Town)),
        _ => (PointTypes.Plain, ""),
    };

    (int Type, string Name) Arrival(RoadPoint point) => (
        point.Summit is { } category ? PointTypes.Summit1 + (int)category - 1 : PointTypes.Finish,
        race.Finish != "" ? race.Finish : places.Invent(OnMountain(point) ? Place.Summit : Place.Town));

    /// <summary>The riders sleep in the finish town or one nearby; after a mountain, down the valley from its foot.</summary>
    (string Town, float? Height) Transfer(List<RoadPoint> road, string finish)
    {
        var last = road[^1];
        if (OnMountain(last))
            return (places.Invent(Place.Town), road[^(last.Leg!.Steps + 1)].Height * DownTheValley);
        return dice.Chance(SameTownChance) ? (finish, last.Height) : (places.Invent(Place.Town), last.Height * dice.Between(0.9f, 1.05f));
    }

    static bool OnMountain(RoadPoint point) => point.Leg is Climb { Gain: >= Road.PassGain };

    static bool IsPass(ClimbCategory category) => category is not (ClimbCategory.Third or ClimbCategory.Fourth);
}
