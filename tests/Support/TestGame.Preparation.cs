using Musette.Game.Common;
using Musette.Game.Season;

namespace Musette.Tests.Support;

public sealed partial class TestGame
{
    /// <summary>
    /// Puts the running career on the day of a stage, with bikes, a vehicle and a place in the race, and opens the preparation.
    /// The race's earlier stages are simulated as suggested; the days before it are skipped.
    /// </summary>
    public TestGame OpenPreparation(int race, int stage = 1)
    {
        Store.ReadyForStage(User.ToUserTeam(), race, stage);
        App.Keep(new RunRace(race, stage));
        return Start(SceneId.PreRace);
    }

    /// <summary>
    /// Goes on to the last step, where "Play" and "Simulate" wait, and takes the suggestion wherever something is missing.
    /// </summary>
    public TestGame NextToTheStartLine()
    {
        while (Has("Next"))
        {
            if (Has("Gate") && Has("Suggest"))
                Press("Suggest");
            if (Has("Gate"))
                throw Stuck("The preparation does not let the player on");
            Press("Next");
        }
        return this;
    }

    /// <summary>From the preparation, with its suggestions, through the result and back to the hub.</summary>
    public TestGame SimulateStage() => NextToTheStartLine().Press("Simulate").Press("okButton");

    /// <summary>From the preparation, with its suggestions, to the race scene. Not for a time trial.</summary>
    public TestGame PlayStage() => NextToTheStartLine().Press("Play");
}

public static class StageEve
{
    const int Rivals = 15, BestDeal = 3;

    /// <summary>Leaves the career as the hub does when it sends the player to prepare that stage.</summary>
    public static void ReadyForStage(this SQLiteControl store, UserTeam user, int raceCode, int stage) => store.Together(store.Db, () =>
    {
        var race = store.GetRace(store.Db, raceCode);
        Equip(store);
        Enter(store, user, race);
        for (var ridden = 1; ridden < stage; ridden++)
        {
            SetClock(store, user, race, ridden);
            new RaceLaunch(store, new RaceDayPlan(store, user, raceCode, ridden).AsSuggested()).Simulate();
            store.ActualizaRolesCarrera(store.Db, user.TeamCode);
        }
        SetClock(store, user, race, stage);
    });

    /// <summary>Leaves the line-up and the strategy to the sports director.</summary>
    public static RaceDayPlan AsSuggested(this RaceDayPlan plan)
    {
        if (plan.firstStage)
            plan.SuggestLineUp();
        plan.Strategy.Suggest();
        return plan;
    }

    static void Equip(SQLiteControl store)
    {
        if (store.CargarPatrocinadoresMaterialContratados(store.Db).Seleccionado <= 0)
            store.CerrarTratoPatrocinadorMaterial(store.Db, store.GetPatrocinadoresMaterial(store.Db)[0].CodigoSponsorMaterial, BestDeal);
        if (store.FleetBasicData(store.Db).TrueForAll(vehicle => vehicle.Contract == 0))
            store.CerrarTratoTransporte(store.Db, transporte: 1, calidad: 1);
    }

    static void Enter(SQLiteControl store, UserTeam user, FullRaceItem race)
    {
        var season = store.GetSeason(user.gameID);
        store.EjecutarNonQuery(
            store.Db, "UPDATE Races SET Estado = @Running WHERE RaceCode = @RaceCode", new { EntryStates.Running, race.RaceCode });
        store.PreRegisterInRace(store.Db, user.TeamCode, race.Category, season, race.RaceCode);
        store.EnterAsComputerClubs(race, Enumerable.Range(1, Rivals + 1).Where(club => club != user.TeamCode).Take(Rivals), season);
    }

    static void SetClock(SQLiteControl store, UserTeam user, FullRaceItem race, int stage) => store.EjecutarNonQuery(
        store.Db, "UPDATE catalogue.GameData SET Day = @day, Status = @state WHERE Code = @gameID; UPDATE Bookmark SET Day = @day",
        new { day = race.StartDate + stage - 1, state = 2 * (RaceCategories.CC - race.Category), user.gameID });
}
