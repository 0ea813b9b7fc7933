using Musette.Game.Avatars;
using Musette.Game.Common;
using Musette.Game.Look;

namespace Musette.Game.Career;

/// <summary>The kit of a created club, and how it looks worn.</summary>
sealed class KitStep : CareerStep
{
    public KitStep(NewCareer career) : base(T("txtAskKit"))
    {
        var (store, db) = (App.Store, App.Store.Db);
        var model = store.GetRiderData(db, CareerStart.CreatedClub, free: false).MaxBy(rider => rider.Average);
        var portrait = Portrait.Large(new(model?.Face, store.IsWomensWorld(db)), career.Kit, 88).With(picture => picture.Radius = 4);
        var jersey = new JerseyBadge(career.Kit, 224);
        var shorts = new ShortsPicture(career.Kit, 168);
        var outfit = new Stack(shorts.Pinned(Align.Centre, Align.End), jersey.Pinned(Align.Centre, Align.Start)).Sized(224, 352);
        var plate = new Row(12, portrait, new Column(4,
            new Label(career.TeamName.Value, Styles.ListHeading).Wrapped(2),
            new Row(8, Signs.Flag(career.Country), Signs.Badge(career.Abbreviation.Value))).Grow()).Pad(0, 8, 8, 0);
        Fill(
            new KitPicker(career.Kit, kit => career.Kit = portrait.Kit = jersey.Kit = shorts.Kit = kit).Grow(),
            new Card(0, new Panorama(outfit.Pinned(Align.Centre, Align.Centre)) { Radius = 4 }.Grow(), plate)
                .Pad(8).Wide(ClubBrief.CardWidth));
    }
}
