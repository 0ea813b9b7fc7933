namespace Musette.Game.Race;

/// <summary>Everybody rides alone, and the clock decides.</summary>
static class TimeTrial
{
    const float FullEffort = 1, SavingEffort = 0.9f;

    public static List<StageRider> StartTimeTrial(StageField field, List<StageRider> raceRiders, Dice dice)
    {
        foreach (var rider in raceRiders)
        {
            var effort = GoesFlatOut(rider) ? FullEffort : SavingEffort;
            float Pace(int slope) => effort * 0.45f * rider.Multipliers[slope] + 0.55f * rider.Factors.TT;
            SoloRide.ToTheFinish(field, rider, Pace, effort, field.MyEquipment.fatigueBonus, dice);
        }
        return [.. raceRiders.OrderBy(rider => rider.TotalTime)];
    }

    // A computer club plans for the road: besides its leader, its specialists need no telling.
    static bool GoesFlatOut(StageRider rider) =>
        rider.Role == RaceRoles.FlatOut || (!rider.isPlayer && rider.Record.Spec == Speciality.TimeTrial);
}
