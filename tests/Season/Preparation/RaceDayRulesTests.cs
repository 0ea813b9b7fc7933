/*
 * Checks the rules behind the preparation without pressing any buttons: drawing and writing
 * bonuses, satisfaction with a role, what staff are worth, the estimate for a rider, and the
 * suggested plan. Most tests call one class with plain values, and the others build a plan on a
 * fresh career. The last test checks the advice on abilities against the simulator itself, by
 * riding many races among riders who differ in one ability only. Chance comes from Dice with fixed
 * seeds, so results can be repeated.
 */
using Musette.Game.Race;
using Musette.Game.Season;

namespace Musette.Tests.Season;

public sealed class RaceDayRulesTests
{
    /// <summary>
    /// The two digits are the kinds in the order drawn, so "12" and "21" are different. MidMountain
    /// takes any two of 1, 2, 5 and 7, which makes 4 x 3 = 12 pairs; the other stages have a fixed
    /// first kind, such as 2 on the flat with 6 or 7 after it.
    /// </summary>
    [Theory]
    [InlineData(StageTypes.MidMountain, "12 15 17 21 25 27 51 52 57 71 72 75")]
    [InlineData(StageTypes.HighMountain, "15 17")]
    [InlineData(StageTypes.Cobbles, "41 42 45 46 47")]
    [InlineData(StageTypes.Flat, "26 27")]
    [InlineData(StageTypes.TimeTrial, "32 37")]
    public void Two_different_bonuses_are_drawn_to_suit_the_stage(int stageType, string pairs)
    {
        var dice = new Dice(1);
        // The draws share one Dice, so they differ from one another; 200 of them are enough to
        // bring up all twelve pairs.
        var drawn = Enumerable.Range(0, 200).Select(_ => string.Concat(new BonusDraw(stageType, tokens: 0, dice).Drawn));
        Assert.Equal(pairs.Split(' '), drawn.Distinct().Order());
    }

    /// <summary>
    /// With 9 tokens the choice of both falls back to the first bonus, and the blank at the end is
    /// the empty second text. With 10 both are written, the lower kind first.
    /// </summary>
    [Theory]
    [InlineData(9, "3-3 ")]
    [InlineData(10, "2-3 3-3")]
    public void Both_bonuses_take_ten_tokens_and_are_written_in_the_order_of_their_kinds(int tokens, string texts)
    {
        // Seeds are tried until kind 2 is drawn second. A time trial draws 3 first, so only then
        // does the order of writing differ from the order of drawing.
        var draw = Enumerable.Range(0, 50).Select(seed => new BonusDraw(StageTypes.TimeTrial, tokens, new(seed)))
            .First(draw => draw.Drawn[1] == 2);
        draw.SelectBonus(BonusChoice.Both);
        Assert.Equal(texts, $"{draw.Texts.Bonus1} {draw.Texts.Bonus2}");
    }

    /// <summary>
    /// The length of the race matters for leaders who ride in another role: a GrandTourLeader minds
    /// from 12 stages on but not at 11, and a ShortTourLeader loses 0.5 at 12 but a full point at
    /// 13. A rider without a role stays at 0.
    /// </summary>
    [Theory]
    [InlineData(1, ContractRole.GrandTourLeader, RaceRoles.Leader, 0.5f)]
    [InlineData(11, ContractRole.GrandTourLeader, RaceRoles.Free, 0)]
    [InlineData(12, ContractRole.GrandTourLeader, RaceRoles.Free, -0.5f)]
    [InlineData(12, ContractRole.ShortTourLeader, RaceRoles.Domestique, -0.5f)]
    [InlineData(13, ContractRole.ShortTourLeader, RaceRoles.Domestique, -1)]
    [InlineData(5, ContractRole.Sprinter, RaceRoles.Sprinter, 1)]
    [InlineData(5, ContractRole.Domestique, RaceRoles.Domestique, 0)]
    [InlineData(1, ContractRole.Free, RaceRoles.Free, 0)]
    [InlineData(5, ContractRole.Lieutenant, RaceRoles.Leader, 0)]
    [InlineData(5, ContractRole.Domestique, RaceRoles.None, 0)]
    public void A_role_pleases_by_contract_and_length_of_race(int stages, ContractRole contractRole, RaceRoles raceRole, float change) =>
        Assert.Equal(change, RoleSatisfaction.Change(stages, contractRole, raceRole));

    [Fact]
    public void The_bonus_of_staff_is_what_a_race_really_gets()
    {
        StaffItem[] staff = [new EntrenadorItem(), new MechanicItem { Spec = 1 }, new MechanicItem { Spec = 2 }, new PhysioItem()];
        foreach (var member in staff)
            (member.Media, member.SpecAbility) = (65, 2);
        // The rating is 65 throughout, so the differences come from the kind of staff and, for the
        // two mechanics, from Spec.
        Assert.Equal([0, 0.75, 1.75, 6.5], staff.Select(member => Math.Round(RaceCrew.BonusOf(member), 2)));
    }

    /// <summary>
    /// The speciality of the race counts for the trainer only: at 5 a trainer with 3 keeps his 65,
    /// at 6 one with 1 gets 0. A mechanic has his rating with 1 or 2 and nothing with 0 or 3.
    /// </summary>
    [Theory]
    [InlineData(0, 2, 65, 65)]
    [InlineData(0, 0, 0, 0)]
    [InlineData(5, 3, 65, 0)]
    [InlineData(6, 1, 0, 65)]
    public void Staff_have_their_rating_for_a_race_only_with_a_known_speciality(int raceSpec, int spec, float trainer, float mechanic)
    {
        Assert.Equal(trainer, RaceCrew.TrainerAverage(raceSpec, new() { Media = 65, Spec = spec }));
        Assert.Equal(mechanic, RaceCrew.MechanicAverage(new() { Media = 65, Spec = spec }));
    }

    /// <summary>
    /// Ten points above fifty cost one percent: 64.8 x 0.99 = 64.152. At 50 or below nothing is
    /// taken off, so 10 and 50 give the same estimate.
    /// </summary>
    [Theory]
    [InlineData(60, 64.152f)]
    [InlineData(50, 64.8f)]
    [InlineData(10, 64.8f)]
    public void The_estimate_counts_tiredness_only_above_fifty(int tiredness, float estimate)
    {
        using var game = new TestGame().StartCareer();
        var (store, user) = (game.Store, game.User.ToUserTeam());
        // Form and tiredness are each stored as one text of fourteen values with '!' between them.
        static string AllSeason(int value) => string.Join('!', Enumerable.Repeat(value, 14));
        store.EjecutarNonQuery(store.Db, "UPDATE Rider SET Average = 80, Morale = 50, Form = @form, Tiredness = @tired",
            new { form = AllSeason(40), tired = AllSeason(tiredness) });
        // The update made all riders alike, so it does not matter who comes first in the squad.
        Assert.Equal(estimate, new RaceDayPlan(store, user, GrandTours.First, 1).squadList[0].EstimatedAverage, 0.001f);
    }

    [Fact]
    public void The_suggestion_for_every_race_is_ready_to_start()
    {
        using var game = new TestGame().StartCareer();
        foreach (var race in game.Store.GetRaces(game.Store.Db))
        {
            var plan = new RaceDayPlan(game.Store, game.User.ToUserTeam(), race.RaceCode, 1).AsSuggested();
            Assert.Equal(RaceDayPlan.maxRiders, plan.riderList.Count);
            Assert.Empty(plan.Strategy.WithoutRole);
            // A time trial has no leader; somebody marked to ride flat out takes that place.
            Assert.NotEmpty(plan.Strategy.Holders(plan.IsTimeTrial ? RaceRoles.FlatOut : RaceRoles.Leader));
        }
    }

    [Theory]
    [InlineData(StageTypes.MidMountain)]
    [InlineData(StageTypes.HighMountain)]
    [InlineData(StageTypes.Cobbles)]
    [InlineData(StageTypes.Flat)]
    [InlineData(StageTypes.TimeTrial)]
    public void The_abilities_said_to_decide_a_stage_are_those_that_lift_a_rider_among_equals(int stageType)
    {
        const int Races = 40;
        using var prepared = new PreparedRace(stageType);
        var field = prepared.Load();
        // The player's team goes before the talents are dealt, so that the index still spreads
        // them evenly over those who ride. Stored strategies are cleared too, since a role would
        // blur the effect of the ability.
        field.riderList.RemoveAll(rider => rider.TeamCode == field.MyTeam);
        field.strategy.Clear();
        Dictionary<RiderItem, int> talents = [];
        foreach (var (index, rider) in field.riderList.Index())
        {
            // All abilities are levelled first and the talent raised afterwards; the other way
            // round, the 88 would be overwritten with 68.
            foreach (var ability in Ability.All)
                rider.Stats[ability] = 68;
            talents[rider] = Ability.All[index % Ability.All.Count];
            rider.Stats[talents[rider]] = 88;
            (rider.Spec, rider.Status.Morale, rider.Status.Condition) = (Speciality.Climber, 70, 90);
            Array.Fill(rider.Status.FormArray, 60);
            Array.Fill(rider.Status.TirednessArray, 40);
        }

        // Forty races with different seeds even out luck. The places, counted from 0, are gathered
        // by talent, and the talent with the lowest average place comes first.
        var byPlace = Enumerable.Range(0, Races)
            .SelectMany(seed => MegaSimulator.Ride(field, new(seed)).Index())
            .GroupBy(placed => talents[placed.Item.Record], placed => placed.Index)
            .OrderBy(places => places.Average()).Select(places => places.Key).ToList();

        var deciding = Advice.Deciding(stageType).ToList();
        // The three best talents must be the three advised, in any order.
        Assert.Equal(byPlace[..3].Order(), deciding.Order());
        // The ability named first may come second in the races, which leaves room for two that are
        // nearly equal.
        Assert.Contains(deciding[0], byPlace[..2]);
    }
}
