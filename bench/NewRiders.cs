/*
 * Times the creation of 100 riders inside one call of Together, on a world that is opened once, so
 * the riders of earlier runs stay in it.
 */
using Musette.Game.Rules;

namespace Musette.Bench;

public class NewRiders
{
    TestStore world = null!;

    [GlobalSetup]
    public void Open() => world = new();

    [GlobalCleanup]
    public void Close() => world.Dispose();

    [Benchmark, AtMost(100)]
    public void AHundredForTheFreePool() => world.Store.Together(world.Db, () =>
    {
        var godness = new Godness(world.Store);
        for (var i = 0; i < 100; i++)
            godness.CreateCyclist(country: 0, region: 0, spec: 0, nombre: "", apellido: "", Godness.Senior, bonus: 0);
    });
}
