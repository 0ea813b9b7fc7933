namespace Musette.Game.Season;

/// <summary>A stage of a race; stages count from 1.</summary>
public sealed record RaceStage(FullRaceItem Race, int Stage);

/// <summary>Where the day stands still until the player goes on.</summary>
public abstract record DayStop
{
    /// <summary>A new career's first morning.</summary>
    public sealed record Welcome : DayStop;

    /// <summary>A stage is next: the player's to prepare, or else one to be decided in the background.</summary>
    public sealed record AtStage(RaceStage Today, bool Riding) : DayStop;

    /// <summary>The club can't start this race as it is: the player mends what it lacks, or withdraws.</summary>
    public sealed record NotReady(RaceStage Today, RaceRequirements Requirements) : DayStop;

    /// <summary>The player goes on to prepare this stage.</summary>
    public sealed record Launch(RaceStage Today) : DayStop;

    /// <summary>The day's racing is over.</summary>
    public sealed record Evening : DayStop;

    /// <summary>The last chance to ask for a place in these races.</summary>
    public sealed record EntriesClosing(IReadOnlyList<FullRaceItem> Races) : DayStop;

    /// <summary>The board lets no day pass until the account is settled.</summary>
    public sealed record InTheRed(int Days) : DayStop;
}

/// <summary>What a club has for starting a race.</summary>
public sealed record RaceRequirements(int FreeRiders, int Vehicles, int FreeVehicles, bool HasMaterialSponsor)
{
    public const int FewestRiders = 6;

    public bool Met => HasMaterialSponsor && FreeRiders >= FewestRiders && FreeVehicles > 0;

    /// <summary>Worth a word even with just enough riders.</summary>
    public bool ShortOfRiders => FreeRiders <= FewestRiders;
}
