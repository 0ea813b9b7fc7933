namespace Musette.Game.Store;

// The one bike maker that the club rides for, and the bikes that the deal supplies.
public sealed partial class SQLiteControl
{
    const int AbilityPerQuality = 5;

    const string SelectBikeMakers = """
        SELECT *, TiempoRestanteEstandar AS DiasRestantesEstandar, TiempoRestanteMontana AS DiasRestantesMontana,
               TiempoRestanteContra AS DiasRestantesContra
        FROM SponsorsMaterial WHERE TipoMaterial = 1
        """;

    static readonly BikeItem[] BaseBikes =
    [
        new() { BikeCode = 1, MediaMontana = 75, AltaMontana = 75, Llano = 80, Contra = 75, Paves = 80, Descenso = 80, Sprint = 80 },
        new() { BikeCode = 2, MediaMontana = 80, AltaMontana = 80, Llano = 75, Contra = 60, Paves = 65, Descenso = 80, Sprint = 75 },
        new() { BikeCode = 3, MediaMontana = 70, AltaMontana = 55, Llano = 80, Contra = 80, Paves = 55, Descenso = 70, Sprint = 65 },
    ];

    /// <summary>A bike maker, with the finished and the running research on each of its three bikes.</summary>
    public sealed class PatrocinadorMaterialItem
    {
        public int CodigoSponsorMaterial { get; set; }
        public string Nombre { get; set; } = "";
        public int TipoMaterial { get; set; }
        public string Modelo1 { get; set; } = "";
        public string Modelo2 { get; set; } = "";
        public string Modelo3 { get; set; } = "";
        public int CuadroEstandar { get; set; }
        public int CambiosEstandar { get; set; }
        public int RuedasEstandar { get; set; }
        public int CuadroMontana { get; set; }
        public int CambiosMontana { get; set; }
        public int RuedasMontana { get; set; }
        public int CuadroContra { get; set; }
        public int CambiosContra { get; set; }
        public int RuedasContra { get; set; }

        /// <summary>0 free, -1 on offer, 1 to 3 the quality under contract.</summary>
        public int Seleccionado { get; set; }
        public int InvestigandoEstandar { get; set; }
        public int DiasRestantesEstandar { get; set; }
        public int InvestigandoMontana { get; set; }
        public int DiasRestantesMontana { get; set; }
        public int InvestigandoContra { get; set; }
        public int DiasRestantesContra { get; set; }
        public int CodigoInvestigadorEstandar { get; set; }
        public int CodigoInvestigadorMontana { get; set; }
        public int CodigoInvestigadorContra { get; set; }
    }

    public sealed class BikeItem : BikeRatings
    {
        /// <summary>1 standard, 2 mountain, 3 time trial.</summary>
        public int BikeCode { get; set; }
        public int Contract { get; set; }
        public int ImageCode { get; set; }
        public int Gama { get; set; }
        public string Name { get; set; } = "";
        public string Model { get; set; } = "";
    }

    /// <summary>What a bike is worth on each terrain.</summary>
    public abstract class BikeRatings
    {
        public int MediaMontana { get; set; }
        public int AltaMontana { get; set; }
        public int Llano { get; set; }
        public int Contra { get; set; }
        public int Paves { get; set; }
        public int Descenso { get; set; }
        public int Sprint { get; set; }

        /// <summary>The per cent of an <see cref="Ability"/> that the bike lets through; 0 for one that no bike touches.</summary>
        public int RatingIn(int ability) => ability switch
        {
            Ability.MidMountain => MediaMontana,
            Ability.HighMountain => AltaMontana,
            Ability.Flat => Llano,
            Ability.TimeTrial => Contra,
            Ability.Cobbles => Paves,
            Ability.Descending => Descenso,
            Ability.Sprint => Sprint,
            _ => 0,
        };
    }

    public bool HasMaterialSponsor(string db) => CargarPatrocinadoresMaterialContratados(db).Seleccionado > 0;

    /// <summary>A bike as a deal of that quality delivers it. The cheapest deal comes without the time-trial bike.</summary>
    public static BikeItem DeliveredBike(int bikeCode, int quality)
    {
        var plain = BaseBikes[bikeCode - 1];
        var gain = AbilityPerQuality * quality;
        return new()
        {
            BikeCode = bikeCode,
            Contract = bikeCode == 3 && quality == 1 ? 0 : 1,
            Gama = quality,
            MediaMontana = plain.MediaMontana + gain,
            AltaMontana = plain.AltaMontana + gain,
            Llano = plain.Llano + gain,
            Contra = plain.Contra + gain,
            Paves = plain.Paves + gain,
            Descenso = plain.Descenso + gain,
            Sprint = plain.Sprint + gain,
        };
    }

    /// <summary>Up to three makers. The first is the offer: the one under contract or on offer, else one drawn for the season.</summary>
    public List<PatrocinadorMaterialItem> GetPatrocinadoresMaterial(string db)
    {
        var makers = Rows<PatrocinadorMaterialItem>(db, $"""
            {SelectBikeMakers}
            ORDER BY Seleccionado = 0, Seleccionado DESC, iif(Seleccionado = 0, random(), CodigoSponsorMaterial)
            LIMIT 3
            """);
        if (makers is [{ Seleccionado: 0 } offer, ..])
        {
            offer.Seleccionado = -1;
            EjecutarNonQuery(
                db, "UPDATE SponsorsMaterial SET Seleccionado = -1 WHERE CodigoSponsorMaterial = @CodigoSponsorMaterial", offer);
        }
        return makers;
    }

    /// <summary>The maker under contract or on offer; an empty record without one.</summary>
    public PatrocinadorMaterialItem CargarPatrocinadoresMaterialContratados(string db) =>
        Row<PatrocinadorMaterialItem>(db, $"{SelectBikeMakers} AND Seleccionado <> 0 ORDER BY Seleccionado DESC") ?? new();

    /// <summary>Signs a maker. The bikes are new, so all research is lost and its mechanics are free.</summary>
    public void CerrarTratoPatrocinadorMaterial(string db, int codigo, int calidad) => Together(db, () =>
    {
        ChangeExisting(db, """
            UPDATE SponsorsMaterial SET Seleccionado = @calidad
            WHERE CodigoSponsorMaterial = @codigo OR (TipoMaterial > 1 AND Seleccionado > 0)
            """, new { codigo, calidad });
        ForgetResearch(db);
        Run(db, """
            UPDATE Bike
            SET Contract = @Contract, Gama = @Gama, ImageCode = @codigo, Name = Nombre,
                Model = CASE @Gama WHEN 1 THEN Modelo1 WHEN 2 THEN Modelo2 ELSE Modelo3 END,
                MediaMontana = @MediaMontana, AltaMontana = @AltaMontana, Llano = @Llano, Contra = @Contra,
                Paves = @Paves, Descenso = @Descenso, Sprint = @Sprint
            FROM SponsorsMaterial
            WHERE CodigoSponsorMaterial = @codigo AND BikeCode = @BikeCode
            """, BaseBikes.Select(bike => With(DeliveredBike(bike.BikeCode, calidad), new { codigo })));
        Run(db, $"UPDATE Mechanic SET {Unblocked} WHERE Status = @Researching", new { StaffStatus.Researching });
    });

    /// <summary>The club's bikes, by code.</summary>
    public List<BikeItem> GetBikes(string db) => Rows<BikeItem>(db, "SELECT * FROM Bike WHERE Contract > 0 ORDER BY BikeCode");

    /// <summary>The deal ends with the season; the club keeps the bikes.</summary>
    public void ReiniciarPatrocinadores(string db) => Together(db, () =>
    {
        ForgetResearch(db);
        Run(db, """
            UPDATE SponsorsMaterial
            SET Seleccionado = 0, CodigoInvestigadorEstandar = 0, CodigoInvestigadorMontana = 0, CodigoInvestigadorContra = 0
            """);
    });
}
