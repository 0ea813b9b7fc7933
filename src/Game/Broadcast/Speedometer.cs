using Musette.Game.Race;

namespace Musette.Game.Broadcast;

/// <summary>Riders' speeds and efforts for display. Behind an attacker a group has no pace for one tick: the last reading stays.</summary>
sealed class Speedometer(WatchedRace race)
{
    readonly Dictionary<RaceRiderItem, (float Speed, float Effort)> readings = [];

    /// <summary>Kilometres an hour. In the race for a line it is his run that has the true speed.</summary>
    public string SpeedOf(RaceRiderItem rider)
    {
        var (figure, speed) = (race.scenario.FigureOf(rider), Read(rider).Speed);
        if (figure.Runs.TryPeek(out var run))
            speed = race.scenario.KeepsUp(figure) ? Math.Max(run.specialSpeed, speed) : run.specialSpeed;
        return N(speed * RaceTables.ShownPerMetre, 1);
    }

    /// <summary>The pace that is set at the front of his group, whether he holds it or not. Where nobody sets one, his own.</summary>
    public string SpeedOfGroup(RaceRiderItem rider) =>
        race.GroupOf(rider).Speed is > 0 and var pace ? N(pace * RaceTables.ShownPerMetre, 1) : SpeedOf(rider);

    /// <summary>From 0 to 100.</summary>
    public float EffortOf(RaceRiderItem rider) => Math.Clamp(Read(rider).Effort, 0, 1) * 100;

    (float Speed, float Effort) Read(RaceRiderItem rider) =>
        rider.Finished ? default
        : rider.Speed > 0 ? readings[rider] = (rider.Speed, rider.CurrentEffort)
        : readings.GetValueOrDefault(rider);
}
