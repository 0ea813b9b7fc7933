/*
 * Writes what was decided for a race day to the database, as one unit opened by store.Together.
 * Write takes its steps in order: the crew's registration if the plan has a crew, a strategy row
 * for each rider, the riders' satisfaction outside time trials, and last the game's status.
 * Simulate wraps Write and the simulator's decision in one outer unit. The plan is taken as
 * complete by the time either is called.
 */
using Musette.Game.Race;

namespace Musette.Game.Season;

/// <summary>Stores a race day's plan and moves the day on to deciding the stage: all of it, or nothing.</summary>
public sealed class RaceLaunch(SQLiteControl store, RaceDayPlan plan)
{
    // The player's rows carry this category in every race.
    const int StrategyCategory = 1;

    readonly string db = store.Db;
    readonly FullRaceItem race = plan.fullRace;
    readonly UserTeam user = plan.UserData;

    public void Write() => store.Together(db, () =>
    {
        if (plan.Crew is { } crew)
            UpdateRegister(crew);
        WriteRaceStrategy();
        // The satisfaction tables are laid out by road roles, whereas a time trial only tells flat
        // out from saving strength.
        if (!plan.IsTimeTrial)
            store.Guarded(db, "actualizarSatisfacciones", ActualizarSatisfacciones);
        store.IncreaseStatus(user.gameID);
    });

    /// <summary>Stores the plan together with the stage's result.</summary>
    public void Simulate() => store.Together(db, () =>
    {
        // The simulator decides after the plan's rows are written. Write opens its own Together
        // inside this one, so Together has to bear nesting.
        Write();
        new MegaSimulator(store, store.Dice).Decide(user.gameID, user.TeamCode, race.RaceCode, plan.todayStage);
    });

    void UpdateRegister(RaceCrew crew)
    {
        // Staff are optional: a kind with nobody chosen is registered as code 0.
        int CodeOf(int kind) => crew.Chosen(kind)?.Code ?? 0;
        var riders = plan.riderList.ConvertAll(rider => rider.RiderCode);
        var vehicle = crew.Vehicle?.FleetCode ?? 0;
        store.BlockFleet(db, vehicle, race.RaceCode, race.Stages, VehicleStatus.AtRace);
        foreach (var member in crew.Staff)
            store.BloquearStaff(
                db, member.Kind, member.Code, race.Stages, StaffStatus.AtRace, FormattableString.Invariant($"{race.RaceCode}"));
        store.RegisterInRace1(db, user.TeamCode, store.GetSeason(user.gameID), race.RaceCode, EncodeRiders(riders), riders,
            vehicle, CodeOf(StaffKind.Trainer), CodeOf(StaffKind.Mechanic), CodeOf(StaffKind.Physio));
    }

    void WriteRaceStrategy()
    {
        // Only the double bonus costs tokens, and they are taken once, ahead of the loop, not for
        // each rider.
        if (plan.Bonus.Choice == BonusChoice.Both)
            store.RestarPanoja(db, BonusDraw.Price, Cause.Tokens);
        var (bonus1, bonus2) = plan.Bonus.Texts;
        foreach (var rider in plan.riderList)
        {
            int Flag(StageOrder order) => plan.Strategy.Has(rider, order) ? 1 : 0;
            store.InsertRiderStrategy(db, race.RaceCode, plan.todayStage, StrategyCategory, user.TeamCode, rider.RiderCode,
                plan.Strategy.RoleOf(rider), Flag(StageOrder.Mountain), Flag(StageOrder.Points), Flag(StageOrder.Attacks),
                Flag(StageOrder.Escapes), plan.Bike?.BikeCode ?? 0, bonus1, bonus2);
        }
    }

    void ActualizarSatisfacciones()
    {
        foreach (var rider in plan.riderList)
            store.ChangeSatisfaction(db, rider.RiderCode, plan.SatisfactionWith(rider, plan.Strategy.RoleOf(rider)));
    }
}
