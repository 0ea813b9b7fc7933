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
        SetAsideCareer(slot);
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
        // Through a connection to a file that has been replaced since, nothing can be written.
        ForzarcierresDDBB();
        DatabaseFile.World.Examine(SlotPath(slot));
        MakeCurrent(SlotPath(slot));
        if (!IsAsEntered(slot))
            DatabaseFile.Using(mainDBPath, catalogue => EnterFromBookmark(catalogue, slot));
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
        void FreeSlot() => EjecutarNonQuery(mainDBPath, "UPDATE catalogue.GameData SET Used = 0 WHERE Code = @codigo", new { codigo });

        try
        {
            FreeSlot();
        }
        catch (StorageException failure) when (failure.Fault == StorageFault.DiskFull)
        {
            // Careers are deleted to make room: the entry is written into what the file leaves.
            DeleteWorld(SlotPath(codigo));
            log.Try(nameof(BorrarPartida), FreeSlot);
        }

        // The file goes last: left over in a free slot it does no harm, while a used slot without it is a broken career.
        log.Try(nameof(BorrarPartida), () => DeleteWorld(SlotPath(codigo)));
    }

    /// <summary>
    /// False once another file was put in the place of the career's: it has a club or a date of its own or, copied earlier on the same
    /// day, races to come that the clock calls over.
    /// </summary>
    bool IsAsEntered(int slot)
    {
        var career = SlotPath(slot);
        var (day, state) = (Today(career).Day, GetDay(slot)[1]);
        return Row<(int, int, string)>(mainDBPath, "SELECT Season, Day, TeamName FROM catalogue.GameData WHERE Code = @slot", new { slot })
                == Row<(int, int, string)>(career, "SELECT Season, Day, Name FROM Bookmark JOIN Team ON Player = 1")
            && RacesRunningOn(career, day).TrueForAll(race =>
                race.Category <= RaceCategories.CC - state / 2 || StageHasResult(career, race.RaceCode, race.StageOn(day)));
    }

    /// <summary>A career's file that was brought along without its catalogue lies in a slot that is called free.</summary>
    void SetAsideCareer(int slot)
    {
        var found = SlotPath(slot);
        if (!File.Exists(found) || !HoldsCareer(found))
            return;
        var name = Enumerable.Range(1, int.MaxValue)
            .Select(number => FormattableString.Invariant($"{SlotPrefix}{slot}-kept{number}.DB"))
            .First(name => !File.Exists(Installed(name)));
        Release(found);
        StorageException.Translate(found, () => File.Move(found, Installed(name)));
        log.Write($"{Path.GetFileName(found)} held a career, though its slot was free. It is kept as {name}");
    }

    // A file that is only locked, or of a later version, can't be looked into and may hold one all the same.
    bool HoldsCareer(string path)
    {
        try
        {
            DatabaseFile.World.Examine(path);
            return PlayerTeamCode(path) != 0;
        }
        catch (StorageException failure)
        {
            return failure.Fault is not (StorageFault.Damaged or StorageFault.Foreign);
        }
    }

    void MakeCurrent(string world)
    {
        if (world != Db)
            LeaveCareer();
        paths[0] = world;
    }
}
