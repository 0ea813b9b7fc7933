/*
 * Builds the scouting screen anew from the store each time Refresh runs. Without a scout it offers
 * to hire one; with one it shows his card, a form for the next mission and the juniors who wait
 * for an answer. The form edits a draft held in Ojeo, and nothing of it reaches the store until
 * Start hands it to ScoutingMissions. Signing or turning down a junior writes to the store first
 * and ends with Refresh, which reads the shortened list.
 */
using Musette.Game.Avatars;
using Musette.Game.Hub;
using Musette.Game.Look;
using Musette.Game.Rules;

namespace Musette.Game.Club;

/// <summary>The club's scout, the form that sends him off, and the juniors whom he has found.</summary>
public sealed class Scout(ManagerControl hub) : HubScreen(hub)
{
    /// <summary>
    /// Shared by the figures in a junior's row so that they line up; it has to fit within the 88
    /// that Line gives the row.
    /// </summary>
    const float FiguresHeight = 50;

    /// <summary>
    /// The order is that of the choices in Form, which turns a position into a category and back
    /// through this array: 0 is Under21, 1 is Under18.
    /// </summary>
    static readonly int[] Categories = [Godness.Under21, Godness.Under18];

    readonly ScoutingMissions missions = new(hub.sqLite);
    /// <summary>
    /// The draft of the next mission, null until a Refresh finds a scout. MissionOf builds a new
    /// object at each call, so changes to the draft leave the stored mission as it is.
    /// </summary>
    OjeoItem? Ojeo;

    public override void Refresh()
    {
        // Read before the check for a scout, because juniors can still be waiting when there is no
        // scout.
        var waiting = Store.ObtenerJuvenilesOjeados(Db);
        if (missions.Scout is not { } scout)
        {
            var hire = new Button(T("txtStaffCandidates"), HireScout, icon: "plus").Named("HireScout");
            Fill(
                new Card(0, Blocks.EmptyState(T("txtScoutNeeded"), StaffSkills.Purpose(StaffKind.Scout), hire)).Grow(),
                waiting.Count > 0 ? dibujarCiclistas(waiting) : null);
            return;
        }
        // Filled once, from the mission under way or else with Under18, and then kept. Reading it
        // again at each Refresh would wipe out the choices just made in the form.
        Ojeo ??= ScoutingMissions.MissionOf(scout) ?? new() { Categoria = Godness.Under18 };
        var work = new Column(16, Form(scout, Ojeo), dibujarCiclistas(waiting));
        Fill(new Row(16, Person(scout), work.Grow()) { Items = Align.Stretch }.Grow());
    }

    void HireScout() => Hub.Open(Window.StaffHiring, new StaffHiring(Hub, StaffKind.Scout));

    /// <summary>
    /// Reads the stored mission and not the draft, so choices in the form change nothing here until
    /// the scout is sent off.
    /// </summary>
    Card Person(ScoutItem scout) => new Card(12,
        Hub.Poster(scout, 224),
        StaffBlocks.NamePlate(scout),
        StaffBlocks.SpecialityLine(StaffSkills.Of(scout)),
        Blocks.Paragraph(StaffSkills.Of(scout).SpecialityUse),
        new Spacer(),
        new Hairline(),
        ScoutingMissions.MissionOf(scout) is { } mission
            ? dibujarprogreso(scout, mission)
            : new Row(8, new Icon("circle-check", 20, Colours.Green), new Label(T("txtAvailable"), Styles.Strong))).Wide(300);

    /// <summary>What the scout is out for, and for how long yet.</summary>
    Column dibujarprogreso(ScoutItem scout, OjeoItem mission) => new Column(6,
        Blocks.Heading(T("txtUnderWay"), new Label(T("txtDaysShort", scout.StatusDays), Styles.Number)),
        new Bar(1 - (float)scout.StatusDays / ScoutingMissions.MissionDays, height: 7),
        new Row(8, Signs.Flag(mission.Nacion),
            new Label(CountryName(Store.NombreNacion(Db, mission.Nacion)), Styles.Strong).Squeezed().Grow()),
        new Row(8, SpecialitySign(mission.especialidad, 20),
            new Label(T(ScoutingMissions.obtenerEspecialidad(mission.especialidad))).Squeezed().Grow(),
            Signs.Badge(T(ScoutingMissions.obtenerCategoria(mission.Categoria))))).Named("Progreso");

    Card Form(ScoutItem scout, OjeoItem wanted)
    {
        // A new category goes into the draft without a Refresh, since nothing else on the form
        // depends on it.
        var groups = new Choice(Categories.Select(category => T(ScoutingMissions.obtenerCategoria(category))),
            Array.IndexOf(Categories, wanted.Categoria), place => wanted.Categoria = Categories[place]);
        // The country decides which field is shown and whether the start button is locked, so the
        // form has to be drawn again.
        void SelectCountry(int country)
        {
            wanted.Nacion = country;
            Refresh();
        }
        var origin = wanted.Nacion == 0
            ? Blocks.MissingChoice(T("txtChooseCountry"), () => new CountryPicker(Hub.clubItem.Country, SelectCountry).Open())
            : CountryPicker.Field(Store, wanted.Nacion, SelectCountry);
        // LastStart itself is still allowed: it lies MissionDays, 10 days, before PasoDia.LastDay.
        // EmpezarBusqueda repeats the test against the day in the store.
        var isTooLate = Hub.Day > ScoutingMissions.LastStart;
        var isOut = scout.Status == StaffStatus.OnMission;
        var start = new Button(T(isOut ? "txtStartAgain" : "txtStartMission"), () => Start(wanted, origin, isOut), icon: "binoculars");
        // Country 0 means that none is chosen yet. Start has a branch for that case, which pulses
        // the country field.
        start.IsLocked = wanted.Nacion == 0;
        return new Card(12,
            Blocks.Heading(T("txtNewMission"), groups.Named("Category"), origin.Named("Country").Sized(260, 38)),
            new Grid(5, 8, Speciality.All.Prepend(ScoutingMissions.AnySpeciality).Select(spec => Wanted(scout, wanted, spec))),
            new Row(16,
                isTooLate
                    ? Blocks.Gate(T("txtMissionTooLate", ScoutingMissions.LastStart)).Named("Gate").Grow()
                    : Blocks.Paragraph(T("txtMissionTerms", ScoutingMissions.MissionDays)).Grow(),
                start.Leading(!isOut).Named("StartMission").EnabledIf(!isTooLate)));
    }

    /// <summary>
    /// One tile of the form, with the number of juniors to expect: 3 for AnySpeciality (0), 2 for
    /// speciality 1. A press changes the draft, and Refresh then moves the selection to this tile.
    /// </summary>
    Pressable Wanted(ScoutItem scout, OjeoItem wanted, int spec)
    {
        void SpecialityChange()
        {
            wanted.especialidad = spec;
            Refresh();
        }
        // Above 0 only if spec is the scout's own speciality, so the other tiles go without the
        // star.
        var bonus = ScoutingMissions.Bonus(scout, spec);
        var yield = new Row(2,
            new Label(T("txtJuniorsFoundCount", ScoutingMissions.JuniorsFound(spec)), Styles.Small, Colours.Ink2).Squeezed().Grow(),
            bonus > 0 ? Expertise(scout, bonus) : null);
        return new Pressable(SpecialityChange, SpecialitySign(spec, 26),
            new Column(0, new Label(T(ScoutingMissions.obtenerEspecialidad(spec)), Styles.Strong.Sized(14)).Squeezed(), yield).Grow())
        { Name = $"Speciality{N(spec)}", Radius = 6, IsSelected = spec == wanted.especialidad }
            .High(56).Pad(10, 0, 6, 0).Edged(Colours.Line);
    }

    static Row Expertise(ScoutItem scout, int bonus) =>
        new Row(2, new Icon("star", 13, Colours.Green) { Filled = true }, new Label(Signed(bonus), Styles.Value, Colours.Green))
            .Tip(StaffSkills.Of(scout).SpecialityUse);

    static Widget SpecialitySign(int spec, float size) =>
        Speciality.Exists(spec) ? Signs.Speciality(spec, size) : Signs.Blue("users", size);

    /// <summary>
    /// Country comes first, then the question whether to restart. A scout has room for one mission
    /// only, so sending him off again overwrites the one under way and counts its days from the
    /// beginning.
    /// </summary>
    void Start(OjeoItem wanted, Widget origin, bool isOut)
    {
        void SendOff()
        {
            // Writes nothing if the scout, the country or the time is lacking. The bar and the
            // screen are updated afterwards, from what the store then holds.
            missions.EmpezarBusqueda(wanted);
            Hub.ActualizarBarraSuperior();
            Refresh();
        }

        if (wanted.Nacion == 0)
            origin.Pulse();
        else if (isOut)
            new Popup(T("txtStartAgain"), Blocks.Paragraph(T("txtRestartMissionText"))).Safe(T("txtCancel"))
                .Deciding(T("txtStartAgain"), SendOff, cannotBeUndone: true).Open();
        else
            SendOff();
    }

    /// <summary>The juniors who wait for an answer.</summary>
    Card dibujarCiclistas(List<RiderItem> waiting) => new Card(4,
        Blocks.Heading(T("txtJuniorsFound"), Blocks.Link(T("txtJuniors"), () => Hub.Open(Window.Juniors)).Named("OpenJuniors")),
        waiting.Count == 0
            ? Blocks.EmptyState(T("txtNoJuniorsWaiting"), T("txtNoJuniorsWaitingText"))
            : new ScrollView(Blocks.Ruled(waiting.Select(Line))).Grow()).Pad(16, 10, 16, 8).Grow();

    /// <summary>
    /// The casts cut off the fraction, so an average of 61.9 reads 61, while Values.Banded gets the
    /// uncut numbers. The wage follows from the age alone.
    /// </summary>
    Row Line(RiderItem junior) => new Row(12,
        Portrait.Round(new(junior.Face, Hub.IsWomens), Kit.Neutral, 56),
        new Column(4,
            new Row(6, Signs.Flag(junior.Country), Blocks.PersonName(junior.Surname, junior.Name)),
            new Row(6, Signs.Speciality(junior.Spec, 18), new Label(Signs.SpecialityName(junior.Spec), Styles.Small).Squeezed()),
            new Label($"{N(junior.Height)} cm · {N(junior.Weight)} kg", Styles.Small, Colours.Ink2)).Grow(),
        Values.Figure(N(junior.Age), T("txtAge")).Sized(44, FiguresHeight),
        new Column(4,
            RiderBlocks.Figures((N((int)junior.Average), T("txtAverage")), (N((int)junior.AveragePot), T("txtPotential"))),
            Values.Banded(junior.Average, junior.AveragePot)).Sized(148, FiguresHeight),
        Values.Figure(StaffBlocks.DailyWage(JuniorSalary(junior.Age)), T("txtPerDay")).Sized(76, FiguresHeight),
        new Button(T("txtTurnDown"), () => DescartarJuvenil(junior), ButtonKind.Quiet).Named("Discard"),
        new Button(T("txtSignJunior"), () => FicharJuvenil(junior), icon: "signature").Named("Sign"))
        .Named($"Junior{N(junior.RiderCode)}").High(88);

    /// <summary>
    /// The store must be written first, since the squad, the top bar and this list are brought up
    /// to date after it.
    /// </summary>
    void FicharJuvenil(RiderItem junior)
    {
        Store.FicharJuvenil(Db, junior.RiderCode, Hub.TeamCode);
        Notices.Plain(T("txtJuniorJoined", junior.FullName));
        Hub.ReloadSquad();
        Hub.ActualizarBarraSuperior();
        Refresh();
    }

    /// <summary>
    /// Needs no ReloadSquad, unlike signing, because the junior never joined the team.
    /// </summary>
    void DescartarJuvenil(RiderItem junior)
    {
        Store.DescartarJuvenil(Db, junior.RiderCode);
        Hub.ActualizarBarraSuperior();
        Refresh();
    }
}
