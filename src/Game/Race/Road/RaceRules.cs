using static Musette.Game.Race.RaceCore;

namespace Musette.Game.Race;

/// <summary>The values in which one race simulator may differ from another.</summary>
public sealed record RaceRules
{
    public static RaceRules Career { get; } = new();

    /// <summary>Of the earlier race screen.</summary>
    public static RaceRules Earlier { get; } = new()
    {
        Simulation = Simulation.Earlier,
        UsesStrategy = false,
        DrawsRivalsCondition = true,
        newGroupDistance = 150,
        EarlierGroupModel = true,
        EarlierAttacks = true,
        HoldBonus = 0,
        ChasePercent = 30,
        EarlierTactics = true,
        botDebugMultiplier = 2,
        LottoSteps = [1000],
        Speeds = [x1, x2],
        KeepsChosenSpeed = false,
        Bots = BotsSwitch.Button,
        PaddedSeconds = true,
        RoundsCondition = false,
    };

    /// <summary>Of the 3D simulator.</summary>
    public static RaceRules Simulator { get; } = Earlier with
    {
        Simulation = Simulation.Simulator,
        DrawsRivalsCondition = false,
        HasStandings = false,
        ExhaustedEffort = 0.65f,
        SpeedNoise = false,
        WearBySlope = false,
        Speeds = [x1],
        Bots = BotsSwitch.None,
        ShowsRivalsState = true,
        StoresResultOnly = true,
    };

    public Simulation Simulation { get; init; } = Simulation.Watched;

    /// <summary>Roles, bike, mechanic and bonuses are those prepared. Else roles are drawn, and all ride the same equipment.</summary>
    public bool UsesStrategy { get; init; } = true;

    /// <summary>From the second stage on, computer riders start with a condition that is drawn, and lower every day.</summary>
    public bool DrawsRivalsCondition { get; init; }

    /// <summary>The race knows its classifications so far, and so who wears a jersey.</summary>
    public bool HasStandings { get; init; } = true;

    /// <summary>More metres than this between two riders open a new group.</summary>
    public int newGroupDistance { get; init; } = 100;

    /// <summary>
    /// Pullers are put level with their group's front, and are as strong as they would be on the last group's slope. The first rider
    /// who does not attack leads, everybody closes up, and no group is helped to catch up.
    /// </summary>
    public bool EarlierGroupModel { get; init; }

    public float ExhaustedEffort { get; init; } = RaceRiderItem.Cruising;

    /// <summary>Those who follow ride up to a hundredth faster or slower than their group.</summary>
    public bool SpeedNoise { get; init; } = true;

    /// <summary>A kilometre costs more the steeper it is.</summary>
    public bool WearBySlope { get; init; } = true;

    /// <summary>Attacks may come late, slow the race only when they go, run on in a halt, and leave the attacker pulling.</summary>
    public bool EarlierAttacks { get; init; }

    /// <summary>The effort that a rider saves on an attacker's wheel.</summary>
    public float HoldBonus { get; init; } = 0.1f;

    /// <summary>The chance in a hundred that a favourite's domestique sets to work after an early attack.</summary>
    public int ChasePercent { get; init; } = 10;

    /// <summary>The last kilometres are ridden like the first, some plays need a small gap, and every answer takes a tick.</summary>
    public bool EarlierTactics { get; init; }

    /// <summary>A factor on the computer riders' chances to attack and escape.</summary>
    public int botDebugMultiplier { get; init; } = 1;

    /// <summary>What those chances are out of. Every computer attack moves one step on, so that attacks grow rarer.</summary>
    public IReadOnlyList<int> LottoSteps { get; init; } = [1000, 1200, 1400, 1700];

    /// <summary>The player's choice, from the slowest.</summary>
    public IReadOnlyList<int> Speeds { get; init; } = [x1, x2, x3];

    /// <summary>After an attack or a pause the race goes on as fast as before, not at the slowest speed.</summary>
    public bool KeepsChosenSpeed { get; init; } = true;

    public BotsSwitch Bots { get; init; } = BotsSwitch.Key;

    /// <summary>The player also sees which rivals are exhausted, and which wait to go with an attack.</summary>
    public bool ShowsRivalsState { get; init; }

    /// <summary>Times are written 1' 05'', not 1' 5''.</summary>
    public bool PaddedSeconds { get; init; }

    /// <summary>The player's riders keep a whole number of condition.</summary>
    public bool RoundsCondition { get; init; } = true;

    /// <summary>The stage brings no ranking points and no prizes, and costs no condition.</summary>
    public bool StoresResultOnly { get; init; }
}

/// <summary>How the player can switch off the computer clubs' decisions.</summary>
public enum BotsSwitch { None, Key, Button }
