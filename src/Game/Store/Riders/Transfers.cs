
namespace Musette.Game.Store;

// A signing is a future contract. It takes effect once its season has come, the rider is free and the club has room.
public sealed partial class SQLiteControl
{
    public const int SquadLimit = 30;

    /// <summary>
    /// Signs an offer of the club whose code stands in its <c>Status</c>. A rider who is due at once joins or waits in the reserve list.
    /// Fails for a rider who has already signed, or has retired.
    /// </summary>
    public void Fichar(string db, ContractItem offer, int CodigoCiclista, int season) => ChangingWages(db, () =>
    {
        if (GetRiderTeam(db, CodigoCiclista) == TeamCodes.Retired)
            throw new InvalidOperationException($"Rider {CodigoCiclista} has retired.");
        var values = With(offer, new { CodigoCiclista, ContractStatus.Leaving });
        Run(db, """
            UPDATE RiderContract SET Status = @Leaving WHERE RiderCode = @CodigoCiclista;
            INSERT INTO RiderFutureContract
              (RiderCode, Role, Seasons, StartSeason, Salary, Bonuses, Objetivo1, Objetivo2, Objetivo3, NewTeam)
            VALUES (@CodigoCiclista, @Role, @Seasons, @StartSeason, @Salary, @Bonus, @Objetivo1, @Objetivo2, @Objetivo3, @Status)
            """, values);
        IncorporarFichajes(db, season);
        SeQuedanEnReserva(db, season);
    });

    /// <summary>Whether a rider has signed a contract that is not yet in force.</summary>
    public bool tieneContratoFuturo(string db, int Codigo) =>
        EjecutarScalar<bool>(db, "SELECT count(*) FROM RiderFutureContract WHERE RiderCode = @Codigo", new { Codigo });

    /// <summary>That contract, if there is one, with the new club's code in its <c>Status</c>.</summary>
    public ContractItem? SignedContract(string db, int RiderCode) => Row<ContractItem>(
        db, "SELECT *, Bonuses AS Bonus, NewTeam AS Status FROM RiderFutureContract WHERE RiderCode = @RiderCode", new { RiderCode });

    /// <summary>The seasons that a rider is bound to his club: this one, those that follow, and a renewal that he has signed.</summary>
    public int SeasonsBound(string db, RiderItem rider) => rider.Contract.Seasons
        + (SignedContract(db, rider.RiderCode) is { } signed && signed.Status == rider.TeamCode ? signed.Seasons : 0);

    /// <summary>
    /// Puts the signings that are due into force. Of the player's newcomers only as many join as the squad has room for.
    /// Returns their names.
    /// </summary>
    public string IncorporarFichajes(string db, int season) => Together(db, () =>
    {
        Run(db, """
            DELETE FROM RiderFutureContract WHERE RiderCode IN (SELECT RiderCode FROM Rider WHERE TeamCode = @Retired)
            """, new { TeamCodes.Retired });
        var player = PlayerTeamCode(db);
        var due = Rows<(int Code, int From, int To)>(db, """
            SELECT RiderCode, TeamCode, NewTeam FROM RiderFutureContract CROSS JOIN Rider USING (RiderCode)
            WHERE StartSeason <= @season AND Status = @Free ORDER BY StartSeason, RiderCode
            """, new { season, RiderStatus.Free })
            .ToLookup(signing => player != 0 && signing.To == player && signing.From != player, signing => signing.Code);
        PutIntoForce(db, [.. due[false]]);
        List<int> admitted = [.. due[true].Take(SquadLimit - SquadSize(db, player))];
        PutIntoForce(db, admitted);
        return NameList(db, "SELECT Name, Surname FROM Rider WHERE RiderCode IN @admitted", new { admitted });
    });

    /// <summary>Tells the manager who waits in the reserve list, if anybody does.</summary>
    public void SeQuedanEnReserva(string db, int season)
    {
        var waiting = ObtenerfichajesFuturos(db, NextSeason: false, season, PlayerTeamCode(db));
        if (waiting.Count == 0)
            return;
        var names = ": " + string.Join(", ", waiting.Select(rider => rider.Nombre));
        InsertarMensaje(db, "msgTFichajesImportantes", "txtCiclistasEnReserva", "Manager", Today(db).Day, season, names);
    }

    /// <summary>A club's signings for later seasons under their present club, or else its reserve list.</summary>
    public List<RiderCarteraItem> ObtenerfichajesFuturos(string db, bool NextSeason, int season, int team) =>
        Rows<RiderCarteraItem>(db, $"""
            SELECT {MarketColumns}, {Likeness}, Seasons
            FROM RiderFutureContract JOIN Rider USING (RiderCode)
            LEFT JOIN Team ON Team.TeamCode = iif(@NextSeason, Rider.TeamCode, NewTeam)
            WHERE NewTeam = @team AND (StartSeason > @season) = @NextSeason
            """, new { NextSeason, season, team });

    /// <summary>Sends the player's weakest free riders beyond the squad limit to the reserve list.</summary>
    public void colocarEnReserva(string db) => ChangingWages(db, () =>
    {
        var player = PlayerTeamCode(db);
        var surplus = SquadSize(db, player) - SquadLimit;
        if (player == 0 || surplus <= 0)
            return;
        var riders = Rows<int>(
            db, "SELECT RiderCode FROM Rider WHERE TeamCode = @player AND Status = @Free ORDER BY Average, RiderCode LIMIT @surplus",
            new { player, RiderStatus.Free, surplus });
        Run(db, """
            UPDATE RiderContract SET Status = @Leaving WHERE RiderCode IN @riders;
            INSERT OR IGNORE INTO RiderFutureContract (RiderCode, Role, Seasons, Salary, Bonuses, Objetivo1, Objetivo2, Objetivo3)
            SELECT RiderCode, Role, Seasons, Salary, Bonuses, Objetivo1, Objetivo2, Objetivo3 FROM RiderContract WHERE RiderCode IN @riders;
            UPDATE RiderFutureContract SET NewTeam = @player, StartSeason = 1 WHERE RiderCode IN @riders;
            UPDATE Rider SET TeamCode = @Released WHERE RiderCode IN @riders
            """, new { riders, player, ContractStatus.Leaving, TeamCodes.Released });
    });

    /// <summary>Cancels a signing that waits. The rider stays where he is: with his old club, or without one.</summary>
    public void DespedirDeReserva(string db, int RiderCode) => EjecutarNonQuery(db, """
        DELETE FROM RiderFutureContract WHERE RiderCode = @RiderCode;
        UPDATE RiderContract SET Status = @InForce WHERE RiderCode = @RiderCode
        """, new { RiderCode, ContractStatus.InForce });

    /// <summary>How many of a club's riders have that role under their running contracts.</summary>
    public int RidersInRole(string db, int team, ContractRole role) => EjecutarScalar<int>(
        db, "SELECT count(*) FROM Rider JOIN RiderContract USING (RiderCode) WHERE TeamCode = @team AND Role = @role", new { team, role });

    /// <summary>How many contracts that are not yet in force a club has signed for that role.</summary>
    public int SignedInRole(string db, int team, ContractRole role) =>
        EjecutarScalar<int>(db, "SELECT count(*) FROM RiderFutureContract WHERE NewTeam = @team AND Role = @role", new { team, role });

    int SquadSize(string db, int team) => EjecutarScalar<int>(db, "SELECT count(*) FROM Rider WHERE TeamCode = @team", new { team });

    void PutIntoForce(string db, List<int> riders)
    {
        if (riders.Count == 0)
            return;
        Run(db, $"""
            REPLACE INTO RiderContract (RiderCode, Role, Seasons, StartSeason, Salary, Bonuses, Objetivo1, Objetivo2, Objetivo3)
            SELECT RiderCode, Role, Seasons, StartSeason, Salary, Bonuses, Objetivo1, Objetivo2, Objetivo3
            FROM RiderFutureContract WHERE RiderCode IN @riders;
            UPDATE Rider SET TeamCode = NewTeam, {Unblocked}, Morale = 100, Satisfaction = 100
            FROM RiderFutureContract AS signed WHERE signed.RiderCode = Rider.RiderCode AND signed.RiderCode IN @riders;
            DELETE FROM RiderFutureContract WHERE RiderCode IN @riders;
            DELETE FROM Cartera WHERE CodigoCiclista IN @riders
            """, new { riders });
    }
}
