using static Musette.Game.Race.Manner;
using static Musette.Game.Race.Situation;

namespace Musette.Game.Race;

/// <summary>Where a rider's group is in the race.</summary>
public enum Situation { InBreak = 1, Dropped, Between, BunchLeads, BunchChases }

/// <summary>What a computer rider knows when he decides.</summary>
/// <param name="Gap">Seconds behind the head of the race.</param>
/// <param name="InLead">His club's leader is in the first group.</param>
public readonly record struct Outlook(BotTeamData Team, Situation Situation, int Zone, int Gap, bool InLead);

[Flags]
public enum Manner
{
    Plain = 0,

    /// <summary>If another attack is already coming, he goes with it without losing a tick.</summary>
    AtOnce = 1,

    /// <summary>He rides across to the break, hard, but not while his leader is in it.</summary>
    Bridge = 2,

    /// <summary>He follows no move while his leader is at the front.</summary>
    StaysWithLeader = 4,

    /// <summary>There is no draw: he goes.</summary>
    Certain = 8,
    Logged = 16,
}

/// <param name="Attack">This and the next: the draw below which he attacks, or else waits to go with an attack.</param>
public sealed record Play(
    Situation Situation, int FromZone, int ToZone, Func<Outlook, bool> When, int Attack, int Escape, Manner Manner = Plain)
{
    /// <summary>By the earlier tactics: the most seconds behind the head of the race at which he does the one and the other.</summary>
    public (int Attack, int Escape) Gaps { get; init; } = (int.MaxValue, int.MaxValue);
}

/// <summary>When computer riders attack and escape. The first play that fits is the one.</summary>
public static class Playbook
{
    const int Near = 119, Within = 239;

    static readonly Play[] Leader =
    [
        new(Dropped, 3, 3, MustAct, 5, 50, AtOnce | Logged) { Gaps = (Within, Within) },
        new(Dropped, 4, 4, MustAct, 5, 50, AtOnce | Logged) { Gaps = (Near, Near) },
        new(Dropped, 5, 5, MustAct, 100, 100, AtOnce | Logged),
        new(BunchLeads, 0, 0, Weak, 10, 50, AtOnce | Logged),
        new(BunchLeads, 1, 2, Weak, 3, 50, AtOnce | Logged),
        new(BunchLeads, 3, 3, Modest, 10, 50, AtOnce | StaysWithLeader | Logged),
        new(BunchLeads, 4, 4, Modest, 5, 5, AtOnce | StaysWithLeader | Logged),
        new(BunchLeads, 5, 5, Modest, 100, 100, AtOnce | StaysWithLeader | Logged),
        new(BunchChases, 0, 0, WeakAndClose, 5, 20, Bridge),
        new(BunchChases, 1, 1, WeakAndInReach, 3, 10, Bridge),
        new(BunchChases, 3, 3, MustAct, 5, 50, AtOnce) { Gaps = (Within, Within) },
        new(BunchChases, 4, 4, MustAct, 5, 50, AtOnce) { Gaps = (Near, Within) },
        new(BunchChases, 5, 5, MustAct, 100, 100, AtOnce),
    ];

    /// <summary>For everybody who rides for another, or waits for the sprint.</summary>
    static readonly Play[] Patient =
    [
        new(BunchLeads, 0, 0, outlook => outlook.Team.WorstLevel >= 2, 5, 10),
        new(BunchLeads, 1, 2, Weak, 2, 10, AtOnce),
        new(BunchLeads, 1, 2, Middling, 3, 5),
        new(BunchLeads, 3, 4, Modest, 1, 2, AtOnce | StaysWithLeader),
        new(BunchLeads, 5, 5, Modest, 20, 10, AtOnce | StaysWithLeader),
        new(BunchChases, 0, 0, WeakAndClose, 3, 6, Bridge),
        new(BunchChases, 0, 0, Middling, 5, 10),
    ];

    static readonly Play[] Sprinter =
    [
        .. Patient,
        new(BunchChases, 1, 2, WeakAndInReach, 2, 5, Bridge),
        new(BunchChases, 1, 2, Middling, 3, 5),
        new(BunchChases, 3, 3, Always, 20, 0),
    ];

    static readonly Play[] Launcher =
    [
        .. Patient,
        new(BunchChases, 1, 1, WeakAndInReach, 2, 5, Bridge),
        new(BunchChases, 1, 1, Middling, 3, 5),
    ];

    static readonly Play[] Domestique =
    [
        new(BunchLeads, 0, 0, Weak, 5, 10, Logged),
        .. Patient,
        new(BunchChases, 1, 2, WeakAndInReach, 3, 10, Bridge),
        new(BunchChases, 1, 2, Middling, 3, 5),
    ];

    static readonly Play[] Free =
    [
        new(Dropped, 3, 3, MustAct, 5, 50, AtOnce) { Gaps = (Within, Within) },
        new(Dropped, 4, 4, MustAct, 5, 50, AtOnce) { Gaps = (Near, Within) },
        new(Dropped, 5, 5, MustAct, 100, 100, AtOnce),
        new(BunchLeads, 0, 0, Weak, 20, 100),
        new(BunchLeads, 0, 1, Middling, 10, 30),
        new(BunchLeads, 1, 1, Weak, 5, 100, AtOnce),
        new(BunchLeads, 2, 2, Always, 20, 0),
        new(BunchLeads, 3, 4, Modest, 5, 10, AtOnce | StaysWithLeader),
        new(BunchLeads, 5, 5, outlook => Modest(outlook) || MustAct(outlook), 100, 100, AtOnce),
        new(BunchLeads, 5, 5, Always, 100, 100, AtOnce | Certain),
        new(BunchChases, 0, 0, WeakAndClose, 10, 50, Bridge),
        new(BunchChases, 0, 2, Middling, 10, 30),
        new(BunchChases, 1, 2, WeakAndInReach, 5, 20, Bridge),
        new(BunchChases, 3, 3, MustAct, 5, 50, AtOnce) { Gaps = (Within, Within) },
        new(BunchChases, 4, 4, MustAct, 5, 50, AtOnce) { Gaps = (Within, Near) },
    ];

    public static Play? For(RaceRoles role, Outlook outlook)
    {
        var plays = role switch
        {
            RaceRoles.Leader => Leader,
            RaceRoles.Sprinter => Sprinter,
            RaceRoles.Domestique => Domestique,
            RaceRoles.Free => Free,
            RaceRoles.Launcher => Launcher,
            _ => [],
        };
        return Array.Find(plays, play =>
            play.Situation == outlook.Situation && outlook.Zone >= play.FromZone && outlook.Zone <= play.ToZone && play.When(outlook));
    }

    /// <summary>The gap in seconds that domestiques allow a break of so many riders; none where they let it be.</summary>
    public static int? GapToAllow(int zone, int riders) => (zone, riders) switch
    {
        (_, >= 6 and <= 9) => null,
        (1, _) => riders switch { > 20 => 120, > 15 => 480, > 10 => 600, 10 => 720, _ => 840 },
        (2, _) => riders switch { > 20 => 0, > 15 => 240, > 10 => 300, 10 => 360, _ => 480 },
        (3, _) => riders switch { > 20 => 0, > 15 => 60, _ => 120 },
        _ => riders switch { > 10 => 0, 10 => 60, _ => 120 },
    };

    static bool Always(Outlook outlook) => true;

    static bool Weak(Outlook outlook) => outlook.Team.WorstLevel == BotTeamData.Weak;

    static bool WeakAndClose(Outlook outlook) => Weak(outlook) && outlook.Gap < 300;

    static bool WeakAndInReach(Outlook outlook) => Weak(outlook) && outlook.Gap < 600;

    static bool Middling(Outlook outlook) => outlook.Team.WorstLevel is 2 or 3;

    static bool Modest(Outlook outlook) => outlook.Team.WorstLevel > 2;

    /// <summary>The club came to win, and its leader is not at the front.</summary>
    static bool MustAct(Outlook outlook) => outlook.Team.HasFavourite && !outlook.InLead;
}
