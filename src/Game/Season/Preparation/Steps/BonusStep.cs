/*
 * Offers the day's bonuses as cards, each with its gains and its price, above the faces of the
 * starters, and sums up the plan on the right. Offer builds one card for each BonusChoice and Gain
 * one column for each kind of bonus on it; pressing a card calls SelectBonus through Apply. The
 * summary only reads the plan, so what the other steps decided shows up here.
 */
using Musette.Game.Common;
using Musette.Game.Look;
using Musette.Game.Race;

namespace Musette.Game.Season;

/// <summary>The day's bonus, and a last look at the plan.</summary>
sealed class BonusStep(RoadBook book) : WizardStep(book, T("txtBonus"))
{
    // By kind of bonus, from 1.
    static readonly string[] Icons = ["mountain", "road", "stopwatch", "wall", "trending-down", "bolt", "heartbeat"];

    BonusDraw Bonus => Plan.Bonus;

    protected override Widget Build() => Book.BesideProfile(
        new Column(16, new Row(16, Enum.GetValues<BonusChoice>().Select(Offer)).Grow(), Caveat(), StartList()),
        Summary());

    /// <summary>The two other races take nothing from the preparation; a stage that is simulated does.</summary>
    Row? Caveat() => App.Options.Scene is SideScene.EarlierRace or SideScene.Simulator && !Plan.IsTimeTrial
        ? new Row(10, new Icon("alert-triangle", 20), new Label(T("txtOnlyIfSimulated"), Styles.Strong).Squeezed().Grow())
            .Named("Caveat").Pad(16, 10).On(Colours.Select, 8)
        : null;

    ChoiceCard Offer(BonusChoice choice)
    {
        var kinds = Bonus.KindsOf(choice);
        var isPaid = choice == BonusChoice.Both;
        // When the choice is not allowed the card is disabled, and its price and the player's
        // tokens turn red so that he can compare the two.
        var isAllowed = Bonus.Allows(choice);
        var ink = isAllowed ? Colours.Ink : Colours.Red;
        var price = isPaid
            ? new Row(8,
                new Icon("coins", 20, ink),
                new Label(T("txtPriceInTokens", BonusDraw.Price), Styles.Heading, ink),
                new Label(T("txtYouHaveTokens", N(Bonus.currentTokens)), Styles.Small, isAllowed ? Colours.Ink2 : ink)
                    .Squeezed().Right().Grow())
            : new Row(8, new Label(T("txtFreeOfCharge"), Styles.Heading, Colours.Green));
        return new ChoiceCard(
            isPaid ? T("txtBothBonuses") : NameOf(kinds[0]), T("txtBonusReach"),
            choice == Bonus.Choice, () => Apply(() => Bonus.SelectBonus(choice)),
            new Row(8, kinds.Select(kind => Gain(kind, isPaid, isAllowed))).Grow(), new Hairline(), price.High(24))
            .Named("Bonus" + choice).EnabledIf(isAllowed);
    }

    /// <summary>
    /// The columns of the double bonus share one card, so they are smaller and carry their own
    /// names; a single kind is already named in the card's title.
    /// </summary>
    Column Gain(int kind, bool isOneOfTwo, bool isAllowed)
    {
        var size = isOneOfTwo ? 72 : 96;
        var ink = isAllowed ? Colours.Ink : Colours.Faded;
        return new Column(8,
            new Icon(Icons[kind - 1], size, Colours.Card).Pad(size / 5f).On(ink, size / 2f),
            new Label(AmountOf(kind), Styles.Display.Sized(isOneOfTwo ? 42 : 58), ink),
            isOneOfTwo ? new Label(NameOf(kind), Styles.Strong, ink).Squeezed() : null,
            Limit(kind).Wrapped(2).Centred().High(34))
        { Items = Align.Centre, Justify = Align.Centre }.Grow();
    }

    /// <summary>Says who gains nothing, since a bonus lifts nobody above 100, and when hardly anybody does.</summary>
    Label Limit(int kind)
    {
        // Condition is no ability, so it has to be settled before AbilityOf is reached. The
        // warning needs the whole team at 100: with riders at 100, 100 and 99 the bonus still
        // helps somebody, and the text stays empty.
        if (kind == StageBonus.Condition)
            return new(Plan.riderList.TrueForAll(rider => rider.Status.Condition >= 100) ? T("txtAllAtFullCondition") : "",
                Styles.Small, Colours.Red);
        // These two get a fixed remark, whatever the riders' ratings are.
        if (kind is StageBonus.Cobbles or StageBonus.Descending)
            return new(T("txtBonusWatched"), Styles.Small, Colours.Ink2);
        // Here a single rider at 100 is enough for the remark. Otherwise the label is empty rather
        // than null, because Gain goes on to wrap and size it.
        return new(Plan.riderList.Exists(rider => rider.Stats[StageBonus.AbilityOf(kind)] >= 100) ? T("txtBonusLimit") : "",
            Styles.Small, Colours.Ink2);
    }

    Card StartList() => new Card(0, new Row(4, Plan.riderList.Select(rider =>
        new Column(4, Book.Face(rider, 64), new Label(rider.Surname, Styles.Heading.Sized(16)).Squeezed())
        { Items = Align.Centre }.Grow())));

    Card Summary()
    {
        // A null value is shown as a dash, so a role that nobody holds needs no case of its own.
        static Row Line(string caption, string? value, bool isOdd = false) => new Row(12,
            new Label(caption, Styles.Body, Colours.Ink2),
            new Label(value ?? "–", Styles.Heading, isOdd ? Colours.Red : Colours.Ink).Squeezed().Right().Grow()).High(36);
        string? Holder(RaceRoles role) => Plan.Strategy.Holders(role).FirstOrDefault()?.Surname;
        var flatOut = Plan.Strategy.Holders(RaceRoles.FlatOut).Count;
        var leader = Holder(RaceRoles.Leader);
        // Lines that do not apply are passed as null. A time trial counts the riders going flat
        // out, in red at zero, in place of leader and sprinter. A missing leader is red, a missing
        // sprinter only a dash, and staff are counted only when the plan has a crew.
        return new Card(4, Blocks.Heading(T("txtAtTheStart")), Blocks.Ruled(
            Line(T("txtRiders"), N(Plan.riderList.Count)),
            Plan.IsTimeTrial ? Line(T("txtFlatOut"), N(flatOut), flatOut == 0) : Line(T("txtRoleLeader"), leader, leader is null),
            Plan.IsTimeTrial ? null : Line(T("txtSprinter"), Holder(RaceRoles.Sprinter)),
            Line(T("txtBike"), Plan.Bike is { } bike ? T(BikeTextKey(bike.BikeCode)) : null),
            Line(T("txtBonus"), string.Join(" + ", Bonus.KindsOf(Bonus.Choice).Select(NameOf))),
            Plan.Crew is { } crew ? Line(T("txtStaff"), N(crew.Staff.Count())) : null),
            Plan.IsTimeTrial ? Blocks.Paragraph(T("txtTimeTrialIsSimulated")) : null).Pad(16, 12, 16, 8);
    }

    static string NameOf(int kind) => T(kind == StageBonus.Condition ? "txtCondition" : Ability.TextKey(StageBonus.AbilityOf(kind)));

    /// <summary>
    /// Abilities rise by a percentage and condition by plain points, so only the former get the
    /// sign.
    /// </summary>
    static string AmountOf(int kind) => Signed(BonusDraw.ValueOf(kind)) + (kind == StageBonus.Condition ? "" : "%");
}
