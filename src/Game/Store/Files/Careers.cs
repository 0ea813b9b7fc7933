namespace Musette.Game.Store;

// A career plays in its own copy of a world.
public sealed partial class SQLiteControl
{
    /// <summary>
    /// Starts a career in a free slot, on a copy of the world <paramref name="dbValue"/>, and makes it the current world.
    /// The slot stays free unless all of it is stored.
    /// </summary>
    /// <param name="setUp">Whatever else the new career needs. It runs on <see cref="Db"/>, in the same transaction.</param>
    public void DuplicateDBforPlaying(int slot, int dbValue, TeamData data, Action? setUp = null)
    {
        if (GetUserBasicData().Find(entry => entry.Code == slot) is not { Used: 0 })
            throw new InvalidOperationException(FormattableString.Invariant($"Slot {slot} is not free."));
        var before = Db;
        var career = SlotPath(slot);
        CopyWorld(TemplatePath(dbValue), career);
        try
        {
            MakeCurrent(career);
            Together(career, () =>
            {
                UpdateGameData(slot, dbValue, data);
                PlaceBookmark(slot);
                Run(career, "DELETE FROM main.UserData");
                Run(career, "INSERT INTO main.UserData (Name, Surname) VALUES (@managerName, @managerSurname)", data);
                setUp?.Invoke();
            });
        }
        catch
        {
            paths[0] = before;
            log.Try(nameof(DuplicateDBforPlaying), () => DeleteWorld(career));
            throw;
        }
    }

    /// <summary>Makes a slot's career the current world, if its file is whole.</summary>
    public void OpenCareer(int slot)
    {
        DatabaseFile.World.Examine(SlotPath(slot));
        MakeCurrent(SlotPath(slot));
    }

    /// <summary>What is wrong with a slot's file; null for a whole one.</summary>
    public StorageException? FaultOfCareer(int slot)
    {
        try
        {
            DatabaseFile.World.Examine(SlotPath(slot));
            return null;
        }
        catch (StorageException fault)
        {
            log.Error(nameof(FaultOfCareer), fault);
            return fault;
        }
    }

    /// <summary>Makes a world that careers start from the current one, to choose a club in it.</summary>
    public void OpenTemplate(int dbValue)
    {
        DatabaseFile.World.Admit(TemplatePath(dbValue));
        MakeCurrent(TemplatePath(dbValue));
    }

    /// <summary>Before the program ends or another world is opened: stores what was waiting for the next change of day.</summary>
    public void LeaveCareer()
    {
        // Not the whole day's flush: morale is safe in the world, and must not be felt before the day changes.
        log.Try(nameof(LeaveCareer), () => Flush(DayBatchDatabase, DayBatch));
        DropBatches();
    }

    /// <summary>Frees a slot, whatever state its file is in.</summary>
    public void BorrarPartida(int codigo)
    {
        EjecutarNonQuery(mainDBPath, "UPDATE catalogue.GameData SET Used = 0 WHERE Code = @codigo", new { codigo });

        // The file goes last: left over in a free slot it does no harm, while a used slot without it is a broken career.
        log.Try(nameof(BorrarPartida), () => DeleteWorld(SlotPath(codigo)));
    }

    void MakeCurrent(string world)
    {
        if (world != Db)
            LeaveCareer();
        paths[0] = world;
    }
}
