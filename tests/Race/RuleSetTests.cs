/*
 * Holds the rules in which the three simulations differ, mostly as a table of small experiments
 * with one expected number for each simulation. The theory takes a case by name, opens a Quiet
 * race in each simulation on the same 40 km road with a sprint at km 10, and compares what the
 * case measures. The helpers at the end bring a race into the state that several cases start from.
 * Two further tests open their own PreparedRace, because they depend on loaded roles and equipment
 * or on bots that are still switched on.
 */
using Musette.Game.Race;

namespace Musette.Tests.Race;

/// <summary>Each case is played in the career's race, on the earlier screen and in the 3D simulator: none may learn from another.</summary>
public class RuleSetTests : RaceTest
{
    /// <summary>On the flat, at full effort.</summary>
    const float Top = 0.8f * 14;

    /// <summary>
    /// The order must match the first three values of Case, because results are compared by place
    /// in the list.
    /// </summary>
    static readonly Simulation[] Simulators = [Simulation.Watched, Simulation.Earlier, Simulation.Simulator];

    /// <summary>
    /// The key is both the test's name and the way to find the case. Yes-or-no measures are written
    /// as 1 and 0.
    /// </summary>
    static readonly Dictionary<string, Case> Cases = new()
    {
        ["120 m apart: groups"] = new(2, 1, 1, race =>
        {
            // The gap is measured to the front of the bunch, which Place strings out backwards at
            // half a metre a rider.
            Place(race, bunch: 1000, (race.myTeam[0], 1120));
            return race.groupData.Count;
        }),
        ["a puller from the back: metres behind the front"] = new(48, 0, 0, race =>
        {
            race.myTeam[0].TakeOn(Order.Pull);
            race.myTeam[0].PositionInGroup = 12;
            // Order and place in the group are set before Place, since that is where groups are
            // formed and he is moved: to 952 m in the career, to 1000 m in the others.
            Place(race, bunch: 1000, (race.myTeam[0], 950));
            return 1000 - race.myTeam[0].Position;
        }),
        ["a puller on the flat, the last group on a climb: his strength"] = new(0.8f, 0.5f, 0.5f, race =>
        {
            // A cell of stageData is 500 m long, so index 2 covers the bunch at 1100 m but not the
            // puller at 3000 m. The result shows whose slope sets his strength: 0.8 is his own on
            // the flat, 0.5 the one for the last group's climb.
            race.Field.stageData[2].Slope = 8;
            race.myTeam[0].Multipliers[SlopeClass.Climb] = 0.5f;
            race.myTeam[0].TakeOn(Order.Pull);
            Place(race, bunch: 1100, (race.myTeam[0], 3000));
            // Dividing by the usual effort of 0.7 and the flat's 14 leaves his strength alone.
            return race.myTeam[0].Speed / 0.7f / 14;
        }),
        ["a puller too weak for the relay: his effort"] = new(0.8f, 0.9f, 0.9f, race =>
        {
            // Both are equally strong and differ only in ordered effort. The career leaves the
            // second at his own 0.8, while the others give him 0.9, the middle of 1 and 0.8.
            race.myTeam[..2].ForEach(rider => rider.TakeOn(Order.Pull));
            race.myTeam[0].OrderedEffort = 1;
            race.myTeam[1].OrderedEffort = 0.8f;
            Place(race, bunch: 1000);
            return race.myTeam[1].CurrentEffort;
        }),
        ["sixteen pull: some give up"] = new(1, 0, 0, race =>
        {
            race.raceRiders.ForEach(rider => rider.TakeOn(Order.Pull));
            race.Watch(20);
            return Count(race.raceRiders.Exists(rider => !rider.OrderStatus.Pulls));
        }),
        ["an attacker leads the group: its effort"] = new(0, 0.7f, 0.7f, race =>
        {
            race.myTeam[0].TakeOn(Order.Attacking);
            Place(race, bunch: 1000, (race.myTeam[0], 1050));
            return race.groupData[0].Speed / Top;
        }),
        ["the bunch behind a break: its effort"] = new(0.7f * 1.045f, 0.7f, 0.7f, race =>
        {
            // A bunch that has somebody ahead rides 4.5 per cent harder in the career: 0.7 × 1.045
            // = 0.7315.
            Place(race, bunch: 1000, (race.myTeam[0], 1500));
            return race.groupData[1].Speed / Top;
        }),
        ["a lone rider at his limit of 0.6: his effort"] = new(0.7f, 0.6f, 0.6f, race =>
        {
            // The effort is set above the limit, so a speed of 0.6 shows that the limit is
            // applied, and 0.7 that a lone rider gets the usual pace instead.
            var rider = race.myTeam[0];
            (rider.MaxEffort, rider.CurrentEffort) = (0.6f, 0.9f);
            Place(race, bunch: 1000, (rider, 1500));
            return rider.Speed / Top;
        }),
        ["followers differ in speed"] = new(1, 1, 0, race => Count(race.raceRiders.DistinctBy(rider => rider.Speed).Count() > 1)),
        ["exhausted: his limit"] = new(0.7f, 0.7f, 0.65f, race =>
        {
            race.myTeam[0].Condition = -1;
            race.Watch(2);
            return race.myTeam[0].MaxEffort;
        }),
        ["all out on the flat: wear a kilometre"] = new(1, 1, 1.25f, race =>
        {
            var rider = race.myTeam[0];
            Select(race, rider).Give(Command.AllOut);
            // He gets a few seconds to reach the ordered effort before the measuring starts, or
            // the slower beginning would lower the result.
            race.Watch(5);
            var (condition, from) = (rider.Condition, rider.OldPosition);
            race.Watch(20);
            // Wear is taken per kilometre and without his own factor, so that neither his speed
            // nor his tiredness hides the rule.
            return (condition - rider.Condition) / (rider.OldPosition - from) * 1000 / rider.Factors.Tirednessmult;
        }),
        ["the fastest speed"] = new(30, 20, 10, race => Hurried(race).raceCurrentSpeed),
        ["speed in an attack's warning"] = new(10, 20, 10, race => SpeedIntoAttack(race, seconds: 3)),
        ["speed after the jump"] = new(10, 10, 10, race => SpeedIntoAttack(race, seconds: 7)),
        ["speed after the attack"] = new(30, 10, 10, race => SpeedIntoAttack(race, seconds: 16)),
        ["speed after a pause"] = new(30, 10, 10, race =>
        {
            Hurried(race).PopUpExit();
            race.CancelPopUp();
            return race.raceNominalSpeed;
        }),
        ["may leave during an attack"] = new(0, 0, 1, race =>
        {
            race.PrepareAttackInGroup(race.myTeam[0], 0.8f);
            return Count(race.CanPopUpExit);
        }),
        ["three kilometres out: attacks"] = new(0, 1, 1, race =>
        {
            Place(race, bunch: 37_000);
            // Place carries everybody past the sprint at km 10 without scoring it, so the next
            // point has to be moved on to the finish by hand.
            race.raceRiders.ForEach(rider => rider.NextPoint = 1);
            race.PrepareAttackInGroup(race.myTeam[0], 0.8f);
            return race.attacksInProgress;
        }),
        ["the sprint at km 10 halts the race at km"] = new(9, 10, 10, race =>
            Peloton.CellOf(ToTheSprint(race).raceRiders[0].Position) / 2f),
        ["attacks left after a long halt"] = new(1, 0, 0, race =>
        {
            ToTheSprint(race).PrepareAttackInGroup(race.myTeam[0], 0.8f);
            race.Watch(20);
            return race.attacksInProgress;
        }),
        ["the sprint's winner has so many points at once"] = new(20, 0, 0, race =>
        {
            race.RaceUntil(() => race.points[0].passedTotal > 0);
            return race.points[0].passedPeople[0].Points;
        }),
        ["the zone of the last kilometres"] = new(5, 0, 0, race => race.Tactics.Plans.ZoneAt(39_000)),
        ["bots can be switched off"] = new(1, 1, 0, race => Count(!race.botsOn)),
        ["65 seconds are written with a nought"] = new(0, 1, 1, race => Count(race.ReturnTime(65) == "1' 05''")),
        ["a dropped leader, 200 s down in zone 4, ever attacks"] = new(1, 0, 0, race => Count(DroppedLeadersAttack(race, gap: 200))),
        ["a dropped leader, 119 s down in zone 4, ever attacks"] = new(1, 1, 1, race => Count(DroppedLeadersAttack(race, gap: 119))),
    };

    /// <summary>
    /// Case is private and can't be a parameter of a public test, so the theory passes names.
    /// </summary>
    public static TheoryData<string> Names => [.. Cases.Keys];

    [Theory, MemberData(nameof(Names))]
    public void Each_simulator_keeps_to_its_own_rules(string name)
    {
        // Whatever roles are drawn, the rivals came to win.
        Prepared.World.Run("UPDATE Rider SET Average = 10 WHERE TeamCode = @MyTeam", new { PreparedRace.MyTeam });
        var (career, earlier, simulator, measure) = Cases[name];
        // Select is lazy: each race is laid and played only when the comparison asks for its
        // number, one after another on the same PreparedRace.
        var measured = Simulators.Select(simulation => measure(Quiet(simulation, marks: (10, PointTypes.Sprint))));
        Assert.Equal([career, earlier, simulator], measured, (one, other) => Math.Abs(one - other) < 0.01f);
    }

    [Fact]
    public void The_other_simulators_draw_roles_and_leave_bike_and_bonus_at_home()
    {
        using var prepared = new PreparedRace(Prepared.World, PreparedRace.StagesOfType(Prepared.World, StageTypes.Flat)[^1]);
        prepared.World.Run("UPDATE Rider SET Condition = 40; UPDATE StageStrategy SET Bonus1 = '7-10', Role = 3");
        // All three are opened before the first assertion, from the same tables.
        var races = Array.ConvertAll(Simulators, simulation => prepared.OpenAs(simulation));

        // The career gives everybody the stored role 3, while the other two draw among roles.
        Assert.Equal([1, 5, 5], races.Select(race => race.raceRiders.DistinctBy(rider => rider.Role).Count()));
        Assert.Equal([90, 100, 100], races.Select(race => race.Field.MyEquipment.myBike.Llano));
        // The bonus adds 10 to the stored 40 in the career only.
        Assert.Equal([50, 40, 40], races.Select(race => race.myTeam[0].Condition));
        Assert.All(Rivals(races[0]).Concat(Rivals(races[2])), rider => Assert.Equal(40, rider.Condition));
        // Here the earlier screen ignores the stored condition and gives a rival 90 to 99, less
        // 1.5 for each stage: on a fourth stage that is 84 to 93.
        Assert.All(Rivals(races[1]), rider => Assert.InRange(rider.Condition + 1.5f * prepared.Stage, 90, 99));
    }

    /// <summary>
    /// On the earlier screen the limit lies exactly at 360 seconds: at 359 they still pull, at 360
    /// no longer.
    /// </summary>
    [Theory]
    [InlineData(Simulation.Watched, 360, false, true)]
    [InlineData(Simulation.Earlier, 360, false, false)]
    [InlineData(Simulation.Earlier, 359, false, true)]
    [InlineData(Simulation.Watched, 359, true, false)]
    [InlineData(Simulation.Earlier, 359, true, false)]
    public void Domestiques_pull_as_planned_when_a_break_has_just_gone(Simulation simulation, int gap, bool wentWithBotsOff, bool pull)
    {
        using var prepared = new PreparedRace();
        prepared.LayRoad(150);
        var race = prepared.OpenAs(simulation);
        Place(race, bunch: 40_100, (race.myTeam[0], 45_000));
        // The gap is set after Place, which forms the groups, and so does not depend on the metres
        // between them.
        race.groupData[1].TimeFromFirst = gap;
        foreach (var rider in Rivals(race))
        {
            (rider.Role, rider.OldPosition) = (RaceRoles.Domestique, 39_900);
            race.Tactics.Plans.Of(rider).GregoryKMs[1] = 30;
        }
        if (wentWithBotsOff)
        {
            race.BotsOnOff();
            // This decision sees the break go while the bots are off. The later one, with bots on,
            // then no longer takes the break for a new one, and nobody pulls.
            race.Tactics.Decide();
            race.BotsOnOff();
        }
        race.Tactics.Decide();

        Assert.Equal(pull, race.raceRiders.Exists(rider => rider.OrderStatus == Order.Pull));
    }

    static int Count(bool holds) => holds ? 1 : 0;

    static WatchedRace Hurried(WatchedRace race)
    {
        race.ChangeSpeed(RaceCore.x3);
        // Gives the chosen speed time to take effect before a case reads it or starts an attack.
        race.Watch(2);
        return race;
    }

    static int SpeedIntoAttack(WatchedRace race, int seconds)
    {
        Hurried(race).PrepareAttackInGroup(race.myTeam[0], 0.8f);
        race.Watch(seconds);
        return race.raceCurrentSpeed;
    }

    static WatchedRace ToTheSprint(WatchedRace race)
    {
        race.RaceUntil(() => race.raceStatus == RaceStatus.Halted);
        return race;
    }

    /// <summary>
    /// Tells whether a leader who has just passed km 7 behind the bunch attacks at least once in
    /// many decisions.
    /// </summary>
    static bool DroppedLeadersAttack(WatchedRace race, int gap)
    {
        // True sorts above false, so MaxBy finds the rival whom the plans name as best leader.
        var leader = Rivals(race).MaxBy(rider => rider.RiderCode == race.Tactics.Plans.Of(rider).bestLeaderCode)!;
        leader.Role = RaceRoles.Leader;
        race.Tactics.Plans.botZones.Clear();
        race.Tactics.Plans.botZones.AddRange([1, 2, 3, 4, 35]);
        Place(race, bunch: 8500, (leader, 7010));
        // With 6990 before and 7010 now, each call of Decide finds him passing a kilometre, though
        // the race itself stands still.
        leader.OldPosition = 6990;
        race.GroupOf(leader).TimeFromFirst = gap;
        // Quiet has switched the bots off where that is possible, so this switches them on again.
        race.BotsOnOff();
        race.Tactics.teamsInLeaderGroup.Clear();
        // One decision may well bring no attack, so a no is only believed after 2000 of them. The
        // loop ends at the first attack.
        for (var kilometre = 0; kilometre < 2000 && race.attacksInProgress == 0; kilometre++)
            race.Tactics.Decide();
        return race.attacksInProgress > 0;
    }

    sealed record Case(float Career, float Earlier, float Simulator, Func<WatchedRace, float> Measure);
}
