/*
 * Draws two bonuses that fit the stage type on construction, then holds the player's pick between
 * them. SelectBonus keeps the old pick where Allows refuses the new one, and Texts builds its
 * strings from KindsOf. The token count is only compared with the price here, not reduced.
 */
using static Musette.Game.Race.StageBonus;

namespace Musette.Game.Season;

/// <summary>
/// First and Second double as indexes into the drawn pair, so they must stay 0 and 1.
/// </summary>
public enum BonusChoice { First, Second, Both }

/// <summary>Two bonuses that suit the stage: one is free, both cost tokens.</summary>
public sealed class BonusDraw
{
    public const int Price = 10;

    public BonusDraw(int stageType, int tokens, Dice dice)
    {
        (int[] Certain, int[] Pool) odds = stageType switch
        {
            StageTypes.MidMountain => ([], [HighMountain, Flat, Descending, Condition]),
            StageTypes.HighMountain => ([HighMountain], [Descending, Condition]),
            StageTypes.Cobbles => ([Cobbles], [HighMountain, Flat, Descending, Sprint, Condition]),
            StageTypes.Flat => ([Flat], [Sprint, Condition]),
            _ => ([Race.StageBonus.TimeTrial], [Flat, Condition]),
        };
        // Certain kinds precede the shuffled pool: a high mountain stage yields HighMountain plus
        // Descending or Condition, a mid-mountain one any two of its four.
        Drawn = [.. odds.Certain.Concat(dice.Shuffled(odds.Pool)).Take(2)];
        currentTokens = tokens;
    }

    public IReadOnlyList<int> Drawn { get; }
    public int currentTokens { get; }
    public BonusChoice Choice { get; private set; }

    /// <summary>What the strategy rows carry: kind and value, or nothing.</summary>
    public (string Bonus1, string Bonus2) Texts => KindsOf(Choice).ConvertAll(Text) switch
    {
        [var first, var second] => (first, second),
        var only => (only[0], ""),
    };

    /// <summary>Points of condition, or per cent of an ability.</summary>
    public static int ValueOf(int kind) => (int)MathF.Round(kind == Condition ? ConditionGain : 100 * (AbilityFactor - 1));

    /// <summary>
    /// Both comes sorted by kind number, whatever the order of the draw.
    /// </summary>
    public List<int> KindsOf(BonusChoice choice) => choice == BonusChoice.Both ? [.. Drawn.Order()] : [Drawn[(int)choice]];

    public bool Allows(BonusChoice choice) => choice != BonusChoice.Both || currentTokens >= Price;

    public void SelectBonus(BonusChoice choice) => Choice = Allows(choice) ? choice : Choice;

    static string Text(int kind) => FormattableString.Invariant($"{kind}-{ValueOf(kind)}");
}
