/*
 * Gives the rider, junior, staff and transfer tests a common starting point and short helpers.
 * xUnit creates the test class anew for each test, so each gets its own TestStore, emptied of
 * people and set to three clubs, a blank ledger and day 20 of season 3. The helpers add people
 * through the store itself, so codes, contracts and wages arise as they do in the game.
 */
namespace Musette.Tests.Store;

/// <summary>A career without people: the player's club and two computer clubs, to be staffed by each test.</summary>
public abstract class RiderWorld : IDisposable
{
    protected const int Own = 1, Rival = 2, Other = 3;

    protected RiderWorld()
    {
        string[] tables =
        [
            "Rider", "RiderStats", "RiderContract", "Team", "Mensajes", "Finanzas", "Stage",
            "Trainer", "Mechanic", "Physio", "Scout", "Doctor", "Psycho",
        ];
        // The 17 ledger rows must exist and be numbered from 1, since Ledger finds a cause by its
        // number minus one. Messages expect the date set here, written as 20/3.
        World.Run(string.Concat(tables.Select(table => $"DELETE FROM {table};")) + """
            INSERT INTO Team (TeamCode, Player, Abb) VALUES (1, 1, 'OWN'), (2, 0, 'RIV'), (3, 0, 'OTH');
            INSERT INTO Finanzas (Indice) SELECT value FROM json_each('[1,2,3,4,5,6,7,8,9,10,11,12,13,14,15,16,17]');
            UPDATE catalogue.GameData SET Day = 20, Season = 3 WHERE Code = 1
            """);
    }

    protected TestStore World { get; } = new();
    protected SQLiteControl Store => World.Store;
    protected string Db => World.Db;

    public void Dispose()
    {
        World.Dispose();
        GC.SuppressFinalize(this);
    }

    protected int AddRider(int team, float average = 60, int age = 25, int spec = Speciality.Climber, string surname = "Lee") =>
        Store.CreateCyclist(Db, Person(team, average, age, spec, surname), type: 0);

    protected int AddJunior(int age) => Store.CreateCyclist(Db, Person(0, 60, age, Speciality.Sprinter, "Young"), type: 1);

    protected List<int> AddRiders(int team, int count) =>
        Store.Together(Db, () => Enumerable.Range(0, count).Select(_ => AddRider(team)).ToList());

    protected RiderItem Rider(int code) => Store.GetOneRiderData(Db, code, free: false);

    protected void SetSeasons(int code, int seasons) =>
        World.Run("UPDATE RiderContract SET Seasons = @seasons WHERE RiderCode = @code", new { code, seasons });

    protected FinanzasItem Ledger(Cause cause) => Store.ObtenerFinanzas(Db)[(int)cause - 1];

    /// <summary>
    /// An offer carries the club's code in Status. Once the contract is in force the same field
    /// holds ContractStatus.InForce.
    /// </summary>
    protected static ContractItem Offer(int club, int startSeason) => new()
    {
        Role = ContractRole.GrandTourLeader, Seasons = 3, StartSeason = startSeason, Salary = 90_000, Bonus = 700, Status = club,
        Objetivo1 = 7, Objetivo2 = 8, Objetivo3 = 9,
    };

    protected static int[] Codes(IEnumerable<RiderItem> riders) => [.. riders.Select(rider => rider.RiderCode)];

    protected static int[] Codes(IEnumerable<RiderCarteraItem> riders) => [.. riders.Select(rider => rider.RiderCode)];

    static RiderItem Person(int team, float average, int age, int spec, string surname)
    {
        var rider = new RiderItem { Name = "Tom", Surname = surname, TeamCode = team, Average = average, Age = age, Spec = spec };
        // Equal abilities give a weighted mean equal to the average whatever the speciality, so a
        // fresh rating does not shift it.
        foreach (var ability in Ability.All)
            rider.Stats[ability] = average;
        return rider;
    }
}
