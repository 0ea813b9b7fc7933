/*
 * Shows the selected rider's strength on each class of slope, or his condition and abilities, with
 * his group's place and pace below. Refresh drives it: it opens or closes the panel by the
 * screen's flag, picks the page by the switch, rewrites the gauges and footer, and rebuilds the
 * abilities page only for another rider. The switch calls the same Refresh, so a click and a race
 * update take one path.
 */
using Musette.Game.Look;
using Musette.Game.Race;
using static Musette.Game.Broadcast.RaceSigns;

namespace Musette.Game.Broadcast;

/// <summary>How strong the selected rider is today on each slope, the present one marked, or his shape and abilities.</summary>
sealed class RiderStatsPanel : Panel, IRacePanel
{
    /// <summary>
    /// The order counts: a label's index is also the index into the rider's Multipliers and is
    /// compared with the group's ZoneMult.
    /// </summary>
    static readonly string[] Slopes = ["< −5%", "−5 … −2%", "−1 … 1%", "2 … 3%", "4 … 5%", "6 … 10%", "> 10%"];

    readonly RaceScreen screen;
    readonly Choice switchButton;
    readonly Gauge[] multipliers = Array.ConvertAll(Slopes, slope => new Gauge(new Label(slope, Styles.Value).Wide(72)).High(28).Pad(8, 0));
    readonly Column statsPage, atribsPage = new();
    readonly Label badge = Signs.Badge(""), details = new Label("", Styles.Small, Colours.Ink2).Named("GroupDetails");
    RaceRiderItem? atribRider;

    public RiderStatsPanel(RaceScreen screen)
    {
        this.screen = screen;
        switchButton = new Choice([T("txtStrengths"), T("txtAbilities")], 0, _ => Refresh()).Evenly().Named(nameof(switchButton));
        statsPage = new(0, [Blocks.Paragraph(T("txtStrengthsHelp")).Pad(0, 0, 0, 6), .. multipliers]);
        Fill(new Card(10, switchButton, statsPage, atribsPage, new Hairline(), new Row(8, badge, details)).Floating().Wide(256).Pad(12));
    }

    public void Refresh()
    {
        // Asked before OpenIf changes IsOpen, so the strengths come up at each opening, while the
        // player's choice of page stays as long as the panel is open.
        if (screen.statsShown && !IsOpen)
            switchButton.Index = 0;
        this.OpenIf(screen.statsShown);
        if (!IsOpen || screen.Race.Selection?.Rider is not { } rider)
            return;
        statsPage.Active = switchButton.Index == 0;
        atribsPage.Active = switchButton.Index == 1;
        PopulateStats(rider, screen.Race.GroupOf(rider));
        if (atribRider != rider)
            PopulateAtribs((atribRider = rider).Record, screen.Race.Field.currentDay);
    }

    void PopulateStats(RaceRiderItem rider, GroupItem group)
    {
        // A multiplier of 1.05 is shown as 105. The ground is set on every pass, so the mark
        // leaves the old slope when the group reaches another.
        foreach (var (slopeClass, gauge) in multipliers.Index())
            gauge.Show(rider.Multipliers[slopeClass] * 100).On(slopeClass == group.ZoneMult ? Colours.Select : Colours.None, 4);
        badge.Text = GroupText(group.Group);
        details.Text = $"{Whereabouts(group)} · {screen.Speedometer.SpeedOfGroup(rider)} km/h";
    }

    void PopulateAtribs(RiderItem rider, int day)
    {
        static Row Line(string key, float value, bool muchIsBad = false) =>
            Values.Line(T(key), MathF.Round(value), muchIsBad: muchIsBad, barWidth: 64).High(25);
        atribsPage.Fill(
        [
            Line("txtMorale", rider.Status.Morale),
            Line("txtForm", rider.Status.FormOn(day)),
            Line("txtTiredness", rider.Status.TirednessOn(day), muchIsBad: true),
            new Stack(new Hairline()).Pad(0, 4),
            .. Ability.All.Select(ability => Line(Ability.TextKey(ability), rider.Stats[ability])),
        ]);
    }
}
