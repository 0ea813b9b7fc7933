/*
 * Lets the player sort the candidates for a sprint, climb or finish into one competitor and his
 * lead-outs before the race goes on. The scene owns the line-up, and the panel keeps no copy of
 * it. A click, a drop or the suggestion goes through Place, which changes the scene and then has
 * Show rebuild the three columns from it. Launching closes the popup and hands over to the race's
 * CreatePeople, which needs a competitor to have been chosen.
 */
using Musette.Game.Look;
using Musette.Game.Race;
using static Musette.Game.Broadcast.RaceSigns;

namespace Musette.Game.Broadcast;

/// <summary>The halted race's question: who contests this point, and who leads him out? Riders are dragged or clicked into place.</summary>
sealed class SpecialPanel : Popup
{
    /// <summary>
    /// The height of the two columns is worked out from these: five candidates give 5 * (36 + 2) +
    /// 104 = 294, and fewer than two count as two, giving 180.
    /// </summary>
    const float CardHeight = 36, CardGap = 2, SkillWidth = 92;

    readonly RaceScreen screen;
    readonly SpecialScene scene;
    readonly Column pool, competitor, leadOuts;
    readonly Button launch;

    public SpecialPanel(RaceScreen screen, SpecialScene scene) : base(scene.Point.Place.Name)
    {
        this.screen = screen;
        this.scene = scene;
        CanDismiss = false;
        // Comes before Show at the end of the constructor, so the first cards drawn are already
        // those of the planned line-up.
        scene.LineUpAsPlanned();
        pool = Area("Candidates", rider => scene.Rest(rider)).Grow();
        // Room for exactly one card: Area pads 4 above and 4 below it.
        competitor = Area("Competitor", scene.Compete).High(CardHeight + 8);
        leadOuts = Area("LeadOuts", scene.LeadOut).Grow();
        launch = new Button(T("txtLaunch"), CreatePeople, ButtonKind.Primary).Named("Launch").OnKey(Key.Enter);

        // Room for everybody in either column, so that nothing moves under the pointer.
        var height = Math.Max(2, scene.Candidates.Count) * (CardHeight + CardGap) + 104;
        Body.Fill(
            PointHeader(scene.Point, $"{PointKind(scene.Point)} · {Prizes()}", scene.Group),
            new Row(16,
                new Column(4, Heads("txtYourRidersHere"), pool).Grow(),
                new Column(4, Heads("txtContestsPoint"), competitor, Caption("txtLeadOut"), leadOuts).Grow())
            { Items = Align.Stretch }.High(height));
        Across(800).WithButton(new Button(T("txtBestLineUp"), Suggest).Named("Suggest")).WithButton(launch);
        Show();
    }

    static Label Caption(string key) => new Label(T(key), Styles.Heading.Sized(16)).Squeezed();

    static Label Hint(string key) => new Label(T(key), Styles.Small, Colours.Ink3).Wrapped(3).Centred().Grow().Pad(12, 0);

    /// <summary>A caption, and the names of the two figures on the cards below it.</summary>
    Row Heads(string key)
    {
        static Label Head(string name) => new Label(T(name), Styles.Head, Colours.Ink3).Squeezed().Wide(SkillWidth).Pad(8, 0, 0, 0);
        return new Row(6, Caption(key).Grow(), Head(scene.Point.IsSprint ? "txtSprint" : "txtPointClimb"), Head("txtRoleLauncher"))
            .Pad(0, 0, 12, 0);
    }

    /// <summary>
    /// At most five prizes are listed: 6, 5, 4, 3, 2, 1 becomes "6, 5, 4, 3, 2 …". A single prize
    /// of one point has a text of its own, and so has an empty list.
    /// </summary>
    string Prizes()
    {
        var left = screen.Race.PrizesLeft(scene.Point, scene.Group).ToList();
        if (left.Count == 0)
            return T("txtNoPointsLeft");
        return left is [1]
            ? T("txtOnePoint")
            : T("txtPointsShort", string.Join(", ", left.Take(5).Select(points => N(points))) + (left.Count > 5 ? " …" : ""));
    }

    /// <summary>
    /// The cast relies on RiderCard, which puts the rider himself into DragData.
    /// </summary>
    DropArea Area(string name, Action<RaceRiderItem> place) =>
        new DropArea { Name = name, Dropped = rider => Place(() => place((RaceRiderItem)rider)) }.Pad(4).On(Colours.Well, 6);

    void Place(Action change)
    {
        change();
        Show();
    }

    void Show()
    {
        // Reversed, so that the last candidate, whom Suggest makes the competitor, heads the list
        // while he is unplaced.
        var free = scene.Candidates.Where(rider => rider != scene.Competitor).Except(scene.LeadOuts).Reverse();
        pool.Fill(free.Select(rider => RiderCard(rider, () => Assign(rider))).DefaultIfEmpty<Widget>(Hint("txtFollowersHint")));
        competitor.Fill(scene.Competitor is { } chosen ? PlacedCard(chosen) : Hint("txtContestsPointHint"));
        leadOuts.Fill(scene.LeadOuts.Select(PlacedCard).DefaultIfEmpty<Widget>(Hint("txtLeadOutHint")));
        launch.IsLocked = scene.Competitor is null;
    }

    /// <summary>
    /// A click on a free rider fills the competitor's place first; once that is taken, further
    /// clicks add lead-outs.
    /// </summary>
    void Assign(RaceRiderItem rider)
    {
        if (scene.Competitor is null)
            scene.Compete(rider);
        else
            scene.LeadOut(rider);
    }

    /// <summary>
    /// Lines up everybody as a lead-out and then names the last candidate competitor. Both steps
    /// share one Place, so the cards are rebuilt once, after the second. It needs at least one
    /// candidate.
    /// </summary>
    void Suggest() => Place(() =>
    {
        scene.Candidates.ForEach(scene.LeadOut);
        scene.Compete(scene.Candidates[^1]);
    });

    Pressable PlacedCard(RaceRiderItem rider) => RiderCard(rider, () => scene.Rest(rider));

    Pressable RiderCard(RaceRiderItem rider, Action pressed)
    {
        static Gauge Skill(string icon, float value) =>
            new Gauge(new Icon(icon, 14, Colours.Ink2)) { Gap = 3 }.Show(value).Wide(SkillWidth).Pad(8, 0, 0, 0);
        // The press is wrapped in Place here, so callers pass the bare change to the scene and
        // need not call Show.
        return new Pressable(() => Place(pressed),
            new Icon("grip-vertical", 14, Colours.Faded),
            Signs.Speciality(rider.Record.Spec),
            new Label(rider.Record.ShortName, Styles.Strong).Squeezed().Grow(),
            Skill(scene.Point.IsSprint ? "bolt" : "mountain", scene.Point.Rating(rider)),
            Skill("rocket", rider.Factors.LaunchMult))
        { Name = $"Card{N(rider.RiderCode)}", DragData = rider, HoverGround = Colours.White, Gap = 6 }
            .High(CardHeight).Pad(4, 0, 8, 0).On(Colours.Card, 4);
    }

    void CreatePeople()
    {
        // Without a competitor the popup stays open and his empty column pulses to show what is
        // missing.
        if (scene.Competitor is null)
        {
            competitor.Pulse();
            return;
        }
        Close();
        screen.Do(screen.Race.CreatePeople);
    }

    sealed class DropArea() : Column(CardGap)
    {
        /// <summary>
        /// Runs when the area's state changes; the edge is 2 wide either way and only its colour
        /// tells whether a drop would land here.
        /// </summary>
        protected override void OnStateChanged() => this.Edged(App.Input.DropTarget == this ? Colours.Ink : Colours.None, 2);
    }
}
