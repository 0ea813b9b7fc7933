/*
 * One world is set up for all three benchmarks. LoadEverySquad only asks for the riders of clubs 1
 * to 40, while the other two change the world and go through Undone, which drops their changes.
 * The squad read in setup therefore still fits the world in later runs.
 */
namespace Musette.Bench;

/// <summary>What the riders of a full world cost a change of day and a season change.</summary>
public class RiderFigures
{
    TestStore world = null!;
    List<RiderItem> squad = [];

    SQLiteControl Store => world.Store;
    string Db => world.Db;

    [GlobalSetup]
    public void Open()
    {
        world = new();
        // The comparison gives 1 for team 1 and 0 for the others, which leaves one player's team.
        world.Run("""
            UPDATE Team SET Player = TeamCode = 1;
            UPDATE Rider SET Tiredness = '50!50!50!50!50!50!50!50!50!50!50!50!50!50'
            """);
        squad = Store.GetRiderData(Db, 1, free: false);
    }

    [GlobalCleanup]
    public void Remove() => world.Dispose();

    [Benchmark, AtMost(30)]
    public int LoadEverySquad() => Enumerable.Range(1, 40).Sum(club => Store.GetRiderData(Db, club, free: false).Count);

    [Benchmark, AtMost(30)]
    public void TrainTireAndCountDown() => Undone(() =>
    {
        foreach (var rider in squad)
            Store.MejorarHabilidadCiclista(Db, rider.RiderCode, 2, 0.13f, 1);
        Store.ActualizarCansancio(Db, 20);
        Store.DesbloquearStaff(Db);
        Store.DesbloquearCiclistas(Db);
        Store.BorrarStaffNoContratado(Db);
        Store.IncorporarFichajes(Db, 1);
    });

    [Benchmark, AtMost(100)]
    public void AgeReleaseAndRefill() => Undone(() =>
    {
        Store.LiberarCiclistas(Db);
        Store.ActualizarEdades(Db);
        Store.RestarTemporadasContratos(Db);
        Store.DespedirFinContrato(Db);
        Store.RefreshRatings(Db);
        Store.ReequilibrarEquipos(Db);
    });

    // Broken off at the end, so that every run meets the same world.
    void Undone(Action work)
    {
        try
        {
            Store.Together(Db, () =>
            {
                work();
                // The exception has to leave Together for the work to be undone; a normal return
                // would keep it. Only this type is caught below, so another exception from the
                // work still breaks off the benchmark.
                throw new OperationCanceledException();
            });
        }
        catch (OperationCanceledException)
        {
        }
    }
}
