using Musette.Game.Look;
using Musette.Game.Race;
using static Musette.Game.Broadcast.RaceSigns;

namespace Musette.Game.Broadcast;

/// <summary>The halted race's question: who contests this point, and who leads him out? Riders are dragged or clicked into place.</summary>
sealed class SpecialPanel : Popup
{
    const float CardHeight = 36, CardGap = 2;

    readonly RaceScreen screen;
    readonly SpecialScene scene;
    readonly Column pool, competitor, leadOuts;
    readonly Button launch;

    public SpecialPanel(RaceScreen screen, SpecialScene scene) : base(scene.Point.Place.Name)
    {
        this.screen = screen;
        this.scene = scene;
        CanDismiss = false;
        pool = Area("Candidates", rider => scene.Rest(rider)).Grow();
        competitor = Area("Competitor", scene.Compete).High(CardHeight + 8);
        leadOuts = Area("LeadOuts", scene.LeadOut).Grow();
        launch = new Button(T("txtLaunch"), CreatePeople, ButtonKind.Primary).Named("Launch").OnKey(Key.Enter);

        // Room for everybody in either column, so that nothing moves under the pointer.
        var height = Math.Max(2, scene.Candidates.Count) * (CardHeight + CardGap) + 104;
        Body.Fill(
            PointHeader(scene.Point, $"{PointKind(scene.Point)} · {Prizes()}", scene.Group),
            new Row(16,
                new Column(4, Caption("txtYourRidersHere"), pool).Grow(),
                new Column(4, Caption("txtContestsPoint"), competitor, Caption("txtLeadOut"), leadOuts).Grow())
            { Items = Align.Stretch }.High(height));
        Across(760).WithButton(new Button(T("txtBestLineUp"), Suggest).Named("Suggest")).WithButton(launch);
        Show();
    }

    static Label Caption(string key) => new(T(key), Styles.Heading.Sized(16));

    static Label Hint(string key) => new Label(T(key), Styles.Small, Colours.Ink3).Wrapped(3).Centred().Grow().Pad(12, 0);

    /// <summary>What the next places are still worth.</summary>
    string Prizes()
    {
        var left = scene.Point.points.Skip(scene.Point.passedTotal).ToList();
        return left is [1]
            ? T("txtOnePoint")
            : T("txtPointsShort", string.Join(", ", left.Take(5).Select(points => N(points))) + (left.Count > 5 ? " …" : ""));
    }

    DropArea Area(string name, Action<RaceRiderItem> place) =>
        new DropArea { Name = name, Dropped = rider => Place(() => place((RaceRiderItem)rider)) }.Pad(4).On(Colours.Well, 6);

    void Place(Action change)
    {
        change();
        Show();
    }

    void Show()
    {
        var free = scene.Candidates.Where(rider => rider != scene.Competitor).Except(scene.LeadOuts).Reverse();
        pool.Fill(free.Select(rider => RiderCard(rider, () => Assign(rider))).DefaultIfEmpty<Widget>(Hint("txtFollowersHint")));
        competitor.Fill(scene.Competitor is { } chosen ? PlacedCard(chosen) : Hint("txtContestsPointHint"));
        leadOuts.Fill(scene.LeadOuts.Select(PlacedCard).DefaultIfEmpty<Widget>(Hint("txtLeadOutHint")));
        launch.IsLocked = scene.Competitor is null;
    }

    void Assign(RaceRiderItem rider)
    {
        if (scene.Competitor is null)
            scene.Compete(rider);
        else
            scene.LeadOut(rider);
    }

    void Suggest() => Place(() =>
    {
        scene.Candidates.ForEach(scene.LeadOut);
        scene.Compete(scene.Candidates[^1]);
    });

    Pressable PlacedCard(RaceRiderItem rider) => RiderCard(rider, () => scene.Rest(rider));

    Pressable RiderCard(RaceRiderItem rider, Action pressed)
    {
        static Gauge Skill(string icon, string key, float value) =>
            new Gauge(new Icon(icon, 14, Colours.Ink2)) { Gap = 3 }.Show(value).Wide(84).Pad(8, 0, 0, 0).Tip(T(key));
        var point = scene.Point;
        return new Pressable(() => Place(pressed),
            new Icon("grip-vertical", 14, Colours.Faded),
            Signs.Speciality(rider.Record.Spec),
            new Label(rider.Record.ShortName, Styles.Strong).Squeezed().Grow(),
            point.IsSprint ? Skill("bolt", "txtSprint", point.Rating(rider)) : Skill("mountain", "txtPointClimb", point.Rating(rider)),
            Skill("rocket", "txtLeadOut", rider.Factors.LaunchMult))
        { Name = $"Card{N(rider.RiderCode)}", DragData = rider, HoverGround = Colours.White, Gap = 6 }
            .High(CardHeight).Pad(4, 0, 8, 0).On(Colours.Card, 4);
    }

    void CreatePeople()
    {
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
        protected override void OnStateChanged() => this.Edged(App.Input.DropTarget == this ? Colours.Ink : Colours.None, 2);
    }
}
