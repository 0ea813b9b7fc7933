namespace Musette.Game.Race;

/// <summary>The values in which one race simulator may differ from another.</summary>
public sealed record RaceRules
{
    public static RaceRules Career { get; } = new();

    /// <summary>More metres than this between two riders open a new group.</summary>
    public int newGroupDistance { get; init; } = 100;

    public float ExhaustedEffort { get; init; } = RaceRiderItem.Cruising;

    /// <summary>The ticks that an attack lasts.</summary>
    public int attackLapse { get; init; } = 9;

    /// <summary>The effort that a rider saves on an attacker's wheel.</summary>
    public float HoldBonus { get; init; } = 0.1f;

    /// <summary>The chance in a hundred that a favourite's domestique sets to work after an early attack.</summary>
    public int ChasePercent { get; init; } = 10;

    /// <summary>A factor on the computer riders' chances to attack and escape.</summary>
    public int botDebugMultiplier { get; init; } = 1;

    /// <summary>What those chances are out of. Every computer attack moves one step on, so that attacks grow rarer.</summary>
    public IReadOnlyList<int> LottoSteps { get; init; } = [1000, 1200, 1400, 1700];
}
