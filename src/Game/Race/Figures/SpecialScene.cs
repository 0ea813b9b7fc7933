namespace Musette.Game.Race;

/// <summary>A sprint, climb or finish that the player's riders take part in: he names one to contest it and any to lead him out.</summary>
public sealed class SpecialScene(int group, List<RaceRiderItem> riders, SpecialItem point)
{
    readonly List<RaceRiderItem> leadOuts = [];

    public int Group => group;

    public SpecialItem Point => point;

    public IReadOnlyList<RaceRiderItem> Riders => riders;

    /// <summary>The player's riders in the group, the best at this kind of point last.</summary>
    public List<RaceRiderItem> Candidates { get; } = [.. riders.Where(rider => rider.isPlayer).OrderBy(point.Rating)];

    public RaceRiderItem? Competitor { get; private set; }

    public IReadOnlyList<RaceRiderItem> LeadOuts => leadOuts;

    /// <summary>How many of its riders have been launched and are not yet over the line.</summary>
    public int Riding { get; internal set; }

    /// <summary>Sprinter and lead-outs as the strategy names them. Uphill, or without a sprinter, the best one contests.</summary>
    public void LineUpAsPlanned()
    {
        Candidates.FindAll(rider => rider.PlannedRole == RaceRoles.Launcher).ForEach(LeadOut);
        Compete(Candidates.FindLast(rider => point.IsSprint && rider.PlannedRole == RaceRoles.Sprinter) ?? Candidates[^1]);
    }

    /// <summary>Takes the place of whoever was to contest it.</summary>
    public void Compete(RaceRiderItem rider)
    {
        if (Rest(rider))
            Competitor = rider;
    }

    public void LeadOut(RaceRiderItem rider)
    {
        if (Rest(rider))
            leadOuts.Add(rider);
    }

    /// <summary>Frees a rider of his part. False for anybody who is not a candidate.</summary>
    public bool Rest(RaceRiderItem rider)
    {
        leadOuts.Remove(rider);
        if (Competitor == rider)
            Competitor = null;
        return Candidates.Contains(rider);
    }

    /// <summary>How a rider goes for the line. Computer clubs contest everything with their sprinters, and without a lead-out.</summary>
    public (float Strength, FigurePose Pose) PartOf(RaceRiderItem rider, Strength contesting, Strength following)
    {
        var slopeClass = SlopeClass.Of(point.Place.Slope);
        if (!Competes(rider) && !leadOuts.Contains(rider))
            return (following(rider, point, slopeClass), FigurePose.Riding);

        var best = riders.Where(mate => mate.TeamCode == rider.TeamCode && Competes(mate)).MaxBy(point.Rating)!;
        var strength = contesting(best, point, slopeClass);
        return (rider == Competitor ? strength + leadOuts.Sum(Kick.LeadOut) : strength, FigurePose.Sprint);
    }

    public bool Competes(RaceRiderItem rider) => rider.isPlayer ? rider == Competitor : rider.Record.Spec == Speciality.Sprinter;
}

/// <summary>A rider's share of the road's top speed on his way to a line.</summary>
public delegate float Strength(RaceRiderItem rider, SpecialItem point, int slopeClass);

/// <summary>How fast riders go for a line, as shares of the road's top speed.</summary>
public static class Kick
{
    /// <summary>In a group where the player has no choice to make, everybody is on his own.</summary>
    public static float Unaided(RaceRiderItem rider, SpecialItem point, int slopeClass) => Of(rider, point, slopeClass, 0.8f);

    public static float Contesting(RaceRiderItem rider, SpecialItem point, int slopeClass) =>
        Of(rider, point, slopeClass, point.IsSprint ? 0.7f : 0.8f);

    /// <summary>Nobody is faster for not trying: else a strong rouleur would coast past every sprinter.</summary>
    public static float Following(RaceRiderItem rider, SpecialItem point, int slopeClass) =>
        Math.Min(rider.Multipliers[slopeClass], Contesting(rider, point, slopeClass));

    /// <summary>What a rider adds to the team-mate he leads out.</summary>
    public static float LeadOut(RaceRiderItem rider) => rider.Factors.LaunchMult / 100 * 0.03f;

    static float Of(RaceRiderItem rider, SpecialItem point, int slopeClass, float weightOfTerrain) =>
        rider.Multipliers[slopeClass] * weightOfTerrain + point.Rating(rider) * 0.3f / 100;
}
