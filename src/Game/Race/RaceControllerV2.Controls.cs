namespace Musette.Game.Race;

// What the player can press during a race, and what he has open.
public sealed partial class RaceControllerV2
{
    /// <summary>Seconds behind the winner from which a rider only rides to get home.</summary>
    const int OutOfTheRace = 10 * 60;

    int backFromPauseSpeed = x1;
    int lastGroup3D = 1;

    /// <summary>The rider whom the camera follows.</summary>
    public RaceRiderItem rider3D { get; private set; }

    public int group3D => rider3D.Group;

    /// <summary>The orders of the selected rider; none while nobody is selected.</summary>
    public OrderPanel? Selection { get; private set; }

    /// <summary>The group whose riders are listed, or 0.</summary>
    public int selectedGroup { get; private set; }

    public GroupItem? ShownGroup => selectedGroup > 0 && selectedGroup <= groupData.Count ? groupData[selectedGroup - 1] : null;

    /// <summary>The tab of the standings before today's stage that is open, if any.</summary>
    public Classification? currentGlobalClas { get; private set; }

    /// <summary>Attacks and the player's own sprints are not to be hurried.</summary>
    public bool CanSpeedUp => raceStatus == RaceStatus.Racing && attacksInProgress == 0 && !scenario.special && !paused;

    public bool CanPopUpExit => attacksInProgress == 0 && !scenario.special && !paused;

    /// <summary>The player wants the fastest speed, and the camera has nothing to show but the wait for the next finisher.</summary>
    public bool NothingToWatch => raceStatus == RaceStatus.Racing && !paused && raceCurrentSpeed == x3 && scenario.WaitsAtEmptyLine;

    /// <summary>The player has left: nothing moves or is stored any more.</summary>
    public bool Left { get; private set; }

    /// <param name="speed"><see cref="RaceCore.x1"/>, <see cref="RaceCore.x2"/> or <see cref="RaceCore.x3"/>.</param>
    public void ChangeSpeed(int speed)
    {
        if (CanSpeedUp || (speed == x1 && !paused))
            raceNominalSpeed = speed;
    }

    /// <summary>Opens the orders of one of the player's riders and follows him; closes them if they are open.</summary>
    public void SelectRider(RaceRiderItem rider)
    {
        if (!rider.isPlayer || rider.Finished || raceStatus == RaceStatus.Halted)
            return;
        Selection = Selection?.Rider == rider ? null : new(this, rider, CloseRiderPanels);
        rider3D = rider;
        lastGroup3D = rider.Group;
        Selection?.LoadRiderOrders();
    }

    public void CloseRiderPanels() => Selection = null;

    /// <summary>Lists a group's riders; the listed group, or one that does not exist, closes the list.</summary>
    public void ShowGroup(int g) => selectedGroup = g == selectedGroup || g > groupData.Count ? 0 : g;

    /// <summary>Opens the standings, while the race is running, or closes them.</summary>
    public void ShowClas() =>
        currentGlobalClas = currentGlobalClas is null && raceStatus == RaceStatus.Racing ? Classification.General : null;

    /// <summary>Turns the standings to another classification, if they are open.</summary>
    public void SwitchGlobalClas(Classification type) => currentGlobalClas = currentGlobalClas is null ? null : type;

    /// <summary>Pauses the race to ask whether the player wants to leave, if this is a moment for it.</summary>
    public void PopUpExit()
    {
        if (CanPopUpExit)
        {
            backFromPauseSpeed = raceNominalSpeed;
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
        if (finishedRiders.Count > 0)
            RideTheRest();
        ExitSim();
    }

    void RideTheRest()
    {
        CancelPopUp();
        while (!Left && raceStatus != RaceStatus.Finished)
        {
            scenario.Choice?.LineUpAsPlanned();
            CreatePeople();
            Step();
        }
    }

    void HaltForChoice()
    {
        Halt();
        Selection = null;
        selectedGroup = 0;
        currentGlobalClas = null;
    }

    /// <summary>From a finish line where nobody is coming, the camera goes back to the best placed of the player's riders.</summary>
    void FollowWhoStillRaces()
    {
        if (scenario.WaitsAtEmptyLine)
            rider3D = raceRiders.Find(rider => rider is { isPlayer: true, OrderStatus.IsOut: false }
                && GroupOf(rider).TimeFromFirst < OutOfTheRace) ?? rider3D;
    }

    void RefreshSelection()
    {
        if (selectedGroup != 0 && group3D != lastGroup3D)
            selectedGroup = group3D;
        if (selectedGroup > groupData.Count)
            selectedGroup = 0;
        lastGroup3D = group3D;
        Selection?.LoadRiderOrders();
    }
}
