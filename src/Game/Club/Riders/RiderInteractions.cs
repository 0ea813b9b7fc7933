/*
 * Sells a rider three things for tokens, on cards side by side: the next point of the ability in
 * training, full satisfaction and full morale. Purchase lays out a card and asks RiderCare for the
 * price, where null means that there is nothing to buy. The button calls interact, which leaves
 * payment and effect to RiderCare and closes the screen once the purchase went through.
 */
using Musette.Game.Hub;
using Musette.Game.Look;

namespace Musette.Game.Club;

/// <summary>What tokens buy for a rider: a point in training, satisfaction, morale.</summary>
public sealed class RiderInteractions(ManagerControl hub, int riderCode) : RiderScreen(hub, riderCode)
{
    const int Full = 100;

    StatusItem Status => currentRider.Status;

    /// <summary>
    /// The morale card also shows the psychologist's discount, which is already in its price:
    /// morale 40 costs 30 tokens, and 23 at 25 per cent off.
    /// </summary>
    protected override Widget Content() => new Row(16,
        TrainingCard(),
        Purchase(Interaction.Satisfaction, "txtSatisfaction", "mood-smile", ToTheBrim(Status.Satisfaction), "txtBuySatisfactionText"),
        Purchase(Interaction.Morale, "txtMorale", "heart", ToTheBrim(Status.Morale), "txtBuyMoraleText",
            Values.Fact(T("txtPsychologist"), Care.MoraleDiscount is > 0 and var off ? $"{Signed(-off)}%" : "–")));

    static Column ToTheBrim(float value) => Values.Step((int)value, Full, Values.Banded(value, Full, height: 9));

    Card TrainingCard()
    {
        var ability = Status.CurrentTraining;
        // RiderCare has no price for training without an ability, so this card shows a bare
        // picture and Purchase disables its button.
        if (!Ability.Exists(ability))
        {
            var nothing = new Stack(new Icon("barbell", 64, Colours.LineStrong).Pinned(Align.Centre, Align.Centre));
            return Purchase(
                Interaction.Training, "txtRiderTraining", "barbell", nothing.High(Values.StepHeight).On(Colours.Paper, 6),
                "txtBuyTrainingText");
        }
        // The step runs between whole points, so 63.4 shows 63 and 64, while the bar is measured
        // against his potential. Half way to the next point reads 50% and costs 25 of the 50
        // tokens for a full point.
        var (value, potential) = (currentRider.Stats[ability], currentRider.Stats.Potential(ability));
        var step = Values.Step((int)value, (int)value + 1, Values.Banded(value, potential, height: 9));
        return Purchase(Interaction.Training, Ability.TextKey(ability), "barbell", step, "txtBuyTrainingText",
            Values.Fact(T("txtPotential"), N((int)potential)),
            Values.Fact(T("txtNextPoint"), $"{N((int)(100 * Rules.Training.Progress(value)))}%"));
    }

    Card Purchase(Interaction interaction, string titleKey, string icon, Widget step, string useKey, params Row[] facts)
    {
        var price = Care.Price(currentRider, interaction);
        // Comparing null with a number gives false, so a card with nothing to buy never counts as
        // short of tokens.
        var isShort = price > Store.Tokens(Db);
        var cost = Values.Fact(T("txtTokensOnce"), price is null ? "–" : N(price.Value), isShort ? Colours.Red : null).Named("Price");
        var words = price is null ? T(WhyNot(interaction))
            : T(isShort ? "txtTokensShort" : price == 1 ? "txtUpgradeForOneToken" : "txtStaffBuyUpgrade", price);
        return new Card(12,
            Blocks.Heading(T(titleKey), new Icon(icon, 22)),
            step,
            Blocks.Paragraph(T(useKey)),
            new Spacer(),
            Blocks.Ruled(facts.Append(cost).Select(fact => fact.High(40))),
            new Button(words, () => interact(interaction), icon: "coins").Large().Pad(12, 0).Named("Buy")
                .EnabledIf(price is not null && !isShort)).Named("Buy" + interaction).Grow();
    }

    /// <summary>
    /// Asked when there is no price. A race or a camp bars training alone; satisfaction and morale
    /// have no price once they are at 100.
    /// </summary>
    string WhyNot(Interaction interaction) => (interaction, Status.Status) switch
    {
        (Interaction.Training, RiderStatus.AtRace) => "txtRiderAtRace",
        (Interaction.Training, RiderStatus.AtCamp) => "txtRiderAtCamp",
        (Interaction.Training, _) => "txtNothingInTraining",
        _ => "txtAlreadyFull",
    };

    void interact(Interaction interaction)
    {
        // The price is worked out afresh inside, and a refusal leaves tokens and rider as they
        // were.
        if (!Care.interact(currentRider, interaction))
        {
            Notices.Bad(T("txtTokensShort"));
            return;
        }
        Notices.Good(T("txtStaffUpgraded", currentRider.FullName));
        Hub.Back();
    }
}
