/*
 * Gives orders to seven riders in a running road stage and checks their states, efforts and places
 * after a set number of steps. A test calls Ride, or StartRoad and Place, to put the riders on the
 * road, then calls the race's methods or adds to a rider's acciones, and lets time pass with
 * stage.Wait. States turns the result into one line, in the order of Codes. Draws that decide an
 * outcome are pinned with Dice.Fix, which has to come before the step that makes them.
 */
using Musette.Game.Online;
using Musette.Game.Race;
using static Musette.Tests.Online.ScriptedStage;

namespace Musette.Tests.Online;

/// <summary>Orders, attacks and changes of strategy in an online road stage.</summary>
public sealed class RoadOrderTests : IDisposable
{
    /// <summary>
    /// One place for each of the twelve helper roles; 0 names nobody.
    /// </summary>
    const string NoHelpers = "0!0!0!0!0!0!0!0!0!0!0!0";

    /// <summary>
    /// The place in this list is the place in States. 19 and 20 are managers' teams; 101 and 102
    /// ride for team 1 and 201 for team 2, which the computer runs.
    /// </summary>
    static readonly int[] Codes = [1901, 1902, 1903, 2001, 101, 102, 201];

    readonly ScriptedStage stage = new(100, Codes);

    /// <summary>
    /// The numbers are values of Order: those from which the order is taken, then the one it leads
    /// to. With null the rider keeps the state he had.
    /// </summary>
    [Theory]
    [InlineData("pull", "0 6 7 8 9", 6)]
    [InlineData("echelon", "0 6 7 10 13", 8)]
    [InlineData("escape", "0 6 7 8 9 13", 10)]
    [InlineData("hold minutes", "0 6 7 8 9 10", 13)]
    [InlineData("hold", "0 6 7 8 9 10", 13)]
    [InlineData("answer", "3 6 8 13", 4)]
    [InlineData("cancel", "0 1 3 4 6 7 8 9 10 11 12 13 14", 0)]
    [InlineData("limit", "0 1 2 3 4 5 6 7 8 9 10 11 12 13 14", null)]
    [InlineData("escape anyhow", "0 1 2 3 4 5 6 7 8 9 10 11 12 13 14", 10)]
    [InlineData("attack", "0 6 8 13", 1)]
    public void Each_order_is_taken_from_certain_states_only(string order, string from, int? to)
    {
        var race = Ride(900);
        var rider = stage[1902];
        bool Give(int code) => order switch
        {
            "pull" => race.CyclistAvailableToTirar(code, 90),
            "echelon" => race.CyclistAvailableToAbanico(code),
            "escape" => race.CyclistAvailableToEscapadas(code),
            "hold minutes" => race.CyclistAvailableToMantenerOrden(race.cyclistStatus.FindIndex(it => it.Codigo == code), 3),
            "hold" => race.CyclistAvailableToMantener(code),
            "answer" => race.CyclistAvailableToAnswer(code),
            "cancel" => race.CyclistCancel(code),
            "limit" => race.CyclistEsfuerzoMax(code, 80),
            "attack" => race.CyclistAvailableToEscape(code, 19, false, false),
            _ => race.CyclistEscapadas(code),
        };

        foreach (var state in Enum.GetValues<Order>())
        {
            rider.OrderStatus = state;
            var takes = from.Split(' ').Contains($"{(int)state}");
            // The state stands on both sides only so that a failure shows which one went wrong.
            Assert.Equal((state, takes, takes ? (Order?)to ?? state : state), (state, Give(1902), rider.OrderStatus));
        }
        Assert.False(Give(1999));

        (rider.OrderStatus, rider.Condicion) = (Order.Pull, 0);
        // Every order in the table can be taken from Pull, so the refusal comes from the empty
        // condition alone. Only cancelling still works; any other order leaves him exhausted.
        Assert.Equal(order == "cancel" ? (true, Order.None) : (false, Order.Exhausted), (Give(1902), rider.OrderStatus));
    }

    [Fact]
    public void Orders_set_efforts_and_mind_their_conditions()
    {
        var race = Ride(900);
        race.CyclistAvailableToTirar(1901, 120);
        race.CyclistEsfuerzoMax(1901, 80);
        race.CyclistAvailableToAbanico(1902);
        race.CyclistEsfuerzoMax(1903, 80);
        // The limit does not go below the effort of the pull: 1901 pulls at 1.2, so asking for 80
        // leaves 1.2. For 1903, at 0.7, the same call gives 0.8.
        Assert.Equal([(1.2f, 1.2f), (1, 0.99f), (0.7f, 0.8f)],
            Codes[..3].Select(it => (stage[it].EsfuerzoTirar, stage[it].EsfuerzoMaximo)));

        // He is pulling, a state from which 1902 could hold, but he rides alone in front.
        Assert.False(race.CyclistAvailableToMantener(1901));
        stage[1902].Explosividad = 39.9f;
        Assert.False(race.CyclistAvailableToAnswer(1902));
    }

    [Fact]
    public void All_orders_of_a_kilometre_fire_in_one_step()
    {
        Ride(900);
        stage[1902].acciones.AddRange(
        [
            new() { Orden = 8 }, new() { Orden = 0 }, new() { Orden = 4 }, new() { Orden = 10, ParametroOrden = "1" },
            new() { Orden = 6, ParametroOrden = "85" }, new() { Orden = 0, KmInicio = 1 },
        ]);
        stage[1901].acciones.Add(new() { Orden = 10, ParametroOrden = "1" });
        stage.Wait();

        Assert.Equal((Order.Escape, Order.Pull, 0.85f), (stage[1901].OrderStatus, stage[1902].OrderStatus, stage[1902].EsfuerzoTirar));
        // Order 4 waits on, and the last stop is not due before kilometre 1. The others are used
        // up in the same step, and the pull at 85 is what remains.
        Assert.Equal([4, 0], stage[1902].acciones.Select(order => order.Orden));
    }

    /// <summary>
    /// The chase needs three riders of one manager ahead and a gap of more than 300 seconds; the
    /// rows with 2 riders or 300 seconds call nobody. The pinned quota limits the chasers, and of a
    /// quota of 10 only the two who are free can go.
    /// </summary>
    [Theory]
    [InlineData(3, 301, 79, 10, 0.89f, 2)]
    [InlineData(3, 301, 80, 1, 0.99f, 1)]
    [InlineData(3, 300, 79, 10, 0.89f, 0)]
    [InlineData(2, 301, 79, 10, 0.89f, 0)]
    public void The_computer_chases_three_of_one_manager_who_are_far_ahead(int away, int gap, int km, int quota, float effort, int chasers)
    {
        // All ride at 7.84 m/s.
        var race = stage.StartRoad();
        // The gap in seconds becomes metres at the common speed: 301 × 7.84 is about 2360 m. The
        // one metre between neighbours keeps each part together.
        stage.Place([.. Codes.Select((_, place) => 76_000 - place - (place < away ? 0 : gap * 7.84f))]);
        stage[1901].acciones.Add(new() { Orden = 10, KmInicio = km, ParametroOrden = "0" });
        stage[101].OrderStatus = Order.Exhausted;
        stage.Dice.Fix(0, 10, quota);
        // The order of 1901 serves as a signal: once it is gone he has reached that kilometre.
        stage.WaitUntil(() => stage[1901].acciones.Count == 0);

        Assert.Equal(gap, race.groupData[1].TiempoGrupoLiderSecs);
        Assert.Equal(new[] { (102, effort), (201, effort) }[..chasers],
            race.cyclistStatus.Where(rider => rider.OrderStatus == Order.Pull).Select(rider => (rider.Codigo, rider.EsfuerzoTirar)));

        // He is put into the front group by hand; after the call for 1901 his chase is over.
        stage[102].Group = 1;
        race.CyclistAvailableToAnswer(1901);
        Assert.Equal(Order.None, stage[102].OrderStatus);
    }

    [Fact]
    public void An_attack_slows_the_race_warns_the_group_and_takes_along_who_answers()
    {
        var race = Ride();
        race.changeServerSpeed(20);
        Array.Fill(stage[102].MultAtributos, 60);
        (stage[1903].OrderStatus, stage[102].OrderStatus, stage[201].Explosividad) = (Order.Pull, Order.Escape, 40);

        Assert.True(race.CyclistAvailableToEscape(1901, 19, false, false));
        Assert.True(race.CyclistAvailableToAnswer(2001));
        // The attack costs one token of ten and slows the race to 1. Free riders are warned with
        // 3, while the puller goes from 6 to 7 and the escaper from 10 to 11, so that they can
        // return to their orders later. 201, with Explosividad 40, is not warned.
        Assert.Equal(("1 3 7 4 3 11 0", 1, 9), (States(), race._raceCurrentSpeed, race.ataquesPorUsuario[0].UsedTokens));

        stage.Wait(5);
        Assert.Equal(("2 0 6 5 0 12 0", 50), (States(), stage[2001].Explosividad));
        Assert.Equal([15.263, 15.263, 12.463], new[] { 1901, 2001, 102 }.Select(code => Math.Round(stage[code].Speed + 0.0002, 3)));
        Assert.Equal(stage[1903].Position + 10, stage[1901].Position);

        // With the five steps above this makes 19; the attack ends on the 20th, when the speed
        // returns to 20 and the attacker pulls on at 0.9.
        stage.Wait(14);
        Assert.Equal(1, race._raceCurrentSpeed);
        stage.Wait();
        Assert.Equal(("6 0 6 0 0 10 0", 20, 0.9f), (States(), race._raceCurrentSpeed, stage[1901].EsfuerzoTirar));
    }

    [Theory]
    [InlineData(33, "2 0 0 0 0 0 0")]
    [InlineData(34, "2 5 5 0 0 0 0")]
    public void The_more_of_a_team_want_to_go_the_better_they_must_be_placed(int draw, string states)
    {
        stage.Enter([.. Codes.Select(code => Entrant(code) with { Colocacion = 60, Ambicion = 20 })]);
        var race = Ride();
        race.CyclistAvailableToEscape(1901, 19, false, false);
        race.CyclistAvailableToAnswer(1902);
        race.CyclistAvailableToAnswer(1903);
        // The two draws lie on either side of the limit for two men of one team who answer: at 33
        // both stay, at 34 both go.
        stage.Dice.Fix(0, 100, draw);
        stage.Wait(5);
        Assert.Equal(states, States());

        stage.Wait(15);
        Assert.Equal((1, 2), (stage[1901].Group, stage[2001].Group));
        Assert.InRange(stage[1901].Position - stage[2001].Position, 200, 300);
    }

    [Fact]
    public void A_refused_attack_leaves_no_trace_and_the_computer_needs_no_tokens()
    {
        var race = Ride();
        race.changeServerSpeed(20);
        // UsedTokens counts what is left, not what is spent: an attack takes it from 10 to 9, and
        // at 0 the manager is refused.
        race.ataquesPorUsuario[1].UsedTokens = 0;
        stage[1902].Explosividad = 49.9f;

        // Refused in turn for having no token, for a rider of another team, for Explosividad under
        // 50, and for a strategy attack without an attack order in his list.
        Assert.False(race.CyclistAvailableToEscape(2001, 20, false, false));
        Assert.False(race.CyclistAvailableToEscape(2001, 19, false, false));
        Assert.False(race.CyclistAvailableToEscape(1902, 19, false, false));
        Assert.False(race.CyclistAvailableToEscape(1901, 19, estrategia: true, false));
        Assert.Equal(("0 0 0 0 0 0 0", 20, 10), (States(), race._raceCurrentSpeed, race.ataquesPorUsuario[0].UsedTokens));
        Assert.True(race.CyclistAvailableToEscape(101, 1, false, false));
    }

    /// <summary>
    /// The first number is the attempts left. An attack takes 3 to 2 and drops the last part of the
    /// text; from 1 the order goes altogether, and he pulls at 0.8 instead of 0.9.
    /// </summary>
    [Theory]
    [InlineData("3!x!y", "2!x", 0.9f)]
    [InlineData("1!x", null, 0.8f)]
    public void An_attack_order_counts_its_attempts_and_after_the_last_he_pulls_on(string attempts, string? left, float effort)
    {
        var race = Ride(1500, 1500);
        stage[1901].acciones.Add(new() { Orden = 1, KmInicio = 0, KmFin = 2, ParametroOrden = attempts });
        stage[1901].Condicion = 90;
        Assert.True(race.CyclistAvailableToEscape(1901, 19, estrategia: true, tirarDespues: true));
        stage.Wait(20);

        Assert.Equal((left, effort), (stage[1901].acciones.SingleOrDefault()?.ParametroOrden, stage[1901].EsfuerzoTirar));
    }

    [Fact]
    public void A_late_attack_rouses_the_computers_riders_but_revives_nobody()
    {
        // Just past 60 of the 100 kilometres, where an attack also moves the computer's riders:
        // 102 attacks and 201 pulls. 101 is exhausted and stays so.
        var race = Ride([.. Codes.Select(_ => 60_001)]);
        stage[101].OrderStatus = Order.Exhausted;
        stage.Dice.Fix(0, 9, 1);
        stage.Dice.Fix(0, 1, 0);
        race.CyclistAvailableToEscape(1901, 19, false, false);

        Assert.Equal("1 3 3 3 100 1 6", States());
    }

    [Fact]
    public void An_attacker_who_falls_is_left_behind_and_rides_on_when_he_is_up()
    {
        stage.Dice.Fix(-15, 9, 0);
        var race = Ride(5000);
        race.CyclistAvailableToEscape(1901, 19, false, false);
        stage.Wait(8);
        // Order 300 makes him fall in the next step; a manager's own orders of that kind are
        // dropped when the stage is read.
        stage[1901].acciones.Add(new() { Orden = 300, KmInicio = 5 });
        stage.Wait();
        var where = stage[1901].Position;
        stage.Wait(20);
        Assert.Equal((Order.Fallen, where), (stage[1901].OrderStatus, stage[1901].Position));
        Assert.InRange(where, 5050, 5200);

        // In all 45 steps after the fall he must be moving again; after 20 he still lay where he
        // fell.
        stage.Wait(25);
        Assert.True(stage[1901].Position > where);
    }

    [Fact]
    public void A_manager_changes_his_strategy_once_and_only_for_his_own_riders()
    {
        var race = Ride();
        stage[1903].DisputarEtapa = stage[2001].LanzarSprint = true;
        // A part that is no number refuses the whole change, so 1901, who is named before it, is
        // not marked either.
        Assert.False(race.CambiarEstrategia(19, "1901!0!x!0", NoHelpers));
        Assert.False(race.CambiarEstrategia(19, "1901!0!0!0", "ERASE"));
        Assert.False(race.CambiarEstrategia(21, "0!0!0!0", NoHelpers));
        // The empty part between the dashes makes the answer false, yet 21 and 22 are both added.
        Assert.False(race.CreateUsers("21--22"));
        Assert.Equal([19, 20, 21, 22], race.ataquesPorUsuario.Select(user => user.Codigo));
        Assert.False(stage[1901].DisputarGeneral);

        Assert.True(race.CambiarEstrategia(19, "1901!1901!1902!1903", "1902!0!1903!1902!101!0!0!2001!0!0!1903!0"));
        // 1902 rides for the stage and is not marked as a helper too, though he is named twice.
        // 1903 loses his old stage flag. 101 and 2001 belong to others: the one gets nothing and
        // the other keeps the flag set above.
        Assert.Equal(["G", "E", "PL", "L", "", "", ""], Codes.Select(code => stage[code]).Select(it =>
            $"{(it.DisputarGeneral ? "G" : "")}{(it.DisputarEtapa ? "E" : "")}"
            + $"{(it.ProtegerLider ? "P" : "")}{(it.LanzarSprint ? "L" : "")}"));
        Assert.Equal((19, 1902, 1903), race.estrategiaData.Select(it => (it.CodigoEquipo, it.DisputarEtapa, it.LanzarSprint3)).Last());
        Assert.False(race.CambiarEstrategia(19, "0!0!0!0", NoHelpers));

        race.cyclistStatus.ForEach(rider => rider.acciones.Add(new()));
        // Erasing is still allowed after the one change is spent, and empties the orders of team
        // 19 only.
        Assert.True(race.CambiarEstrategia(19, "ERASE", ""));
        Assert.Equal([0, 0, 0, 1, 1, 1, 1], Codes.Select(code => stage[code].acciones.Count));
    }

    public void Dispose() => stage.Dispose();

    string States() => string.Join(' ', Codes.Select(code => (int)stage[code].OrderStatus));

    /// <summary>One step into the stage, with the first riders at those metres and the others at the start.</summary>
    RaceInstance Ride(params int[] ahead)
    {
        var race = stage.StartRoad();
        stage.Place([.. ahead.Select(metres => (float)metres)]);
        stage.Wait();
        return race;
    }
}
