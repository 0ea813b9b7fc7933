/*
 * Runs the stage host from start to end, either as a separate process or inside the test through
 * TestHost. TestServer answers its requests, records them by name and can be told through Spoil to
 * fail, stay silent, hang up or answer late. The tests then judge the host by its exit code, by
 * what it wrote to News and Trouble, and by the requests the server received. A stage is written
 * as division, group, race and stage, so 1-2-45-4 is stage 4 of race 45 in group 2.
 */
using System.Diagnostics;
using Musette.Game.Online;
using Musette.Game.Race;
using Musette.Host;
using Musette.StandIn;

namespace Musette.Tests.Host;

/// <summary>Whole online races against the stand-in. Race 45 has twelve stages, the fourth a time trial.</summary>
public sealed class HostTests : IDisposable
{
    const string Upload = "InsertarClasificacion";

    /// <summary>
    /// The last folder of the test's own output names the build configuration, so the program that
    /// runs was built the same way as the tests.
    /// </summary>
    static readonly string Program = Path.Combine(
        Repository.Root, "artifacts", "bin", "Host", new DirectoryInfo(AppContext.BaseDirectory).Name, "Musette.Host.dll");

    readonly TestServer server = new();

    [Fact]
    public async Task The_program_rides_a_race_with_a_time_trial_again_and_only_who_abandoned_before_stays_out()
    {
        (int Stage, int Rider)[] abandoned = [(1, 541), (3, 542), (4, 543), (5, 544)];
        foreach (var (stage, rider) in abandoned)
        {
            await TestServer.Browser.GetStringAsync(
                $"{server.AltBase}{Upload}?Division=1&Grupo=1&Carrera=45&Etapa={stage}&Clasificacion=1-9000-0-0!{rider}-10004000-0-0");
        }
        string[] arguments = [Program, .. TestHost.Arguments(server), "1-1-45-5", "1-1-45-3", "1-1-45-4"];
        using var host = Process.Start(new ProcessStartInfo("dotnet", arguments)
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
        })!;
        // Reading to the end comes before waiting for the exit; the other way round, a full pipe
        // would block the program and the wait would never end.
        var news = await host.StandardOutput.ReadToEndAsync();
        await host.WaitForExitAsync();

        Assert.Equal(0, host.ExitCode);
        Assert.Contains("1-1-45-4  time trial of", news);
        Assert.Equal(3, news.Split('\n').Count(line => line.StartsWith("    10  ", StringComparison.Ordinal)));
        // The first four uploads are the ones sent above, so they are skipped.
        Assert.All(server.Named(Upload)[abandoned.Length..], upload => Assert.Equal([542, 543, 544],
            Entries(upload).Select(entry => entry[0]).Where(rider => rider is >= 541 and <= 544).Order()));
        Assert.Equal(["3", "4", "5"], server.Named("CerrarCarreraTotal").Select(request => request["Etapa"]).Order());
    }

    [Theory]
    [InlineData("0>/dev/null >/dev/null")]
    [InlineData(">/dev/full 2>/dev/null")]
    [InlineData("--log /dev/full >/dev/full 2>&1")]
    public void The_program_ends_its_stages_though_it_can_neither_read_nor_write(string redirections)
    {
        Assert.SkipUnless(File.Exists("/dev/full"), "Needs a device that is always full.");
        // The shell takes the program as `$0` and the rest as `$@`, which spares the arguments any
        // quoting. `exec` replaces the shell with the program, so Kill and the exit code concern
        // the program itself.
        string[] arguments = ["-c", $"exec dotnet \"$0\" \"$@\" {redirections}", Program, .. TestHost.Arguments(server), "1-1-45-4"];
        using var host = Process.Start("sh", arguments);
        if (!host.WaitForExit(TimeSpan.FromMinutes(1)))
            host.Kill();
        host.WaitForExit();

        Assert.Equal((0, 1), (host.ExitCode, server.Named("CerrarCarreraTotal").Count));
    }

    [Fact]
    public void Every_delivered_stage_lists_each_starter_once_with_times_that_never_fall()
    {
        using var world = new TestStore();
        var stages = world.Rows<(int Code, int Stages)>("SELECT RaceCode, Stages FROM Races")
            .SelectMany(race => TestHost.Stages(race.Code, race.Stages)).ToList();
        using var host = new TestHost(server, stages);
        Assert.Equal((0, ""), (host.Host.Run(), $"{host.Trouble}"));

        Assert.Equal(stages.Count, server.Named(Upload).Count);
        foreach (var race in server.Named(Upload).GroupBy(upload => upload["Carrera"]))
        {
            // Twenty teams of eight riders make 160 starters. The codes leave gaps: the first
            // rider of the nineteenth team is 18 * 30 + 1 = 541.
            List<int> starters = [.. from team in Enumerable.Range(0, 20) from rider in Enumerable.Range(1, 8) select team * 30 + rider];
            foreach (var entries in race.Select(Entries))
            {
                Assert.Equal(starters, entries.Select(entry => entry[0]).Order());
                // Finishers come first in an upload; those who gave up have a time of at least
                // NotFinishedSeconds.
                var finishers = entries.TakeWhile(entry => entry[1] < RaceTexts.NotFinishedSeconds).ToList();
                // Equal to its own sorted copy means that the times never fall, while ties stay
                // allowed.
                Assert.Equal(finishers.Select(entry => entry[1]).Order(), finishers.Select(entry => entry[1]));
                Assert.InRange(finishers.Count, starters.Count - 10, starters.Count);
                // Those who finished are the starters of the race's next stage, so the uploads
                // have to be read in the order they arrived.
                starters = [.. finishers.Select(entry => entry[0]).Order()];
            }
        }
    }

    [Fact]
    public void A_manager_whose_rider_dawdles_at_the_head_throws_nobody_out()
    {
        // The same order is returned to every such request, so it holds in all twelve stages.
        // Rider 541 is the first of team 19.
        server.Spoil("AccionesCarreraEquipos", Spoiling.Body("""
            {"d":[{"CodigoEquipo":19,"CodigoCiclista":541,"KmInicio":2,"KmFin":300,"Orden":6,"ParametroOrden":"1"}]}
            """), times: int.MaxValue);
        using var host = new TestHost(server, TestHost.Stages(45, 12));
        host.Host.Run();

        // Splitting by a text gives one part more than the text has occurrences.
        Assert.Equal(12, $"{host.News}".Split("160 of 160 finished").Length - 1);
    }

    [Fact]
    public void A_seed_rides_the_same_stage_whatever_runs_beside_it_and_however_late_the_replies_are()
    {
        string Ride(TestServer on, int lateFrames, params string[] stages)
        {
            var released = new TaskCompletionSource();
            // The first request stays open until `released` is set, so the host runs `lateFrames`
            // frames without its reply.
            on.Spoil("GetRaceInfo", Spoiling.Until(released.Task));
            using var host = new TestHost(on, stages);
            for (var frame = 0; frame < lateFrames; frame++)
                host.Host.Frame();
            released.SetResult();
            host.Host.Run();
            return on.Named(Upload).Single(upload => upload["Grupo"] == "1")["Clasificacion"];
        }

        using var other = new TestServer();
        Assert.Equal(Ride(server, 0, "1-1-45-1"), Ride(other, 7, "1-2-45-1", "1-1-45-1"));
        // The two groups must differ, or the equality above would also hold for a host that rides
        // the same race whatever the group.
        Assert.Equal(2, other.Named(Upload).DistinctBy(upload => upload["Clasificacion"]).Count());
    }

    /// <summary>
    /// `after` is how many requests of that name still succeed before the failure, and
    /// `stagesClosed` how many closing requests arrive in all. ObtenerTodasEstrategiasContrarreloj,
    /// for example, fails only in stage 4, the time trial, when stage 3 is already closed.
    /// </summary>
    [Theory]
    [InlineData("GetRaceInfo", 0, 0)]
    [InlineData("GetCyclists", 0, 0)]
    [InlineData("BloqueoCiclistasCarrera", 0, 1)]
    [InlineData("ObtenerInformacionCarreraCompleta", 0, 0)]
    [InlineData("GetRaceInfo", 1, 0)]
    [InlineData("ObtenerMultiplicadorGeneralEquipos", 0, 0)]
    [InlineData("CargarClasificacionCarreraActual", 0, 0)]
    [InlineData("ObtenerTodasEstrategiasDeCarrera", 0, 0)]
    [InlineData("AccionesCarreraEquipos", 0, 0)]
    [InlineData(Upload, 0, 0)]
    [InlineData("CalculoMejoras", 0, 1)]
    [InlineData("BloqueoCiclistasCarrera", 1, 1)]
    [InlineData("CerrarCarrera", 0, 1)]
    [InlineData("ObtenerTodasEstrategiasContrarreloj", 0, 1)]
    [InlineData("CalculoHitos", 0, 2)]
    [InlineData("MeteMorralla", 0, 2)]
    [InlineData("CerrarCarreraTotal", 0, 2)]
    public void A_failing_request_ends_the_race_with_its_reason(string name, int after, int stagesClosed)
    {
        server.Spoil(name, Spoiling.Error, after);
        using var host = new TestHost(server, "1-1-45-3", "1-1-45-4");

        Assert.Equal(1, host.Host.Run());
        Assert.Contains($"failed: {name}: status 500", $"{host.Trouble}");
        // The second stage has to be mentioned in either output, whether it was ridden or skipped.
        Assert.Contains("1-1-45-4", $"{host.News}{host.Trouble}");
        Assert.Equal(stagesClosed, server.Named("CerrarCarreraTotal").Count);
        // The server also records requests that it answers with an error. A failed upload
        // therefore counts once more than the closed stages, and exactly once, as it is not
        // repeated.
        Assert.Equal(stagesClosed + (name == Upload ? 1 : 0), server.Named(Upload).Count);
    }

    [Fact]
    public void Every_failure_of_a_stage_is_told()
    {
        server.Spoil("BloqueoCiclistasCarrera", Spoiling.Error);
        server.Spoil("AccionesCarreraEquipos", Spoiling.Error);
        using var host = new TestHost(server, "1-1-45-1", "1-1-45-2", "1-1-45-3");
        host.Host.Run();

        // Both failures of the first stage are told, in this order, before the stages that are
        // skipped. The empty last line of the literal stands for the final line end.
        Assert.Equal("""
            1-1-45-1  failed: BloqueoCiclistasCarrera: status 500
            1-1-45-1  failed: AccionesCarreraEquipos: status 500
            Skipped after the failure: 1-1-45-2 1-1-45-3

            """, $"{host.Trouble}");
    }

    [Theory]
    [InlineData("GetCyclists")]
    [InlineData(Upload)]
    public void Silence_ends_one_race_and_the_other_goes_on(string name)
    {
        // Two groups ask for the same thing and one of them gets no answer. Which one is left
        // open, so the test looks only for the reason and for a single closed stage.
        server.Spoil(name, Spoiling.Silence);
        using var host = new TestHost(server, "1-1-45-4", "1-2-45-4");
        host.Host.App.Web.Timeout = TimeSpan.FromSeconds(3);

        Assert.Equal(1, host.Host.Run());
        Assert.Contains($"failed: {name}: no reply in time", $"{host.Trouble}");
        Assert.Single(server.Named("CerrarCarreraTotal"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_would_stop_the_host_after_the_result_is_told_to_wait(bool fast)
    {
        StringWriter news = new();
        var options = HostOptions.Parse([.. TestHost.Arguments(server), "1-1-45-4"])! with { Fast = fast };
        using var host = new StageHost(options, new(news, news), new MemoryLog());
        // Frames are run by hand here because the host is built without TestHost. AwaitReplies
        // between them lets the host move on as soon as an answer is there.
        for (; !host.IsDone; host.App.Web.AwaitReplies())
            host.Frame();

        Assert.Equal(!fast, $"{news}".Contains("8 to 13 minutes"));
    }

    [Fact]
    public void A_result_without_an_answer_is_sent_once_and_nobody_claims_to_know_its_fate()
    {
        // The upload arrives but the connection ends without a reply, so the host cannot know
        // whether the result was stored. Sending it again could store it twice.
        server.Spoil(Upload, Spoiling.HangUp);
        using var host = new TestHost(server, "1-1-45-4");

        Assert.Equal(1, host.Host.Run());
        Assert.Contains("The result may not have been stored.", $"{host.Trouble}");
        Assert.Single(server.Named(Upload));
    }

    [Fact]
    public void A_line_presses_a_control_of_its_stage_alone()
    {
        using var host = new TestHost(server, "--speed", "7", "1-1-45-1", "1-2-45-1", "1-3-45-4");
        host.RunUntil(() => host.Runners.Count(runner => runner.racing) == 3);
        host.Host.Command("1-2-45-1 Button_200X");
        // No running stage has this name, so the line changes nothing and is repeated in Trouble.
        host.Host.Command("1-1-45-2 Button_5X");
        host.Host.Frame();

        // The first stage keeps the 7 from the command line and only the second takes the 200 of
        // its button. The third, a time trial, shows 50 despite --speed.
        Assert.Equal([7, 200, 50], host.Runners.Select(runner => runner._raceNominalSpeed));
        Assert.Equal([19, 20], host.Runners.OfType<RaceInstance>().First().ataquesPorUsuario.Select(user => user.Codigo));
        Assert.Contains("1-1-45-2 Button_5X", $"{host.Trouble}");
    }

    [Fact]
    public void A_time_trial_waits_an_hour_and_a_half_for_its_last_rider()
    {
        using var host = new TestHost(server, "1-1-45-4");
        host.RunUntil(() => host.Runners.Any(runner => runner.racing));
        var trial = host.Runners.Single();
        var last = trial.cyclistStatus[^1];
        host.RunUntil(() =>
        {
            // The condition is evaluated again and again during the run, so the last rider is put
            // back to the start each time and can never finish.
            last.Position = 0;
            return trial.done;
        });

        Assert.Equal(Order.NotFinished, last.OrderStatus);
        // A rider who does not finish carries NotFinishedSeconds on top of his time. Without it,
        // he is stopped 5400 seconds, an hour and a half, after the winner's time, with 50 seconds
        // of tolerance.
        Assert.InRange(last.TotalTime - RaceTexts.NotFinishedSeconds - trial.cyclistClas[0].TotalTime, 5400, 5450);
        Assert.Equal(0, host.Host.Run());
        Assert.Empty(host.Runners);
    }

    /// <summary>
    /// In turn: no address, no stage, an address that is not http, a stage of three numbers, a
    /// speed of zero and an option without its value.
    /// </summary>
    [Theory]
    [InlineData("1-1-45-1")]
    [InlineData("--main http://127.0.0.1/")]
    [InlineData("--main file:///etc/ 1-1-45-1")]
    [InlineData("--main http://127.0.0.1/ 1-45-1")]
    [InlineData("--main http://127.0.0.1/ 1-1-45-1 --speed 0")]
    [InlineData("--main http://127.0.0.1/ 1-1-45-1 --seed")]
    public void An_incomplete_command_line_runs_nothing(string line) => Assert.Null(HostOptions.Parse(line.Split(' ')));

    public void Dispose() => server.Dispose();

    /// <summary>
    /// Turns "1-9000-0-0!541-10004000-0-0" into [1, 9000, 0, 0] and [541, 10004000, 0, 0]. The
    /// first number is the rider and the second the time, which is what the tests above read.
    /// </summary>
    static List<int[]> Entries(Received upload) => [.. upload["Clasificacion"].Split('!').Select(entry => RaceTexts.Numbers(entry, '-')!)];
}
