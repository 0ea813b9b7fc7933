namespace Musette.Game.Store;

public static class VehicleStatus
{
    public const int Free = 0, AtRace = 1;
}

// Two slots for support vehicles. A vehicle is hired in one of three ranges and upgraded step by step, for one season.
public sealed partial class SQLiteControl
{
    const string SelectVehicleSteps =
        "SELECT *, MejorasRealizadas1 AS MejoraRealizada1, MejorasRealizadas2 AS MejoraRealizada2 FROM Transporte";

    static readonly int[] VehicleSlots = [1, 2];

    /// <summary>A vehicle with the ratings of its present step.</summary>
    public sealed class FleetItem
    {
        public int FleetCode { get; set; }

        /// <summary>The range; 0 without a vehicle.</summary>
        public int Contract { get; set; }

        /// <summary>A <see cref="VehicleStatus"/>.</summary>
        public int Status { get; set; }

        /// <summary>The code of the race that it is at.</summary>
        public int StatusType { get; set; }
        public string StatusName { get; set; } = "";
        public int Recovery { get; set; }
        public int Tiredness { get; set; }
        public int Morale { get; set; }
        public int Satisfaction { get; set; }
    }

    /// <summary>One step of a range, with what each slot has hired and whether it owns this step.</summary>
    public sealed class TransporteItem
    {
        public int Transporte1 { get; set; }
        public int Transporte2 { get; set; }
        public int Gama { get; set; }
        public int NumeroMejora { get; set; }
        public int MejoraRealizada1 { get; set; }
        public int MejoraRealizada2 { get; set; }
        public int PrecioCompra { get; set; }
        public int Recuperacion { get; set; }
        public int Fatiga { get; set; }
        public int Moral { get; set; }
        public int Satisfaccion { get; set; }
    }

    /// <summary>Always both slots; an empty record where there is no vehicle.</summary>
    public List<FleetItem> FleetBasicData(string db) => [.. VehicleSlots.Select(slot => Vehicle(db, slot))];

    /// <summary>Each slot's present step.</summary>
    public TransporteItem?[] GetTransportesContratados(string db) => [.. VehicleSlots.Select(slot => PresentStep(db, slot))];

    /// <summary>Each slot's next step.</summary>
    public TransporteItem?[] GetSiguienteMejora(string db) => [.. VehicleSlots.Select(slot => NextStep(db, slot))];

    /// <summary>The three ranges as they are hired.</summary>
    public List<TransporteItem> GetTransportesParaContratar(string db) =>
        Rows<TransporteItem>(db, $"{SelectVehicleSteps} WHERE NumeroMejora = 0 ORDER BY Gama");

    /// <summary>Hires a range; the upgrades of the vehicle before it are lost.</summary>
    public void CerrarTratoTransporte(string db, int transporte, int calidad)
    {
        var (range, owned) = VehicleColumns(transporte);
        ChangeExisting(db, $"""
            UPDATE Transporte SET {range} = @calidad, {owned} = (Gama = @calidad AND NumeroMejora = 0);
            UPDATE Fleet SET Contract = @calidad WHERE FleetCode = @transporte
            """, new { transporte, calidad });
    }

    /// <summary>Takes the slot's next step; false when there is none, and so nothing to pay.</summary>
    public bool MejorarTransporte(string db, int transporte)
    {
        if (NextStep(db, transporte) is not { } next)
            return false;
        var owned = VehicleColumns(transporte).Owned;
        EjecutarNonQuery(db, $"UPDATE Transporte SET {owned} = 1 WHERE Gama = @Gama AND NumeroMejora = @NumeroMejora", next);
        return true;
    }

    /// <summary>What the slot costs a day.</summary>
    public int obtenerPrecioMejora(string db, int transporte) =>
        VehicleSteps(db, transporte, isOwned: true).Select(step => step.PrecioCompra).DefaultIfEmpty().Max();

    /// <summary>Counts a day off every busy vehicle, and frees those whose days are over.</summary>
    public void ActualizarDisponibilidadFrentes(string db) => EjecutarNonQuery(db, CountDown("Fleet"));

    /// <summary>For every vehicle at a race: the race's code and the recovery that it gives the riders there.</summary>
    public List<int[]> ObtenerRepercusionesFrentes(string db) =>
        [.. FleetBasicData(db).Where(vehicle => vehicle.StatusType != 0).Select(vehicle => new[] { vehicle.StatusType, vehicle.Recovery })];

    /// <summary>Frees every vehicle at once.</summary>
    public void LiberarFrentes(string db) => EjecutarNonQuery(db, $"UPDATE Fleet SET {Unblocked}");

    /// <summary>Ends the contracts of all vehicles, and their upgrades with them.</summary>
    public void ReiniciarFrentes(string db) => EjecutarNonQuery(db, $"""
        UPDATE Fleet SET Contract = 0, {Unblocked};
        UPDATE Transporte SET Transporte1 = 0, Transporte2 = 0, MejorasRealizadas1 = 0, MejorasRealizadas2 = 0
        """);

    FleetItem Vehicle(string db, int slot) => Row<FleetItem>(db, $"""
        SELECT Fleet.*, Races.Name AS StatusName,
               Recuperacion AS Recovery, Fatiga AS Tiredness, Moral AS Morale, Satisfaccion AS Satisfaction
        FROM Fleet
        LEFT JOIN Races ON Status = @AtRace AND RaceCode = StatusType
        LEFT JOIN Transporte ON {VehicleColumns(slot).Owned} = 1
        WHERE FleetCode = @slot AND Contract > 0
        ORDER BY NumeroMejora DESC
        """, new { slot, VehicleStatus.AtRace }) ?? new();

    TransporteItem? PresentStep(string db, int slot) => VehicleSteps(db, slot, isOwned: true).LastOrDefault();

    TransporteItem? NextStep(string db, int slot) => VehicleSteps(db, slot, isOwned: false).FirstOrDefault();

    List<TransporteItem> VehicleSteps(string db, int slot, bool isOwned)
    {
        var (range, owned) = VehicleColumns(slot);
        return Rows<TransporteItem>(
            db, $"{SelectVehicleSteps} WHERE Gama = {range} AND {owned} = @isOwned ORDER BY NumeroMejora", new { isOwned });
    }

    static (string Range, string Owned) VehicleColumns(int slot) => slot switch
    {
        1 => ("Transporte1", "MejorasRealizadas1"),
        2 => ("Transporte2", "MejorasRealizadas2"),
        _ => throw new ArgumentOutOfRangeException(nameof(slot), slot, "There are two vehicle slots."),
    };
}
