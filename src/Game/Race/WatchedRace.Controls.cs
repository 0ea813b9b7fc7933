namespace Musette.Game.Race;

// What the player can press during a race, and what he has open.
public abstract partial class WatchedRace
{
    int backFromPauseSpeed = x1;
    int lastGroup3D = 1;

    /// <summary>The rider whom the camera follows.</summary>
    public RaceRiderItem rider3D { get; protected set; }

    public int group3D => rider3D.Group;

    /// <summary>The orders of the selected rider; none while nobody is selected.</summary>
    public OrderPanel? Selection { get; private set; }

    /// <summary>The group whose riders are listed, or 0.</summary>
    public int selectedGroup { get; private set; }

    public GroupItem? ShownGroup => groupData.ElementAtOrDefault(selectedGroup - 1) is { Riders: > 0 } group ? group : null;

    /// <summary>The tab of the standings before today's stage that is open, if any.</summary>
    public Classification? currentGlobalClas { get; private set; }

    /// <summary>Attacks and the player's own sprints are not to be hurried.</summary>
    public bool CanSpeedUp => raceStatus == RaceStatus.Racing && attacksInProgress == 0 && !scenario.special && !paused;

    public virtual bool CanPopUpExit => attacksInProgress == 0 && !scenario.special && !paused;

    /// <summary>The camera has nothing to show but the wait for the next finisher.</summary>
    public virtual bool NothingToWatch => raceStatus == RaceStatus.Racing && !paused && scenario.WaitsAtEmptyLine;

    /// <summary>Somebody is over the finish line, so leaving loses nothing.</summary>
    public bool IsWon => points[^1].passedTotal > 0;

    /// <summary>The player has left: nothing moves or is stored any more.</summary>
    public bool Left { get; private set; }

    /// <param name="speed">One of the rules' speeds; for a faster one, the fastest of them.</param>
    public void ChangeSpeed(int speed)
    {
        if (CanSpeedUp || (speed == x1 && !paused))
            raceNominalSpeed = Math.Min(speed, Rules.Speeds[^1]);
    }

    /// <summary>Opens the orders of one of the player's riders and follows him; closes them if they are open.</summary>
    public void SelectRider(RaceRiderItem rider)
    {
        if (!rider.isPlayer || rider.Finished || raceStatus >= RaceStatus.Halted)
            return;
        Selection = Selection?.Rider == rider ? null : new(this, rider, YouCloseMyTralala);
        rider3D = rider;
        lastGroup3D = rider.Group;
        scenario.FixCameraIn();
        Selection?.LoadRiderOrders();
    }

    /// <summary>Closes the selected rider's panels without an order.</summary>
    public void YouCloseMyTralala() => Selection = null;

    /// <summary>Lists a group's riders; the listed group, or one that does not exist, closes the list.</summary>
    public void ShowGroup(int g) => selectedGroup = g == selectedGroup || g > groupData.Count ? 0 : g;

    /// <summary>Opens the standings, while the race is running, or closes them.</summary>
    public void ShowClas() => currentGlobalClas =
        currentGlobalClas is null && raceStatus == RaceStatus.Racing && Rules.HasStandings ? Classification.General : null;

    /// <summary>Turns the standings to another classification, if they are open.</summary>
    public void SwitchGlobalClas(Classification type) => currentGlobalClas = currentGlobalClas is null ? null : type;

    /// <summary>Pauses the race to ask whether the player wants to leave, if this is a moment for it.</summary>
    /// <param name="closing">The window is being closed, which waits for no attack and no sprint.</param>
    public void PopUpExit(bool closing = false)
    {
        if (CanPopUpExit || (closing && !paused))
        {
            backFromPauseSpeed = Rules.KeepsChosenSpeed ? raceNominalSpeed : x1;
            raceNominalSpeed = 0;
        }
    }

    public void CancelPopUp()
    {
        if (paused)
            raceNominalSpeed = backFromPauseSpeed;
    }

    /// <summary>Leaves a finished stage. The day moves on only past a stage that has its result.</summary>
    public void ExitSim()
    {
        if (!Left && ResultStored)
            Log.Try(nameof(sqLite.IncreaseStatus), () => sqLite.IncreaseStatus(Field.gameID));
        Left = true;
    }

    /// <summary>
    /// Leaves in the middle: the day stays where it is, and the stage is still to be decided. But a stage that has its winner keeps
    /// him: the others ride in at once, and the result is stored.
    /// </summary>
    public void ForceExitSim()
    {
        if (IsWon)
            RideTheRest();
        ExitSim();
    }

    /// <summary>Does what the race is waiting for the player to do, as he had planned it.</summary>
    protected virtual void CarryOn()
    {
        scenario.Choice?.LineUpAsPlanned();
        CreatePeople();
    }

    protected void HaltForChoice()
    {
        Halt();
        Selection = null;
        selectedGroup = 0;
        currentGlobalClas = null;
    }

    protected void RefreshSelection()
    {
        if (selectedGroup != 0 && group3D != lastGroup3D)
            selectedGroup = group3D;
        if (selectedGroup > groupData.Count)
            selectedGroup = 0;
        lastGroup3D = group3D;
        Selection?.LoadRiderOrders();
    }

    void RideTheRest()
    {
        CancelPopUp();
        while (!Left && raceStatus != RaceStatus.Finished)
        {
            CarryOn();
            Step();
        }
    }
}
