using Musette.Game.Career;
using Musette.Game.Season;

namespace Musette.Tests.Support;

/// <summary>A new career without any screen, whose manager does nothing but let the days pass.</summary>
public sealed class IdleCareer : ScratchStore
{
    public const int Slot = 1, OwnClub = 1;

    /// <param name="prepare">What happens between the installation and the start of the career.</param>
    public IdleCareer(int world = CareerStart.MensWorld, Dice? dice = null, Action<SQLiteControl>? prepare = null)
        : base(dice ?? new(1))
    {
        Store.LoadDBs();
        prepare?.Invoke(Store);
        new CareerStart(Store).StartDelayedGame(Slot, world, OwnClub, "Ines", "Moreau");
        // Nobody signs sponsors here, and the board would soon stop the clock.
        Store.SumarPanoja(Db, 500_000_000, Cause.Bought);
        Reopen();
    }

    public PasoDia Days { get; private set; } = null!;

    public (int Season, int Day, DayState State) Clock => (Store.GetSeason(Slot), Store.GetDay(Slot)[0], (DayState)Store.GetDay(Slot)[1]);

    /// <summary>As when the hub starts.</summary>
    public DayStop Reopen() => (Days = new(Store, new() { gameID = Slot, TeamCode = OwnClub })).CargarActual();

    /// <summary>Puts the clock on the evening of a day, without living through the days before.</summary>
    public void JumpTo(int day)
    {
        Run("UPDATE catalogue.GameData SET Day = @day, Status = @PassDay WHERE Code = @Slot; UPDATE Bookmark SET Day = @day",
            new { day, DayState.PassDay, Slot });
        Reopen();
    }

    public void PassDays(int days = 1)
    {
        for (var passed = 0; passed < days; passed += Days.DayChanged ? 1 : 0)
        {
            if (Days.siguienteEstado() is DayStop.InTheRed or DayStop.NotReady or DayStop.Launch)
                throw new InvalidOperationException($"Day {Days.Day} waits for the manager: {Days.Stop}");
        }
    }

    public double Number(string sql) => Store.EjecutarScalar<double>(Db, sql);
}
