namespace Musette.Game.Store;

// The computer clubs' line-ups. A rider in one is three numbers: his code, his speciality and his rounded rating.
public sealed partial class SQLiteControl
{
    public const int RidersInLineUp = 8;

    /// <summary>The club's best free specialists for the race, filled up with whoever else is free.</summary>
    public List<int[]> GetRidersToRace(string db, int TeamCode, int RaceCode)
    {
        var race = GetRace(db, RaceCode);
        // The plus keeps the engine off the index by status, under which nearly the whole world is free.
        var free = Rows<(int Code, int Spec, double Average)>(db,
            "SELECT RiderCode, Spec, Average FROM Rider WHERE TeamCode = @TeamCode AND +Status = @Free ORDER BY RiderCode",
            new { TeamCode, RiderStatus.Free });
        var quotas = RacePlan.For(RaceCode, race.Category, race.Stages, race.RaceStyle)?.Quotas ?? [];
        var specialists = quotas.SelectMany(quota =>
            free.Where(rider => rider.Spec == quota.Spec).OrderByDescending(rider => rider.Average).Take(quota.Riders));
        var lineUp = specialists.Union(free).Take(RidersInLineUp);
        return [.. lineUp.Select(rider => new[] { rider.Code, rider.Spec, (int)Math.Round(rider.Average) })];
    }

    /// <summary>Hands out the roles for the first stage. They wait in the day batch.</summary>
    public void AsignarRolACarrera(string db, int TeamCode, List<int[]> RidersToRace, int RaceCode, int Category, int numeroStages,
        int RacesStyle)
    {
        var plan = RacePlan.For(RaceCode, Category, numeroStages, RacesStyle);
        var roles = plan?.Roles(RidersToRace.ConvertAll(rider => (rider[1], rider[2])));
        DayBatch.AddRange(RidersToRace.Select((rider, i) => new Statement("""
            INSERT INTO StageStrategy (RaceCode, Stage, Category, TeamCode, RiderCode, Role, Bonus1, Bonus2)
            VALUES (@RaceCode, 1, @Category, @TeamCode, @RiderCode, @Role, '0', '0')
            """, new { RaceCode, Category, TeamCode, RiderCode = rider[0], Role = roles?[i] ?? RaceRoles.Domestique })));
        DayBatchDatabase = db;
    }
}
