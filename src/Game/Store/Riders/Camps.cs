namespace Musette.Game.Store;

// Training camps, called stages here; they have nothing to do with the stages of a race.
public sealed partial class SQLiteControl
{
    /// <summary>A camp on offer.</summary>
    public sealed class StageItem
    {
        public int CodigoStage { get; set; }

        /// <summary>Its text has the key "txt" followed by this.</summary>
        public string NombreStage { get; set; } = "";
        public int Nivel { get; set; }
        public int CosteUnitario { get; set; }

        /// <summary>The terrain, as a stage type.</summary>
        public int Tipo { get; set; }
        public int Continente { get; set; }

        /// <summary>The first of the three that it trains, each an <see cref="Ability"/>.</summary>
        public int Atributo1 { get; set; }
        public int Atributo2 { get; set; }
        public int Atributo3 { get; set; }

        public int[] Abilities => [Atributo1, Atributo2, Atributo3];
    }

    /// <summary>The camp under way; its code is 0 while there is none.</summary>
    public sealed class StageEnCursoItem
    {
        public int CodigoStage { get; set; }

        /// <summary>Days left.</summary>
        public int NumeroDias { get; set; }
        public int DiaInicio { get; set; }
        public int DiaFin { get; set; }
        public int Entrenador { get; set; }

        /// <summary>The riders' codes as a joined list.</summary>
        public string Ciclistas { get; set; } = "";
        public int Coste { get; set; }
        public int Tipo { get; set; }
    }

    public List<StageItem> GetCamps(string db) => Rows<StageItem>(db, "SELECT * FROM Stage ORDER BY CosteUnitario, CodigoStage");

    public StageItem GetStageData(string db, int numeroStage) =>
        Row<StageItem>(db, "SELECT * FROM Stage WHERE CodigoStage = @numeroStage", new { numeroStage }) ?? new();

    /// <summary>The training camp under way; a blank one if there is none.</summary>
    public StageEnCursoItem GetStageEnCurso(string db) =>
        Row<StageEnCursoItem>(db, "SELECT * FROM StageEnCurso ORDER BY rowid DESC") ?? new();

    /// <summary>Sends riders and a trainer to a camp and pays for it. Fails for a camp that is not on offer.</summary>
    public void ComenzarStage(string db, IReadOnlyList<int> Ciclistas, int CodigoStage, int Dias, int Entrenador, int Coste, int today)
    {
        ArgumentOutOfRangeException.ThrowIfZero(Ciclistas.Count);
        Together(db, () =>
        {
            Run(db, $"""
                UPDATE Rider SET Status = @AtCamp, StatusDays = @Dias WHERE RiderCode IN @Ciclistas;
                UPDATE Trainer SET Status = {StaffStatus.AtCamp}, StatusDays = @Dias WHERE TrainerCode = @Entrenador;
                INSERT INTO StageEnCurso (CodigoStage, NumeroDias, DiaInicio, DiaFin, Entrenador, Ciclistas, Coste, Tipo)
                VALUES (@CodigoStage, @Dias, @today, @today + @Dias, @Entrenador, @joined, @Coste,
                  (SELECT Tipo FROM Stage WHERE CodigoStage = @CodigoStage))
                """, new { RiderStatus.AtCamp, Ciclistas, CodigoStage, Dias, Entrenador, Coste, today, joined = EncodeRiders(Ciclistas) });
            RestarPanoja(db, Coste, Cause.Camps);
        });
    }

    public void CountCampDay(string db) => Run(db, "UPDATE StageEnCurso SET NumeroDias = NumeroDias - 1");

    /// <summary>Deletes the training camp under way; its riders and trainer are not freed by this.</summary>
    public void TerminarStages(string db) => Run(db, "DELETE FROM StageEnCurso");
}
