namespace Musette.Game.Race;

/// <summary>A rider in a stage, as every simulator knows him.</summary>
public class StageRider
{
    const float StartingGrid = 4;

    /// <summary>A rider on the start line.</summary>
    public StageRider(StageField field, RiderItem rider, Simulation simulation, Dice dice)
    {
        Record = rider;
        Team = field.Team(rider.TeamCode);
        isPlayer = rider.TeamCode == field.MyTeam;
        Role = field.RoleOf(rider.RiderCode);
        Factors = RiderFactors.Of(rider, field.currentBlock, field.currentStageType, field.EquipmentOf(rider), simulation);
        Condition = rider.Status.Condition;
        Position = dice.Between(0, StartingGrid);
    }

    /// <summary>As stored, with the stage's bonuses.</summary>
    public RiderItem Record { get; }
    public RaceTeamItem Team { get; }
    public RiderFactors Factors { get; }
    public bool isPlayer { get; }

    public int RiderCode => Record.RiderCode;
    public int TeamCode => Record.TeamCode;
    public float[] Multipliers => Factors.Multipliers;

    public RaceRoles Role { get; set; }

    /// <summary>Groups are numbered from the front.</summary>
    public int Group { get; set; } = 1;

    /// <summary>Metres from the start.</summary>
    public float Position { get; set; }
    public float OldPosition { get; set; }

    /// <summary>Metres a second.</summary>
    public float Speed { get; set; }

    /// <summary>100 is fresh; a rider who gives more than he has goes below 0.</summary>
    public float Condition { get; set; }

    /// <summary>This and the next two count this stage only. Seconds.</summary>
    public int TotalTime { get; set; }
    public int Points { get; set; }
    public int MountainPoints { get; set; }

    public StageFinisher Result => new(RiderCode, TeamCode, TotalTime, MountainPoints, Points);
}
