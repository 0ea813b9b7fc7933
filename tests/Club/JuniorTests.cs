/*
 * Checks the road of a junior from scouting to the squad. ScoutingMissions sends a hired scout out
 * for ten days, the passing nights count them down, and the last one stores the juniors found and
 * posts a message. The tests of these rules run on an IdleCareer, where days are jumped or passed
 * without a window. The others press their way through the scouting and junior windows of a
 * TestGame. All of them need a scout first, from WithScout, HireScout or the hiring window.
 */
using Musette.Game.Club;
using Musette.Game.Common;
using Musette.Game.Hub;
using Musette.Game.Rules;

namespace Musette.Tests.Club;

public sealed class JuniorTests
{
    const int Country = 23;

    [Theory]
    [InlineData(Godness.Under21, Speciality.GrandTours, 1, 19, 21, "txtUnder21 txtLider21")]
    [InlineData(Godness.Under18, Speciality.Sprinter, 2, 16, 17, "txtUnder18 txtSprinter")]
    [InlineData(Godness.Under18, ScoutingMissions.AnySpeciality, 3, 16, 17, "txtUnder18 txtRandom")]
    public void The_tenth_night_brings_the_juniors_and_a_message(int category, int spec, int found, int youngest, int oldest, string said)
    {
        using var career = WithScout();
        // The last start is day 62, so a mission of ten days ends on day 72, the last of the
        // season.
        career.JumpTo(ScoutingMissions.LastStart);
        var missions = new ScoutingMissions(career.Store);
        Assert.True(missions.EmpezarBusqueda(new() { Categoria = category, especialidad = spec, Nacion = Country }));
        // Jumping from day 62 to 70 skips the nightly countdown, so 8 days are taken off by hand.
        // Two nights remain: the first must bring nothing, the second the juniors.
        career.Run("UPDATE Scout SET StatusDays = StatusDays - 8");
        career.JumpTo(70);

        career.PassDays();
        Assert.Empty(career.Store.ObtenerJuvenilesOjeados(career.Db));
        career.PassDays();

        var juniors = career.Store.ObtenerJuvenilesOjeados(career.Db);
        Assert.Equal(found, juniors.Count);
        Assert.All(juniors, junior => Assert.InRange(junior.Age, youngest, oldest));
        // Speciality 0 asks for no particular one, so there only the country is checked.
        Assert.All(juniors, junior => Assert.True(junior.Country == Country && (spec == 0 || junior.Spec == spec)));
        var message = Assert.Single(career.Store.ObtenerMensajes(career.Db), message => message.Title == "msgTFinOjeo");
        Assert.Equal(("72/1", said), (message.Date, $"{message.Valor1} {message.Valor2}"));
        // The scout must be free again once the report is in.
        Assert.Null(ScoutingMissions.MissionOf(career.Store.GetScouts(career.Db)[0]));
    }

    [Fact]
    public void Only_a_mission_for_the_scouts_own_speciality_gets_his_bonus()
    {
        // Runs the same Classics mission with a scout of the given speciality. His row is changed
        // after the start and left with one day, so a single update ends the mission; Single also
        // demands that exactly one junior is found.
        static float Potential(int scoutsSpeciality)
        {
            using var career = WithScout();
            var missions = new ScoutingMissions(career.Store);
            missions.EmpezarBusqueda(new() { Categoria = Godness.Under18, especialidad = Speciality.Classics, Nacion = Country });
            career.Run("UPDATE Scout SET StatusDays = 1, SpecAbility = 3, Spec = @scoutsSpeciality", new { scoutsSpeciality });
            missions.ActualizarOjeos();
            return career.Store.ObtenerJuvenilesOjeados(career.Db).Single().AveragePot;
        }

        // The two runs differ only in the scout's speciality. The bonus must come to 6, and a
        // tolerance of 1 accepts 5 to 7.
        Assert.Equal(6, Potential(Speciality.Classics) - Potential(Speciality.Climber), tolerance: 1);
    }

    [Theory]
    [InlineData("EN")]
    [InlineData("ES")]
    [InlineData("JP")]
    public void A_manager_hires_a_scout_sends_him_off_and_signs_trains_promotes_and_releases_juniors(string language)
    {
        using var game = new TestGame(language).StartCareer();
        var (store, hub) = (game.Store, game.Find<ManagerControl>());
        void Look(string name) => Assert.Empty(game.Picture(name).CutTexts);

        game.Press("IndexJuniors").Picture("juniors-none").Press("OpenScouting").Picture("scouting-nobody");
        game.Press("HireScout").Accept("Candidate0").Press("IndexScouting").Press("StartMission");
        // Pressing start before a country and a speciality are chosen must not send him off.
        Assert.False(game.Has("Progreso"));
        Look("scouting");
        game.Press("Country").Press("Confirm").Press("Speciality8").Press("StartMission");
        // The second figure of StatusType follows the speciality button, 8 here and 4 below, and
        // the third is the club's own country, preset in the choice.
        Assert.Equal(($"2-8-{hub.clubItem.Country}-0", 10), (store.GetScouts(hub.Db)[0].StatusType, store.GetScouts(hub.Db)[0].StatusDays));

        // Cuts the wait to one day, so that one update brings the report without passing days in
        // the hub.
        store.EjecutarNonQuery(hub.Db, "UPDATE Scout SET StatusDays = 1");
        new ScoutingMissions(store).ActualizarOjeos();
        game.Press("Speciality4").Press("StartMission").Press("Confirm");
        Assert.Equal(($"2-4-{hub.clubItem.Country}-0", 10), (store.GetScouts(hub.Db)[0].StatusType, store.GetScouts(hub.Db)[0].StatusDays));
        Assert.True(game.Has("Progreso"));
        Look("scouting-found");

        var perDay = hub.Survey.DailyBalance;
        Assert.Equal(new("3", IndexMark.New), IndexState.Of(Window.Scouting, hub.Survey));
        // The second half of a double click neither turns down the next junior nor promotes the one whose card it opened.
        game.DoublePress("Discard").Press("Sign").Press("Sign");
        // Three were found, one is turned down and two are signed. Each costs 35,000 a season of
        // 72 days, and the division is in whole numbers: 70,000 / 72 = 972 a day less.
        Assert.Equal((2, perDay - 2 * 35_000 / 72), (hub.Survey.Juniors, hub.Survey.DailyBalance));
        game.Wait(4).Press("OpenJuniors");
        Look("juniors");

        game.DoublePress("OpenRider").Press("Ability3");
        Look("junior-card");
        Assert.StartsWith(Words.T("txtUnder18"), game.Read("Terms"), StringComparison.Ordinal);
        var riders = hub.squadList.Count;
        // Only the junior whose card was open may have the new training. He is kept here because
        // his Face is what finds him again among the riders after the promotion.
        var trained = Assert.Single(store.GetJuvenilData(hub.Db, hub.TeamCode, free: false), junior => junior.Status.CurrentTraining == 3);
        game.Press("Promote");
        Assert.Equal(riders + 1, hub.Survey.Riders);
        Assert.Contains(hub.squadList, rider => rider.Face == trained.Face);

        game.Key(Key.Enter).Press("Release").Press("Confirm");
        // One of the two was promoted and the other released, so none is left and the hub falls
        // back to the list.
        Assert.Equal((0, Window.Juniors), (hub.Survey.Juniors, hub.currentWindow));
    }

    [Fact]
    public void A_mission_too_late_and_a_promotion_into_a_full_squad_are_locked_and_say_why()
    {
        using var game = new TestGame().StartCareer(prepare: store =>
        {
            HireScout(store);
            var (club, generator) = (store.PlayerTeamCode(store.Db), new Godness(store));
            store.FicharJuvenil(store.Db, generator.CreateCyclist(0, 0, 0, "", "", Godness.Under21, 0).RiderCode, club);
            // The squad is counted afresh for each new rider, and the loop ends only because
            // CreateCyclist puts him straight into the club it is given.
            while (store.GetRiderData(store.Db, club, free: false).Count < SquadLimit)
                generator.CreateCyclist(0, 0, 0, "", "", Godness.Senior, 0, club);
            // One day past the last start: ten days from 63 would end after the season's 72.
            store.EjecutarNonQuery(store.Db, "UPDATE catalogue.GameData SET Day = 63");
        });

        game.Press("IndexScouting");
        Assert.False(game.Find("StartMission").IsEnabled);
        Assert.Contains("day 62", game.Read("Gate"));
        game.Press("IndexJuniors").Press("OpenRider");
        Assert.False(game.Find("Promote").IsEnabled);
        Assert.Equal("The squad is full", game.Read("Gate"));
        // Juniors made as Godness.Under21 are shown to the manager as Under 23.
        Assert.StartsWith("Under 23 Age group 70.000", game.Read("Terms"), StringComparison.Ordinal);
        Assert.True(game.Shows("leave at 23 unless promoted"));
    }

    /// <summary>
    /// The caller owns the career and has to dispose of it.
    /// </summary>
    static IdleCareer WithScout()
    {
        var career = new IdleCareer();
        HireScout(career.Store);
        return career;
    }

    /// <summary>
    /// Signs the first candidate through StaffContracts, the class that handles hiring, instead of
    /// marking a row in the table as the player's.
    /// </summary>
    static void HireScout(SQLiteControl store)
    {
        var contracts = new StaffContracts(store);
        contracts.Hire(contracts.Candidates(StaffKind.Scout)[0], seasons: 1);
    }
}
