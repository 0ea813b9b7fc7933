namespace Musette.Game.Race;

/// <summary>Riders' speeds and efforts for display. Behind an attacker a group has no pace for one tick: the last reading stays.</summary>
sealed class Speedometer(RaceControllerV2 race)
{
    readonly Dictionary<RaceRiderItem, (float Speed, float Effort)> readings = [];

    /// <summary>Kilometres an hour. In the race for a line it is his figure that has the true speed.</summary>
    public string SpeedOf(RaceRiderItem rider) =>
        N((race.scenario.FigureOf(rider) is { Sprinting: true } figure ? figure.speed : Read(rider).Speed) * RaceTables.ShownPerMetre, 1);

    /// <summary>From 0 to 100.</summary>
    public float EffortOf(RaceRiderItem rider) => Math.Clamp(Read(rider).Effort, 0, 1) * 100;

    (float Speed, float Effort) Read(RaceRiderItem rider) =>
        rider.Finished ? default
        : rider.Speed > 0 ? readings[rider] = (rider.Speed, rider.CurrentEffort)
        : readings.GetValueOrDefault(rider);
}

/// <summary>
/// Gaps as a roadside watch takes them: the time since the head of the race was at the same place. The groups' own gaps are
/// taken only every 500 m and go by group number, so they jump about whenever groups split or join.
/// </summary>
sealed class GapWatch
{
    readonly RaceCore race;
    readonly List<(float Metres, int Seconds)> trail = [(0, 0)];

    public GapWatch(RaceCore race)
    {
        this.race = race;
        race.Ticked += NoteHead;
    }

    /// <summary>Seconds behind the head of the race.</summary>
    public int GapOf(GroupItem group)
    {
        if (group.Finished)
            return group.TimeFromFirst;
        var index = Math.Min(trail.FindLastIndex(mark => mark.Metres <= group.LeaderPos), trail.Count - 2);
        if (index < 0)
            return 0;
        var (before, after) = (trail[index], trail[index + 1]);
        var share = Math.Min(1, (group.LeaderPos - before.Metres) / (after.Metres - before.Metres));
        return Math.Max(0, group.Members[0].TotalTime - (int)float.Lerp(before.Seconds, after.Seconds, share));
    }

    void NoteHead()
    {
        if (race.groupData[0] is { Finished: false } head && head.LeaderPos > trail[^1].Metres)
            trail.Add((head.LeaderPos, head.Members[0].TotalTime));
    }
}
