/*
 * Runs an App against a small HTTP server on the loopback interface, so that a test can drive a
 * stage runner second by second. The test adjusts the replies, then reads a road or a time trial,
 * which adds the runner to the app and waits until it has loaded; after that it changes the riders
 * directly and lets time pass. The server answers on a thread of its own, one connection after
 * another, and notes each request with the app's clock. FixedDice takes the place of chance, so
 * that results can be worked out beforehand.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Text.Json;
using Musette.Game.Online;

namespace Musette.Tests.Online;

/// <summary>Stage 2-5-31-4 on a race service that answers with what the test has typed. It shares nothing with the stand-in.</summary>
sealed class ScriptedStage : IDisposable
{
    public const string Road = "ObtenerInformacionCarreraCompleta", Multipliers = "ObtenerMultiplicadorGeneralEquipos";
    public const string Earlier = "CargarClasificacionCarreraActual", ManagersOrders = "AccionesCarreraEquipos";

    /// <summary>
    /// Port 0 lets the system choose a free one, so test classes can run side by side.
    /// </summary>
    readonly TcpListener server = new(IPAddress.Loopback, 0);
    /// <summary>
    /// Filled by the server's thread and read by the test's, hence the concurrent queue.
    /// </summary>
    readonly ConcurrentQueue<(double Time, string Address)> received = [];
    readonly Scratch folder = new();
    readonly App app;

    /// <param name="riders">Their codes. Rider 1901 is in team 19, rider 302 in team 3.</param>
    public ScriptedStage(float km, params int[] riders)
    {
        app = new(new(folder.Path, folder.Path), Log, new(0), new TestDevice());
        // A failure inside a runner is thrown on, so that it ends the test instead of only being
        // reported.
        app.Failed += failure => throw new InvalidOperationException("A runner threw.", failure);
        Replies["GetCyclists"] = Records(riders.Select(Entrant));
        Replies["GetRaceInfo"] = Records([new { Categoria = 1, Tipo = 7, PerfilesPorEtapa = "4521" }]);
        Replies[Multipliers] = """{"d":""}""";
        LayRoad(km);
        server.Start();
        new Thread(Serve) { IsBackground = true }.Start();
    }

    /// <summary>By the request's name. Null is answered with status 500, one that is not here with an empty list.</summary>
    public Dictionary<string, string?> Replies { get; } = [];

    public MemoryLog Log { get; } = new();
    public FixedDice Dice { get; } = new();
    public StageRunner Runner { get; private set; } = null!;

    /// <summary>Paths and queries, as they were sent.</summary>
    public List<string> Addresses => [.. received.Select(request => request.Address)];

    /// <summary>
    /// Built on each use and not in a field, because the endpoint has its real port only after the
    /// server has started.
    /// </summary>
    RaceService Service => new(At("main"), At("alt"), StageName.Parse("2-5-31-4")!.Value);

    public CyclistStatus this[int code] => Runner.cyclistStatus.Single(rider => rider.Codigo == code);

    /// <summary>
    /// Serialized twice: the service wraps its records as JSON text inside the property d.
    /// </summary>
    public static string Records(IEnumerable<object> records) => JsonSerializer.Serialize(new { d = JsonSerializer.Serialize(records) });

    public static CyclistData Entrant(int code) => new()
    {
        Codigo = code, Equipo = code / 100, Apellido = $"Etxe{code}", Condicion = 100, Forma = "100", Fatiga = "0", Moral = 100,
        Llano = 80, Contrareloj = 80, AltaMontana = 80, MediaMontana = 80, Descenso = 80, Resistencia = 80, Explosividad = 80,
    };

    public void Enter(params CyclistData[] riders) => Replies["GetCyclists"] = Records(riders);

    /// <summary>
    /// One point every half kilometre, the last cut to the length: 2.3 km gives 0, 0.5, 1, 1.5, 2
    /// and 2.3. A type is matched by exact equality, so a point at any other kilometre would be
    /// dropped silently. Call it before reading the road.
    /// </summary>
    public void LayRoad(float km, int slope = 0, params (float Km, int Type)[] points) => Replies[Road] = Records(
        Enumerable.Range(0, (int)MathF.Ceiling(km * 2) + 1).Select(index => Math.Min(index / 2f, km)).Select(at =>
            new { KM = at, Pendiente = slope, TipoPunto = points.FirstOrDefault(point => point.Km == at).Type }));

    public RaceInstance ReadRoad() => Read(new RaceInstance(Service, Dice));

    public ContrarrelojInstance ReadTimeTrial() => Read(new ContrarrelojInstance(Service, Dice));

    /// <summary>Started, with every strength at 80: an easy ride on the flat is 7.84 m/s.</summary>
    public RaceInstance StartRoad(int speed = 1)
    {
        var race = ReadRoad();
        // The strengths worked out at loading are overwritten, so this must come after ReadRoad
        // and before the first step.
        race.cyclistStatus.ForEach(rider => Array.Fill(rider.MultAtributos, 80));
        race.CreateUsers("19-20");
        race.changeServerSpeed(speed);
        race.StartRace();
        return race;
    }

    /// <summary>Puts the riders of the list, from the first, at those metres, standing still.</summary>
    public void Place(params float[] metres)
    {
        // Zip stops at the shorter list, so riders without a figure stay where they are.
        foreach (var (rider, position) in Runner.cyclistStatus.Zip(metres))
        {
            rider.Position = rider.OldPosition = position;
            rider.Speed = 0;
        }
    }

    public void Wait(int seconds = 1)
    {
        for (var second = 0; second < seconds; second++)
        {
            app.Frame(1);
            // The next frame must find the replies already there, or results would depend on the
            // network's timing.
            app.Web.AwaitReplies();
        }
    }

    public void WaitUntil(Func<bool> happened)
    {
        // The condition is tested before the first frame, so nothing moves if it already holds.
        for (var second = 0; !happened(); second++)
        {
            Assert.True(second < 20_000, "It never happened.");
            Wait();
        }
    }

    public double TimeOf(string name) => received.Single(request => request.Address.Contains($"/{name}?")).Time;

    /// <summary>Once the result is uploaded: that value of that request.</summary>
    public string Sent(string name, string key)
    {
        WaitUntil(() => Runner.status == StageRunner.Uploaded);
        // The slash and question mark make the name match as a whole, and Single also fails when
        // the request was sent twice. ParseQueryString undoes the URL encoding.
        return System.Web.HttpUtility.ParseQueryString(Addresses.Single(address => address.Contains($"/{name}?")).Split('?')[1])[key]!;
    }

    public void Dispose()
    {
        app.Dispose();
        // Closing the listener makes the waiting AcceptTcpClient throw, which ends the server's
        // thread.
        server.Dispose();
        folder.Dispose();
    }

    Service At(string path) => Game.Online.Service.At($"http://{server.LocalEndpoint}/{path}/")!;

    T Read<T>(T runner) where T : StageRunner
    {
        Runner = app.Root.Add(runner);
        WaitUntil(() => runner.State != RunnerState.Loading);
        return runner;
    }

    void Serve()
    {
        try
        {
            while (true)
            {
                using var client = server.AcceptTcpClient();
                using var reader = new StreamReader(client.GetStream());
                var address = reader.ReadLine()!.Split(' ')[1];
                while (reader.ReadLine() is { Length: > 0 }) { }
                received.Enqueue((app.Clock.Time, address));
                // An address such as /main/GetCyclists?Codigo=1 splits into an empty part, main,
                // GetCyclists and the query. The default stands in only for a missing key; a
                // stored null stays null and becomes status 500.
                var reply = Replies.GetValueOrDefault(address.Split('/', '?')[2], """{"d":"[]"}""");
                var status = reply is null ? "500 Broken" : "200 OK";
                // No length is sent: closing the connection marks the end of the reply.
                client.GetStream().Write(Encoding.UTF8.GetBytes($"HTTP/1.1 {status}\r\nConnection: close\r\n\r\n{reply}"));
            }
        }
        catch (Exception closed) when (closed is SocketException or InvalidOperationException or IOException)
        {
            // The test is over.
        }
    }
}

/// <summary>Throws the highest, at which nobody falls and nothing is planned, but where a test has fixed the throw of a range.</summary>
sealed class FixedDice() : Dice(0)
{
    readonly Dictionary<int, int> throws = [];

    /// <summary>
    /// Throws are kept by the size of the range, as an offset from its lowest: -15 to 9 with 2
    /// becomes 17 of 25. Ranges of equal size therefore share one throw.
    /// </summary>
    public void Fix(int lowest, int highest, int value) => throws[highest - lowest + 1] = value - lowest;

    public override int Below(int bound) => throws.GetValueOrDefault(bound, bound - 1);

    public override float Fraction() => 0;
}
