using Musette.Game.Avatars;
using Musette.Game.Race;
using Musette.Game.Scenery;

namespace Musette.Game.Showcase;

/// <summary>The free riders of the loop, and the pair for whom they clear the road while a sequence is played.</summary>
public sealed class VillageRiders
{
    const int Count = 10;
    const float ScriptedSpeed = 10, Wheel = 2.4f;

    /// <summary>From here the winner is just past the arch when he lifts his arms.</summary>
    const float RunIn = Circuit.StartLine - 90;

    static readonly Tint[] Skins = [0xF0C4A0, 0xE0AB82, 0x8A5A3C, 0xC98F64];
    static readonly string[] Jerseys = ["C9242E", "12355B", "1E8A7A", "E8762C", "7B3F8C", "2F6FA8"];

    readonly LinkedCyclist leader, chaser;
    readonly Dictionary<FreeRider, Cyclist> figures;

    public VillageRiders(Circuit road, Dice dice)
    {
        Bunch = [.. Enumerable.Range(0, Count).Select(index =>
        {
            var rider = new MoveWaypoints(road.Length, dice) { Distance = 30 + 4 * index };
            rider.offset = rider.nextOffset = (index % 3 - 1) * 1.6f;
            rider.speed = rider.nextSpeed = MoveWaypoints.Slowest;
            return rider;
        })];
        Viewer = new(Bunch);
        leader = new(dice);
        chaser = new(dice);
        figures = Bunch.Concat<FreeRider>([leader, chaser]).Index().ToDictionary(rider => rider.Item, rider =>
        {
            var (colour, trim) = (Jerseys[rider.Index % Jerseys.Length], rider.Index % 4 == 1 ? "FFC21A" : "F4F0E4");
            var kit = Kit.FromStored(1 + rider.Index % 9, colour, trim, 1, "23242B", colour);
            return new Cyclist(road, new(kit), Skins[rider.Index % Skins.Length], dice);
        });
    }

    public IReadOnlyList<MoveWaypoints> Bunch { get; }

    public CiclistSwitch Viewer { get; }

    /// <summary>Who plays the sequence that was asked for, if any.</summary>
    public LinkedCyclist? Star { get; private set; }

    IEnumerable<FreeRider> OnTheRoad => Star is null ? Bunch : [leader, chaser];

    /// <summary>The other of the pair plays the sequence that goes with it.</summary>
    public void Play(Sequence sequence)
    {
        var isFinish = sequence is Sequence.Victory or Sequence.RunnerUp;
        LineUp(leader, isFinish ? Sequence.Victory : Sequence.Attack, RunIn);
        LineUp(chaser, isFinish ? Sequence.RunnerUp : Sequence.Answer, RunIn - Wheel);
        Star = sequence is Sequence.Attack or Sequence.Victory ? leader : chaser;
    }

    public void EndSequence()
    {
        leader.Deactivate();
        chaser.Deactivate();
        Star = null;
    }

    public void Ride(float seconds)
    {
        foreach (var rider in Bunch)
            rider.Ride(seconds, Bunch);
        leader.Ride(seconds);
        chaser.Ride(seconds);
        Viewer.Glide(seconds);
        foreach (var (rider, figure) in figures)
        {
            figure.Gesture = rider.Bearing.Gesture;
            figure.Ride(rider.Place, rider.Bearing.Pose, seconds);
        }
    }

    public void Show(View3D view)
    {
        var frustum = view.Frustum;
        foreach (var rider in OnTheRoad)
            figures[rider].Show(view, frustum);
    }

    static void LineUp(LinkedCyclist rider, Sequence sequence, float distance)
    {
        rider.Activate(sequence);
        rider.Distance = distance;
        rider.offset = rider.nextOffset = 0;
        rider.nextSpeed = ScriptedSpeed;
        rider.leaderOffset = -1.6f;
    }
}
