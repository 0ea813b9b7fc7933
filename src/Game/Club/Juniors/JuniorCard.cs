/*
 * Shows one junior with his abilities, his terms and his possible promotion, and carries out the
 * manager's decision about him. Refresh builds the whole screen from the rider it was given. A
 * change of training goes straight to the store and the screen stays open. Release and promotion
 * each write to the store, post a notice and go back, as the junior then no longer belongs on this
 * screen.
 */
using Musette.Game.Hub;
using Musette.Game.Look;
using Musette.Game.Rules;

namespace Musette.Game.Club;

/// <summary>One junior: what he trains, and whether he stays, goes or moves up.</summary>
public sealed class JuniorCard(ManagerControl hub, RiderItem currentRider) : HubScreen(hub)
{
    public override void Refresh()
    {
        var person = RiderBlocks.Person(currentRider, Hub.IsWomens, Hub.Kit, points: null,
            new Hairline(),
            RiderBlocks.Meter(T("txtMorale"), currentRider.Status.Morale),
            RiderBlocks.Meter(T("txtSatisfaction"), currentRider.Status.Satisfaction),
            new Spacer(),
            new Button(T("txtDismiss"), AskToRelease, ButtonKind.Danger, "user-minus").Named("Release"));
        // The list reports the ability picked, and the choice is stored at once, with no separate
        // step to confirm it.
        var abilities = new AbilityList(currentRider, ability => Store.UpdateTrainingJuvenil(Db, currentRider.RiderCode, ability));
        var terms = new Column(16, new Card(8, new TraitGrid(currentRider.Stats)), Contract(), Promotion().Grow()).Wide(428);
        Fill(new Row(16, person, abilities.OnCard().Grow(), terms) { Items = Align.Stretch }.Grow());
    }

    Card Contract()
    {
        // The salary follows from age alone, so it is worked out here and not read from the rider.
        var salary = JuniorSalary(currentRider.Age);
        return new Card(8,
            Blocks.Heading(T("txtStaffContract")),
            RiderBlocks.Figures(
                (Juveniles.CategoryOf(currentRider), T("txtAgeGroup")),
                (Salaries.FormatDinero(salary), T("txtStaffSalary")),
                (StaffBlocks.DailyWage(salary), T("txtPerDay"))).Named("Terms"),
            Blocks.Paragraph(T("txtJuniorTerms", JuniorLeavingAge)));
    }

    Card Promotion()
    {
        // Strictly below the limit: at SquadLimit - 1 the last place can be filled, and at
        // SquadLimit the gate appears and the button is disabled.
        var hasRoom = Hub.squadList.Count < SquadLimit;
        return new Card(4,
            Blocks.Heading(T("txtSquad"), new Label(T("txtRidersOf", Hub.squadList.Count, SquadLimit), Styles.Body, Colours.Ink2)),
            Blocks.Paragraph(T("txtPromotionTerms")),
            Blocks.Ruled(
                Values.Fact(T("txtContractRole"), RiderColumns.RoleName(PromotedRole)),
                Values.Fact(T("txtStaffSalary"), Salaries.FormatDinero(PromotedSalary))),
            new Spacer(),
            hasRoom ? null : Blocks.Gate(T("txtBarSquadFull")).Named("Gate").Pad(0, 0, 0, 4),
            new Button(T("txtPromoteJunior"), AscenderJuvenil, ButtonKind.Primary, "arrow-big-up").Named("Promote").EnabledIf(hasRoom));
    }

    /// <summary>
    /// Nothing is stored until the player confirms in the popup; cancelling leaves the junior as he
    /// was.
    /// </summary>
    void AskToRelease() => new Popup(T("txtQuieresDespedirAEsteCorredor"), new Label(currentRider.FullName, Styles.Strong))
        .Safe(T("txtCancel")).Deciding(T("txtDismiss"), DespedirJuvenil, cannotBeUndone: true).Open();

    void DespedirJuvenil()
    {
        // Stored before the notice and the way back, so that a failing write announces nothing and
        // leaves the screen open.
        Store.DescartarJuvenil(Db, currentRider.RiderCode);
        Notices.Plain(T("txtStaffLeft", currentRider.FullName));
        Hub.Back();
    }

    /// <summary>
    /// Does not check for room itself: it relies on Promotion enabling its button only while the
    /// squad has a place.
    /// </summary>
    void AscenderJuvenil()
    {
        Store.AscenderJuvenil(Db, currentRider.RiderCode, Hub.UserData.gameID);
        Notices.Plain(T("txtJuniorPromoted", currentRider.FullName));
        Hub.Back();
    }
}
