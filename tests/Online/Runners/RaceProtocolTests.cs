/*
 * Plays the server to the stage runners and checks both sides of the talk: how replies become
 * riders, roads and orders, and which addresses are asked for, in what order and after what pause.
 * ScriptedStage answers each request by its name from Replies and keeps the addresses in
 * Addresses, so a test changes its replies first, then reads the stage, and only then starts or
 * ends it. The road and time trial tests use the hand-typed texts of TypeReplies; the others
 * change one reply or entrant at most points of interest. xUnit makes a new object, and so a new
 * stage, for each test case.
 */
using Musette.Game.Online;
using Musette.Game.Race;
using static Musette.Tests.Online.ScriptedStage;

namespace Musette.Tests.Online;

/// <summary>What the runners send and understand, letter for letter.</summary>
public sealed class RaceProtocolTests : IDisposable
{
    /// <summary>
    /// The quotes carry backslashes because this text goes inside a JSON string that itself holds
    /// JSON. Regularidad to Combatividad run from 61 to 73 without a repeat, so abilities that
    /// change places alter the expected strengths.
    /// </summary>
    const string Abilities = """
        \"Moral\":80,\"Regularidad\":61.0,\"Resistencia\":62,\"Recuperacion\":63,\"MediaMontana\":64,\"Llano\":65,\"Contrareloj\":66,
        \"AltaMontana\":67,\"Colocacion\":68,\"Paves\":69,\"Descenso\":70,\"Sprint\":71,\"Explosividad\":72,\"Combatividad\":73,
        \"PropLesion\":4,\"PropCaidas\":5,\"Ambicion\":20,\"isBot\":1,\"Media\":70,\"Especialidad\":1,\"Forma\":\"80!0\",\"Fatiga\":\"0!0\"
        """;

    readonly ScriptedStage stage = new(10, 1901, 1902, 101);

    [Fact]
    public void A_road_stage_is_read_and_closed_with_these_addresses()
    {
        TypeReplies();
        var race = stage.ReadRoad();

        var jon = stage[601];
        Assert.Equal(("Jon \"]", "Muñoz", true, 4, 1000), (jon.Nombre, jon.Apellido, jon.IsHuman, jon.PropLesion, race._raceDistance));
        // The day's factor 1.15 is 1.05 × 1.00 from the first entry of team 19, plus 0.1 for
        // morale; form 80 and tiredness 0 change nothing.
        AssertNear([69.6f, 68.4f, 58.6f, 65.6f, 64.9f, 65.2f, 65.2f], jon.MultAtributos.Select(strength => strength / 1.15f));
        AssertNear([67.8f, 70, 69.3f, 50.6f], [jon.MultMontana, jon.MultSprint, jon.MultLanzador, jon.ColocAmbicion]);
        // One helper field naming him is enough: ProtegerLider2 and LanzarSprint3 set the two
        // flags. The strategy's DisputarEtapa names 105, so his own stays false.
        Assert.Equal((true, true, true, false), (jon.DisputarGeneral, jon.ProtegerLider, jon.LanzarSprint, jon.DisputarEtapa));
        Assert.Equal((601, -1), (race.estrategiaData[0].PuntosMontaña, race.estrategiaData[0].PuntosReg));
        // The single order sent becomes two, the action and a stop at its last kilometre.
        Assert.Equal([(6, 20, 35, "90"), (0, 35, 35, "90")],
            jon.acciones.Select(it => (it.Orden, it.KmInicio, it.KmFin, it.ParametroOrden)));
        Assert.Equal([(0.5f, -3, "Alto")], race.puntosEspeciales.Select(point => (point.KM, point.Pendiente, point.NombrePunto)));

        race.StartRace();
        (jon.OrderStatus, jon.TotalTime, jon.PuntosMontana) = (Order.Finished, 980.4f, 6);
        race.cyclistClas.Add(jon);
        race.EndOfRace();
        // The second call must not send the results again; the list of addresses below would show
        // it.
        race.EndOfRace();
        stage.WaitUntil(() => race.State == RunnerState.Closed);

        // %21 is the escaped "!" between riders, so "%217" means the next rider is 7. The time
        // 980.4 is cut to 980, and 7, who has not finished, gets 10000000.
        const string Clas = "601-980-6-30%217-10000000-0-0";
        Assert.Equal(
        [
            "/main/GetCyclists?Codigo=31&Division=2&Grupo=5",
            "/main/BloqueoCiclistasCarrera?Ciclistas=&TipoBloqueo=1",
            "/main/ObtenerInformacionCarreraCompleta?CodigoCarrera=31&Etapa=4",
            "/main/GetRaceInfo?Codigo=31",
            "/main/ObtenerMultiplicadorGeneralEquipos?CodigoCarrera=31&TipoCarrera=1&Division=2&Grupo=5",
            "/main/CargarClasificacionCarreraActual?Division=2&Grupo=5&Carrera=31",
            "/main/ObtenerTodasEstrategiasDeCarrera?CodigoCarrera=31&Etapa=4&Grupo=5&Division=2",
            "/alt/AccionesCarreraEquipos?CodigoCarrera=31&Etapa=4&Division=2&Grupo=5",
            .. Writes(Clas, stageType: 1),
        ], stage.Addresses);
        // The road runner logs only some requests: here the riders, the managers' orders and four
        // of the seven writes. The time trial below logs all 13.
        Assert.Equal([0, 7, 8, 9, 12, 13], LoggedRequests());
    }

    [Fact]
    public void A_time_trial_is_read_and_closed_with_these_addresses()
    {
        TypeReplies();
        var trial = stage.ReadTimeTrial();

        AssertNear([69.2f, 67.8f, 66.3f, 65.2f, 66.8f, 66.7f], stage[601].MultAtributos.Select(strength => strength / 0.97f / 0.97f));
        // The strategy of team 19 names both, but 7 rides for team 18 and stays at 0.8.
        Assert.Equal((1, 0.8f), (stage[601].Esfuerzo, stage[7].Esfuerzo));
        trial.EndOfRace();
        stage.WaitUntil(() => trial.State == RunnerState.Closed);

        Assert.Equal(
        [
            "/main/GetCyclists?Codigo=31&Division=2&Grupo=5",
            "/main/BloqueoCiclistasCarrera?Ciclistas=&TipoBloqueo=1",
            "/main/ObtenerInformacionCarreraCompleta?CodigoCarrera=31&Etapa=4",
            "/main/GetRaceInfo?Codigo=31",
            "/main/CargarClasificacionCarreraActual?Division=2&Grupo=5&Carrera=31",
            "/main/ObtenerTodasEstrategiasContrarreloj?CodigoCarrera=31&Etapa=4&Grupo=5&Division=2",
            .. Writes("601-10000000-0-0%217-10000000-0-0", stageType: 2),
        ], stage.Addresses);
        Assert.Equal(Enumerable.Range(0, 13), LoggedRequests());
    }

    [Theory]
    [InlineData(60)]
    [InlineData(359)]
    public void The_closing_takes_its_time(int pause)
    {
        // Pins the draw between 60 and 359 that sets the pause before CalculoHitos; the two cases
        // are its ends.
        stage.Dice.Fix(60, 359, pause);
        var race = stage.StartRoad();
        race.EndOfRace();
        stage.WaitUntil(() => race.status == StageRunner.Uploaded);
        stage.Wait(2);
        Assert.Equal("-1", race.currentRaceStatus);
        stage.Wait();
        Assert.Equal("OVER", race.currentRaceStatus);

        stage.WaitUntil(() => race.State == RunnerState.Closed);
        // A reply is handed over a frame after it was asked for.
        Assert.Equal(1 + pause, stage.TimeOf("CalculoHitos") - stage.TimeOf("CerrarCarrera"));
        Assert.Equal(1 + 400, stage.TimeOf("CerrarCarreraTotal") - stage.TimeOf("MeteMorralla"));
    }

    [Fact]
    public void A_result_that_is_not_stored_is_logged_and_its_stage_stays_open()
    {
        stage.Replies["InsertarClasificacion"] = null;
        var race = stage.StartRoad();
        race.EndOfRace();
        // Longer than the longest closing, 359 + 400, so a later request would have been sent by
        // now.
        stage.Wait(1000);

        Assert.Equal((RunnerState.Failed, "-1"), (race.State, race.currentRaceStatus));
        Assert.Equal(["InsertarClasificacion: status 500"], race.Failures);
        // Eight requests read the stage and the ninth is the refused result. After it only the
        // riders are unlocked; CerrarCarrera is not sent.
        Assert.Equal(["/alt/BloqueoCiclistasCarrera?Ciclistas=1901%211902%21101%21&TipoBloqueo=0"], stage.Addresses[9..]);
        Assert.Contains(stage.Log.Lines, line => line.Contains("1901-10000000-0-0!1902-") && line.Contains("1901-100!1902-100"));
    }

    [Theory]
    [InlineData("GetCyclists", """{"d":"[]"}""")]
    [InlineData("GetCyclists", """{"d":[{"Codigo":1},{"Codigo":1}]}""")]
    [InlineData(Road, """{"d":[{"KM":0}]}""")]
    [InlineData(Road, """{"d":[{"KM":0},{"KM":1},{"KM":2}]}""")]
    [InlineData(Road, """{"d":[{"KM":0},{"KM":0.5},{"KM":9}]}""")]
    [InlineData("GetRaceInfo", """{"d":"[]"}""")]
    [InlineData("GetRaceInfo", """{"d":[{"PerfilesPorEtapa":"452"}]}""")]
    [InlineData(Multipliers, """{"d":"19!1!1!0!0$"}""")]
    [InlineData(Multipliers, """{"d":"19!1!one!0!0!1$"}""")]
    [InlineData(Multipliers, """{"d":"19!1!NaN!0!0!1$"}""")]
    [InlineData(Earlier, """{"d":[{"Clasificacion":"1901-late-0-0"}]}""")]
    [InlineData(Earlier, """{"d":[{"Clasificacion":"1901-10000000!1902-10000000!101-10000000"}]}""")]
    [InlineData(ManagersOrders, "<html>")]
    public void A_bad_reply_ends_the_reading_there(string name, string reply)
    {
        stage.Replies[name] = reply;
        var race = stage.ReadRoad();

        Assert.Equal(RunnerState.Failed, race.State);
        Assert.StartsWith($"{name}: ", race.Failures.Single());
        Assert.Throws<InvalidOperationException>(race.StartRace);
        // Ending a stage that failed to load must send nothing, so the bad request is still the
        // last address.
        race.EndOfRace();
        stage.Wait(5);
        Assert.Contains($"/{name}?", stage.Addresses[^1]);
    }

    /// <summary>
    /// An effort for order 6 is brought into 50 to 100: 120 becomes 100 and 0 becomes 50. Text that
    /// is no number, a negative value for 13, the unknown kind 300 or another team's number drops
    /// the order. Order 1 gets no stop after it.
    /// </summary>
    [Theory]
    [InlineData(19, 1, "", "1:")]
    [InlineData(19, 4, "x", "4:x 0:x")]
    [InlineData(19, 6, "120", "6:100 0:100")]
    [InlineData(19, 13, "3", "13:3 0:3")]
    [InlineData(20, 6, "90", "")]
    [InlineData(19, 300, "", "")]
    [InlineData(19, 6, "hard", "")]
    [InlineData(19, 6, "0", "6:50 0:50")]
    [InlineData(19, 13, "-1", "")]
    public void Only_sound_orders_for_the_teams_own_riders_are_taken(int team, int kind, string parameter, string taken)
    {
        var order = new AccionItem { CodigoEquipo = team, CodigoCiclista = 1901, Orden = kind, ParametroOrden = parameter };
        // The copy names a rider who is not in the stage; it must be passed over without failing
        // the reading.
        stage.Replies[ManagersOrders] = Records([order, order with { CodigoCiclista = 1999 }]);
        stage.ReadRoad();

        Assert.Equal(taken, string.Join(' ', stage[1901].acciones.Select(it => $"{it.Orden}:{it.ParametroOrden}")));
    }

    [Fact]
    public void A_second_reading_builds_the_stage_anew_and_locks_the_riders_of_the_first()
    {
        var race = stage.ReadRoad();
        stage.Enter(Entrant(1903));
        stage.LayRoad(40.2f);
        race.GetRaceCyclists();
        stage.WaitUntil(() => race.State == RunnerState.Loaded);

        // Index 9 is the second request of the second reading, after eight in the first. It names
        // the riders locked before, not 1903, who joins the list only afterwards.
        Assert.Equal("/main/BloqueoCiclistasCarrera?Ciclistas=1901%211902%21101%21&TipoBloqueo=1", stage.Addresses[9]);
        Assert.Equal((1903, "1901!1902!101!1903!"), (race.cyclistStatus.Single().Codigo, race.lockedCyclists));
        // Points lie half a kilometre apart: 0 to 40.0 makes 81, and the line at 40.2 is the 82nd.
        Assert.Equal((40_200, 82), (race._raceDistance, race.passingTimes.Length));
    }

    /// <summary>
    /// The factor multiplies team, form and tiredness, then adds for morale. Form 80 counts 1, 100
    /// counts 1.05 and 40 counts 0.9, but never less than 0.8; tiredness costs nothing up to 50,
    /// and 51 counts 0.99. So form 100 with tiredness 51 gives 1.05 × 0.99 + 0.1. Of several forms
    /// the day picks one: day 11 still has 80, day 12 has 40 and day 60 the last, 20.
    /// </summary>
    [Theory]
    [InlineData(null, 100, "0", "0", 0, 0.9f)]
    [InlineData("1!1!0!0", 80, "80", "50", 0, 1.1f)]
    [InlineData("1!1!0!0", 80, "100", "51", 0, 1.05f * 0.99f + 0.1f)]
    [InlineData("1,2!1!0!0", 80, "-1", "0", 0, 1.2f * 0.8f + 0.1f)]
    [InlineData("1,2!1!0!0", 80, "80", "90", 0, 1.2f * 0.8f + 0.1f)]
    [InlineData("0.75!2!0!0", 80, "80", "0", 0, 0.9f * 0.97f + 0.1f)]
    [InlineData("0.98!0.9!0!0", 80, "80", "0", 0, 0.98f * 0.9f + 0.1f)]
    [InlineData("1!1!3!1", 80, "80", "0", 0, 1.14f)]
    [InlineData("1!1!3!1", 100, "80", "0", 0, 1.15f)]
    [InlineData("1!1!0!0", 80, "80!40!20", "0", 11, 1.1f)]
    [InlineData("1!1!0!0", 80, "80!40!20", "0", 12, 1)]
    [InlineData("1!1!0!0", 80, "80!40!20", "0", 60, 0.95f)]
    public void Team_morale_form_and_tiredness_make_the_days_strength(
        string? team, int morale, string form, string tiredness, int day, float factor)
    {
        var entrant = Entrant(1901) with { Moral = morale, Forma = form, Fatiga = tiredness, Colocacion = 80 };
        var multipliers = RaceTexts.Multipliers(team is null ? "19!1!1!0!0!1" : $"19!{team}!1$");

        Assert.Equal(80 * factor, Starters.ForRoad(entrant, multipliers.FirstOrDefault(), day).MultAtributos[0], 0.01);
    }

    public void Dispose() => stage.Dispose();

    static void AssertNear(float[] expected, IEnumerable<float> actual) =>
        Assert.Equal(expected, actual, (one, other) => Math.Abs(one - other) < 0.01);

    static string[] Writes(string clas, int stageType) =>
    [
        $"/alt/InsertarClasificacion?Division=2&Grupo=5&Carrera=31&Etapa=4&Clasificacion={clas}",
        $"/alt/CalculoMejoras?Corredores=601-72&Division=2&Grupo=5&Carrera=31&Etapa=4&TipoEtapa={stageType}",
        "/alt/BloqueoCiclistasCarrera?Ciclistas=601%217%21&TipoBloqueo=0",
        "/alt/CerrarCarrera?Division=2&Grupo=5&Carrera=31&Etapa=4",
        $"/alt/CalculoHitos?Division=2&Grupo=5&CodigoCarrera=31&Etapa=4&ClasificacionEtapa={clas}",
        $"/alt/MeteMorralla?Division=2&Grupo=5&Carrera=31&Etapa=4&Clasificacion={clas}",
        "/alt/CerrarCarreraTotal?Division=2&Grupo=5&Carrera=31&Etapa=4",
    ];

    /// <summary>
    /// Gives the places, in sending order, of the addresses that end some line of the log.
    /// </summary>
    IEnumerable<int> LoggedRequests() =>
        from sent in stage.Addresses.Index()
        where stage.Log.Lines.Exists(line => line.EndsWith(sent.Item, StringComparison.Ordinal))
        select sent.Index;

    void TypeReplies()
    {
        // Puts the text into the string "d". Line breaks go, since JSON allows no raw ones inside
        // a string.
        void Type(string name, string text) => stage.Replies[name] = $$"""{"d":"{{text.ReplaceLineEndings("")}}"}""";

        Type("GetCyclists", $$"""
            [{\"Codigo\":601,\"Nombre\":\"Jon \\\"]\",\"Apellido\":\"Muñoz\",\"Condicion\":72.5,\"Equipo\":19,{{Abilities}}},
            {\"Codigo\":7,\"Equipo\":18,{{Abilities}}},{\"Codigo\":105,\"Equipo\":4,{{Abilities}}}]
            """);
        Type("BloqueoCiclistasCarrera", "OK");
        Type("ObtenerInformacionCarreraCompleta", """
            [{\"KM\":0.0,\"Pendiente\":0,\"TipoPunto\":1,\"NombrePunto\":\"Salida\",\"PasatakoZiklistak\":0},
            {\"KM\":0.5,\"Pendiente\":-3,\"TipoPunto\":6,\"NombrePunto\":\"Alto\"},{\"KM\":1.0,\"TipoPunto\":2}]
            """);
        Type("GetRaceInfo", """[{\"Categoria\":1,\"Tipo\":2,\"LMP\":0,\"PerfilesPorEtapa\":\"4521\"}]""");
        Type("ObtenerMultiplicadorGeneralEquipos", "2!0.9!1!1!1!1$ 19!1,05!1,00!0!0!1$19!2!2!0!0!1$");
        // Only stages before the fourth decide who is out. There 105 has 10000000 and is left out
        // of the results, while 7 with 9999999 rides on. The 10000000 of 601 in stage 4 and of 7
        // in stage 5 must not count.
        Type("CargarClasificacionCarreraActual", """
            [{\"Codigo\":1,\"Carrera\":31,\"Etapa\":1,\"Clasificacion\":\"601-14520-0-30!7-9999999-0-0!105-10000000-0-0!9-10014520-0-0\"},
            {\"Codigo\":2,\"Carrera\":31,\"Etapa\":4,\"Clasificacion\":\"601-10000000-0-0\"},
            {\"Codigo\":3,\"Carrera\":31,\"Etapa\":5,\"Clasificacion\":\"7-10000000-0-0\"}]
            """);
        Type("ObtenerTodasEstrategiasDeCarrera", """
            [{\"CodigoEquipo\":19,\"Codigo\":1,\"DisputarGeneral\":601,\"ProtegerLider1\":-1,\"ProtegerLider2\":601,\"DisputarEtapa\":105,
            \"LanzarSprint3\":601,\"PuntosMontaña\":601}]
            """);
        Type("ObtenerTodasEstrategiasContrarreloj", """[{\"CodigoEquipo\":19,\"Codigo\":1,\"DisputarContrarreloj\":\"601!07\"}]""");
        Type("AccionesCarreraEquipos", """
            [{\"CodigoEquipo\":19,\"CodigoOrden\":1,\"CodigoCiclista\":601,\"KmInicio\":20,\"KmFin\":35,\"Orden\":6,
            \"ParametroOrden\":\"90\",\"MaxIntentos\":1}]
            """);
    }
}
