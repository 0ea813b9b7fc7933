namespace Musette.Game.Store;

// Five slots, each with three offers, of which one may be signed for a number of days.
public sealed partial class SQLiteControl
{
    const int OffersPerSlot = 3;
    const string SelectSponsors = "SELECT *, SponsorCode AS CodigoSponsor, ApareceComoPatrocinador AS TipoPatrocinador FROM Sponsors";

    /// <summary>Contributions and bonuses are per cent of the slot's budget.</summary>
    public sealed class PatrocinadorItem
    {
        public int CodigoSponsor { get; set; }
        public string Nombre { get; set; } = "";
        public int TiempoContrato { get; set; }
        public int AportacionInicial { get; set; }
        public int AportacionDiaria { get; set; }
        public int PrimaEtapa { get; set; }
        public int PrimaCarrera { get; set; }
        public int PrimaGranVuelta { get; set; }
        public int Seleccionado { get; set; }

        /// <summary>The slot.</summary>
        public int TipoPatrocinador { get; set; }
        public int Tokens { get; set; }
        public int Nivel { get; set; }
        public int TokenDePrima { get; set; }

        /// <summary>Days left.</summary>
        public int DiaFinContrato { get; set; }
    }

    /// <summary>A slot's budget for a season.</summary>
    public static int DineroTotal(int slot) => slot switch
    {
        1 => 8_000_000,
        2 => 4_000_000,
        _ => 2_500_000,
    };

    /// <summary>A day's worth of a share of a slot's budget at a club's level. The order of the steps decides the rounding.</summary>
    public static float SponsorDayAmount(int percent, int level, int slot) => percent / 100f * level / 100f * DineroTotal(slot) / PayDays;

    /// <summary>
    /// The slot's offers. They are drawn once and stay until a contract on the slot ends.
    /// Those just drawn come in the order of the draw, and still read slot 0.
    /// </summary>
    public List<PatrocinadorItem> GetPatrocinadores(string db, int tipoPatrocinador) => Together(db, () =>
    {
        var offers = Rows<PatrocinadorItem>(db, $"""
            {SelectSponsors} WHERE ApareceComoPatrocinador IN (@tipoPatrocinador, 0)
            ORDER BY ApareceComoPatrocinador = 0, iif(ApareceComoPatrocinador = 0, random(), SponsorCode)
            LIMIT @OffersPerSlot
            """, new { tipoPatrocinador, OffersPerSlot });
        Run(db, "UPDATE Sponsors SET ApareceComoPatrocinador = @tipoPatrocinador WHERE SponsorCode = @CodigoSponsor",
            offers.Select(offer => new { tipoPatrocinador, offer.CodigoSponsor }));
        return offers;
    });

    /// <summary>Sets the tokens that a sponsor offers, and which of its bonuses they partly replace.</summary>
    public void ActualizarSponsorsTokens(string db, int codigoSponsor, int tokens, int tokenDePrima) => EjecutarNonQuery(
        db,
        "UPDATE Sponsors SET Tokens = @tokens, TokenDePrima = @tokenDePrima WHERE SponsorCode = @codigoSponsor",
        new { codigoSponsor, tokens, tokenDePrima });

    /// <summary>Signs an offer at the club's level. The caller books the signing money, in the same <see cref="Together{T}"/>.</summary>
    public void CerrarTratoPatrocinador(string db, int codigoSponsor, int nivel) => ChangeExisting(
        db,
        "UPDATE Sponsors SET Seleccionado = 1, Nivel = @nivel, DiaFinContrato = TiempoContrato WHERE SponsorCode = @codigoSponsor",
        new { codigoSponsor, nivel });

    /// <summary>In the order of their slots.</summary>
    public List<PatrocinadorItem> CargarPatrocinadoresContratados(string db) =>
        Rows<PatrocinadorItem>(db, $"{SelectSponsors} WHERE Seleccionado = 1 ORDER BY ApareceComoPatrocinador");

    /// <summary>An empty record unless that sponsor is under contract.</summary>
    public PatrocinadorItem CargarPatrocinadorSeleccionado(string db, int codigoSponsor) =>
        CargarPatrocinadoresContratados(db).Find(sponsor => sponsor.CodigoSponsor == codigoSponsor) ?? new();

    /// <summary>Every sponsor pays its day, also the one whose contract ends with it.</summary>
    public void ActualizarContratoSponsors(string db, int today, int season) => Together(db, () =>
    {
        foreach (var sponsor in CargarPatrocinadoresContratados(db))
        {
            var daily = (int)SponsorDayAmount(sponsor.AportacionDiaria, sponsor.Nivel, sponsor.TipoPatrocinador);
            SumarPanoja(db, daily, Cause.Sponsors);
            if (sponsor.DiaFinContrato > 0)
            {
                Run(db, "UPDATE Sponsors SET DiaFinContrato = DiaFinContrato - 1 WHERE SponsorCode = @CodigoSponsor", sponsor);
            }
            else
            {
                EndSponsorship(db, sponsor, today, season);
                // Today's figure is what comes in every day from now on.
                RestarPanojaCalculoDiario(db, daily, Cause.Sponsors);
            }
        }
    });

    void EndSponsorship(string db, PatrocinadorItem sponsor, int today, int season)
    {
        // The offers that were passed over go back to the pool with their token prize.
        Run(db, """
            UPDATE Sponsors SET Seleccionado = 0, Tokens = 0, Nivel = 0, TokenDePrima = 0, DiaFinContrato = 0
            WHERE SponsorCode = @CodigoSponsor;
            UPDATE Sponsors SET ApareceComoPatrocinador = 0 WHERE ApareceComoPatrocinador = @TipoPatrocinador
            """, sponsor);
        var manager = GetNombreManager(db)[0];
        InsertarMensaje(db, "msgTFinContratoPatrocinador", "msgCFinContratoPatrocinador", manager, today, season, sponsor.Nombre);
    }
}
