/*
 * Shows the groups on the road and, beside them, the riders of the one group that was pressed.
 * RaceScreen calls Refresh on both panels after ticks, line crossings and the player's own
 * actions. A press on a GroupRow goes through ShowGroupPopup to the race, and the refresh that
 * follows opens GroupPopup from race.ShownGroup. Both panels keep their row widgets between
 * refreshes and write new values into them, so a row's link to its group number or rider must hold
 * for as long as the row lives.
 */
using Musette.Game.Look;
using Musette.Game.Race;
using static Musette.Game.Broadcast.RaceSigns;

namespace Musette.Game.Broadcast;

/// <summary>Who is where: the groups from the front, with their gaps, their jerseys and a dot for each of the player's riders.</summary>
sealed class GroupList : Card, IRacePanel
{
    readonly RaceScreen screen;
    readonly Column groupGrid = new();
    /// <summary>
    /// Number of the group last scrolled into view. It starts at 0, which is no group's number, so
    /// the first group gets revealed too.
    /// </summary>
    int revealed;

    public GroupList(RaceScreen screen)
    {
        this.screen = screen;
        this.Floating().Wide(216).Pad(0).Fill(new ScrollView(groupGrid) { Gutter = 8, Radius = 8 }.Grow());
    }

    public void Refresh()
    {
        var race = screen.Race;
        // Rows are added but never taken away, and row n stands for group n for good. With 3 rows
        // and 5 groups, rows 4 and 5 are made; when groups merge again, the surplus rows switch
        // themselves off in their own Refresh.
        while (groupGrid.Children.Count < race.groupData.Count)
            groupGrid.Add(new GroupRow(screen, groupGrid.Children.Count + 1));
        foreach (var row in groupGrid.Children.Cast<GroupRow>())
            row.Refresh();
        // Scrolling happens only when group3D changes, so the player can scroll elsewhere in the
        // meantime. While the list isn't live, revealed keeps its old value and the scroll is made
        // up for later.
        if (revealed != race.group3D && IsLive)
        {
            // Rows may have just been added or switched on above, so they are laid out before one
            // is scrolled to. Groups count from 1 and children from 0, hence the subtraction.
            App.Display.Arrange();
            ((GroupRow)groupGrid.Children[(revealed = race.group3D) - 1]).Reveal();
        }
    }

    sealed class GroupRow : Pressable
    {
        readonly WatchedRace race;
        readonly int number;
        readonly Label title = new Label("", Styles.Strong.Sized(14)).Squeezed().Grow();
        readonly Label gap = new Label("", Styles.Number.Sized(19)).Named("Gap");
        readonly Label riders = new("", Styles.Value, Colours.Ink2);
        readonly Widget[] jerseys = [.. Enum.GetValues<Jersey>().Select(jersey => Signs.LeaderJersey(jersey, 15))];
        readonly Drawing dots;
        /// <summary>
        /// These two are kept from the last Refresh for the paint methods, which read them instead
        /// of asking the race.
        /// </summary>
        int yours;
        bool isListed;

        public GroupRow(RaceScreen screen, int number) : base(() => screen.ShowGroupPopup(number))
        {
            race = screen.Race;
            this.number = number;
            Name = $"Group{N(number)}";
            TipsBeside = true;
            dots = new Drawing(PaintDots).Grow().High(16);
            this.High(52).Pad(8, 0, 10, 0).Fill(
                new Label(N(number), Styles.Screen.Sized(26)).Centred().Wide(26),
                new Column(1,
                    new Row(4, title, gap).High(22),
                    new Row(4, new Icon("users", 14, Colours.Ink2), riders, dots, new Row(0, jerseys))).Grow());
        }

        public void Refresh()
        {
            // Riders who cross the line with another group leave theirs empty until the groups are formed anew.
            Active = race.groupData.ElementAtOrDefault(number - 1) is { Riders: > 0 };
            // The group may no longer exist, so nothing below may index groupData before this
            // check. A row switched off keeps its old texts until its number is in use again.
            if (!Active)
                return;
            var group = race.groupData[number - 1];
            title.Text = GroupNames.Of(group, race);
            riders.Text = N(group.Riders);
            IsSelected = number == race.group3D;
            gap.Text = number == 1 ? "" : "+" + race.ReturnTime(group.TimeFromFirst);
            Tooltip = $"{title.Text}\n{Whereabouts(group)} · {T("txtYourRiders", group.YourRiders)}";
            // Flags and jerseys are paired by position, so this list must follow the value order
            // of Jersey, from which the widgets were made.
            foreach (var (jersey, worn) in jerseys.Zip([group.hasLeader, group.hasMountain, group.hasPoints, group.hasYoung]))
                jersey.Active = worn;
            Change(ref yours, group.YourRiders);
            Change(ref isListed, number == race.selectedGroup);
        }

        protected override void PaintOver(Painter painter)
        {
            if (number > 1)
                painter.Fill(Bounds.TopPart(1), Colours.Line);
            // The left edge marks group3D and the right edge the group whose riders are listed;
            // one row can carry both marks.
            if (IsSelected)
                painter.Fill(Bounds.LeftPart(4), Colours.Yellow);
            if (isListed)
                painter.Fill(Bounds.RightPart(4), Colours.Ink);
            base.PaintOver(painter);
        }

        void PaintDots(Painter painter, SKRect box)
        {
            // Dots sit 12 apart until they would overrun the box, then close up. In a box 60 wide,
            // 5 riders still get 12, but 8 get 48 / 7, about 6.9, which puts the last dot 55 from
            // the left. The inner Max keeps one rider from causing a division by zero.
            var step = Math.Min(12, (box.Width - 12) / Math.Max(1, yours - 1));
            for (var dot = 0; dot < yours; dot++)
                painter.Dot(new(box.Left + 7 + dot * step, box.MidY), 9, Colours.Yellow, Colours.Ink);
        }
    }
}

/// <summary>The riders of one group: first those who are doing something, then the player's, then by the classification.</summary>
sealed class GroupPopup : Panel, IRacePanel
{
    readonly RaceScreen screen;
    readonly Label badge = Signs.Badge(""), title = new Label("", Styles.Heading).Squeezed().Grow();
    readonly Label place = new("", Styles.Small, Colours.Ink2);
    readonly Column rows = new();
    readonly ScrollView scroll;
    /// <summary>
    /// The group number seen at the last Refresh, kept only to notice that another group is listed.
    /// </summary>
    int listed;

    public GroupPopup(RaceScreen screen)
    {
        this.screen = screen;
        scroll = new ScrollView(rows) { Gutter = 8 }.Grow();
        var head = new Row(8, badge, title, place, CloseButton("CloseGroup", () => screen.ShowGroupPopup(0))).High(44).Pad(12, 0, 6, 0);
        Fill(new Card(0, head, new Hairline(), scroll).Floating().Wide(400).Pad(1, 0, 1, 6));
    }

    public void Refresh()
    {
        var race = screen.Race;
        this.OpenIf(race.ShownGroup is not null);
        if (race.ShownGroup is { } group)
            PopulateGroupData(group);
        // Only a change of group scrolls back to the top; later refreshes of the same group leave
        // the player's scroll position alone.
        if (listed != race.selectedGroup && IsOpen)
            scroll.Offset = 0;
        // Recorded even while the popup is closed, so a group that is closed and then opened again
        // starts from the top.
        listed = race.selectedGroup;
    }

    void PopulateGroupData(GroupItem group)
    {
        badge.Text = GroupText(group.Group);
        title.Text = GroupNames.Of(group, screen.Race);
        place.Text = Whereabouts(group);

        // Places in a bunch change every second: a list in that order could not be read.
        var known = rows.Children.Cast<MemberRow>().ToDictionary(row => row.Rider);
        // False sorts before true, so riders with a visible command lead, then the player's own. A
        // rival seen attacking thus stands above an idle rider of the player's. A rider without a
        // standing counts as position 0 and precedes the placed ones; team and rider codes settle
        // ties, so equal riders don't swap between refreshes.
        var wanted = group.Members
            .OrderBy(rider => (Seen(rider).Command is null, !rider.isPlayer, rider.Standing?.pos ?? 0, rider.TeamCode, rider.RiderCode))
            .Select(rider => known.GetValueOrDefault(rider) ?? new MemberRow(rider, screen)).ToList();
        // Rows are found again by rider, so an unchanged order gives the same sequence and the
        // column isn't refilled.
        if (!wanted.SequenceEqual(rows.Children))
            rows.Fill(wanted);
        // The order icons change without the sequence changing, so they are set on every refresh.
        // Seen is used here as in the sorting, so icon and position agree.
        wanted.ForEach(row => row.Show(Seen(row.Rider)));
    }

    /// <summary>What can be told from looking at him.</summary>
    Order Seen(RaceRiderItem rider) =>
        rider is { isPlayer: false, OrderStatus: Order.Escape or Order.Exhausted } && !screen.Race.Rules.ShowsRivalsState
            ? Order.None
            : rider.OrderStatus;

    /// <summary>
    /// All but the order icon is fixed when the row is made: jerseys and average stay as they were
    /// until the rider leaves the list and gets a new row.
    /// </summary>
    sealed class MemberRow : Row
    {
        readonly Icon order = new Icon("flag", 16).Named("Order");

        public MemberRow(RaceRiderItem rider, RaceScreen screen) : base(8)
        {
            Rider = rider;
            Name = $"Member{N(rider.RiderCode)}";
            Ground = screen.Wardrobe.GroundOf(rider.TeamCode);
            this.High(28).Pad(10, 0).Fill(
                Signs.Speciality(rider.Record.Spec, 19),
                new Row(4, screen.Wardrobe.Name(rider.Record.ShortName, rider.TeamCode), Jerseys(rider.Standing), order).Grow(),
                new Avatars.JerseyBadge(screen.Wardrobe.KitOf(rider.TeamCode), 20),
                new Label(rider.Team.Name, Styles.Small, Colours.Ink2).Wide(112),
                new Label(rider.Known ? N(rider.Average) : "?", Styles.Value, rider.Known ? Colours.Ink : Colours.Faded).Right().Wide(20)
                    .Named("Average").Tip(T("txtAverage")));
        }

        public RaceRiderItem Rider { get; }

        public void Show(Order seen) => order.ShowOrder(seen);
    }
}
