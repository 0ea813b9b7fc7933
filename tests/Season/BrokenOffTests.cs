using Musette.Game.Rules;
using Musette.Game.Season;
using Musette.Tests.Store;

namespace Musette.Tests.Season;

/// <summary>A change of day or season that does not reach its end leaves no trace.</summary>
public sealed class BrokenOffTests
{
    /// <summary>The eve of the market's opening and of a new season: both draw lots when most of their work is done.</summary>
    public static TheoryData<int> Evenings => [ComputerMarket.OpeningDay - 1, PasoDia.LastDay];

    [Theory, MemberData(nameof(Evenings))]
    public void After_a_crash_in_the_middle_the_career_opens_as_it_was(int day)
    {
        var dice = new WatchedDice();
        using var career = Evening(day, dice);
        using var wreck = new Scratch();
        var (before, file) = (Contents(career.Store), File.ReadAllBytes(career.Db));
        // With hardly any cache the half-done work reaches the disk, as that of a larger world would.
        career.Number("PRAGMA main.cache_size = 2");
        dice.At(throws: 100, () =>
        {
            foreach (var path in Directory.GetFiles(career.Folder.Path))
                File.Copy(path, wreck[Path.GetFileName(path)]);
        });

        career.PassDays();

        Assert.NotEqual(file, File.ReadAllBytes(wreck[Path.GetFileName(career.Db)]));
        using var restarted = new SQLiteControl(new(wreck.Path, Folders.Delivered), career.Store.Preferences, career.Log, new(1));
        restarted.OpenCareer(IdleCareer.Slot);
        Assert.Equal(before, Contents(restarted));
    }

    [Theory, MemberData(nameof(Evenings))]
    public void A_full_disk_changes_nothing_and_the_same_press_works_later(int day)
    {
        using var career = Evening(day);
        var before = Contents(career.Store);
        FillDiskAtPayDay(career.Store);

        Assert.Equal(StorageFault.DiskFull, Mishaps.FaultOf(() => career.Days.siguienteEstado()));

        Assert.Equal(before, Contents(career.Store));
        Assert.Equal((day, new DayStop.Evening()), (career.Days.Day, career.Days.Stop));
        FreeDisk(career.Store);
        career.Days.siguienteEstado();
        Assert.Equal(day % PasoDia.LastDay + 1, career.Clock.Day);
    }

    /// <summary>The room runs out when the riders' wages are booked.</summary>
    internal static void FillDiskAtPayDay(SQLiteControl store)
    {
        store.EjecutarNonQuery(store.Db, """
            CREATE TEMP TRIGGER Flood AFTER UPDATE ON Finanzas WHEN new.Indice = 7 AND new.Dia < 0
            BEGIN INSERT INTO Mensajes (Sender) VALUES (hex(zeroblob(2000000))); END
            """);
        store.EjecutarScalar<int>(store.Db, "PRAGMA main.max_page_count = " +
            (store.EjecutarScalar<int>(store.Db, "PRAGMA main.page_count") + 200));
    }

    internal static void FreeDisk(SQLiteControl store) => store.ForzarcierresDDBB();

    static IdleCareer Evening(int day, Dice? dice = null)
    {
        var career = new IdleCareer(dice: dice);
        career.Run("DELETE FROM Races; UPDATE RiderContract SET Seasons = 1 WHERE RiderCode % 3 = 0");
        career.Run("UPDATE RiderContract SET Seasons = 1 WHERE RiderCode IN (SELECT RiderCode FROM Rider WHERE TeamCode = 1000)");
        career.JumpTo(day);
        return career;
    }

    /// <summary>Every row of the clock and of the world, the roads apart.</summary>
    static List<string> Contents(SQLiteControl store) =>
    [
        .. store.Rows<string>(store.Db, "SELECT name FROM sqlite_schema WHERE type = 'table' AND name NOT GLOB 'X[0-9]*'")
            .Append("catalogue.GameData")
            .SelectMany(table => store.Rows<object>(store.Db, $"SELECT * FROM {table}")).Select(row => $"{row}"),
    ];

    sealed class WatchedDice() : Dice(1)
    {
        (int Throws, Action? Then) due;

        public void At(int throws, Action then) => due = (throws, then);

        public override int Below(int bound)
        {
            if (--due.Throws == 0)
                due.Then?.Invoke();
            return base.Below(bound);
        }
    }
}
