/*
 * Turns one database row into a rider with status, results, stats and perhaps a contract, using a
 * single cursor that moves one column per read. The column lists and the reading methods are two
 * halves of one agreement: ToRider calls Status, Results, Stats and ToContract in the order in
 * which the lists name their columns. A column added, dropped or moved in a list needs the same
 * change in its reader, or every later value lands in the wrong member.
 */
using System.Data;

namespace Musette.Game.Store;

/// <summary>
/// Reads a row of rider, stats and (but for juniors) contract from left to right, as the lists below name its columns. Riders and
/// juniors are read alike, so <see cref="RiderColumns"/> and <see cref="JuniorColumns"/> keep step: what juniors lack is a 0 in theirs,
/// or '' for a text.
/// </summary>
sealed class RiderRow(IDataRecord row)
{
    public const string RiderColumns = $"Rider.RiderCode, {Person}, Rider.Status, {Career}, Scouted, {StatColumns}";
    /// <summary>
    /// Contratado stands where riders have Scouted, so for a junior ToRider puts it into Scouted.
    /// </summary>
    public const string JuniorColumns = $"RiderCode, {Person}, Status, {Career}, Contratado, {StatColumns}";
    public const string ContractColumns = $"{Terms}, RiderContract.Status, {Goals}";
    /// <summary>
    /// The literal 0 holds the place of the contract's status, so that ToContract still finds the
    /// three goals in columns 6 to 8.
    /// </summary>
    public const string FutureContractColumns = $"{Terms}, 0, {Goals}";

    /// <summary>All that a junior takes along into <c>Rider</c> under the same name.</summary>
    public const string SharedColumns = $"{Person}, Status, {Career}";

    /// <summary>
    /// Each ability is followed at once by its potential, since Stats reads them in pairs.
    /// </summary>
    public const string StatColumns = """
        Resistencia, ResistenciaPot, Recuperacion, RecuperacionPot, MediaMontana, MediaMontanaPot, Llano, LlanoPot, Contra, ContraPot,
        AltaMontana, AltaMontanaPot, Paves, PavesPot, Descenso, DescensoPot, Sprint, SprintPot, Explosividad, ExplosividadPot,
        Lealtad, Profesionalidad, Ambicion, Caidas, Enfermedad, Lesion, Calor, Lluvia, Frio
        """;

    const string Person = "Name, Surname, Alias, Age, Country, Region, TeamCode, Height, Weight, Face, Spec, Average, AveragePot";

    const string Career = """
        StatusType, StatusDays, Condition, Morale, Satisfaction, Form, Tiredness, Training,
        Points, Races, Stages, RaceWins, StageWins, MountainWins, PointWins, YoungWins, Tour, Giro, Vuelta
        """;

    const string Terms = "Role, Seasons, StartSeason, Salary, Bonuses", Goals = "Objetivo1, Objetivo2, Objetivo3";

    /// <summary>
    /// This order follows StatColumns, not the ability codes. All these columns are read as floats,
    /// so a swapped pair would raise no error but give two abilities each other's values.
    /// </summary>
    static readonly int[] AbilitiesInColumnOrder =
    [
        Ability.Endurance, Ability.Recovery, Ability.MidMountain, Ability.Flat, Ability.TimeTrial,
        Ability.HighMountain, Ability.Cobbles, Ability.Descending, Ability.Sprint, Ability.Explosiveness,
    ];

    /// <summary>
    /// The next column to read, from 0. It never goes back, so each row needs a RiderRow of its
    /// own.
    /// </summary>
    int column;

    /// <summary>
    /// C# runs the initializers as written, so their order is the column order. Person, status,
    /// results, Scouted and stats take columns 0 to 63; a contract is read only if the row goes on
    /// at column 64.
    /// </summary>
    public RiderItem ToRider(int index)
    {
        var rider = new RiderItem
        {
            RiderCode = Whole(), Name = Text(), Surname = Text(), Alias = Text(), Age = Whole(), Country = Whole(), Region = Whole(),
            TeamCode = Whole(), Height = Whole(), Weight = Whole(), Face = Text(), Spec = Whole(), Average = Real(), AveragePot = Real(),
            Status = Status(), Results = Results(), Scouted = Whole(), Stats = Stats(),
            Contract = column < row.FieldCount ? ToContract() : new(),
            IndexUMA = index,
        };
        // Earlier versions weighted the ratings of new riders in time, but left their potentials plain means.
        if (RiderRating.IsWeighted(rider))
            rider.AveragePot = RiderRating.OfPotential(rider.Spec, rider.Stats);
        return rider;
    }

    /// <summary>
    /// Goes on from the cursor: column 64 after a rider, column 0 on a fresh row that holds only a
    /// contract.
    /// </summary>
    public ContractItem ToContract() => new()
    {
        Role = (ContractRole)Whole(), Seasons = Whole(), StartSeason = Whole(), Salary = Whole(), Bonus = Whole(), Status = Whole(),
        Objetivo1 = Whole(), Objetivo2 = Whole(), Objetivo3 = Whole(),
    };

    StatusItem Status() => new()
    {
        Status = Whole(), StatusType = Whole(), StatusDays = Whole(), Condition = Real(), Morale = Real(), Satisfaction = Real(),
        Form = Text(), Tiredness = Text(), CurrentTraining = Whole(),
    };

    ResultsItem Results() => new()
    {
        Points = Whole(), Races = Whole(), Stages = Whole(), RaceWins = Whole(), StageWins = Whole(),
        MountainWins = Whole(), PointWins = Whole(), YoungWins = Whole(), Tour = Whole(), Giro = Whole(), Vuelta = Whole(),
    };

    StatItem Stats()
    {
        var stats = new StatItem();
        foreach (var ability in AbilitiesInColumnOrder)
        {
            stats[ability] = Real();
            stats.SetPotential(ability, Real());
        }
        // The nine traits come after the ten pairs, again in the order of StatColumns.
        stats.Lealtad = Whole();
        stats.Profesionalidad = Whole();
        stats.Ambicion = Whole();
        stats.Caidas = Whole();
        stats.Enfermedad = Whole();
        stats.Lesion = Whole();
        stats.Calor = Whole();
        stats.Lluvia = Whole();
        stats.Frio = Whole();
        return stats;
    }

    int Whole() => row.GetInt32(column++);

    float Real() => row.GetFloat(column++);

    string Text() => row.GetString(column++);
}
