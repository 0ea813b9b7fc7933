using Musette.Game.Common;
using Musette.Game.Look;
using Musette.Game.Race;
using Musette.Game.Scenery;
using Musette.Game.Season;

namespace Musette.Game.Broadcast;

/// <summary>A panel that is built once and then kept in step with the race.</summary>
interface IRacePanel
{
    void Refresh();
}

/// <summary>The stage as the player watches and steers it: the 3D view, and the panels that float around its middle.</summary>
public sealed class RaceScreen : Stack, IHoldsWork
{
    const float Margin = 12, OverTheRiders = 140;

    /// <summary>Seconds from the start button to the first metre, and from the last finisher to the results.</summary>
    const float StartDelay = 0.5f, ResultDelay = 2;

    /// <summary>So much faster the race runs while the camera waits at an empty finish line.</summary>
    const int TimeLapse = 12;

    readonly SwitchingPanel switchingPanel;
    readonly Panel hud;
    readonly RaceInfoPanel raceInfo;
    readonly List<IRacePanel> panels;
    SpecialScene? asked;
    int crossings;
    bool isStale, hasEnded;

    public RaceScreen()
    {
        var user = App.Kept<TempUserData>() ?? throw new InvalidOperationException("No career is running.");
        var run = App.Kept<RunRace>() ?? throw new InvalidOperationException("No stage was handed over.");
        StageField Load(RaceRules rules) => StageField.Load(App.Store, user.gameID, user.TeamID, run.race, run.stage, rules);
        Race = App.Options.Scene switch
        {
            SideScene.EarlierRace => new RaceController(App.Store, Load(RaceRules.Earlier), App.Dice),
            SideScene.Simulator => new Experimental3DRace(App.Store, Load(RaceRules.Simulator), App.Dice),
            _ => new RaceControllerV2(App.Store, Load(RaceRules.Career), App.Dice),
        };
        View = new(Race, App.Typesetter);
        Wardrobe = new(App.Store);
        Speedometer = new(Race);

        switchingPanel = Add(new SwitchingPanel());
        hud = Add(new Panel(Hud()));
        if (Race is RaceController streamed)
            hud.Add(new BackToRaceButton(this, streamed).Pinned(Align.Centre, Align.End, 0, -OverTheRiders));
        raceInfo = Add(new RaceInfoPanel(this, CloseRaceInfoPanel));
        raceInfo.OpenAtOnce();
        panels = [.. hud.Descendants().OfType<IRacePanel>()];
        Refresh();

        App.View = View.View;
        Race.Ticked += () => isStale = true;
        EveryFixedStep(Step);
        EveryFrame(ShowFrame);
    }

    public WatchedRace Race { get; }
    public RaceView View { get; }
    internal Wardrobe Wardrobe { get; }
    internal Speedometer Speedometer { get; }

    /// <summary>The selected rider's strengths are shown beside his orders.</summary>
    internal bool statsShown { get; private set; }

    /// <summary>Does what the player asked for, and shows the outcome at once instead of with the next tick.</summary>
    internal void Do(Action action)
    {
        action();
        Refresh();
    }

    /// <summary>Opens the selected rider's strengths, or closes them.</summary>
    internal void OpenStats() => Do(() => statsShown = !statsShown);

    /// <summary>A group's riders and the standings share one place on the screen.</summary>
    internal void ShowGroupPopup(int group) => Do(() =>
    {
        if (Race.currentGlobalClas is not null)
            Race.ShowClas();
        Race.ShowGroup(group);
    });

    /// <summary>Closes the list of a group's riders, and opens or closes the standings.</summary>
    internal void ShowClas() => Do(() =>
    {
        Race.ShowGroup(0);
        Race.ShowClas();
    });

    internal void BotsOnOff()
    {
        Do(Race.BotsOnOff);
        Notices.Plain(Race.botsOn ? "BOTS ON" : "BOTS OFF");
    }

    internal void PopUpExit()
    {
        if (!Race.CanPopUpExit || hasEnded)
            return;
        AskToLeave(Race.IsWon ? SkipToResult : () => Leave(Race.ForceExitSim)).Open();
    }

    /// <summary>Over the question about leaving, the player has read what he would lose.</summary>
    public Popup? QuestionBefore(Action leave) => Race.IsWon || Race.paused ? null : AskToLeave(leave, closing: true);

    // Closing the window is one more way of leaving.
    protected override void OnDestroy()
    {
        Race.ForceExitSim();
        base.OnDestroy();
    }

    protected override bool OnShortcut(KeyPress press)
    {
        if (press is { Key: Key.Escape, IsRepeat: false })
            Back();
        else if (press is { Key: Key.B, Control: true, IsRepeat: false } && Race.Rules.Bots != BotsSwitch.None)
            BotsOnOff();
        else
            return false;
        return true;
    }

    Column Hud()
    {
        var right = new Stack(new OrderHint(Race), new PointOverlay(Race), new FinishPanel(Race), new OrderCard(this));
        Array.ForEach([.. right.Children.OfType<Widget>()], panel => panel.Pinned(Align.End, Align.Start));
        var middle = new Row(Margin,
            new GroupList(this), new GroupPopup(this), new StandingsOverlay(this), new TickerLines(this).Grow(),
            new RiderStatsPanel(this), right);
        middle.Items = Align.Start;
        return new Column(Margin,
            new Row(Margin, new RaceTitle(Race), new RaceProgress(this).Grow(), new RaceButtons(this)) { Items = Align.Stretch }.High(92),
            middle.Grow(),
            new Row(8, Race.myTeam.Select((rider, index) => new RiderTile(this, rider, index))) { Justify = Align.Centre }.Pad(0, 4, 0, 0))
            .Pad(Margin);
    }

    void Step()
    {
        Race.Step();
        for (var step = 1; step < TimeLapse && Race.NothingToWatch; step++)
            Race.Step();
    }

    void ShowFrame(float seconds)
    {
        // Another road takes a moment to build: a frame that hides it comes first.
        if (View.MustCut && !switchingPanel.IsOpen)
        {
            switchingPanel.Cover(Race);
            return;
        }
        var builds = View.MustCut;
        View.Update(seconds);
        if (!builds)
            switchingPanel.Close();

        // Lines are crossed between ticks.
        if (isStale || crossings != Crossings)
            Refresh();
    }

    int Crossings => Race.points.Sum(point => point.passedTotal);

    void Refresh()
    {
        isStale = false;
        crossings = Crossings;
        if (Race.Selection is { Rider.Finished: true })
            Race.YouCloseMyTralala();
        statsShown &= Race.Selection is not null;
        panels.ForEach(panel => panel.Refresh());
        if (Race.scenario.Choice is { } scene && scene != asked)
            new SpecialPanel(this, asked = scene).Open();
        if (Race.raceStatus == RaceStatus.Finished && !hasEnded)
        {
            hasEnded = true;
            After(ResultDelay, ShowResult);
        }
    }

    void CloseRaceInfoPanel()
    {
        raceInfo.Close();
        hud.Open();
        After(StartDelay, () => Do(Race.StartRace));
    }

    /// <summary>Closes whatever was opened last; with nothing open, asks about leaving.</summary>
    void Back()
    {
        if (Race.currentGlobalClas is not null)
            ShowClas();
        else if (statsShown)
            OpenStats();
        else if (Race.Selection is not null)
            Do(Race.YouCloseMyTralala);
        else if (Race.selectedGroup != 0)
            ShowGroupPopup(0);
        else
            PopUpExit();
    }

    Popup AskToLeave(Action leave, bool closing = false)
    {
        Do(() => Race.PopUpExit(closing));
        return new Popup(T("txtLeaveRaceTitle"), Blocks.Paragraph(T(Race.IsWon ? "txtLeaveWonRaceText" : "txtLeaveRaceText")))
        { Dismissed = () => Do(Race.CancelPopUp) }
            .Safe(T("txtStay")).Deciding(T("txtLeave"), leave, cannotBeUndone: !Race.IsWon);
    }

    void SkipToResult()
    {
        hasEnded = true;
        Do(Race.ForceExitSim);
        ShowResult();
    }

    void ShowResult()
    {
        void ExitSim() => Leave(Race.ExitSim);
        if (!Race.ResultStored)
        {
            var why = Race.ResultFailure is { } failure ? Blocks.Paragraph(Explain(failure)) : null;
            new Popup(T("txtFaultTitle"), why, Blocks.Paragraph(T("txtResultNotStored"))) { CanDismiss = false, Dismissed = ExitSim }
                .Safe(T("txtContinue")).Deciding(T("txtTryAgain"), StoreAgain).Open();
        }
        else if (App.Log.Try(nameof(ResultPanel), () => ResultPanel.Open(Race.Field.fullRace.RaceCode, Race.Field.todayStage, ExitSim)))
        {
            After(Motion.Opening, () =>
            {
                Active = false;
                App.View = null;
            });
        }
        else
        {
            ExitSim();
        }
    }

    void StoreAgain()
    {
        Race.StoreResult();
        ShowResult();
    }

    void Leave(Action exit)
    {
        exit();
        App.GoTo(SceneId.Hub);
    }
}
