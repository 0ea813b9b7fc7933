using System.Text.RegularExpressions;
using Musette.Game.Online;

namespace Musette.Tests.Online;

/// <summary>Dice for the planner that fix the cap, and let one chance in so many pass however small it is.</summary>
sealed class LuckyDice(int seed, int cap, int oneIn) : Dice(seed)
{
    public const int ChanceBound = 101;

    bool capDrawn;

    public override int Below(int bound)
    {
        if (capDrawn)
            return bound == ChanceBound && base.Below(oneIn) == 0 ? 0 : base.Below(bound);

        capDrawn = true;
        return cap - 1;
    }
}

static partial class Plans
{
    /// <summary>For each rule that the log names, the team of every rider who got its order.</summary>
    public static ILookup<string, int> TeamsByRule(this StagePlan plan) =>
        plan.Log.Select(line => OrderLine().Match(line)).Where(match => match.Success)
            .ToLookup(match => match.Groups["rule"].Value, match => int.Parse(match.Groups["team"].Value));

    /// <summary>The roles that somebody has.</summary>
    public static IEnumerable<(string Name, int Rider)> Roles(this EstrategiaItem strategy) =>
        from field in typeof(EstrategiaItem).GetProperties()
        where field.PropertyType == typeof(int) && field.Name is not (nameof(strategy.Codigo) or nameof(strategy.CodigoEquipo))
        let rider = (int)field.GetValue(strategy)!
        where rider != EstrategiaItem.Nobody
        select (field.Name, rider);

    [GeneratedRegex(@"^\[Talde (?<team>\d+)\].* (?<rule>Excel\d+)")]
    private static partial Regex OrderLine();
}
