using Musette.Game.Avatars;
using Musette.Game.Rules;
using static Musette.Game.Avatars.Kit;

namespace Musette.Game.Editor;

/// <summary>The working copy of a custom world. Nothing reaches the world's own file before <see cref="Save"/>.</summary>
public sealed class WorldDraft
{
    public const int SmallestSquad = 20;

    public static readonly (int Lowest, int Highest) Ages = (18, 37), Abilities = (1, 100), Traits = (1, 4), Seasons = (1, 4);

    readonly SQLiteControl store;
    readonly string db;

    WorldDraft(SQLiteControl store, int slot)
    {
        this.store = store;
        db = store.Db;
        currentSlot = slot;
        IsWomens = store.IsWomensWorld(db);
    }

    /// <summary>The custom world that saving replaces: 1 or 2.</summary>
    public int currentSlot { get; }

    public bool IsWomens { get; }

    /// <summary>It is new, or has been changed since it was reopened.</summary>
    public bool IsUnsaved { get; private set; }

    public static WorldDraft New(SQLiteControl store, int slot, bool women)
    {
        store.CreateCustomTemp(women);
        return new(store, slot) { IsUnsaved = true };
    }

    /// <summary>A world whose file turns out to be gone is offered no longer.</summary>
    public static WorldDraft Reopen(SQLiteControl store, int slot)
    {
        try
        {
            store.Log.OnFailure($"Error, No se ha generado customTemp desde : Custom{N(slot)}.DB", () => store.ReopenCustomWorld(slot));
        }
        catch (StorageException failure) when (failure.Fault == StorageFault.Missing)
        {
            store.Log.Write("No se ha encontrado la base especificada. Borrando linea de main...");
            store.ConfirmarBorradoCustom(slot + CustomCodeOffset);
            throw;
        }
        return new(store, slot);
    }

    public TeamItem Club(int code) => store.GetClubData(db, code);

    public List<RiderItem> Squad(int club) => store.GetRiderData(db, club, free: false);

    /// <summary>A record of its own, so that changes which are discarded leave no trace.</summary>
    public RiderItem Rider(int code) => store.GetOneRiderData(db, code, free: false);

    public void SaveTeamData(TeamItem club, Kit kit) => Change(() => store.CambiarDatosEquipo(
        db, club.Name, club.Abb, club.Country, kit.JerseyPattern, kit.ShortsPattern,
        ColorToHexidecimal(kit.Jersey1), ColorToHexidecimal(kit.Jersey2), ColorToHexidecimal(kit.Shorts1), ColorToHexidecimal(kit.Shorts2),
        club.TeamCode));

    public void SaveRider(RiderItem rider) => ChangeSquad(() => store.UpdateRiderData(db, rider));

    public void SaveRiderFace(RiderItem rider, string face)
    {
        Change(() => store.UpdateRiderFace(db, rider.RiderCode, face));
        rider.Face = face;
    }

    public bool CanSpare(RiderItem rider) => Squad(rider.TeamCode).Count > SmallestSquad;

    public void DeleteRider(RiderItem rider)
    {
        if (!CanSpare(rider))
            throw new InvalidOperationException("The club has no rider to spare.");
        ChangeSquad(() => store.DeleteRider(db, rider.RiderCode));
    }

    public void Save()
    {
        store.Log.OnFailure("Error al guardar partida", () => store.CopyTemptoCustom(currentSlot));
        Close();
    }

    public void Close() => store.BorrarTemporal();

    void Change(Action change)
    {
        store.Together(db, change);
        IsUnsaved = true;
    }

    // A club's level follows its riders.
    void ChangeSquad(Action change) => Change(() =>
    {
        change();
        SeasonPreparation.ForNewCareer(store).CalcularMedias();
    });
}
