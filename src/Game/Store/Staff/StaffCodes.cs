namespace Musette.Game.Store;

public static class StaffKind
{
    /// <summary>No staff, but a rider has a salary to ask for too.</summary>
    public const int Rider = 0;
    public const int Trainer = 1, Mechanic = 2, Physio = 3, Scout = 4, Doctor = 5, Psycho = 6;

    static readonly string[] TextKeys = ["txtTrainer", "txtMechanic", "txtPhysio", "txtScout", "txtDoctor", "txtPsychologist"];

    public static IReadOnlyList<int> All { get; } = [.. Enumerable.Range(Trainer, Psycho)];

    public static bool Exists(int kind) => kind is >= Trainer and <= Psycho;

    public static string TextKey(int kind) => TextKeys[kind - 1];

    /// <summary>How many of the kind a club may employ.</summary>
    public static int Posts(int kind) => kind <= Physio ? 3 : 1;
}

public static class MechanicSpec
{
    public const int Research = 1, Races = 2;
}

public static class StaffStatus
{
    public const int Free = 0, AtRace = 1, OnMission = 1, AtCamp = 2, Researching = 2;
}

/// <summary>The table of one kind of staff. Only the trainers' differs, in the names of four columns.</summary>
sealed record StaffTable(
    string Table, Type Record, string Name = "Name", string Surname = "Surname", string Age = "Age", string Country = "Country")
{
    public static IReadOnlyList<StaffTable> All { get; } =
    [
        new("Trainer", typeof(EntrenadorItem), "Nombre", "Apellido", "Edad", "Nacionalidad"),
        new("Mechanic", typeof(MechanicItem)),
        new("Physio", typeof(PhysioItem)),
        new("Scout", typeof(ScoutItem)),
        new("Doctor", typeof(DoctorItem)),
        new("Psycho", typeof(PsychoItem)),
    ];

    public string Key => Table + "Code";

    /// <summary>Trainers can also work for other clubs.</summary>
    public string IsCandidate => Record == typeof(EntrenadorItem) ? "Jugador <> 1 AND Equipo = 0" : "Jugador <> 1";

    public static StaffTable Of(int kind) => All[kind - 1];

    /// <summary>The same statement for each of the six tables.</summary>
    public static string Each(Func<StaffTable, string> statement) => string.Concat(All.Select(table => statement(table) + ";\n"));
}
