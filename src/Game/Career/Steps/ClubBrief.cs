/*
 * Builds the card for one ClubOffer: its kit in a panorama above its name, country, level and best
 * riders. The constructor reads everything once from the offer and the current database, so
 * turning to another club takes a new ClubBrief, as ClubGrid does.
 */
using Musette.Game.Avatars;
using Musette.Game.Common;
using Musette.Game.Look;

namespace Musette.Game.Career;

/// <summary>A club at a glance: kit, level and, if the offer names any, best riders.</summary>
sealed class ClubBrief : Card
{
    /// <summary>
    /// ClubGrid and FirstRiderStep reserve the same width for their right-hand column, so a change
    /// here moves them too.
    /// </summary>
    public const float CardWidth = 340;

    public ClubBrief(ClubOffer offer) : base(0)
    {
        var club = offer.Club;
        var kit = Kit.Of(offer.Club);
        var home = new Row(8,
            Signs.Flag(club.Country),
            new Label(CountryName(App.Store.NombreNacion(App.Store.Db, club.Country)), Styles.Body, Colours.Ink2));
        // Without a list of riders the outfit has the picture to itself; with one, a smaller
        // jersey and shorts stand side by side.
        Widget outfit = offer.BestRiders.Count == 0
            ? new Outfit(kit)
            : new Row(8, new JerseyBadge(kit, 128), new ShortsPicture(kit, 88).AlignY(Align.End)).Pinned(Align.Centre, Align.Centre);
        Width = CardWidth;
        Padding = new(8, 8, 8, 8);
        Fill(
            new Panorama(outfit) { Radius = 4 }.Grow(),
            new Column(8,
                new Column(0, new Label(club.Name, Styles.Screen).Squeezed(), home),
                Values.Line(T("txtClubLevel"), club.Level, barWidth: 140),
                offer.BestRiders.Count == 0 ? null : Blocks.GroupLabel(T("txtBestRiders")),
                Blocks.Ruled(offer.BestRiders.Select(rider => RiderRow(rider, kit)))).Pad(8, 12, 8, 0));
    }

    Row RiderRow(RiderDataItem rider, Kit kit)
    {
        var (store, db) = (App.Store, App.Store.Db);
        // The face comes from a separate lookup by rider code, once for each row. The cast of the
        // average cuts off any fraction, so 78.9 would show as 78.
        return new Row(8,
            Portrait.Round(new(store.GetOneRiderData(db, rider.Code, free: false).Face, store.IsWomensWorld(db)), kit, 44),
            new Column(2,
                new Row(0, Blocks.PersonName(rider.Surname, rider.Name)),
                new Row(8, Signs.Flag(rider.Country), new Label(Signs.SpecialityName(rider.Spec), Styles.Small, Colours.Ink2))).Grow(),
            Signs.Speciality(rider.Spec),
            new Label(N((int)rider.Average), Styles.Number).Right().Wide(28)).High(54);
    }
}
