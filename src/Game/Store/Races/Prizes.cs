namespace Musette.Game.Store;

// What a race costs the player's club and what it brings in.
public sealed partial class SQLiteControl
{
    public const int BonusGivenUpPerToken = 10_000;

    /// <summary>Numbered as in <c>Sponsors.TokenDePrima</c>.</summary>
    public enum WinBonus { Stage = 1, Race = 2, GrandTour = 3 }

    /// <summary>What the stay at a race costs, give or take a fifth.</summary>
    public static int UsualStay(int stages, int category) => (stages, category) switch
    {
        (1, _) => 6_000,
        (GrandTours.Stages, RaceCategories.CC) => 30_000,
        _ => 10_000,
    };

    /// <summary>Charges the stay at a race of category <paramref name="Aceptado"/>, and tells what it came to.</summary>
    public int GastoEstancia(string db, int Aceptado, int RaceCode)
    {
        if (!RaceCategories.All.Contains(Aceptado))
            return 0;
        var cost = GiveOrTake(UsualStay(NumeroEtapas(db, RaceCode), Aceptado), percent: 20);
        RestarPanoja(db, cost, Cause.RaceStays);
        return cost;
    }

    /// <summary>A win for the player: the sponsors pay their bonuses, and a race won may raise the manager's level.</summary>
    public void Premios(string db, bool race, bool win, int raceCode)
    {
        if (!win)
            return;
        var won = GetRace(db, raceCode);
        Together(db, () =>
        {
            if (race)
            {
                PaySponsorBonuses(db, GrandTours.Contains(raceCode) ? WinBonus.GrandTour : WinBonus.Race, won);
                RaiseManagerLevel(db, won);
            }
            else if (won.Stages > 1 && won.StartDate != won.EndDate)
            {
                PaySponsorBonuses(db, WinBonus.Stage, won);
            }
        });
    }

    void PaySponsorBonuses(string db, WinBonus kind, FullRaceItem race)
    {
        var total = Rows<(int Percent, int Level, int Slot, int Days, int Tokens)>(db, """
            SELECT CASE @kind WHEN 1 THEN PrimaEtapa WHEN 2 THEN PrimaCarrera ELSE PrimaGranVuelta END AS Percent,
                   Nivel, ApareceComoPatrocinador, TiempoContrato, iif(TokenDePrima = @kind, Tokens, 0)
            FROM Sponsors WHERE Seleccionado = 1 AND Percent <> 0
            """, new { kind })
            .Sum(deal => Math.Max(0, deal.Percent / 100.0 * (deal.Level / 100.0) * DineroTotal(deal.Slot) / PayDays * deal.Days
                - deal.Tokens * BonusGivenUpPerToken));
        var full = (int)Math.Round(kind == WinBonus.Stage ? total / 2 : total);
        var paid = (kind, race.Category) switch
        {
            (not WinBonus.GrandTour, RaceCategories.HC) => full / 2,
            (not WinBonus.GrandTour, RaceCategories.CC) => full / 4,
            _ => full,
        };
        SumarPanoja(db, paid, Cause.SponsorBonuses);
    }

    void RaiseManagerLevel(string db, FullRaceItem won)
    {
        var level = won.Category switch { RaceCategories.WC => 3, RaceCategories.HC => 2, RaceCategories.CC => 1, _ => 0 };
        var raised = EjecutarNonQuery(db, "UPDATE catalogue.UserData SET Level = @level WHERE Level < @level", new { level }) > 0;
        // The first level opens no new club, so it is no news.
        if (raised && level > 1)
            PostMessage(db, "msgTSubesNivel", "msgCSubesNivel", "Manager", won.Name, level);
    }

    void PayPrizeMoney(string db, FullRaceItem race)
    {
        var usual = (race.Category, race.Stages) switch
        {
            (RaceCategories.WC, 1) => 5_000,
            (RaceCategories.WC, GrandTours.Stages) => 40_000,
            (RaceCategories.WC, _) => 15_000,
            (RaceCategories.HC, 1) => 3_500,
            (RaceCategories.HC, _) => 12_000,
            (_, 1) => 2_000,
            _ => 8_000,
        };
        SumarPanoja(db, GiveOrTake(usual, percent: 100), Cause.Prizes);
    }

    int GiveOrTake(int amount, int percent) => amount + amount * dice.Between(-percent, percent) / 100;
}
