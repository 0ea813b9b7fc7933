/*
 * Times the store's work on a single installation, whose career 1 is started in the setup and
 * whose name for it the other calls pass on. The figures share this state, so each must leave
 * career 1 usable for the next.
 */
namespace Musette.Bench;

/// <summary>The store's share of a program start, a new career and a change of day, on the delivered men's world.</summary>
public class StoreFigures
{
    Installation game = null!;
    string career = "";

    SQLiteControl Store => game.Store;

    [GlobalSetup]
    public void Install()
    {
        game = new();
        career = game.StartCareer(1);
    }

    [GlobalCleanup]
    public void Remove() => game.Dispose();

    [Benchmark, AtMost(100)]
    public void CheckFilesAtProgramStart() => Store.LoadDBs();

    [Benchmark, AtMost(150)]
    public void CopyANewCareersWorld()
    {
        game.StartCareer(2);
        // Deleting career 2 is part of the time, and lets the next call start it again.
        Store.BorrarPartida(2);
    }

    [Benchmark, AtMost(50)]
    public void OpenACareer()
    {
        // Closed first, so that each call opens the career anew.
        Store.Dispose();
        Store.OpenCareer(1);
        Store.Cash(career);
    }

    [Benchmark, AtMost(2)]
    public int LoadASquad() => Store.GetRiderData(career, 1, free: false).Count;

    /// <summary>
    /// All steps run as one action inside Together, and nothing is set back between calls.
    /// </summary>
    [Benchmark, AtMost(20)]
    public void StoreADaysEconomy() => Store.Together(career, () =>
    {
        Store.ChangeDay(1);
        Store.ActualizarFinanzas(career);
        Store.ActualizarContratoSponsors(career, 1, 1);
        Store.ActualizarInvestigaciones(career);
        Store.ActualizarMerchandising(career);
        Store.ActualizarDisponibilidadFrentes(career);
        Store.PagarMaterial(career);
        Store.PagarFrentes(career);
        Store.PagarStaff(career, contratacion: false);
        Store.PagarCiclistas(career);
        Store.PagarJuveniles(career);
    });
}
