/*
 * Lists the club's staff by kind, with a card of slots for each, and totals their wages below.
 * Refresh reads the members of each kind into one ClubSurvey, from which KindCard takes its own
 * and Totals the sum. A filled slot opens that member's card, and the first vacant one of a kind
 * leads to the candidates.
 */
using Musette.Game.Hub;
using Musette.Game.Look;
using Musette.Game.Rules;

namespace Musette.Game.Club;

/// <summary>The club's twelve posts, kind by kind, and what they cost.</summary>
public sealed class Staff(ManagerControl hub) : HubScreen(hub)
{
    /// <summary>
    /// LowerHeight fixes the second row of cards; the first takes the height that is left.
    /// </summary>
    const float SlotHeight = 71, LowerHeight = 194;

    public override void Refresh() => LoadStaff();

    public void ShowStaffToHire(int kind) => Hub.Open(Window.StaffHiring, new StaffHiring(Hub, kind));

    void LoadStaff()
    {
        // Only Staff is filled in, so nothing that the survey would work out from other data may
        // be read from it here.
        var club = new ClubSurvey { Staff = [.. StaffKind.All.SelectMany(kind => Store.GetStaff(Db, kind))] };
        var cards = StaffKind.All.Select(kind => KindCard(kind, club).Grow()).ToList();
        // The first three kinds stand in the upper row and the rest below, in the order of
        // StaffKind.All.
        Fill(new Row(16, cards[..3]).Grow(), new Row(16, cards[3..]).High(LowerHeight), Totals(club.Staff));
    }

    void OpenStaff(StaffItem member) => Hub.Open(Window.StaffCard, new StaffCard(Hub, member));

    Card KindCard(int kind, ClubSurvey club)
    {
        var members = club.Staff.FindAll(member => member.Kind == kind);
        var posts = StaffKind.Posts(kind);
        // Taking the larger number keeps members beyond the posts visible. With three posts and
        // one member, place 0 is the member, place 1 a vacancy with the button and place 2 a
        // vacancy without. With two posts and three members there is no vacancy, and the list
        // scrolls because its height is reckoned from the posts.
        var slots = Enumerable.Range(0, Math.Max(posts, members.Count)).Select(post => post < members.Count
            ? MemberSlot(members[post])
            : VacantSlot(post == members.Count ? HireButton(kind, isNext: kind == club.ShortStaffKind) : null));
        return new Card(8,
            new Row(8, StaffBlocks.KindIcon(kind),
                Blocks.Heading(StaffBlocks.KindName(kind), new Label($"{N(members.Count)}/{N(posts)}", Styles.Value, Colours.Ink2)).Grow())
                .Pad(8, 0),
            new Column(0, Blocks.Paragraph(StaffSkills.Purpose(kind))).Pad(8, 0).Grow(),
            new Column(0, new Hairline(),
                new ScrollView(Blocks.Ruled(slots.Select(slot => slot.High(SlotHeight).Pad(8, 0)))).High(posts * (SlotHeight + 1))))
            .Pad(8, 16, 8, 4);
    }

    Row MemberSlot(StaffItem member)
    {
        var skills = StaffSkills.Of(member);
        var (icon, whereabouts) = StaffBlocks.Whereabouts(member);
        // Kinds without a speciality have no level to show, so their line gives the daily wage
        // instead.
        var details = skills.HasSpeciality
            ? new Row(6, StaffBlocks.SpecialitySign(skills, 18), new Label(skills.SpecialityName, Styles.Small, Colours.Ink2),
                StaffBlocks.LevelBar(skills, 5).Wide(36).Tip(T("txtStaffLevel", skills.Level)))
            : new Row(6, new Label($"{StaffBlocks.DailyWage(member.Salary)} {T("txtADay")}", Styles.Small, Colours.Ink2));
        return new Pressable(() => OpenStaff(member),
            Hub.RoundPortrait(member, 48),
            new Column(4, new Row(6, Signs.Flag(member.Country), Blocks.PersonName(member.Surname, member.Name)), details).Grow(),
            member.Status == StaffStatus.Free ? null : new Icon(icon).Tip($"{whereabouts} · {T("txtDaysToGo", member.StatusDays)}"),
            new Column(0,
                new Label(N((int)member.Media), Styles.Number).Right().Tip(T("txtAverage")),
                StaffContracts.CanRenew(member) ? new Label(T("txtStaffLastSeason"), Styles.Head, Colours.Red).Right() : null),
            new Icon("chevron-right", 16, Colours.Ink3))
        { Name = $"Member{member.Kind}-{member.Code}", Radius = 6 };
    }

    /// <summary>
    /// Without a button the label is faded, which marks the vacancies after the first.
    /// </summary>
    static Row VacantSlot(Button? hire) => new(8,
        new Widget().Sized(48, 48).On(Colours.Paper, 24).Edged(Colours.Line, 1.5f),
        new Label(T("txtStaffVacant"), Styles.Text, hire is null ? Colours.Faded : Colours.Ink2).Grow(),
        hire);

    /// <summary>
    /// The button leads only for the kind that the survey names as short, so at most one card
    /// stands out.
    /// </summary>
    Button HireButton(int kind, bool isNext) =>
        new Button(T("txtStaffCandidates"), () => ShowStaffToHire(kind), icon: "plus").Leading(isNext).Named($"Hire{kind}");

    static Card Totals(List<StaffItem> staff)
    {
        // The daily figure is worked out from this sum, not added up from the wages in the slots.
        var salaries = staff.Sum(member => member.Salary);
        return new Card(0, new Row(32,
            Blocks.Paragraph(T("txtStaffContractNote")).Grow(),
            Values.Figure($"{N(staff.Count)}/{N(ClubSurvey.StaffPosts)}", T("txtStaff")),
            Values.Figure(Salaries.FormatDinero(salaries), T("txtStaffSalary")),
            Values.Figure(StaffBlocks.DailyWage(salaries), T("txtPerDay")).Named("Wages")).Grow()).Pad(16, 8).High(64);
    }
}
