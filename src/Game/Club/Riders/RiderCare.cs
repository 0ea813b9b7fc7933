using Musette.Game.Rules;

namespace Musette.Game.Club;

public enum Interaction
{
    Training,
    Satisfaction,
    Morale,
}

/// <summary>What the club can buy for a rider, find out about one, or pay to be rid of him: each together with its price.</summary>
public sealed class RiderCare(SQLiteControl store)
{
    public const int ScoutingTokens = 5;

    const int Full = 100, TokensPerPoint = 50;

    string Db => store.Db;

    /// <summary>Per cent off the price of morale.</summary>
    public int MoraleDiscount => DiscountBy(store.GetStaff(Db, StaffKind.Psycho).FirstOrDefault()?.Media ?? 0);

    public bool HasScout => store.GetStaff(Db, StaffKind.Scout).Count > 0;

    /// <summary>What a psychologist of this average takes off the price of morale, in per cent.</summary>
    public static int DiscountBy(float average) => Math.Min((int)average, 100);

    /// <summary>In tokens; null where there is nothing to buy.</summary>
    public int? Price(RiderItem rider, Interaction interaction) => (interaction, rider.Status) switch
    {
        (Interaction.Training, { Status: RiderStatus.Free, CurrentTraining: var ability }) when Ability.Exists(ability) =>
            (int)Math.Ceiling(TokensPerPoint * (1 - Training.Progress(rider.Stats[ability]))),
        (Interaction.Satisfaction, { Satisfaction: < Full and var satisfaction }) => Full - (int)satisfaction,
        (Interaction.Morale, { Morale: < Full and var morale }) => Discounted((int)(Full - morale) / 2),
        _ => null,
    };

    /// <summary>False, and nothing changes, if there is nothing to buy or the tokens are short.</summary>
    public bool interact(RiderItem rider, Interaction interaction) => Price(rider, interaction) is { } price && Buy(price, () =>
    {
        var (code, ability) = (rider.RiderCode, rider.Status.CurrentTraining);
        if (interaction == Interaction.Training)
            store.SetAbility(Db, code, ability, (int)rider.Stats[ability] + 1);
        else if (interaction == Interaction.Satisfaction)
            store.UpdateSatisfaction(Db, code, Full);
        else
            store.UpdateMorale(Db, code, Full);
    });

    /// <summary>Has the scout report on a rider at once. False without a scout or the tokens.</summary>
    public bool Ojear(int riderCode) => HasScout && Buy(ScoutingTokens, () => scoutRider(riderCode));

    /// <summary>Dismisses a rider against severance. False while he is at a race or a camp.</summary>
    public bool Despedir(int riderCode, int severance) => store.Together(Db, () =>
    {
        if (store.GetOneRiderData(Db, riderCode, free: true).RiderCode == 0)
            return false;
        store.Despedir(Db, riderCode);
        store.RestarPanoja(Db, severance, Cause.Severance);
        return true;
    });

    void scoutRider(int riderCode)
    {
        store.Ojear(Db, riderCode, EnProgreso: true);
        store.Ojear(Db, riderCode, EnProgreso: false);
    }

    int Discounted(int price) => price - price * MoraleDiscount / 100;

    bool Buy(int tokens, Action effect) => store.Together(Db, () =>
    {
        if (store.Tokens(Db) < tokens)
        {
            store.Log.Write("No tienes tokens suficientes");
            return false;
        }
        effect();
        store.SpendTokens(Db, tokens);
        return true;
    });
}
