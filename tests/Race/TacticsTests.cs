/*
 * Checks how the computer's clubs decide who attacks. TeamPlans ranks the leaders of the field
 * into levels and divides the stage into zones; Playbook takes such a level with a role,
 * situation, zone and gap and gives the chances to attack and to escape, or no play at all.
 */
using Musette.Game.Race;

namespace Musette.Tests.Race;

public class TacticsTests
{
    /// <summary>
    /// The cases sit on the edges: a leader behind a break still tries at a gap of 299 and no
    /// longer at 300. An empty text means no play.
    /// </summary>
    [Theory]
    [InlineData(RaceRoles.Leader, Situation.Dropped, 5, 1, 0, false, "100/100")]
    [InlineData(RaceRoles.Leader, Situation.Dropped, 5, 1, 0, true, "")]
    [InlineData(RaceRoles.Leader, Situation.BunchChases, 0, 4, 299, false, "5/20")]
    [InlineData(RaceRoles.Leader, Situation.BunchChases, 0, 4, 300, false, "")]
    [InlineData(RaceRoles.Sprinter, Situation.BunchChases, 2, 4, 599, false, "2/5")]
    [InlineData(RaceRoles.Launcher, Situation.BunchChases, 2, 4, 599, false, "")]
    [InlineData(RaceRoles.Domestique, Situation.BunchLeads, 1, 3, 0, false, "3/5")]
    [InlineData(RaceRoles.Free, Situation.BunchLeads, 0, 4, 0, false, "20/100")]
    [InlineData(RaceRoles.Free, Situation.InBreak, 0, 4, 0, false, "")]
    [InlineData(RaceRoles.None, Situation.BunchLeads, 0, 4, 0, false, "")]
    public void WhoTriesHisLuck(RaceRoles role, Situation situation, int zone, int level, int gap, bool inLead, string chances)
    {
        // All three levels are alike, so the case holds whichever of them the role looks at.
        var team = new BotTeamData { BestLeaderLevel = level, BestSprinterLevel = level, BestFreeLevel = level };
        var play = Playbook.For(role, new(team, situation, zone, gap, inLead));
        Assert.Equal(chances, play is null ? "" : $"{play.Attack}/{play.Escape}");
    }

    [Fact]
    public void ClubsRankTheirLeadersAgainstTheWholeField()
    {
        using var prepared = new PreparedRace();
        var race = prepared.Open();
        var leaders = race.raceRiders.DistinctBy(rider => rider.TeamCode).Take(12).ToList();
        // Clears the roles first, so that the twelve set below are the only leaders.
        race.raceRiders.ForEach(rider => rider.Role = RaceRoles.Domestique);
        foreach (var (rank, leader) in leaders.Index())
            (leader.Role, leader.Record.Average) = (RaceRoles.Leader, 90 - rank);

        var plans = new TeamPlans(race.raceRiders, 150, race.Rules, new(1));
        // Averages fall from 90 to 79, one per leader: the first three are level 1, the next two
        // level 2, five more level 3 and the last two level 4.
        Assert.Equal([1, 1, 1, 2, 2, 3, 3, 3, 3, 3, 4, 4], leaders.Select(leader => plans.Of(leader).BestLeaderLevel));
        // On 150 kilometres the last zone begins exactly 5 kilometres from the end.
        Assert.Equal([0, 1, 4, 5], new[] { 26_000, 34_000, 144_900, 145_000 }.Select(metres => plans.ZoneAt(metres)));
        Assert.All(leaders[7..], leader => Assert.Equal([0, 0, 0], plans.Of(leader).GregoryKMs[3..]));
    }
}
