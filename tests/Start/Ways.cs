/*
 * Each method drives a TestGame to one screen by pressing its controls and writing to its store,
 * and returns the game so that calls can be chained. Most begin with Rich, which starts a career
 * with money, tokens and contracts in their last season. Founding and Draft start at the title
 * instead, and Offer continues from a rider's screen that is already open. Whatever a screen
 * needs, such as a scout or a mechanic, is put into the store before the screen is opened.
 */
using Musette.Game.Club;
using Musette.Game.Common;
using Musette.Game.Hub;
using Musette.Game.Rules;
using Musette.Game.Showcase;
using Musette.StandIn;

namespace Musette.Tests.Start;

/// <summary>From a game that has not started to a screen on which all can be done: the club is rich, and every contract is due.</summary>
public static class Ways
{
    public static TestGame Rich(TestGame game, params int[] staff) => game.StartCareer(prepare: store =>
    {
        store.SumarPanoja(store.Db, 50_000_000, Cause.Bought);
        store.SumarPanoja(store.Db, 500, Cause.Tokens);
        // With one season left, each contract is due, so renewals can be tried at once.
        store.EjecutarNonQuery(store.Db, "UPDATE Rider SET Morale = 50, Satisfaction = 50; UPDATE RiderContract SET Seasons = 1");
        var contracts = new StaffContracts(store);
        // Takes the first candidate of each kind asked for, so a kind without candidates fails
        // here.
        Array.ForEach(staff, kind => contracts.Hire(contracts.Candidates(kind)[0], seasons: 1));
    });

    public static TestGame In(TestGame game, Window window)
    {
        Rich(game).Find<ManagerControl>().Open(window);
        return game.Settle();
    }

    public static TestGame Own(TestGame game) => In(game, Window.Squad).Press("OpenRider");

    /// <summary>
    /// Naming isRacing picks the overload below. Without it this method would call itself without
    /// end.
    /// </summary>
    public static TestGame Stranger(TestGame game) => Stranger(game, isRacing: false);

    public static TestGame Stranger(TestGame game, bool isRacing = false, params int[] staff)
    {
        var store = Rich(game, staff).Store;
        // The first rider of the last team in the list. He is a stranger as long as that team is
        // not the player's own.
        var rider = store.GetRiderData(store.Db, store.GetTeamData(store.Db)[^1].Code, free: false)[0].RiderCode;
        // Blocked before his screen is opened, so that it opens on a rider who is already at a
        // race.
        if (isRacing)
            store.BlockRider(store.Db, rider, 12, 3, RiderStatus.AtRace);
        RiderScreen.OpenRider(game.Find<ManagerControl>(), rider);
        return game.Settle();
    }

    /// <summary>
    /// Starts no career: the game must already show a rider to whom an offer can be made, as after
    /// Stranger.
    /// </summary>
    public static TestGame Offer(TestGame game) =>
        game.Press("Offer").Press("RoleFree").Press("StartThisSeason").Slide("Salary", int.MaxValue);

    public static TestGame Scouting(TestGame game)
    {
        // The young rider is created before the scouting page is opened, so that the page has
        // someone to sign.
        new Godness(Rich(game, StaffKind.Scout).Store).CreateCyclist(23, 0, Speciality.Sprinter, "", "", Godness.Under18, bonus: 0);
        return game.Press("IndexScouting");
    }

    /// <summary>
    /// The rider whom Scouting created is signed first; only then do the juniors have one to open.
    /// </summary>
    public static TestGame Junior(TestGame game) => Scouting(game).Press("Sign").Press("IndexJuniors").Press("OpenRider");

    public static TestGame Mechanic(TestGame game) =>
        Rich(game, StaffKind.Mechanic).Press("IndexStaff").Press($"Member{StaffKind.Mechanic}-1");

    public static TestGame Workshop(TestGame game) =>
        Rich(game, StaffKind.Mechanic).SignMaterial().Press("IndexMaterial").Press("Bike2/Workshop");

    /// <param name="km">0 keeps the stage's own road.</param>
    public static TestGame Preparation(TestGame game, float km)
    {
        var store = Rich(game).Store;
        // Wants a race of at least three stages with a flat first one, and fails if the world has
        // none.
        var race = store.GetRaces(store.Db).First(race => race.Stages > 2 && race.StageType(1) == StageTypes.Flat).RaceCode;
        // Lays a road of the given length with a sprint halfway: 100 km puts it at 50.
        if (km > 0)
            store.LayRoad(race, 1, km, 0, (km / 2, PointTypes.Sprint));
        return game.OpenPreparation(race);
    }

    public static TestGame Founding(TestGame game) => game.Start().Press("NewGame").Press("CreatedTeam").Press("World0")
        .Type("ManagerName", "Ines").Type("ManagerSurname", "Moreau").Type("TeamName", "Viento Norte").Type("Abbreviation", "VIN")
        .Press("Country").Press("Confirm");

    public static TestGame Veteran(TestGame game) => Rich(game).LoadLobby(Person.Veteran, userCode: 2).Settle();

    /// <summary>
    /// The newcomer must found a club before Play leads on to the tabs. The clan's tab is found by
    /// its label, so the name is built from the word in the current language.
    /// </summary>
    public static TestGame Clanless(TestGame game) => In(game, Window.Online).SignIn(Person.Newcomer)
        .Type("TeamName", "Río Alto").Type("Abbreviation", "RIO").Key(Key.Enter).Press("Play").Press("Tabs/" + Words.T("txtClan"));

    public static TestGame Draft(TestGame game) => game.Start().Press("Editor").Press("Create").Press("Template0");

    public static TestGame Circuit(TestGame game)
    {
        // Set before the scene is entered, so that the Showcase opened below is a circuit editor.
        game.App.AddScene((int)SceneId.Showcase, () => new CircuitEditor());
        return Rich(game).Start(SceneId.Showcase).Type("Race", "1").Type("Stage", "1").Press("Load");
    }
}
