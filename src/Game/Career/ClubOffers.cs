using Musette.Game.Rules;

namespace Musette.Game.Career;

/// <summary>A club that a career could start with, and the manager level that it asks for.</summary>
public sealed record ClubOffer(TeamItem Club, IReadOnlyList<RiderDataItem> BestRiders, int LevelNeeded, bool IsLocked);

/// <summary>The clubs of the current world. The first division wants a manager who has won something.</summary>
public static class ClubOffers
{
    public const int FirstDivision = 1, SecondDivision = 2;
    public const int LevelForFirstDivision = 2, LevelForEliteClubs = 3, EliteClubs = 8;

    /// <summary>By division, the strongest first.</summary>
    public static ILookup<int, ClubOffer> Read(SQLiteControl store)
    {
        SeasonPreparation.ForNewCareer(store).CalcularMedias();
        var db = store.Db;
        var level = store.ManagerLevel();
        var best = store.GetBestRiderData(db);
        var teams = store.GetTeamData(db);
        teams.ForEach(team => team.BestRiders = best.FindAll(rider => rider.TeamCode == team.Code));
        var offers =
            from division in teams.GroupBy(team => team.Category)
            from place in division.Index()
            let needed = division.Key != FirstDivision ? 0 : place.Index < EliteClubs ? LevelForEliteClubs : LevelForFirstDivision
            select new ClubOffer(store.GetClubData(db, place.Item.Code), place.Item.BestRiders, needed, level < needed);
        return offers.ToLookup(offer => offer.Club.Category);
    }
}
