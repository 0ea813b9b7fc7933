using Musette.Game.Avatars;

namespace Musette.Game.Look;

/// <summary>The cards to design a club's kit on, and beside them how it looks worn by the club's best rider.</summary>
public sealed class KitEditor : Row
{
    /// <param name="club">Its code, names and country are read; it need not be stored yet.</param>
    public KitEditor(SQLiteControl store, TeamItem club, Kit kit, Action<Kit> changed, float previewWidth = 340) : base(16)
    {
        var model = store.GetRiderData(store.Db, club.TeamCode, free: false).MaxBy(rider => rider.Average);
        var portrait = Portrait.Large(new(model?.Face, store.IsWomensWorld(store.Db)), kit, 88).With(picture => picture.Radius = 4);
        var outfit = new Outfit(kit);
        var plate = new Row(12, portrait, new Column(4,
            new Label(club.Name, Styles.ListHeading).Wrapped(2),
            new Row(8, Signs.Flag(club.Country), Signs.Badge(club.Abb))).Grow()).Pad(0, 8, 8, 0);
        Fill(
            new KitPicker(kit, next => changed(portrait.Kit = outfit.Kit = next)).Grow(),
            new Card(0, new Panorama(outfit) { Radius = 4 }.Grow(), plate).Pad(8).Wide(previewWidth));
    }
}
