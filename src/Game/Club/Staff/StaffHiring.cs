/*
 * Offers the day's candidates for one staff post and hires the one that is picked. Refresh takes
 * them from StaffContracts and turns them into offers, whose action is HireStaff. The term is
 * shared state: ChooseTerm stores it in seasons, and HireStaff reads it when the offer is
 * accepted, so the last choice counts for whichever candidate is taken.
 */
using Musette.Game.Hub;
using Musette.Game.Look;
using Musette.Game.Rules;

namespace Musette.Game.Club;

/// <summary>Today's candidates for a post.</summary>
public sealed class StaffHiring(ManagerControl hub, int kind) : OfferScreen(hub)
{
    const int LongestTerm = 2;

    readonly Stack ending = new();
    int seasons = 1;

    public override string Title => T("txtWarnStaff", StaffBlocks.KindName(kind));

    public override void Refresh()
    {
        // This can write as well as read: a kind without candidates gets new ones in the store
        // first.
        var candidates = new StaffContracts(Store).Candidates(kind);
        // There are three places whatever the count. With two candidates, place 2 fails 2 < 2 and
        // becomes an empty card without an action.
        Present(StaffSkills.Purpose(kind), T("txtStaffHire"),
            Enumerable.Range(0, StaffContracts.CandidatesShown).Select(place => place < candidates.Count
                ? OfferOf(candidates[place], $"Candidate{place}")
                : new("Nobody", Blocks.EmptyState(T("txtStaffNobodyElse"), T("txtStaffNobodyElseText")), null)),
            new Column(2, StaffBlocks.TermChoice(LongestTerm, seasons, ChooseTerm).Tip(T("txtStaffContractNote")), ending));
        // Fills the notice for the term kept from before, since ending gets its content in
        // ChooseTerm alone.
        ChooseTerm(seasons);
    }

    void ChooseTerm(int chosen)
    {
        seasons = chosen;
        ending.Fill(seasons == 1 && SeasonEnd.IsNear(Hub.Day)
            ? new Label(SeasonEnd.DaysLeft(Hub.Day), Styles.Small, Colours.Red).Centred()
            : null);
    }

    /// <summary>
    /// The asking salary does not depend on the term, so a new term needs no new offers. Hire
    /// calculates it by the same call, which keeps the shown and the agreed salary equal.
    /// </summary>
    Offer OfferOf(StaffItem candidate, string name)
    {
        var skills = StaffSkills.Of(candidate);
        var salary = StaffContracts.AskedSalary(candidate);
        var content = new Column(10,
            Hub.Poster(candidate, skills.HasSpeciality ? 224 : 256),
            new Row(8, StaffBlocks.NamePlate(candidate).Grow(), Values.Figure(N(candidate.Age), T("txtAge"))),
            StaffBlocks.SpecialityLine(skills),
            new Hairline(),
            new Row(16, skills.Effects.Select(effect => StaffBlocks.Effect(effect, Styles.Screen.Sized(22)).Grow())).Grow(),
            new Label(skills.AverageUse, Styles.Small, Colours.Ink3).Wrapped(2),
            new Hairline(),
            new Row(8, Values.Figure(Salaries.FormatDinero(salary), T("txtStaffSalary")).Grow(), Costs.Daily(DailyStaffWage(salary))));
        return new(name, content, () => HireStaff(candidate), (N(0), T("txtPayNow")), (StaffBlocks.DailyWage(salary), T("txtThenEachDay")));
    }

    void HireStaff(StaffItem candidate)
    {
        new StaffContracts(Store).Hire(candidate, seasons);
        Notices.Good(T("txtStaffHired", candidate.FullName));
        Hub.Back();
    }
}
