namespace Musette.Game.Store;

/// <summary>Where a rider is who belongs to no club.</summary>
public static class TeamCodes
{
    public const int Released = 0, FreePool = 1000, Retired = 2000;

    public static bool IsFree(int teamCode) => teamCode is Released or FreePool;
}

public static class RiderStatus
{
    public const int Free = 0, AtRace = 1, AtCamp = 2;
}

public static class ContractStatus
{
    public const int InForce = 0;

    /// <summary>A future contract replaces this one as soon as it is due.</summary>
    public const int Leaving = 2;
}

/// <summary>What a contract promises a rider to be in the club.</summary>
public enum ContractRole { None = 0, Domestique = 1, GrandTourLeader = 2, ShortTourLeader = 3, Sprinter = 4, Free = 5, Lieutenant = 6 }

public static class ScoutingMark
{
    public const int None = 0, Seen = 1, UnderWay = 2, ReportWaiting = 3;

    /// <summary>The scouts have told what a rider can do.</summary>
    public static bool IsKnown(int mark) => mark is Seen or ReportWaiting;
}

public static class Speciality
{
    public const int TimeTrial = 1, GrandTours = 2, ShortTours = 3, Climber = 4, Sprinter = 5;
    public const int Cobbles = 6, Classics = 7, Attacker = 8, Rouleur = 9;

    static readonly string[] TextKeys =
    [
        "txtContra", "txtLider21", "txtLider7", "txtEscalador", "txtSprint", "txtPaves", "txtClasicas", "txtCombativo", "txtRodador",
    ];

    public static IReadOnlyList<int> All { get; } = [.. Enumerable.Range(TimeTrial, Rouleur)];

    public static bool Exists(int spec) => spec is >= TimeTrial and <= Rouleur;

    public static string TextKey(int spec) => TextKeys[spec - 1];
}

/// <summary>The ten abilities by their training code.</summary>
public static class Ability
{
    public const int None = 0, TimeTrial = 1, MidMountain = 2, HighMountain = 3, Descending = 4, Flat = 5;
    public const int Sprint = 6, Endurance = 7, Explosiveness = 8, Cobbles = 9, Recovery = 10;

    static readonly (string Column, string TextKey)[] Table =
    [
        (nameof(StatItem.Contra), "txtContra"),
        (nameof(StatItem.MediaMontana), "txtMidMountain"),
        (nameof(StatItem.AltaMontana), "txtHighMountain"),
        (nameof(StatItem.Descenso), "txtDescenso"),
        (nameof(StatItem.Llano), "txtLlano"),
        (nameof(StatItem.Sprint), "txtSprint"),
        (nameof(StatItem.Resistencia), "txtEndurance"),
        (nameof(StatItem.Explosividad), "txtExplosivity"),
        (nameof(StatItem.Paves), "txtPaves"),
        (nameof(StatItem.Recuperacion), "txtRecovery"),
    ];

    public static IReadOnlyList<int> All { get; } = [.. Enumerable.Range(TimeTrial, Recovery)];

    public static bool Exists(int ability) => ability is >= TimeTrial and <= Recovery;

    public static string TextKey(int ability) => Table[ability - 1].TextKey;

    /// <summary>Its column in the stats tables; the potential's has "Pot" appended.</summary>
    public static string Column(int ability) => Table[ability - 1].Column;
}
