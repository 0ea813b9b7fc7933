/*
 * Shows a training camp's outcome as a table of riders by ability, next to a summary card. Refresh
 * reads the report out of the message and pairs each line with the rider's current data from the
 * store. The table and the summary then work on the same Camper list. Abilities are matched by
 * position throughout, so every camper's Gains must hold the same abilities in the same order.
 */
using Musette.Game.Avatars;
using Musette.Game.Hub;
using Musette.Game.Look;
using Musette.Game.Season;

namespace Musette.Game.Club;

/// <summary>What each rider brought home from a training camp, as its message tells it.</summary>
public sealed class CampResults(ManagerControl hub, MessageItem message) : HubScreen(hub)
{
    const float AbilityWidth = 136;

    public override void Refresh() => RellenarEntrenamiento();

    static string Gain(decimal gain) => Gained((double)gain);

    static Widget WholePoint() => new Icon("chevron-up", 16, Colours.White).On(Colours.Green, 4).Tip(T("txtWholePoint"));

    /// <summary>
    /// The value is cut, not rounded, to one decimal: 64.97 shows as 64.9, so a point not yet
    /// reached is not shown as won. The potential likewise loses its fraction.
    /// </summary>
    static Column Cell(CampGain gain) => new Column(4,
        new Row(6,
            new Label(N((double)decimal.Round(gain.Value, 1, MidpointRounding.ToZero), 1), Styles.Number.Sized(19)),
            new Label(Gain(gain.Gain), Styles.Value, gain.Gain > 0 ? Colours.Green : Colours.Ink3),
            gain.IsWholePoint ? WholePoint().Named("WholePoint") : null,
            new Spacer(),
            new Label(N((int)gain.Potential), Styles.Value, Colours.Ink3).Tip(T("txtPotential"))),
        Values.Banded((float)gain.Value, (float)gain.Potential, height: 6)).Named($"Ability{gain.Ability}").Pad(0, 0, 12, 0).Grow();

    void RellenarEntrenamiento()
    {
        // A line whose rider is no longer found is kept, so his gains still count in the averages.
        // IsKnown tells him apart.
        var campers = CampReport.Read(message)
            .ConvertAll(line => new Camper(Store.GetOneRiderData(Db, line.RiderCode, free: false), line.Gains));
        // The first camper supplies the headings for all, so the report must hold at least one
        // line.
        var abilities = campers[0].Gains.ConvertAll(gain => T(Ability.TextKey(gain.Ability)));
        // Ability columns sort by what was gained, not by the value reached.
        var table = new Table<Camper>([
            new(T("txtRider"), 0, camper => Who(camper.Rider), camper => camper.Rider.Surname),
            new(T("txtAge"), 48,
                camper => camper.IsKnown ? new Label(N(camper.Rider.Age), Styles.Value) : null, camper => camper.Rider.Age),
            .. abilities.Select((name, slot) =>
                new TableColumn<Camper>(name, AbilityWidth, camper => Cell(camper.Gains[slot]), camper => camper.Gains[slot].Gain)),
        ])
        { RowHeight = 57, RowName = camper => RiderColumns.RowName(camper.Rider) };
        var legend = new Row(8,
            WholePoint(), new Label(T("txtWholePoint"), Styles.Small, Colours.Ink2), new Spacer(8),
            new Widget().Sized(16, 6).On(Colours.LineStrong, 3), new Label(T("txtPotential"), Styles.Small, Colours.Ink2));
        Fill(new Row(16,
            new Card(0, table.Show(campers).Grow(), new Hairline(), legend.High(40).Pad(16, 0)).Pad(0).Grow(),
            Summary(campers, abilities).Wide(300)).Grow());
    }

    Row Who(RiderItem rider) => new Row(12,
        Portrait.Round(new(rider.Face, Hub.IsWomens), Hub.Kit, 44),
        new Column(4,
            new Row(8, Signs.Flag(rider.Country), Blocks.PersonName(rider.Surname, rider.Name)),
            Speciality.Exists(rider.Spec)
                ? new Row(8, Signs.Speciality(rider.Spec, 20), new Label(Signs.SpecialityName(rider.Spec), Styles.Small, Colours.Ink2))
                : null).Grow()).Grow();

    Card Summary(List<Camper> campers, List<string> abilities)
    {
        // Riders no longer known cannot be the star. If none is known, MaxBy gives null and the
        // summary leaves that part out.
        var best = campers.Where(camper => camper.IsKnown).MaxBy(camper => camper.Total);
        // Averages over all campers, the unknown ones included, as the camp's result does not
        // depend on who is still around.
        var means = abilities.Select((name, slot) => (Name: name, Gain: campers.Average(camper => camper.Gains[slot].Gain)));
        // The chart takes whole numbers, so gains are scaled by 100 to keep two decimals: a mean
        // of 0.25 becomes a column of 25, while its label is made from the unscaled gain.
        return new Card(8, [
            .. best is null ? [] : Star(best),
            Blocks.Heading(T("txtCampGainEach")),
            new ColumnChart([.. means.Select(mean => new ChartColumn(mean.Name, (long)(100 * mean.Gain), Gain(mean.Gain), Colours.Green))])
                .Grow(),
        ]).Named("Summary");
    }

    /// <summary>
    /// Returns an array so that Summary can spread it in among its own widgets, or an empty one in
    /// its place.
    /// </summary>
    Widget[] Star(Camper best) =>
    [
        Portrait.Large(new(best.Rider.Face, Hub.IsWomens), Hub.Kit, 196).With(portrait => portrait.Radius = 6),
        RiderBlocks.NamePlate(best.Rider, Styles.Screen),
        Values.Fact(T("txtBiggestGain"), Gain(best.Total), Colours.Green),
        new Hairline(),
    ];

    sealed record Camper(RiderItem Rider, List<CampGain> Gains)
    {
        /// <summary>False for one who has left the world since.</summary>
        public bool IsKnown => Rider.RiderCode != 0;

        /// <summary>
        /// Adds the gains of all abilities; the star is chosen by this sum, so one great gain can
        /// lose to several middling ones.
        /// </summary>
        public decimal Total => Gains.Sum(gain => gain.Gain);
    }
}
