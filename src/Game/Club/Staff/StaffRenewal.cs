/*
 * Lets the player choose a new term for a member of staff, compares it with the present contract,
 * and signs it. Content builds the card around the offer stack, and ChangetemporadasContrato
 * refills that stack at each choice without rebuilding the rest. The chosen term stays in seasons,
 * from which both the comparison and renewStaff work.
 */
using Musette.Game.Hub;
using Musette.Game.Look;
using Musette.Game.Rules;

namespace Musette.Game.Club;

/// <summary>A new contract of one to three seasons in place of the one that runs out.</summary>
public sealed class StaffRenewal(ManagerControl hub, StaffItem person) : MemberScreen(hub, person)
{
    const int LongestTerm = 3;

    readonly Stack offer = new();

    // The running season counts, so two is the shortest term that keeps anybody longer.
    int seasons = 2;

    protected override Widget Content()
    {
        // Fills the comparison before the card is put together, so that it opens with the term
        // held in seasons, two at first.
        ChangetemporadasContrato(seasons);
        return new Card(16,
            Blocks.Heading(T("txtStaffContract")),
            new Label(T("txtStaffRenewalNote"), Styles.Text, Colours.Ink2).Wrapped(),
            StaffBlocks.TermChoice(LongestTerm, seasons, ChangetemporadasContrato).Evenly().High(48),
            offer.Named("Offer").Grow(),
            new Row(12,
                new Spacer(),
                new Button(T("txtCancel"), Hub.Back).Large(),
                new Button(T("txtStaffRenew"), renewStaff, ButtonKind.Primary).Large().Named("Accept").OnKey(Key.Enter)));
    }

    /// <summary>
    /// RenewalSalary adds one per cent for each season and drops the fraction: 1050 for three
    /// seasons gives 1050 * 103 / 100 = 1081.
    /// </summary>
    void ChangetemporadasContrato(int chosen)
    {
        seasons = chosen;
        // The new term counts from now and is not added to the seasons left. With one season left,
        // a term of one gains no time, so the red note replaces the usual one.
        offer.Fill(new Column(16,
            new Row(16,
                Terms(T("txtCurrentDeal"), Member.Salary, Member.Seasons).On(Colours.Paper, 6),
                new Icon("arrow-right", 28, Colours.Ink3).AlignY(Align.Centre),
                Terms(T("txtRenewal"), StaffContracts.RenewalSalary(Member, seasons), seasons).On(Colours.Select, 6))
            { Items = Align.Stretch }.Grow(),
            seasons <= Member.Seasons
                ? new Label(T("txtStaffNoLonger"), Styles.Body, Colours.Red)
                : Blocks.Paragraph(T("txtStaffNothingNow"))));
    }

    Column Terms(string heading, int salary, int term) => new Column(8,
        Blocks.GroupLabel(heading),
        new Column(4,
            new Label(Salaries.FormatDinero(salary), Styles.Display),
            new Label(T("txtStaffSalary"), Styles.Small, Colours.Ink2))
        { Justify = Align.Centre }.Grow(),
        Blocks.Ruled(
            Values.Fact(T("txtPerDay"), StaffBlocks.DailyWage(salary)).High(44),
            Values.Fact(T("txtStaffSeasonsLeft"), N(term)).High(44),
            Values.Fact(T("txtStaffEndsWith"), LastSeason(term)).High(44))).Pad(24, 20, 24, 12).Grow();

    void renewStaff()
    {
        // Renew works out the salary again from the same member and term, so it matches the figure
        // on the card.
        Contracts.Renew(Member, seasons);
        Notices.Good(T("txtStaffRenewed", Member.FullName));
        Hub.Back();
    }
}
