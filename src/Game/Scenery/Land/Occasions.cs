using Musette.Game.Race;

namespace Musette.Game.Scenery;

/// <summary>The places of a stage that people come to see, each under an arch: start, sprints, tops, the last kilometre, finish.</summary>
sealed class Occasions
{
    const float LastKilometre = 1000 / Circuit.MetresPerUnit;

    readonly List<Occasion> all = [];

    public Occasions(Circuit circuit, Typesetter type)
    {
        var arches = new Arches(type);
        if (circuit.HasStart)
        {
            const float startLine = Circuit.StartLine + 1.5f;
            all.Add(new(startLine, Crowded: 70, Fenced: 45, () => arches.Start(circuit.At(startLine), circuit.Profile[0].Name)));
        }
        foreach (var goal in circuit.Goals)
        {
            var along = circuit.Waypoints[goal.Waypoint].Distance;
            var point = circuit.Profile[goal.Point];
            var road = circuit.At(along);
            if (circuit.IsFinish(goal))
            {
                all.Add(new(along - LastKilometre, Crowded: 60, Fenced: 0, () => arches.LastKilometre(circuit.At(along - LastKilometre))));
                all.Add(new(along, Crowded: 300, Fenced: LastKilometre, () => arches.Finish(road, point.Name)));
            }
            else if (point.Type == PointTypes.Sprint)
                all.Add(new(along, Crowded: 110, Fenced: 25, () => arches.Sprint(road, point.Name)));
            else
                all.Add(new(along, Crowded: 260, Fenced: 10, () => arches.Climb(road, point.Name, PointTypes.ClimbCategory(point.Type))));
        }
    }

    public IEnumerable<Mesh> ArchesBetween(float from, float to) =>
        all.Where(occasion => occasion.Along >= from - 0.1f && occasion.Along < to - 0.1f).Select(occasion => occasion.Arch());

    public bool HasArchWithin(float reach, float along) => all.Exists(occasion => MathF.Abs(occasion.Along - along) < reach);

    public bool IsFenced(float along) =>
        all.Exists(occasion => along >= occasion.Along - occasion.Fenced && along < occasion.Along + occasion.Fenced * 0.4f);

    /// <summary>How strongly a place draws spectators, from 0 to 1.</summary>
    public float Draw(float along) => all.Count == 0 ? 0 : all.Max(occasion => along < occasion.Along
        ? Noise.Ramp(occasion.Along - occasion.Crowded, occasion.Along - occasion.Crowded * 0.15f, along)
        : Noise.Ramp(occasion.Along + 25 + occasion.Fenced * 0.4f, occasion.Along + 8, along));

    /// <param name="Crowded">How far before it the crowd begins to thicken.</param>
    /// <param name="Fenced">How far before it the barriers begin.</param>
    sealed record Occasion(float Along, float Crowded, float Fenced, Func<Mesh> Arch);
}
