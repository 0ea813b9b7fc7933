namespace Musette.Game.Race;

/// <summary>Riders who are together on the road. Groups are formed anew every tick, until they finish.</summary>
public sealed class GroupItem
{
    /// <summary>From 1 at the front; finished groups keep the first numbers.</summary>
    public int Group { get; set; }

    /// <summary>Those who pull come first, the strongest leading; then the others from the front.</summary>
    public List<RaceRiderItem> Members { get; } = [];

    public int Riders => Members.Count;
    public int YourRiders => Members.Count(rider => rider.isPlayer);
    public bool hasLeader => Members.Exists(rider => rider.isLeader);
    public bool hasYoung => Members.Exists(rider => rider.isYoung);
    public bool hasPoints => Members.Exists(rider => rider.isPoints);
    public bool hasMountain => Members.Exists(rider => rider.isMountain);

    public bool isMainGroup { get; set; }

    /// <summary>Seconds behind the head of the race.</summary>
    public int TimeFromFirst { get; set; }

    /// <summary>Metres from the start.</summary>
    public float LeaderPos { get; set; }

    /// <summary>Per cent.</summary>
    public int Slope { get; set; }
    public int ZoneMult => SlopeClass.Of(Slope);

    /// <summary>This and the next: metres a second. The extra comes from taking turns and from catching up.</summary>
    public float Speed { get; set; }
    public float ExtraSpeed { get; set; }
    public int Pullers { get; set; }
    public bool RelayBonus { get; set; }

    public bool Finished { get; set; }

    /// <summary>The stage time of all its riders.</summary>
    public int finishingTime { get; set; }
}
