/*
 * Lets the player pick a vehicle from the fleet and staff of three kinds, all kept in the RaceCrew
 * that is passed in. Presses go through Apply to SelectFleet or SelectStaff, and the cards read
 * back from the crew what is chosen. Only the vehicle can hold the step up, through Missing.
 */
using Musette.Game.Club;
using Musette.Game.Look;
using Musette.Game.Rules;

namespace Musette.Game.Season;

/// <summary>The vehicle that the team needs, and the staff that it may take along.</summary>
sealed class CrewStep(RoadBook book, RaceCrew crew) : WizardStep(book, T("txtStaffAndTransport"))
{
    public override string? Missing => crew.fleetOK ? null : T("txtNoFreeVehicle");

    protected override Widget Build() => new Column(16,
        new Row(16, crew.fleet.Select(Vehicle)).High(232),
        new Row(16,
            StaffList(StaffKind.Trainer, "Trainer", T("txtTrainerAtRace")),
            StaffList(StaffKind.Mechanic, "Mechanic", T("txtMechanicAtRace")),
            StaffList(StaffKind.Physio, "Physio", T("txtPhysioAtRace"))).Grow());

    /// <summary>
    /// Vehicles are shown as ChoiceCards and staff as plain Pressables, so this points at the
    /// vehicles, the one thing Missing can ask for.
    /// </summary>
    protected override bool IsWhereSomethingLacks(Widget widget) => widget is ChoiceCard;

    ChoiceCard Vehicle(FleetItem vehicle, int index)
    {
        var canGo = RaceCrew.CanGo(vehicle);
        // The first match wins: a slot without a contract says so before its status is looked at,
        // then a StatusName is shown if there is one, and only after that does CanGo choose
        // between ready and busy.
        var state = vehicle switch
        {
            { Contract: 0 } => T("txtVehicleNotHired"),
            { StatusName.Length: > 0 } => T("txtVehicleAtRace", vehicle.StatusName),
            _ => T(canGo ? "txtVehicleReady" : "txtVehicleBusy"),
        };
        // Models is read by the vehicle's place in the fleet, so both lists must keep the same
        // order. Null means an empty slot: index 0 is then titled as number 1, and the picture
        // falls back to Gama 1 and NumeroMejora 0.
        var model = crew.Models[index];
        var picture = new VehiclePicture(model?.Gama ?? 1, model?.NumeroMejora ?? 0, Book.Kit, Book.Club.Name) { IsGhost = !canGo };
        var content = new Row(24,
            picture.Wide(340).AlignY(Align.Stretch),
            model is null ? Blocks.Paragraph(T("txtVehicleSlotEmpty")).Grow()
                : VehicleBlocks.Effects(model).Grow());
        var title = model is null ? T("txtVehicleNumber", index + 1) : Vehicles.RangeName(model.Gama);
        return new ChoiceCard(title, state, vehicle == crew.Vehicle, () => Apply(() => crew.SelectFleet(vehicle)), content.Grow())
            .Named($"Vehicle{N(index + 1)}").EnabledIf(canGo);
    }

    Card StaffList(int kind, string name, string use)
    {
        var members = crew.Available(kind);
        var rows = members.Select(member => Member(member).Named(FormattableString.Invariant($"{name}{member.Code}")));
        return new Card(8,
            new Row(8,
                StaffBlocks.KindIcon(kind),
                Blocks.Heading(StaffBlocks.KindName(kind), new Label(T("txtOptional"), Styles.Small, Colours.Ink3)).Grow()),
            Blocks.Paragraph(use).Wrapped(2).High(36),
            members.Count > 0
                ? new ScrollView(Blocks.Ruled(rows)).Grow()
                : new Label(T("txtNobodyFree"), Styles.Heading, Colours.Ink3).Centred().On(Colours.Paper, 6).Grow()).Grow();
    }

    Pressable Member(StaffItem member)
    {
        // Row and tick share this action. The tick's own new value is ignored, since the crew
        // decides who goes.
        void Select() => Apply(() => crew.SelectStaff(member));
        var goes = crew.Chosen(member.Kind) == member;
        var bonus = RaceCrew.BonusOf(member);
        var skills = StaffSkills.Of(member);
        var speciality = skills.SpecialityName;
        var effect = skills.Effects[0];
        // An EntrenadorItem gets neither figure nor tooltip. For the others the text comes from
        // StaffSkills, but its colour from the sign of BonusOf.
        return new Pressable(Select,
            new Check(goes, _ => Select()).Named("Goes"),
            new Column(2,
                new Row(8, Signs.Flag(member.Country), Blocks.PersonName(member.Surname, member.Name)),
                speciality.Length == 0 ? null : new Label(speciality, Styles.Small, Colours.Ink2)).Grow().Pad(4, 0, 0, 0),
            member is EntrenadorItem ? null : new Label(effect.Value, Styles.Number, Values.ColourOf(Math.Sign(bonus))))
        { IsSelected = goes, Tooltip = member is EntrenadorItem ? null : $"{effect.Caption}: {effect.Value}" }.High(57).Pad(8, 0);
    }
}
