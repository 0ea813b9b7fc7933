using System.Globalization;

namespace Musette.Game.Race;

/// <summary>What the player's club brings to a stage besides its riders.</summary>
/// <param name="Bonuses">The kinds of bonus drawn for the stage; see <see cref="StageBonus"/>.</param>
public sealed record Equipment(SelectedBike myBike, float mechMult, IReadOnlyList<int> Bonuses)
{
    const int StandardBike = 1, TimeTrialBike = 3;

    /// <summary>The computer clubs': it takes nothing away and adds nothing.</summary>
    public static Equipment Neutral { get; } = new(
        new() { MediaMontana = 100, AltaMontana = 100, Llano = 100, Contra = 100, Paves = 100, Descenso = 100, Sprint = 100 }, 1, []);

    /// <summary>A factor on the condition that riders lose.</summary>
    public float fatigueBonus => myBike.Code == TimeTrialBike ? 0.95f : 1;

    public static Equipment Load(SQLiteControl store, RaceTeamItem? club, StrategyItem? plan) => new(
        store.GetSelectedBike(store.Db, plan is { Bike: > 0 } ? plan.Bike : StandardBike),
        club is { Mechanic: not 0 } ? MechanicFactor(store.GetRaceMechanics(club.Mechanic, store.Db)) : 1,
        plan is null ? [] : [StageBonus.KindOf(plan.Bonus1, store.Log), StageBonus.KindOf(plan.Bonus2, store.Log)]);

    public static float MechanicFactor(RaceMechanicItem mechanic) =>
        (mechanic.Media + (mechanic.Spec == MechanicSpec.Races ? 10 * mechanic.SpecAbility : 0) - 50) / 2000 + 1;
}

/// <summary>A lift for all of the player's riders in one stage.</summary>
public static class StageBonus
{
    public const int None = 0, HighMountain = 1, Flat = 2, TimeTrial = 3, Cobbles = 4, Descending = 5, Sprint = 6, Condition = 7;
    public const float AbilityFactor = 1.03f, ConditionGain = 10;

    /// <summary>The <see cref="Ability"/> that a kind of bonus raises, if any.</summary>
    public static int AbilityOf(int kind) => kind switch
    {
        HighMountain => Ability.HighMountain,
        Flat => Ability.Flat,
        TimeTrial => Ability.TimeTrial,
        Cobbles => Ability.Cobbles,
        Descending => Ability.Descending,
        Sprint => Ability.Sprint,
        _ => Ability.None,
    };

    public static int KindOf(string text, ILog log)
    {
        if (int.TryParse(text.Split('-')[0], CultureInfo.InvariantCulture, out var kind) || text.Length == 0)
            return kind;
        log.Write("Bonus failed");
        return None;
    }

    /// <summary>Changes the loaded record only: a bonus lasts for one stage.</summary>
    public static void Apply(int kind, RiderItem rider)
    {
        if (kind == Condition)
            rider.Status.Condition = Math.Min(100, rider.Status.Condition + ConditionGain);
        else if (AbilityOf(kind) is not Ability.None and var ability)
            rider.Stats[ability] = Math.Max(rider.Stats[ability], Math.Min(100, rider.Stats[ability] * AbilityFactor));
    }
}
