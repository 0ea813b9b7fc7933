/*
 * Keeps a short rolling list of race events: each message is stamped with the current tick when it
 * is sent, and CountDown advances that tick and drops the lines that have grown too old.
 */
namespace Musette.Game.Race;

public enum TickerAction
{
    Attack = 0,
    Answer = 1,
    Sprint = 4,
    ClimbSpecial = 5,
    Climb1 = 6,
    Climb2 = 7,
    Climb3 = 8,
    Climb4 = 9,
    Finish = 11,
}

public sealed record TickerMessage(RaceRiderItem Rider, string RiderName, float Km, TickerAction Action);

/// <summary>The last few things that happened in the race.</summary>
public sealed class RaceTicker
{
    public const int Lines = 3;
    const int TicksShown = 5;

    readonly List<(TickerMessage Message, int Tick)> shown = [];
    int tick;

    /// <summary>The oldest first.</summary>
    public List<TickerMessage> Messages => shown.ConvertAll(line => line.Message);

    /// <summary>
    /// A type without an arm of its own is announced as a finish.
    /// </summary>
    public static TickerAction ActionAt(SpecialItem point) => point.type switch
    {
        PointTypes.Sprint => TickerAction.Sprint,
        PointTypes.Climb1 => TickerAction.Climb1,
        PointTypes.Climb2 => TickerAction.Climb2,
        PointTypes.Climb3 => TickerAction.Climb3,
        PointTypes.Climb4 => TickerAction.Climb4,
        PointTypes.ClimbSpecial => TickerAction.ClimbSpecial,
        _ => TickerAction.Finish,
    };

    public void SendMsg(RaceRiderItem rider, string riderName, float km, TickerAction action)
    {
        // New lines go to the end, so index 0 is the oldest and makes room.
        if (shown.Count == Lines)
            shown.RemoveAt(0);
        shown.Add((new(rider, riderName, km, action), tick));
    }

    public void Announce(RaceRiderItem rider, TickerAction action) => SendMsg(rider, rider.Record.ShortName, rider.Position / 1000, action);

    public void CountDown()
    {
        tick++;
        // A message sent at tick 10 stays through tick 15 and goes at 16, on the sixth call after
        // it.
        shown.RemoveAll(line => tick - line.Tick > TicksShown);
    }
}
