using System.Text.Json;

namespace Musette.Game.Store;

// What changes about a rider between races: where he is, how tired, how content and how old.
public sealed partial class SQLiteControl
{
    const int DailyTiredness = 5, MostTiredness = 150;

    // Riders, staff and vehicles are all free under the same number.
    static string Unblocked => $"Status = {RiderStatus.Free}, StatusType = 0, StatusDays = 0";

    public void UpdateTraining(string db, int RiderCode, int Training) =>
        Run(db, "UPDATE Rider SET Training = @Training WHERE RiderCode = @RiderCode", new { RiderCode, Training });

    /// <summary>Sets what a junior trains.</summary>
    public void UpdateTrainingJuvenil(string db, int RiderCode, int Training) =>
        Run(db, "UPDATE Juvenil SET Training = @Training WHERE RiderCode = @RiderCode", new { RiderCode, Training });

    public void UpdateSatisfaction(string db, int RiderCode, float Satisfaction) => Run(
        db, "UPDATE Rider SET Satisfaction = @whole WHERE RiderCode = @RiderCode", new { RiderCode, whole = MathF.Round(Satisfaction) });

    public void UpdateMorale(string db, int RiderCode, float Morale) =>
        ChangeExisting(db, "UPDATE Rider SET Morale = @Morale WHERE RiderCode = @RiderCode", new { RiderCode, Morale });

    public void ChangeSatisfaction(string db, int RiderCode, float change) => Run(
        db,
        "UPDATE Rider SET Satisfaction = max(0, min(100, Satisfaction + @change)) WHERE RiderCode = @RiderCode",
        new { RiderCode, change });

    public void UpdateForm(string db, string Form, string Tiredness, int RiderCode) =>
        Run(db, "UPDATE Rider SET Form = @Form, Tiredness = @Tiredness WHERE RiderCode = @RiderCode", new { Form, Tiredness, RiderCode });

    public void BlockRider(string db, int RiderCode, int RaceStageCode, int Days, int Type) => Run(
        db, "UPDATE Rider SET Status = @Type, StatusType = @RaceStageCode, StatusDays = @Days WHERE RiderCode = @RiderCode",
        new { RiderCode, RaceStageCode, Days, Type });

    public void UnBlockRider(string db, int RiderCode) =>
        Run(db, $"UPDATE Rider SET {Unblocked} WHERE RiderCode = @RiderCode", new { RiderCode });

    /// <summary>After day <paramref name="dia"/>: the clubs' riders who raced are more tired tomorrow, the others less.</summary>
    public void ActualizarCansancio(string db, int dia)
    {
        var riders = Rows<(int Code, int Status, string Tiredness)>(
            db, "SELECT RiderCode, Status, Tiredness FROM Rider WHERE TeamCode IN (SELECT TeamCode FROM Team)");
        var changes = new Dictionary<int, string>();
        foreach (var rider in riders)
        {
            var tiredness = TirednessAfter(dia, rider.Tiredness, rider.Status == RiderStatus.AtRace);
            if (tiredness != rider.Tiredness)
                changes[rider.Code] = tiredness;
        }
        Run(db, "UPDATE Rider SET Tiredness = change.value FROM json_each(@json) AS change WHERE RiderCode = CAST(change.key AS INTEGER)",
            new { json = JsonSerializer.Serialize(changes) });
    }

    /// <summary>The daily countdown of everybody at a race or a camp.</summary>
    public void DesbloquearCiclistas(string db) => EjecutarNonQuery(db, CountDown("Rider"));

    /// <summary>Frees every rider from whatever keeps him busy; nobody leaves his club.</summary>
    public void LiberarCiclistas(string db) => Run(db, $"UPDATE Rider SET {Unblocked}");

    /// <summary>Makes all riders, juniors and staff a year older.</summary>
    public void ActualizarEdades(string db) => EjecutarNonQuery(db, $"""
        {StaffTable.Each(staff => $"UPDATE {staff.Table} SET {staff.Age} = {staff.Age} + 1")}
        UPDATE Rider SET Age = Age + 1;
        UPDATE Juvenil SET Age = Age + 1
        """);

    static string CountDown(string table) => $"""
        UPDATE {table} SET StatusDays = StatusDays - 1 WHERE StatusDays > 0;
        UPDATE {table} SET Status = {RiderStatus.Free}, StatusType = 0
        WHERE StatusDays <= 0 AND (Status <> {RiderStatus.Free} OR StatusType <> 0)
        """;

    static string TirednessAfter(int day, string before, bool raced)
    {
        var blocks = DecodeForm(before);
        var (tomorrow, next) = ((day - 2) / 5, (day + 3) / 5);
        blocks[tomorrow] = raced
            ? Math.Min(blocks[tomorrow] + DailyTiredness, MostTiredness)
            : Math.Max(blocks[tomorrow] - DailyTiredness, 0);
        // The next block starts where this one ends.
        if (next < blocks.Length)
            blocks[next] = blocks[tomorrow];
        return EncodeForm(blocks);
    }
}
