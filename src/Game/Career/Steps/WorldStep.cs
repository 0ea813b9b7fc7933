using Musette.Game.Avatars;
using Musette.Game.Common;
using Musette.Game.Look;

namespace Musette.Game.Career;

/// <summary>The worlds that a career can start from, each shown by its best riders.</summary>
sealed class WorldStep : CareerStep
{
    const int Stars = 3;

    public WorldStep(NewCareer career, Action next) : base(T("txtAskWorld"))
    {
        void DBSelected(int world)
        {
            App.Store.OpenTemplate(world);
            if (world != career.OriginalDB)
            {
                career.OriginalDB = world;
                career.Club = 0;
            }
            next();
        }

        Fill(App.Store.GetDBBasicData().Index().Where(world => world.Item.Available == 1)
            .Select(world => CardIfReadable(world.Index, world.Item, () => DBSelected(world.Index))));
    }

    public override bool HasNext => false;

    // A custom world that is missing or damaged must not stand in the way of the others.
    Poster? CardIfReadable(int world, DBDataItem entry, Action chosen)
    {
        try
        {
            return WorldCard(world, entry, chosen);
        }
        catch (StorageException failure) when (world > CareerStart.WomensWorld)
        {
            Notices.Bad($"{entry.Filename}: {Explain(failure)}");
            return null;
        }
    }

    Poster WorldCard(int world, DBDataItem entry, Action chosen)
    {
        var (store, db) = (App.Store, App.Store.TemplatePath(world));
        var squads = store.GetSquads(db);
        var stars = squads.Select(squad => squad.MaxBy(rider => rider.Average)!).OrderByDescending(rider => rider.Average).Take(Stars);
        var podium = new Row(16, stars.Select(rider => Star(db, rider))) { Justify = Align.Centre, Items = Align.Centre }.Pad(16);
        var title = world switch
        {
            CareerStart.MensWorld => T("txtMensWorld"),
            CareerStart.WomensWorld => T("txtWomensWorld"),
            _ => entry.Name,
        };
        var facts = T("txtWorldFacts", squads.Count, N(squads.Sum(squad => squad.Count())), store.GetRaces(db).Count);
        return new Poster(podium, title, facts, chosen).Named($"World{N(world)}");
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
