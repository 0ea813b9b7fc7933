/*
 * Creates the clubs and riders of one world and stores them. Write reads the clubs, lets a
 * Recruiter fill each squad and then the free pool, and only afterwards writes the tables from the
 * finished lists. Property names serve as column names in the inserts, and columns left out get
 * their defaults, which LeagueDemands later checks.
 */
using Microsoft.Data.Sqlite;
using Musette.Game.Avatars;
using Musette.Game.Rules;
using static Musette.Game.Store.SQLiteControl;

namespace Musette.Worlds.People;

/// <summary>The forty clubs, their riders and those without a club.</summary>
static class League
{
    /// <summary>
    /// Fixed seeds start the recruiter's draws, so a changed seed gives a world different riders.
    /// </summary>
    const int MensSeed = 1903, WomensSeed = 1984;

    public static void Write(SqliteConnection db, bool women)
    {
        var clubs = Club.Read(women);
        var recruiter = new Recruiter(women, new(women ? WomensSeed : MensSeed));
        // The squads and the free pool come from the same recruiter, so the order of these calls
        // and of the clubs affects who is drawn.
        clubs.ForEach(recruiter.Fill);
        recruiter.FillFreePool();
        WriteClubs(db, clubs);
        WriteRiders(db, recruiter.Riders);
    }

    /// <summary>
    /// A club is placed in the first region listed for its country, so that country needs at least
    /// one region.
    /// </summary>
    static void WriteClubs(SqliteConnection db, List<Club> clubs) => db.Insert("Team", clubs.Select(club => new
    {
        TeamCode = club.Code,
        club.Name,
        Abb = club.Abbreviation,
        Category = club.Division,
        club.Level,
        Country = club.Country.Code,
        Region = Region.Of(club.Country)[0].Code,
        Maillot = club.Kit.JerseyPattern,
        M1 = Kit.ColorToHexidecimal(club.Kit.Jersey1),
        M2 = Kit.ColorToHexidecimal(club.Kit.Jersey2),
        Culotte = club.Kit.ShortsPattern,
        C1 = Kit.ColorToHexidecimal(club.Kit.Shorts1),
        C2 = Kit.ColorToHexidecimal(club.Kit.Shorts2),
    }));

    /// <summary>
    /// The list must be in the order of RiderCode, starting at 1, because the rows of RiderStats
    /// are matched to riders by position alone.
    /// </summary>
    static void WriteRiders(SqliteConnection db, IReadOnlyList<RiderItem> riders)
    {
        db.Insert("Rider", riders.Select(rider => new
        {
            rider.RiderCode,
            rider.Name,
            rider.Surname,
            rider.Age,
            rider.Country,
            rider.Region,
            rider.TeamCode,
            rider.Height,
            rider.Weight,
            rider.Face,
            rider.Spec,
            rider.Average,
            rider.AveragePot,
        }));
        // These rows number themselves from 1, as the riders are numbered.
        db.Insert("RiderStats", riders.Select(rider => rider.Stats));
        // Roles are given out when a career starts.
        db.Insert("RiderContract", riders.Select(rider => new
        {
            rider.RiderCode,
            rider.Contract.Seasons,
            StartSeason = 1,
            rider.Contract.Salary,
            Bonuses = Salaries.ReturnBonus(ContractRole.None, rider.Spec),
        }));
    }
}
