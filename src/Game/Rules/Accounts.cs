namespace Musette.Game.Rules;

/// <summary>The ledger as a statement: from the cash that the season began with to the cash now. Expenses are negative.</summary>
public sealed class Accounts(List<FinanzasItem> ledger)
{
    public static IReadOnlyList<Cause> Income { get; } = [.. Enum.GetValues<Cause>().Where(cause => cause <= Cause.Bought)];

    public static IReadOnlyList<Cause> Expenses { get; } =
        [.. Enum.GetValues<Cause>().Where(cause => cause is > Cause.Bought and < Cause.Cash)];

    public long Cash => Season(Cause.Cash);

    public long Opening => Cash - Season(Income) - Season(Expenses);

    public long Today(params IEnumerable<Cause> causes) => causes.Sum(cause => (long)Row(cause).Dia);

    public long Season(params IEnumerable<Cause> causes) => causes.Sum(cause => (long)Row(cause).Temporada);

    FinanzasItem Row(Cause cause) => ledger[(int)cause - 1];
}
