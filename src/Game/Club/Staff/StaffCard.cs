/*
 * Shows what one member of staff does, how good he is and how his contract stands, with ways to
 * upgrade, renew or dismiss him. MemberScreen drives it: its Refresh reads the member again, then
 * asks for PersonAction and Content, so both work from current data. Upgrades and renewal open
 * screens of their own, while dismissal goes through a popup that calls back DespedirStaff.
 */
using Musette.Game.Hub;
using Musette.Game.Look;
using Musette.Game.Rules;

namespace Musette.Game.Club;

/// <summary>A member of staff: work, abilities and contract.</summary>
public sealed class StaffCard(ManagerControl hub, StaffItem person) : MemberScreen(hub, person)
{
    const float LowerHeight = 392;

    public override string Title => StaffBlocks.KindName(Member.Kind);

    /// <summary>
    /// Only a free member can be dismissed; for a busy one the button is disabled and a note stands
    /// above it. Pressing it only opens the popup, and DespedirStaff does the work.
    /// </summary>
    protected override Widget PersonAction => new Column(8,
        Member.Status == StaffStatus.Free ? null : Blocks.Paragraph(T("txtStaffBusyNote")),
        new Button(T("txtDismiss"), () => Hub.OpenDespedir(Member.Kind, Member.Code, Member.FullName, DespedirStaff),
            ButtonKind.Danger, "user-minus").Named("Dismiss").EnabledIf(Member.Status == StaffStatus.Free));

    protected override Widget Content() =>
        new Column(16, Work().Grow(), new Row(16, Abilities().Grow(), Contract().Grow()).High(LowerHeight));

    Card Work() => new(12,
        Blocks.Heading(T("txtStaffWork")),
        new Label(StaffSkills.Purpose(Member.Kind), Styles.Text, Colours.Ink2).Wrapped(),
        new Row(16, Skills.Effects.Select(effect =>
            StaffBlocks.Effect(effect, Styles.Title).With(tile => tile.Justify = Align.Centre).Pad(16, 8).On(Colours.Paper, 6).Grow()))
        { Items = Align.Stretch }.Grow().Named("Effects"));

    /// <summary>
    /// The average is shown without its fraction, while its bar gets the full value. Kinds without
    /// a speciality have only the one tile.
    /// </summary>
    Card Abilities() => new(12,
        Blocks.Heading(T("txtAbilities")),
        Explained(T("txtAverage"), (int)Member.Media, Values.Banded(Member.Media, height: 9), Skills.AverageUse),
        Skills.HasSpeciality ? Explained(Skills.SpecialityName, Skills.Level, StaffBlocks.LevelBar(Skills, 9), Skills.SpecialityUse) : null,
        new Button(T("txtStaffUpgrades"), () => Hub.Open(Window.StaffUpgrades, new StaffUpgrades(Hub, Member)), icon: "coins")
            .Named("Upgrades"));

    static Column Explained(string ability, int value, Bar bar, string use) => new Column(8,
        new Row(8, new Label(ability, Styles.Strong).Grow(), new Label(N(value), Styles.Screen)), bar, Blocks.Paragraph(use))
    { Justify = Align.Centre }.Pad(16, 4).On(Colours.Paper, 6).Grow();

    Card Contract()
    {
        // Decides three things together: the red number of seasons, the note below the terms and
        // whether renewal is enabled.
        var canRenew = StaffContracts.CanRenew(Member);
        // The running season counts: in season 3 with two seasons left, the contract ends with
        // season 4. Severance depends on the day, so the figure holds for the day on which the
        // card was drawn.
        Row[] terms =
        [
            Values.Fact(T("txtStaffSalary"), Salaries.FormatDinero(Member.Salary)),
            Values.Fact(T("txtPerDay"), StaffBlocks.DailyWage(Member.Salary)),
            Values.Fact(T("txtStaffSeasonsLeft"), N(Member.Seasons), canRenew ? Colours.Red : null),
            Values.Fact(T("txtStaffEndsWith"), LastSeason(Member.Seasons)),
            Values.Fact(T("txtSeverance"), Salaries.FormatDinero(HubPopups.Severance(Hub.Day, Member.Salary))),
        ];
        return new Card(12,
            Blocks.Heading(T("txtStaffContract")),
            Blocks.Ruled(terms.Select(term => term.High(42))).Grow(),
            Blocks.Paragraph(T(canRenew ? "txtStaffLeavesNote" : "txtStaffRenewLater")),
            new Button(T("txtStaffRenew"), OpenRenew, ButtonKind.Primary)
                .Named("Renew").OnKey(Key.Enter).EnabledIf(canRenew)).Named("Contract");
    }

    void OpenRenew() => Hub.Open(Window.StaffRenewal, new StaffRenewal(Hub, Member));

    /// <summary>
    /// Runs as the popup's callback, with the severance that the popup passes. Going back comes
    /// last, because this card is about someone who has just left; the notice can still name him,
    /// as Member keeps its data.
    /// </summary>
    void DespedirStaff(int severance)
    {
        Contracts.Dismiss(Member, severance);
        Notices.Plain(T("txtStaffLeft", Member.FullName));
        Hub.Back();
    }
}
