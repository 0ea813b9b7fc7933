/*
 * Checks the rules by which an online road stage moves its riders, from planned crashes to the
 * final classification. A typical test has ScriptedStage load and start a RaceInstance, puts the
 * riders at chosen metres, lets seconds pass and compares the outcome with worked numbers. Replies
 * and the dice for planned crashes must be set before the road is read, because loading uses them;
 * positions, orders and flags are set on the riders afterwards. The speeds rest on one proportion:
 * at strength 80 on the flat, full effort gives 11.2 m/s, so 0.7 gives 7.84.
 */
using Musette.Game.Online;
using Musette.Game.Race;
using static Musette.Tests.Online.ScriptedStage;

namespace Musette.Tests.Online;

/// <summary>Groups, speeds, wear, crashes, points and the finish of an online road stage.</summary>
public sealed class RoadStepTests : IDisposable
{
    const double Near = 0.001;

    /// <summary>
    /// A code divided by 100 gives the team: four riders of team 19, three of team 20. Their order
    /// matters, since Place and the expected arrays go by it.
    /// </summary>
    static readonly int[] Codes = [1901, 1902, 1903, 1904, 2001, 2002, 2003];

    /// <summary>
    /// xUnit builds the class anew for each test case, so no server, dice or riders are carried
    /// over.
    /// </summary>
    readonly ScriptedStage stage = new(60, Codes);

    [Fact]
    public void A_gap_of_more_than_15_metres_splits_a_group_and_the_lanes_sweep_through_all()
    {
        // The lanes start at this throw of 7, climb to 9 and come back down, one per rider,
        // without starting afresh in the next group.
        stage.Dice.Fix(1, 9, 7);
        var race = stage.StartRoad();
        // 85 is exactly 15 behind 100 and stays in the group, 69.99 is 15.01 behind 85 and opens
        // the second, and the 30 metres from 50 to 20 open the third.
        stage.Place(100, 85, 69.99f, 60, 50, 20, 19);
        stage.Wait();

        Assert.Equal([1, 1, 2, 2, 2, 3, 3], race.cyclistStatus.Select(rider => rider.Group));
        Assert.Equal([7, 8, 9, 8, 7, 6, 5], race.cyclistStatus.Select(rider => rider.Offset));
        // 99.1 is 0.9 metres behind the 100 where the leader was put. The follower has closed 14.1
        // metres in one second, more than an easy speed of 7.84 would give.
        Assert.Equal(99.1, stage[1902].Position, Near);
    }

    [Fact]
    public void Followers_are_sheltered_and_one_who_needs_more_than_he_has_is_dropped()
    {
        var race = stage.StartRoad();
        stage.Place(9, 8, 7, 6, 5, 4, 3);
        // 44 is 0.55 of the usual 80, so even at full effort 2003 reaches only 11.2 * 0.55 = 6.16
        // m/s, less than the group's 7.84.
        Array.Fill(stage[2003].MultAtributos, 44);
        stage.Wait();

        Assert.Equal([0.7, 0.6, 0.6, 0.6, 0.6, 0.45, 1], race.cyclistStatus.Select(rider => Math.Round(rider.Esfuerzo, 3)));
        // Distinct keeps the order of first appearance, so the group's speed comes before that of
        // the dropped rider.
        Assert.Equal([7.84, 6.16], race.cyclistStatus.Select(rider => Math.Round(rider.Speed, 3)).Distinct());
        Assert.True(stage[2003].Descuelgue);
    }

    /// <summary>
    /// The efforts go to 1903, 1904 and so on. 80 and 90 have the mean 85, which gives 9.52 m/s;
    /// two sharing add 3 per cent and spare the head 0.05. In the last row 88 is the mean of 90, 90
    /// and 84 without the fourth, and three sharing add 6 per cent and spare 0.08. An offer of 76
    /// beside 90 changes nothing.
    /// </summary>
    [Theory]
    [InlineData(new[] { 90 }, 10.08, 0.9)]
    [InlineData(new[] { 90, 76 }, 10.08, 0.9)]
    [InlineData(new[] { 80, 90 }, 9.52 * 1.03, 0.85 - 0.05)]
    [InlineData(new[] { 90, 90, 84, 80 }, 9.856 * 1.06, 0.88 - 0.08)]
    public void Pullers_go_to_the_front_and_those_of_a_strength_share_the_work(int[] efforts, double speed, double headsEffort)
    {
        var race = stage.StartRoad();
        stage.Place(9, 8, 7, 6, 5, 4, 3);
        foreach (var (code, effort) in Codes[2..].Zip(efforts))
            race.CyclistAvailableToTirar(code, effort);
        stage.Wait();

        var head = race.cyclistStatus[0];
        // Where 1903 offers 80 and 1904 offers 90, it is the 90 that leads. The puller has taken
        // over metre 9, where 1901 had been put.
        Assert.Equal((0.9f, 9), (head.EsfuerzoTirar, head.Position));
        Assert.Equal(headsEffort, head.Esfuerzo, Near);
        Assert.All(race.cyclistStatus, rider => Assert.Equal(speed, rider.Speed, Near));
    }

    /// <summary>
    /// The gap is five minutes. Wanting two leaves three too many and adds 0.06 to the front's
    /// effort, wanting four is only one minute off and copies it, and wanting eight takes 0.05
    /// away. From a front effort of 0.03 that would go below zero, so it stops at 0.
    /// </summary>
    [Theory]
    [InlineData(70, 2, 0.76)]
    [InlineData(70, 4, 0.7)]
    [InlineData(70, 8, 0.65)]
    [InlineData(3, 8, 0)]
    public void Who_holds_a_gap_matches_the_front_unless_it_is_two_minutes_off(int frontEffort, int minutes, double effort)
    {
        var race = stage.StartRoad();
        stage.Place(5000, 2501, 2500, 2499, 2498, 2497, 2496);
        // The front passed here at second 60. The riders are set to 359 and one step makes it 360,
        // hence the gap of 300 seconds.
        race.passingTimes[5] = 60;
        race.cyclistStatus.ForEach(rider => rider.TotalTime = 359);
        race.CyclistAvailableToTirar(1901, frontEffort);
        // The start at km 2 already lies behind a rider at 2501 metres, so the order applies at
        // once. Its parameter is the wanted gap in minutes.
        stage[1902].acciones.Add(new() { Orden = 13, KmInicio = 2, ParametroOrden = $"{minutes}" });
        stage.Wait();

        Assert.Equal(300, race.groupData[1].TiempoGrupoLiderSecs);
        Assert.Equal(effort, stage[1902].Esfuerzo, Near);
    }

    /// <summary>
    /// Wear is the cost before the rider's fatigue factor: effort 0.8 costs 0.75 * 0.8 = 0.6 and
    /// leaves 99.4. Punch returns more slowly the harder he rides, and at 1 he loses two points. At
    /// 1.01 neither value changes.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 0, 25)]
    [InlineData(0.6f, 0.3, 20)]
    [InlineData(0.7f, 0.5, 10)]
    [InlineData(0.8f, 0.75, 5)]
    [InlineData(0.9f, 1, 2)]
    [InlineData(1, 1.25, -2)]
    [InlineData(1.01f, 0, 0)]
    public void A_kilometre_costs_condition_and_brings_punch_back_by_its_effort(float effort, double wear, double punch)
    {
        var rider = new CyclistStatus(Entrant(1901), [], fatigue: 0.8f) { Position = 1000, Esfuerzo = effort, Explosividad = 50 };
        rider.actualizarCondicion();
        rider.actualizarExplosividad();

        Assert.Equal(100 - wear * 0.8, rider.Condicion, Near);
        Assert.Equal(50 + punch, rider.Explosividad, Near);
    }

    [Fact]
    public void A_spent_rider_limps_on_and_the_estimate_would_have_spared_him()
    {
        var race = stage.StartRoad(speed: 20);
        // Only the first rider gets a place, which leaves him 19.5 of the 60 kilometres.
        stage.Place(40_500);
        // Each condition is set just before its estimate is read. The rows pin the borders: 6 and
        // 10 both give 60, and 25 is still one step short of full effort.
        int[] estimates = [.. new[] { 5f, 6, 10, 15, 20, 25, 26 }.Select(condition =>
        {
            stage[1901].Condicion = condition;
            return race.estimacionEsfuerzo(0);
        })];
        Assert.Equal([50, 60, 60, 70, 80, 90, 100], estimates);

        // The estimates have left him at 26, so he is nearly emptied by hand and the last
        // hundredth wears off on the road.
        stage[1901].Condicion = 0.01f;
        stage.Wait(3);
        Assert.Equal((Order.Exhausted, 0), (stage[1901].OrderStatus, stage[1901].Condicion));
        Assert.Equal(11.2 * 0.65 * 0.95, stage[1901].Speed, Near);
    }

    /// <summary>
    /// With 50 for both chances, a throw of 5 plans a crash with injury, 6 a crash alone and 11
    /// nothing. The length counts too: 3 kilometres allow a crash, at km 0, while 2.5 do not.
    /// </summary>
    [Theory]
    [InlineData(60, 5, 58, true)]
    [InlineData(60, 6, 58, false)]
    [InlineData(60, 11, null, false)]
    [InlineData(3, 1, 0, true)]
    [InlineData(2.5f, 1, null, false)]
    public void A_crash_is_planned_before_the_start(float km, int perCent, int? atKm, bool injures)
    {
        stage.LayRoad(km);
        stage.Enter(Entrant(1901) with { PropCaidas = 50, PropLesion = 50 });
        stage.Dice.Fix(1, 100, perCent);
        stage.ReadRoad();

        // SingleOrDefault gives null when no crash is planned and throws if there were two.
        Assert.Equal((atKm, injures), (stage[1901].acciones.SingleOrDefault(order => order.Orden == 300)?.KmInicio, stage[1901].lesion));
    }

    [Fact]
    public void A_crash_takes_down_some_behind_and_they_get_up_as_they_were()
    {
        // The throw of 2 goes with two others taken down; the 25 below keeps them on the ground
        // for 25 seconds.
        stage.Dice.Fix(-15, 9, 2);
        stage.Dice.Fix(25, 89, 25);
        var race = stage.StartRoad();
        stage.Place(9, 8, 7, 6, 5, 4, 3);
        stage[1902].acciones.Add(new() { Orden = 300 });
        stage[1903].acciones.Add(new() { Orden = 8, KmInicio = 50 });
        stage[1904].OrderStatus = Order.Escape;
        stage.Wait(25);
        Assert.Equal([1902, 1904, 2001],
            race.cyclistStatus.Where(it => it is { OrderStatus: Order.Fallen, Speed: 0 }).Select(it => it.Codigo));

        stage.Wait();
        // One second later 1904 is up and has back the Escape status he had before the fall, while
        // 1902, whose own order caused the crash, still lies.
        Assert.Equal((Order.Fallen, Order.Escape), (stage[1902].OrderStatus, stage[1904].OrderStatus));
    }

    [Theory]
    [InlineData(0, Order.NotFinished)]
    [InlineData(1, Order.Finished)]
    public void An_injured_rider_abandons_or_comes_in_late(int draw, Order outcome)
    {
        stage.Dice.Fix(0, 2, draw);
        stage.Dice.Fix(-15, 9, 0);
        var race = stage.StartRoad(speed: 20);
        stage[1901].acciones.Add(new() { Orden = 300, KmInicio = 3 });
        stage[1901].lesion = true;
        stage.WaitUntil(() => race.done);

        var last = race.cyclistClas[^1];
        // There are seven entries either way: who abandons is still listed, last and without
        // points. Seventh place is worth 13.
        Assert.Equal((7, 1901, outcome), (race.cyclistClas.Count, last.Codigo, last.OrderStatus));
        Assert.Equal(outcome == Order.Finished ? 13 : 0, last.PuntosRegularidad);
        // Without him the stage ends with the last finisher, too soon to take the winners off the board.
        Assert.Equal(outcome == Order.Finished, race.winStatus == "-1");
    }

    /// <summary>
    /// Without contesters the points follow the order on the road. When 1902 and 1903 contest, 1903
    /// takes 10 for his higher Sprint; 1901 and 1904 get nothing but still use up two places, so
    /// the next group begins with the fifth's 2. In the sprint row nobody goes empty, and 1901 and
    /// 1903 both have 20.
    /// </summary>
    [Theory]
    [InlineData(PointTypes.Climb3, new int[0], new[] { 2, 1, 0, 0, 0, 0, 0 })]
    [InlineData(PointTypes.Climb1, new int[0], new[] { 10, 8, 6, 4, 2, 1, 0 })]
    [InlineData(PointTypes.Climb1, new[] { 1902, 1903 }, new[] { 0, 8, 10, 0, 2, 1, 0 })]
    [InlineData(PointTypes.Sprint, new[] { 1903, 2002 }, new[] { 20, 17, 20, 13, 11, 11, 9 })]
    public void Points_go_to_group_after_group(int type, int[] contesters, int[] points)
    {
        stage.LayRoad(60, 0, (1, type));
        stage.Enter([.. Codes.Select(code => Entrant(code) with { Sprint = code % 100 })]);
        stage.StartRoad();
        stage.Place(990, 989, 988, 987, 900, 899, 898);
        foreach (var code in contesters)
            stage[code].DisputarMontana = stage[code].DisputarRegularidad = true;
        // The last rider is 102 metres short of the point, some 13 seconds at 7.84 m/s, so thirty
        // seconds bring them all past it.
        stage.Wait(30);

        Assert.Equal(points, Codes.Select(code => type == PointTypes.Sprint ? stage[code].PuntosRegularidad : stage[code].PuntosMontana));
    }

    /// <summary>
    /// Without contenders the fastest wins; otherwise the contenders come first and the rest follow
    /// as they rode. 2002 is 1.5 faster than 1904. One lead-out by a team-mate adds 1.2, which is
    /// too little, but two add 2.1 and turn the result.
    /// </summary>
    [Theory]
    [InlineData(new int[0], new int[0], "2003!2002!2001!1904!1903!1902!1901")]
    [InlineData(new[] { 1902 }, new int[0], "1902!1901!1903!1904!2001!2002!2003")]
    [InlineData(new[] { 1904, 2002 }, new[] { 1901 }, "2002!1904!1901!1902!1903!2001!2003")]
    [InlineData(new[] { 1904, 2002 }, new[] { 1901, 1902 }, "1904!2002!1901!1902!1903!2001!2003")]
    public void The_sprint_goes_to_the_contender_with_the_best_legs_and_lead_out(int[] contenders, int[] leadOuts, string order)
    {
        // Each is 0.75 faster than the one before. The first two would add 1.2 as first lead-out, and 0.9 as second.
        stage.Enter([.. Codes.Select((code, index) => Entrant(code) with { Sprint = 10 + index * 1.5f, Colocacion = 90 })]);
        var race = stage.StartRoad();
        stage.Place(59_990, 59_989, 59_988, 59_987, 59_986, 59_985, 59_984);
        Array.ForEach(contenders, code => stage[code].DisputarEtapa = true);
        Array.ForEach(leadOuts, code => stage[code].LanzarSprint = true);
        stage.WaitUntil(() => race.done);

        Assert.Equal(order, race.winStatus);
        Assert.Equal([201, 202, 203, 200], race.cyclistClas.Select(rider => (int)rider.OrderStatus).Distinct());
    }

    [Fact]
    public void The_last_kilometres_are_slow_and_stragglers_have_two_and_a_half_hours()
    {
        stage.LayRoad(60, 0, (60, PointTypes.Summit3));
        var race = stage.StartRoad(speed: 20);
        stage.Place(50_000, 49_000, 48_999, 48_998, 4, 3, 2);
        // At strength 10 full effort gives about 1.4 m/s, so 60 kilometres would take some 43,000
        // seconds, far beyond the limit.
        Array.ForEach(Codes[4..], code => Array.Fill(stage[code].MultAtributos, 10));
        stage.WaitUntil(() => race.Last10k);
        // The speed asked for was 20. It is held at 5 until the winner has been on the board for a
        // while, and changes of strategy are refused.
        Assert.Equal(5, race._raceCurrentSpeed);
        Assert.InRange(stage[1901].Position, 50_300, 50_550);
        Assert.False(race.CambiarEstrategia(19, "0!0!0!0", "0!0!0!0!0!0!0!0!0!0!0!0"));

        stage.WaitUntil(() => race.firstFinished);
        stage.Wait(13);
        Assert.Equal(("1901", 5), (race.winStatus, race._raceCurrentSpeed));
        stage.Wait(2);
        Assert.Equal(("-1", 20), (race.winStatus, race._raceCurrentSpeed));

        // Each entry is code, time, mountain points and points for the place. The three of one
        // group share 1435. The limit is 1295 + 9000 = 10295, and those outside it get that limit
        // plus 10,000,000.
        Assert.Equal(
            "1901-1295-2-30!1902-1435-1-25!1903-1435-0-22!1904-1435-0-19!2001-10010295-0-0!2002-10010295-0-0!2003-10010295-0-0",
            stage.Sent("InsertarClasificacion", "Clasificacion"));
    }

    /// <summary>
    /// The limit cuts riders only once more than half are in: with 4 of 7 ahead the other three are
    /// out, with 3 of 7 or 1 of 2 everybody finishes.
    /// </summary>
    [Theory]
    [InlineData(7, 4, 4)]
    [InlineData(7, 3, 7)]
    [InlineData(2, 1, 2)]
    [InlineData(1, 0, 1)]
    public void Half_of_the_field_is_never_too_late_however_spent_and_steep_the_road(int starters, int ahead, int finishers)
    {
        stage.LayRoad(60, slope: 20);
        stage.Enter([.. Codes[..starters].Select(code => Entrant(code) with { Condicion = 0 })]);
        var race = stage.StartRoad(speed: 20);
        stage.Place([.. Codes[..starters].Select((_, place) => place < ahead ? 59_900f - place : 40_000 - place)]);
        stage.WaitUntil(() => race.done);

        Assert.Equal(finishers, race.cyclistClas.Count(rider => rider.HasFinished));
    }

    [Fact]
    public void Nobody_finishes_twice_when_groups_overtake_each_other_on_the_line()
    {
        var race = stage.StartRoad(speed: 5);
        stage.Place(59_980, 59_960, 59_959, 59_000, 58_999, 58_998, 58_997);
        race.CyclistAvailableToTirar(2001, 90);
        // This tick forms the groups before two speeds are set by hand. At speed 5 a tick is five
        // race seconds, so 20 m/s is enough to carry 1902 past the standing 1901 and over the
        // line.
        stage.Wait();
        (stage[1901].Speed, stage[1902].Speed) = (0, 20);
        stage.WaitUntil(() => race.done);

        Assert.Equal([1902, 1903, 1901, 2001, 1904, 2002, 2003], race.cyclistClas.Select(rider => rider.Codigo));
    }

    [Fact]
    public void Nobody_moves_without_a_speed_and_a_pause_holds_only_the_servers_clock()
    {
        var race = stage.StartRoad(speed: 0);
        stage.Wait(3);
        Assert.Equal((0, 3), (stage[1901].Position, race.remoteTime));

        Assert.Equal((true, true, false), (race.Press("Button_Pause"), race.Press("Button_200X"), race.Press("Button_2X")));
        stage.Wait(2);
        // Two ticks at 200 make 400 race seconds. The pause has stopped remoteTime at 3, while
        // denbora counts on to 5.
        Assert.Equal((400, 3, 5), (stage[1901].TotalTime, race.remoteTime, race.denbora));
    }

    public void Dispose() => stage.Dispose();
}
