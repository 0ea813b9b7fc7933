/*
 * Shows the best riders of one world as collector's cards, and prepares the title and sentence for
 * the poster around them. The constructor runs Read under the log's Try and keeps the outcome in
 * IsSound, by which WorldStep enables the poster. Both texts are ready when the constructor
 * returns, whether the world could be read or not.
 */
using Musette.Game.Avatars;
using Musette.Game.Common;
using Musette.Game.Look;

namespace Musette.Game.Career;

/// <summary>A world's best riders, and the words for its card. A world that can't be read spoils no card but its own.</summary>
sealed class WorldCover : Row
{
    public WorldCover(int world, DBDataItem entry, int stars) : base(16)
    {
        Justify = Align.Centre;
        Items = Align.Centre;
        Padding = new(16, 16, 16, 16);
        Title = TitleOf(entry);
        // Read replaces this only as its last act, so these words stay if anything before that
        // fails.
        Sentence = T("txtWorldUnreadable");
        IsSound = App.Log.Try(nameof(WorldCover), () => Read(App.Store.TemplatePath(world), entry, stars));
        // Read may fail after it has filled in the riders, as when the races can't be counted; the
        // icon then takes their place.
        if (!IsSound)
            Fill(new Icon("alert-triangle", 88, Colours.Red).Pad(20).On(Colours.Card, 44));
    }

    public string Title { get; }
    public string Sentence { get; private set; }
    public bool IsSound { get; }

    /// <summary>
    /// A supplied world's code is one higher than the number it is compared with, so the women's
    /// title goes to code WomensWorld + 1.
    /// </summary>
    public static string TitleOf(DBDataItem entry) =>
        entry.IsCustom ? T("txtCustomWorld", entry.Code - CustomCodeOffset) : Peloton(women: entry.Code - 1 == CareerStart.WomensWorld);

    static string Peloton(bool women) => T(women ? "txtWomensWorld" : "txtMensWorld");

    void Read(string db, DBDataItem entry, int stars)
    {
        var store = App.Store;
        var squads = store.GetSquads(db);
        // Each squad sends only its best rider. With averages of 80 and 79 in one squad and 78 in
        // another, two stars are the 80 and the 78.
        var best = squads.Select(squad => squad.MaxBy(rider => rider.Average)!).OrderByDescending(rider => rider.Average);
        Fill(best.Take(stars).Select(rider => Star(db, rider)).ToList());
        var facts = T("txtWorldFacts", squads.Count, N(squads.Sum(squad => squad.Count())), store.GetRaces(db).Count);
        // A custom world's title has only a number, so the sentence adds whether men or women ride
        // there.
        Sentence = entry.IsCustom ? $"{facts}\n{Peloton(store.IsWomensWorld(db))}\n{T("txtWorldCredit", entry.SavedAt)}" : facts;
    }

    // Like a collector's card.
    Column Star(string db, RiderDataItem rider)
    {
        var club = App.Store.GetClubData(db, rider.TeamCode);
        var face = new Avatar(App.Store.GetOneRiderData(db, rider.Code, free: false).Face, App.Store.IsWomensWorld(db));
        return new Column(8,
            Portrait.Large(face, Kit.Of(club), 156).With(portrait => portrait.Radius = 4),
            new Column(0,
                new Row(8, Signs.Flag(rider.Country), new Label(rider.Surname, Styles.ListHeading).Squeezed().Grow()),
                new Label(club.Name, Styles.Small, Colours.Ink2)).Pad(4, 0, 4, 4))
                .Wide(172).Pad(8).On(Colours.Card, 8).Edged(Colours.LineStrong);
    }
}
