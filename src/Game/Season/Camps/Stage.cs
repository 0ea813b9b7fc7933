/*
 * Plans a training camp and starts it, or shows the one under way. CargarStage reads the running
 * camp, settles the plan and builds the page; ShowPlan then fills the parts that change with the
 * plan. The plan is the shared state: CampChoice reports a place back, CampRiders edits the riders
 * in it, and the trainer rows and the day slider change it here. ComenzarStage stores it once
 * Missing has nothing left to name.
 */
using Musette.Game.Club;
using Musette.Game.Hub;
using Musette.Game.Look;
using Musette.Game.Rules;

namespace Musette.Game.Season;

/// <summary>The training camp: put together from a place, riders, a trainer and its days, or shown while it runs.</summary>
public sealed class Stage(ManagerControl hub) : HubScreen(hub)
{
    readonly Wardrobe wardrobe = new(hub.sqLite);
    /// <summary>
    /// Kept apart from the page so that ShowPlan can refill them without building the rest again.
    /// </summary>
    readonly Stack gains = new(), trainers = new Stack().Grow(), bill = new Stack().Grow();
    CampPlan plan = new();
    StageEnCursoItem running = new();

    /// <summary>
    /// Days and a trainer alone do not count as work, since the days have a default and a sole
    /// trainer is chosen without asking.
    /// </summary>
    public override bool HasUnsavedWork => !IsRunning && (plan.Place is not null || plan.Riders.Count > 0);

    /// <summary>
    /// A camp that has not been read yet, or is not there, is told by a code of 0.
    /// </summary>
    bool IsRunning => running.CodigoStage > 0;

    /// <summary>
    /// Gives the first thing that stands in the way, in the order in which the manager is led
    /// through the choices, or null when the camp can start. The return may be no later than the
    /// season's last day: with 72 days, a camp of 6 can start on day 66 but not on day 67.
    /// </summary>
    string? Missing =>
        plan.Place is null ? T("txtCampNeedsPlace")
        : plan.Riders.Count == 0 ? T("txtCampNeedsRiders")
        : plan.Trainer is null ? T("txtCampNeedsTrainer")
        : Hub.Day + plan.Days > PasoDia.LastDay ? T("txtCampTooLate")
        : null;

    public override void Refresh() => CargarStage();

    void CargarStage()
    {
        running = Store.GetStageEnCurso(Db);
        // A running camp replaces the plan with what was stored. Otherwise the trainer is looked
        // up again among the present staff: one who has left becomes null, and if there is only
        // one he is taken at once.
        if (IsRunning)
            plan = CampPlan.Of(Store, running);
        else
            plan.Trainer = Store.GetEntrenadores(Db) is var staff && staff.Count == 1
                ? staff[0]
                : staff.Find(known => known.Code == plan.Trainer?.Code);
        Fill(
            new Row(16,
                PlaceCard().Wide(380),
                RidersCard().Grow(),
                new Card(8, Blocks.Heading(T("txtTrainer")), trainers).Wide(320)).Grow(),
            new Card(0, (IsRunning ? Progress() : new Row(32, DiasSlider(), bill)).Grow()).Pad(16, 8).High(72));
        // Comes last because it needs the plan and the running state settled above.
        ShowPlan();
    }

    void ShowPlan()
    {
        // Averaging an empty list would throw, so without riders a dash is shown.
        gains.Fill(Blocks.Ruled(plan.Abilities.Select(ability => Values.Fact(T(Ability.TextKey(ability)),
            plan.Riders.Count > 0 ? Gained(plan.Riders.Average(rider => plan.Gain(rider, ability))) : "–", Colours.Green))));
        CargarEntrenadores();
        // While a camp runs, the bottom card holds the progress and the bill is not on the page.
        if (!IsRunning)
            ActualizarCoste();
    }

    Card PlaceCard()
    {
        void Choose() => Hub.Open(Window.CampChoice, new CampChoice(Hub, AceptarStage));
        // The link appears only when a place is chosen and no camp runs. Without a place the big
        // button below opens the same list, so the name ChoosePlace is never there twice.
        var head = Blocks.Heading(
            T("txtCampPlace"),
            IsRunning || plan.Place is null ? null : Blocks.Link(T("txtChange"), Choose).Named("ChoosePlace"));
        return plan.Place is not { } place
            ? new(12, head, new CampPicture(StageTypes.HighMountain, Hub.Kit) { IsGhost = true }.Grow(), Blocks.Paragraph(T("txtCampText")),
                new Button(T("txtCampNeedsPlace"), Choose, ButtonKind.Primary).Named("ChoosePlace").OnKey(Key.Enter))
            : new(12, head, new CampPicture(place.Tipo, Hub.Kit).Grow(), CampChoice.NameOf(place, Styles.Title),
                new Label(T("txtCampGainEach"), Styles.Head, Colours.Ink3), gains);
    }

    Card RidersCard()
    {
        // The screen gets this very plan, not a copy, so its ticks need no handing back.
        void Choose() => Hub.Open(Window.CampRiders, new CampRiders(Hub, plan));
        if (plan.Riders.Count == 0 && !IsRunning)
        {
            // This button leads only once there is a place, since until then choosing the place
            // comes first.
            var button = new Button(T("txtCampNeedsRiders"), Choose).Leading(plan.Place is not null);
            return new(8,
                Blocks.Heading(T("txtRiders")),
                Blocks.EmptyState(T("txtCampNobody"), T("txtCampRidersText"), button.Named("ChooseRiders")));
        }
        return new(8,
            Blocks.Heading(T("txtRiders"), IsRunning ? null : Blocks.Link(T("txtChange"), Choose).Named("ChooseRiders")),
            new ScrollView(new Column(0, new Grid(4, 16, plan.Riders.Select(Thumbnail)))).Grow(),
            new Hairline(),
            CampRiders.LeftForRaces(Hub, plan));
    }

    Column Thumbnail(RiderItem rider) => new(4,
        wardrobe.Round(rider.Face, Hub.TeamCode, 72),
        new Row(4, Signs.Flag(rider.Country, 16), new Label(rider.ShortName, Styles.Head, Colours.Ink)))
    { Items = Align.Centre };

    void CargarEntrenadores()
    {
        // During a camp only its own trainer is listed. If he is no longer on the staff the list
        // is empty, but the offer to go and hire someone stays away.
        var staff = Store.GetEntrenadores(Db).FindAll(trainer => !IsRunning || trainer.Code == plan.Trainer?.Code);
        trainers.Fill(staff.Count > 0 || IsRunning
            ? new Column(8, new ScrollView(Blocks.Ruled(staff.Select(TrainerRow))).Grow(), Blocks.Paragraph(T("txtCampTrainerText")))
            : Blocks.EmptyState(T("txtCampNoTrainer"), T("txtCampTrainerText"), new Button(T("txtStaff"), () => Hub.Open(Window.Staff))));
    }

    Pressable TrainerRow(EntrenadorItem trainer)
    {
        void Choose()
        {
            plan.Trainer = trainer;
            ShowPlan();
        }

        // The gain is shown only above 0. Without riders or a place MeanGain gives 0, and the row
        // leaves the figure blank.
        var worth = plan.MeanGain(trainer) is > 0 and var gain ? Gained(gain) : "";
        var lines = new Column(0,
            new Row(8,
                Signs.Flag(trainer.Country),
                Blocks.PersonName(trainer.Surname, trainer.Name),
                new Label(N((int)trainer.Media), Styles.Number)),
            new Row(8,
                new Label(StaffSkills.Of(trainer).TeachesBest, Styles.Small, Colours.Ink2).Wrapped(3).Grow(),
                new Label(worth, Styles.Heading, Colours.Green)));
        // No action is given while a camp runs, so its trainer cannot be changed.
        return new Pressable(IsRunning ? null : Choose, Hub.RoundPortrait(trainer, 48), lines.Grow())
        { Radius = 6, IsSelected = trainer.Code == plan.Trainer?.Code }.Pad(8).Named($"Trainer{trainer.Code}");
    }

    Column DiasSlider() =>
        Values.Slider("Days", T("txtDaysOfWork"), 1, CampPlan.LongestStay, plan.Days, days => N(days), DiasChange).Wide(364);

    /// <summary>
    /// Gains, cost and return day all depend on the days. ShowPlan refreshes them without replacing
    /// the slider that is being moved.
    /// </summary>
    void DiasChange(int days)
    {
        plan.Days = days;
        ShowPlan();
    }

    void ActualizarCoste()
    {
        var start = new Button(T("txtStartCamp"), ComenzarStage, ButtonKind.Primary) { IsLocked = Missing is not null };
        // Until place and riders are chosen, the yellow button is theirs.
        start.Shortcut = plan is { Place: not null, Riders.Count: > 0 } ? Key.Enter : null;
        // The cost covers the helpers too: 6 days at 100 a head with 8 riders is (600 + 750) × 11,
        // or 14,850. It turns red when it is more than the cash. Leaving on day 10 for 6 days
        // gives day 16 as the return.
        bill.Fill(new Row(28,
            Missing is { } reason
                ? new Row(0, Blocks.Gate(reason).Named("Missing").Pad(8, 6).With(gate => gate.Radius = 6)).Grow()
                : Blocks.Paragraph(T("txtCampCostText", CampPlan.Helpers, Salaries.FormatDinero(CampPlan.Fare))).Wrapped(3).Grow(),
            Values.Figure(T("txtDayNumber", Hub.Day + plan.Days), T("txtCampReturn")),
            Values.Figure(Salaries.FormatDinero(plan.Cost), T("txtPayNow"), plan.Cost > Store.Cash(Db) ? Colours.Red : null).Named("Cost"),
            start.Large().Named("StartCamp")));
    }

    /// <summary>
    /// For a running camp the plan's days are the end less the start. From day 10 to day 16, day 13
    /// leaves 3 to go and fills 3 / 6, half of the bar; without the cast to float the division
    /// would drop the fraction.
    /// </summary>
    Row Progress() => new Row(28,
        Values.Figure(T("txtDayNumber", running.DiaInicio), T("txtCampDeparture")),
        new Column(6,
            new Label(T("txtDaysToGo", running.DiaFin - Hub.Day), Styles.Strong).Centred(),
            new Bar((Hub.Day - running.DiaInicio) / (float)plan.Days, height: 9)).Grow(),
        Values.Figure(T("txtDayNumber", running.DiaFin), T("txtCampReturn")),
        Values.Figure(Salaries.ParseDinero(running.Coste), T("txtCost"))).Named("Progress");

    /// <summary>
    /// CampChoice calls this with the place's code. The plan gets the full place before the screen
    /// goes back, so its cost and abilities are there at once.
    /// </summary>
    void AceptarStage(int numeroStage)
    {
        plan.Place = Store.GetStageData(Db, numeroStage);
        Hub.Back();
    }

    void ComenzarStage()
    {
        // Beyond this check the place and the trainer cannot be null, which the calls below rely
        // on. A start that is not yet possible makes the stated reason pulse instead.
        if (Missing is not null)
        {
            (bill.Find("Missing") as Widget)?.Pulse();
            return;
        }
        var riderCodes = plan.Riders.ConvertAll(rider => rider.RiderCode);
        Store.ComenzarStage(Db, riderCodes, plan.Place!.CodigoStage, plan.Days, plan.Trainer!.Code, plan.Cost, Hub.Day);
        // Read back so that IsRunning is true, and HasUnsavedWork false, before the screen is
        // left.
        running = Store.GetStageEnCurso(Db);
        Hub.ActualizarBarraSuperior();
        Hub.Back();
    }
}
