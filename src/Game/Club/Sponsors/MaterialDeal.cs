using System.Globalization;
using Musette.Game.Avatars;
using Musette.Game.Season;

namespace Musette.Game.Club;

/// <summary>The contract with a bike maker and the mechanics' research on its bikes.</summary>
public sealed class MaterialDeal(SQLiteControl store)
{
    public const int BestQuality = 3, TokensForBestQuality = 10;

    /// <summary>What a job takes a mechanic of average 50, and the length of every progress bar.</summary>
    public const int UsualResearchDays = 10;

    public static IReadOnlyList<int> Qualities { get; } = [1, 2, BestQuality];

    public static int TokenPrice(int quality) => quality == BestQuality ? TokensForBestQuality : 0;

    public static int ResearchBonus(float average) => (int)(average + average - 100);

    /// <summary>A job ends at a change of day, so that even the best mechanic needs one.</summary>
    public static int ResearchDays(float average) => Math.Max(1, UsualResearchDays - ResearchBonus(average) / 10);

    /// <summary>A later job of such a mechanic would be cut off by the end of the season.</summary>
    public static int LastStart(float average) => PasoDia.LastDay - ResearchDays(average);

    public static Brand BrandOf(PatrocinadorMaterialItem maker) => new(maker.CodigoSponsorMaterial, maker.Nombre, MakesBikes: true);

    public static string ModelOf(PatrocinadorMaterialItem maker, int quality) =>
        quality switch { 1 => maker.Modelo1, 2 => maker.Modelo2, _ => maker.Modelo3 };

    /// <summary>The maker under contract, or else the one that makes the season's offer.</summary>
    public PatrocinadorMaterialItem Maker() => store.GetPatrocinadoresMaterial(store.Db)[0];

    /// <summary>Signs, or changes the quality, and pays the first day.</summary>
    public void Sign(int maker, int quality) => store.Together(store.Db, () =>
    {
        var costBefore = store.ApagarporMaterial(store.Db);
        store.CerrarTratoPatrocinadorMaterial(store.Db, maker, quality);
        store.PayFirstDay(store.Db, MaterialCost(quality), costBefore, Cause.MaterialAndTransport);
        store.RestarPanoja(store.Db, TokenPrice(quality), Cause.Tokens);
    });

    public void Research(int bike, int component, MechanicItem mechanic) => store.Together(store.Db, () =>
    {
        var days = ResearchDays(mechanic.Media);
        var job = (bike * 10 + component).ToString(CultureInfo.InvariantCulture);
        store.InvestigarComponente(store.Db, bike, component, days, mechanic.Code);
        store.BloquearStaff(store.Db, StaffKind.Mechanic, mechanic.Code, days, StaffStatus.Researching, job);
    });
}
