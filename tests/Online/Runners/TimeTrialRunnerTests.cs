/*
 * Checks the speeds, clock, uploads and forced end of a time trial over ten kilometres. Start
 * loads a runner, sets 50 race seconds per step and starts it; the tests then move riders or let
 * seconds pass. On the flat, strength 80 gives 12.15 m/s, from which the expected positions and
 * times follow.
 */
using Musette.Game.Online;
using Musette.Game.Race;
using static Musette.Tests.Online.ScriptedStage;

namespace Musette.Tests.Online;

public sealed class TimeTrialRunnerTests : IDisposable
{
    readonly ScriptedStage stage = new(10, 1901, 1801);

    /// <summary>
    /// The six strengths differ so that the result shows which one a slope uses. At -6 it is 90:
    /// 18.75 - 0.5 * (100 - 90) / 4 = 17.5 m/s, and 0.75 less when exhausted.
    /// </summary>
    [Theory]
    [InlineData(-6, 18.75 - 0.5 * 10 / 4, 3)]
    [InlineData(-5, 17.5 - 0.47 * 15 / 4, 3)]
    [InlineData(1, 12.15, 4)]
    [InlineData(3, 10.5 - 0.28 * 25 / 4, 3.2)]
    [InlineData(4, 8 - 0.21 * 25 / 4, 2.4)]
    [InlineData(10, 5.5 - 0.15 * 30 / 4, 2.4)]
    [InlineData(15, 3.25 - 0.09 * 35 / 4, 1)]
    [InlineData(16, 2.5 - 0.07 * 35 / 4, 0.8)]
    public void Each_slope_has_its_speed_and_an_exhausted_rider_loses_some(int slope, double speed, double byEffort)
    {
        stage.LayRoad(10, slope);
        var trial = Start();
        trial.cyclistStatus.ForEach(rider => new float[] { 90, 85, 80, 75, 70, 65 }.CopyTo(rider.MultAtributos, 0));
        stage[1801].Condicion = 0;
        stage.Wait(2);

        Assert.Equal(speed, stage[1901].Speed, 0.001);
        Assert.Equal(speed - byEffort / 4, stage[1801].Speed, 0.001);
    }

    /// <summary>
    /// Each point costs half a per cent: 29 takes 14.5 and 30 takes 15.
    /// </summary>
    [Theory]
    [InlineData("29", 0.855)]
    [InlineData("30", 0.85)]
    public void Tiredness_costs_up_to_fifteen_per_cent(string tiredness, double factor) =>
        Assert.Equal(80 * factor, Starters.ForTimeTrial(Entrant(1901) with { Fatiga = tiredness }, day: 0).MultAtributos[2], 0.001);

    [Fact]
    public void It_steps_every_two_seconds_tells_where_everybody_is_and_can_be_paused()
    {
        var trial = Start();
        stage[1801].Position = 3;
        stage.Wait(5);
        // 1215 metres are 100 seconds at 12.15 m/s; 1801 was put 3 metres further on.
        const string Status = "1801-18-1218-48-1-0-0-98-100-100!1901-19-1215-48-1-0-0-98-100-100";
        Assert.Equal(Status, trial.currentRaceStatus);
        Assert.Equal([50, 100, 150, -1], trial.passingTimes[..4]);

        trial.pause();
        stage.Wait(10);
        Assert.Equal((Status, 3, 5), (trial.currentRaceStatus, trial.denbora, trial.remoteTime));
    }

    /// <summary>
    /// 10,000 metres take 823 seconds, plus one step of 50. A lead of one metre is lost in rounding
    /// but still decides the order.
    /// </summary>
    [Theory]
    [InlineData(100, "1801-865-0-0!1901-873-0-0")]
    [InlineData(1, "1801-873-0-0!1901-873-0-0")]
    public void Of_two_who_arrive_in_one_step_the_first_over_the_line_wins(int lead, string classification)
    {
        Start();
        stage[1801].Position = lead;

        Assert.Equal(classification, stage.Sent("InsertarClasificacion", "Clasificacion"));
        Assert.Equal(("1901-88", "7"), (stage.Sent("CalculoMejoras", "Corredores"), stage.Sent("CalculoMejoras", "TipoEtapa")));
    }

    [Fact]
    public void At_a_forced_end_who_is_still_riding_has_not_finished()
    {
        var trial = Start();
        stage[1801].Position = 9000;
        stage.WaitUntil(() => trial.cyclistClas.Count == 1);
        trial.EndOfRace();

        // The rider stopped on the road gets 10,000,000 plus three steps of 50 seconds.
        Assert.Equal("1801-132-0-0!1901-10000150-0-0", stage.Sent("InsertarClasificacion", "Clasificacion"));
        Assert.Equal((Order.NotFinished, 3), (stage[1901].OrderStatus, trial.denbora));
    }

    public void Dispose() => stage.Dispose();

    ContrarrelojInstance Start()
    {
        var trial = stage.ReadTimeTrial();
        trial.changeServerSpeed(50);
        trial.StartRace();
        return trial;
    }
}
