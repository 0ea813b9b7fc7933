/*
 * Checks training camps from the choice of place, riders and trainer to the report at their end.
 * Tests of the screen go through Planned, which leaves a camp ready to start, or build one by hand
 * to see what is missing. Tests of the outcome use an IdleCareer, start the camp straight in the
 * store and let days pass. HireTrainer serves both, since no camp starts without a trainer.
 */
using Musette.Game.Common;
using Musette.Game.Hub;

namespace Musette.Tests.Season;

public sealed class CampTests
{
    const int Algarve = 2;

    [Fact]
    public void A_camp_costs_what_was_shown_and_keeps_its_people_away()
    {
        // The sum on screen, with a dot between the thousands, must be the one that leaves the
        // cash.
        using var game = Planned(riders: 5).Slide("Days", 10);
        var (store, db) = (game.Store, game.Store.Db);
        var cash = store.Cash(db);
        Assert.Equal("50.000 To pay now", game.Read("Cost"));

        game.Press("StartCamp");

        Assert.Equal(cash - 50_000, store.Cash(db));
        Assert.Equal(5, store.GetRiderData(db, store.PlayerTeamCode(db), free: false)
            .Count(rider => rider.Status is { Status: RiderStatus.AtCamp, StatusDays: 10 }));
        // Planned hires one trainer, so an empty list means that he is away with the riders.
        Assert.Empty(store.GetFreeTrainers(db));
        Assert.Contains("Days left: 10", game.Press("IndexCamps").Picture("camp-running").Read("Progress"));
    }

    [Fact]
    public void A_trainer_is_known_by_what_he_teaches_best()
    {
        using var game = Planned();
        var trainer = game.Store.GetEntrenadores(game.Store.Db)[0].Code;
        Assert.StartsWith("Okafor Ada 60 Endurance, Explosiveness, Cobbles +", game.Read($"Trainer{trainer}"), StringComparison.Ordinal);
    }

    /// <summary>
    /// From day 60, 12 days end on day 72 and are allowed; 13 would end on day 73 and are not.
    /// DiaFin is 0 while no camp has been stored.
    /// </summary>
    [Theory]
    [InlineData(60, 12, true)]
    [InlineData(60, 13, false)]
    public void A_camp_ends_within_the_season(int today, int days, bool starts)
    {
        using var game = Planned(today: today).Slide("Days", days).Press("StartCamp");
        Assert.Equal(starts ? today + days : 0, game.Store.GetStageEnCurso(game.Store.Db).DiaFin);
    }

    /// <summary>
    /// One lack is named at a time, in the order place, riders, trainer. The game is not made by
    /// Planned, so there is no trainer to be had.
    /// </summary>
    [Fact]
    public void What_is_missing_is_named_and_nothing_starts()
    {
        using var game = new TestGame().StartCareer().Press("IndexCamps").Picture("camp-empty");
        string Refusal() => game.Press("StartCamp").Read("Missing");

        Assert.Equal("Choose a location", Refusal());
        game.Press("ChoosePlace").Press($"Place{Algarve}");
        Assert.Equal("Choose riders", Refusal());
        game.Press("ChooseRiders").Press($"Rider{Squad(game)[0].RiderCode}").Press("Done");
        Assert.Equal("A camp needs a trainer", Refusal());
        Assert.Equal(0, game.Store.GetStageEnCurso(game.Store.Db).CodigoStage);
    }

    [Fact]
    public void A_rider_at_a_race_cannot_go_but_a_trainer_there_can_lead()
    {
        using var game = Planned(riders: 0);
        var rider = Squad(game)[0].RiderCode;
        // The second UPDATE has no WHERE and sends each trainer away too. The hub is started again
        // afterwards, as its squad was loaded before the change.
        game.Store.EjecutarNonQuery(game.Store.Db,
            "UPDATE Rider SET Status = 1, StatusDays = 3 WHERE RiderCode = @rider; UPDATE Trainer SET Status = 1, StatusDays = 3",
            new { rider });
        game.Start(SceneId.Hub).Press("IndexCamps");

        Assert.True(game.Find($"Trainer{game.Store.GetEntrenadores(game.Store.Db)[0].Code}").IsEnabled);
        Assert.False(game.Press("ChooseRiders").Find($"Rider{rider}").IsEnabled);
    }

    [Fact]
    public void The_gains_come_once_on_the_last_day_and_not_for_a_rider_who_has_left()
    {
        using var career = new IdleCareer();
        var (store, db) = (career.Store, career.Db);
        // The var pattern always matches and merely names the list, so the default branch is not
        // reached.
        var (stays, leaves) = store.GetRiderData(db, IdleCareer.OwnClub, free: true) is var squad
            ? (squad[0], squad[1].RiderCode)
            : default;
        // Fixed figures, so that the exact gain can be expected whoever comes first in the squad.
        career.Run("""
            UPDATE Rider SET Age = 30 WHERE RiderCode = @RiderCode;
            UPDATE RiderStats SET MediaMontana = 60, MediaMontanaPot = 70 WHERE RiderCode = @RiderCode
            """, new { stays.RiderCode });
        // The rider who leaves is put first, so the report has to pass over him to reach the one
        // who stays.
        store.ComenzarStage(db, [leaves, stays.RiderCode], Algarve, 10, HireTrainer(store, spec: 2), 0, today: 1);
        career.Run("DELETE FROM Rider WHERE RiderCode = @leaves", new { leaves });
        RiderItem Camper() => store.GetOneRiderData(db, stays.RiderCode, free: false);

        // After nine of ten days one is left and nothing has been gained yet.
        career.PassDays(9);
        Assert.Equal((60, 1), (Camper().Stats.MediaMontana, store.GetStageEnCurso(db).NumeroDias));
        // One day more than the camp needs: a gain given twice would take the rider beyond 60.72.
        career.PassDays(2);

        Assert.Equal((60.72f, RiderStatus.Free), (Camper().Stats.MediaMontana, Camper().Status.Status));
        Assert.Equal(0, store.GetStageEnCurso(db).CodigoStage);
        var report = Assert.Single(store.ObtenerMensajes(db), message => message.Title == "msgTFinStage");
        Assert.Equal(("Okafor", $" {stays.Surname}", $"{stays.RiderCode}"), (report.Sender, report.Valor1, report.Valor2));
        // The new value, the limit of 70 set above and the gain: 60.72 less 60 is 0.72. Only the
        // first entry of each list is compared.
        Assert.Equal(["2:60.72", "70", "0.72"], new[] { report.Valor3, report.Valor4, report.Valor5 }.Select(value => value.Split(';')[0]));
    }

    /// <summary>
    /// With its only rider deleted the camp must still close, and its report carries an empty list
    /// of riders.
    /// </summary>
    [Fact]
    public void A_camp_that_has_lost_all_its_riders_still_reports_its_end()
    {
        using var career = new IdleCareer();
        var (store, db) = (career.Store, career.Db);
        var rider = store.GetRiderData(db, IdleCareer.OwnClub, free: true)[0].RiderCode;
        store.ComenzarStage(db, [rider], Algarve, 1, HireTrainer(store, spec: 2), 0, today: 1);
        career.Run("DELETE FROM Rider WHERE RiderCode = @rider", new { rider });

        career.PassDays(2);

        Assert.Empty(Assert.Single(store.ObtenerMensajes(db), message => message.Title == "msgTFinStage").Valor2);
    }

    [Theory, InlineData("EN"), InlineData("ES"), InlineData("DE"), InlineData("PO"), InlineData("EU"), InlineData("JP")]
    public void Nothing_is_cut(string language)
    {
        using var game = Planned(language, riders: 10);
        Assert.Empty(game.Picture("camp").CutTexts);
        Assert.Empty(game.Press("ChooseRiders").Picture("camp-riders").CutTexts);
        Assert.Empty(game.Press("Done").Press("ChoosePlace").Picture("camp-places").CutTexts);
    }

    static List<RiderItem> Squad(TestGame game) => game.Find<ManagerControl>().squadList;

    /// <summary>
    /// Works in two steps: a candidate is created, then the UPDATE puts him under contract to the
    /// player. The code returned is what ComenzarStage takes as trainer.
    /// </summary>
    static int HireTrainer(SQLiteControl store, int spec)
    {
        var code = store.CreateStaffCandidate(
            store.Db, new EntrenadorItem { Name = "Ada", Surname = "Okafor", Country = 1, Media = 60, Spec = spec });
        store.EjecutarNonQuery(store.Db, "UPDATE Trainer SET Jugador = 1, Seasons = 2 WHERE TrainerCode = @code", new { code });
        return code;
    }

    /// <summary>
    /// Stops just short of StartCamp, so that a test can still change the days or look at the cost.
    /// Trainer and day are stored in prepare, before the camp page is opened. With riders at 0 the
    /// list of riders stays empty.
    /// </summary>
    static TestGame Planned(string language = "EN", int riders = 1, int today = 1)
    {
        var game = new TestGame(language).StartCareer(prepare: store =>
        {
            HireTrainer(store, spec: 5);
            store.EjecutarNonQuery(
                store.Db, "UPDATE catalogue.GameData SET Day = @today, Status = @PassDay", new { today, DayState.PassDay });
        });
        game.Press("IndexCamps").Press("ChoosePlace").Press($"Place{Algarve}").Press("ChooseRiders");
        foreach (var rider in Squad(game).Take(riders))
            game.Press($"Rider{rider.RiderCode}");
        return game.Press("Done");
    }
}
