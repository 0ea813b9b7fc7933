namespace Musette.Game.Race;

/// <summary>Decides a stage in one go: the races that the player's club does not ride, and those he chooses not to watch.</summary>
public sealed class MegaSimulator(SQLiteControl sqLite, Dice dice)
{
    /// <summary>
    /// Decides the stage and stores all that comes of it or, with an exception, nothing.
    /// Answers false, and changes nothing, for a stage that has its result already.
    /// </summary>
    /// <param name="code">The career's save slot.</param>
    public bool Decide(int code, int myTeam, int raceToSim, int stageToSim) => sqLite.Together(sqLite.Db, () =>
    {
        if (sqLite.StageHasResult(sqLite.Db, raceToSim, stageToSim))
            return false;
        var field = StageField.Load(sqLite, code, myTeam, raceToSim, stageToSim);
        return new StageWriter(sqLite, field).Write(Ride(field, dice));
    });

    /// <summary>The finishing order, with times, points and what is left of the player's riders. Stores nothing.</summary>
    public static List<StageRider> Ride(StageField field, Dice dice)
    {
        if (field.stageData.Count == 0)
            throw new InvalidOperationException($"Stage {field.todayStage} of \"{field.fullRace.Name}\" has no road.");
        List<StageRider> raceRiders = [.. field.riderList
            .Select(rider => new StageRider(field, rider, Simulation.Background, dice))
            .OrderByDescending(rider => rider.Position)];
        if (raceRiders.Count == 0)
            return [];

        var finishedRiders = field.currentStageType == StageTypes.TimeTrial
            ? TimeTrial.StartTimeTrial(field, raceRiders, dice)
            : new RoadStage(field, raceRiders, dice).StartSimulation(RoadGroups.DrawCount(field, dice));
        foreach (var (ahead, rider) in finishedRiders.Index().Where(placed => placed.Item.isPlayer))
            rider.Condition -= WearPerKm(field) * field.stageBasic.Length + WearOfPlace(ahead + 1, dice);
        return finishedRiders;
    }

    static float WearPerKm(StageField field) => field.currentStageType switch
    {
        StageTypes.MidMountain => 0.25f,
        StageTypes.HighMountain => 0.3f,
        StageTypes.TimeTrial => 0.3f * field.MyEquipment.fatigueBonus,
        _ => 0.2f,
    };

    static float WearOfPlace(int place, Dice dice) => place switch
    {
        <= 30 => dice.Between(13f, 20f),
        <= 60 => dice.Between(7f, 13f),
        _ => dice.Between(5f, 9f),
    };
}
