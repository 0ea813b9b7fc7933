/*
 * Builds the pieces that the material screens share: a quality as filled and outlined stars, a
 * bike's abilities as rows, and a running job with its progress.
 */
using Musette.Game.Look;

namespace Musette.Game.Club;

/// <summary>What the material screens have in common.</summary>
static class BikeBlocks
{
    public static Row Stars(int quality) => new Row(2, MaterialDeal.Qualities.Select(star =>
        new Icon("star", 16, star <= quality ? Colours.Ink : Colours.LineStrong) { Filled = star <= quality }))
        .Tip(T("txtQualityN", quality));

    /// <summary>
    /// The value already contains the gain shown in green, so the two must not be added up. A gain
    /// of 0 leaves its label blank, and the small progress bar appears only for the ability that
    /// the job under way will raise.
    /// </summary>
    public static Column AbilityRows(ClubBike bike, float barWidth) => new(0, ClubBike.Abilities.Select(ability => new Row(8,
        new Label(T(Ability.TextKey(ability))).Squeezed().Grow(),
        bike.IsBeingRaised(ability) ? new Row(4, new Icon("tool", 14), new Bar(bike.Progress, height: 5).Wide(32)) : null,
        new Label(bike.Gain(ability) > 0 ? Signed(bike.Gain(ability)) : "", Styles.Value, Colours.Green),
        Values.Banded(bike.Value(ability), height: 7).Wide(barWidth),
        new Label(N(bike.Value(ability)), Styles.Number.Sized(19)).Right().Wide(32)).High(27).Named($"Ability{ability}")));

    /// <summary>The job under way on a bike.</summary>
    public static Column Job(ClubBike bike, string caption) => new(6,
        new Row(8, new Icon("tool"), new Label(caption).Squeezed().Grow(), new Label(T("txtDaysToGo", bike.DaysLeft), Styles.Value)),
        new Bar(bike.Progress));
}
