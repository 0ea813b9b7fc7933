namespace Musette.Game.Store;

/// <summary>The rows of the ledger: income up to <see cref="Bought"/>, then expenses, then the two balances.</summary>
public enum Cause
{
    Sponsors = 1,
    SponsorBonuses = 2,
    Prizes = 3,
    MerchandiseSales = 4,
    Bought = 6,
    RiderWages = 7,
    JuniorWages = 8,
    StaffWages = 9,
    MaterialAndTransport = 10,
    RaceStays = 11,
    Camps = 12,
    MerchandiseProduction = 13,
    TransferClauses = 14,
    Severance = 15,
    Cash = 16,
    Tokens = 17,
}

public sealed partial class SQLiteControl
{
    /// <summary>The board puts up with this many days in the red.</summary>
    public const int DaysInTheRedAllowed = 10;

    const int LongestCountInTheRed = 15;

    public sealed class FinanzasItem
    {
        public int Index { get; set; }
        public string Nombre { get; set; } = "";
        public int Dia { get; set; }

        /// <summary>On the cash row: the days in the red.</summary>
        public int Semana { get; set; }

        /// <summary>The season's total; for cash and tokens the balance.</summary>
        public int Temporada { get; set; }
    }

    /// <summary>All 17 rows; a cause stands at its number less one.</summary>
    public List<FinanzasItem> ObtenerFinanzas(string db) =>
        Rows<FinanzasItem>(db, "SELECT Indice AS [Index], Nombre, Dia, Semana, Temporada FROM Finanzas ORDER BY Indice");

    public int Cash(string db) => LedgerRow(db, Cause.Cash).Temporada;

    public int Tokens(string db) => LedgerRow(db, Cause.Tokens).Temporada;

    public int DaysInTheRed(string db) => LedgerRow(db, Cause.Cash).Semana;

    /// <summary>Credits a cause and, unless it is tokens, the cash.</summary>
    public void SumarPanoja(string db, int dinero, Cause causa) => Together(db, () =>
    {
        Book(db, dinero, causa);
        if (causa != Cause.Tokens && Cash(db) > 0)
            SetDaysInTheRed(db, 0);
    });

    /// <summary>Debits a cause and, unless it is tokens, the cash.</summary>
    public void RestarPanoja(string db, int dinero, Cause causa) => Book(db, -dinero, causa);

    /// <summary>Lowers the token balance alone, as all that is bought on a rider's card does.</summary>
    public void SpendTokens(string db, int tokens) =>
        EjecutarNonQuery(db, "UPDATE Finanzas SET Temporada = Temporada - @tokens WHERE Indice = @row", new { tokens, row = Cause.Tokens });

    /// <summary>Lowers today's figure alone, for a daily cost that changed during the day. No money moves.</summary>
    public void RestarPanojaCalculoDiario(string db, int dinero, Cause causa) =>
        EjecutarNonQuery(db, "UPDATE Finanzas SET Dia = Dia - @dinero WHERE Indice = @causa", new { dinero, causa });

    /// <summary>Pays the first day of a contract that replaces another; today's figure of the cause moves only by the difference.</summary>
    public void PayFirstDay(string db, int dailyCost, int costBefore, Cause cause) => Together(db, () =>
    {
        RestarPanoja(db, dailyCost, cause);
        RestarPanojaCalculoDiario(db, -costBefore, cause);
    });

    /// <summary>Clears today's figure in every row of the ledger.</summary>
    public void ActualizarFinanzas(string db) => EjecutarNonQuery(db, "UPDATE Finanzas SET Dia = 0");

    /// <summary>Counts a day that ends in the red, and lets the board warn as its patience runs out.</summary>
    public void ActulizarTiempoEnNegativo(string db) => Together(db, () =>
    {
        var cash = LedgerRow(db, Cause.Cash);
        var before = cash.Semana is < 0 or > LongestCountInTheRed ? 0 : cash.Semana;
        SetDaysInTheRed(db, cash.Temporada < 0 ? before + 1 : 0);
        if (cash is { Temporada: < 0, Semana: 0 or 4 or 7 or 8 })
            PostMessage(db, "msgTDiasNegativo", "msgCDiasNegativo", "txtDirectiva", DaysInTheRedAllowed - (before + 1));
    });

    /// <summary>Clears the figures of every cause for a new season; cash and tokens stay.</summary>
    public void ReiniciarFinanzas(string db) =>
        EjecutarNonQuery(db, "UPDATE Finanzas SET Dia = 0, Semana = 0, Temporada = 0 WHERE Indice < @Cash", new { Cause.Cash });

    FinanzasItem LedgerRow(string db, Cause cause) =>
        Row<FinanzasItem>(db, "SELECT Dia, Semana, Temporada FROM Finanzas WHERE Indice = @cause", new { cause }) ?? new();

    void Book(string db, int amount, Cause cause) => EjecutarNonQuery(
        db,
        "UPDATE Finanzas SET Dia = Dia + @amount, Temporada = Temporada + @amount WHERE Indice IN (@cause, @balance)",
        new { amount, cause, balance = cause == Cause.Tokens ? Cause.Tokens : Cause.Cash });

    void SetDaysInTheRed(string db, int days) =>
        EjecutarNonQuery(db, "UPDATE Finanzas SET Semana = iif(Indice = @Cash, @days, 0)", new { Cause.Cash, days });
}
