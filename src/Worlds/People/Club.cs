/*
 * Describes a club and reads the clubs of one world from its text table. A club's code is its row
 * number from 1, and the division follows from the code.
 */
using Musette.Game.Avatars;

namespace Musette.Worlds.People;

/// <summary>What a squad is built for.</summary>
enum Strength { Tours, Mountains, Sprints, Classics, Clock, Attacks }

/// <param name="Level">The mean rating of its riders.</param>
sealed record Club(int Code, string Name, string Abbreviation, Country Country, int Level, Strength Strength, int LeadersAge, Kit Kit)
{
    const int FirstDivisionClubs = 18;

    public int Division => Code <= FirstDivisionClubs ? 1 : 2;

    /// <summary>
    /// Row order carries meaning: rows 1 to 18 form the first division, so moving a row can change
    /// both code and division.
    /// </summary>
    public static List<Club> Read(bool women) =>
    [
        .. Table.Read(women ? "clubs-women.txt" : "clubs-men.txt").Select((row, index) => new Club(
            index + 1, row[0], row[1], Country.Of(row[2]), row.Whole(3), row.Named<Strength>(4), row.Whole(5),
            Kit.FromStored(row.Whole(6), row[7], row[8], row.Whole(9), row[10], row[11]))),
    ];
}
