namespace Musette.Game.Online;

public static partial class Planner
{
    /// <summary>The rank of a team that has nobody in the ranking.</summary>
    const int Absent = -1;

    /// <summary>What raises a rule's counter, which all teams share.</summary>
    enum Counted { Never, PerTeam, PerRider }

    /// <summary>What a rule does for a team that has passed its gate, with the team's list that the rule names.</summary>
    delegate void RuleAction(Rule rule, Team team, List<CyclistData> riders);

    /// <summary>The gate: room under the cap, luck, a rider in the list, and the team's rank. The first failure ends the rule.</summary>
    sealed class Rule(string name, Odds odds, RiderList list, RankTest rank, RuleAction action, Counted counted = Counted.Never)
    {
        public string Name => name;
        public Counted Counted => counted;

        /// <summary>A team that passes this needs neither luck nor a rider in the list.</summary>
        public RankTest? Waiver { get; init; }

        public bool LogsCounter { get; init; }

        public void Run(Team team)
        {
            var stage = team.Stage;
            if (stage.Counter(this) >= stage.Cap)
                return;
            if (LogsCounter)
                stage.Log($"{stage.Counter(this)}");

            var ready = stage.Dice.Between(0, 100) <= odds.For(team) && team.Lists[list].Count > 0;
            if (!(ready || Waiver?.Holds(team) == true) || !rank.Holds(team))
                return;

            if (counted == Counted.PerTeam)
                stage.Count(this);
            action(this, team, team.Lists[list]);
        }
    }

    /// <summary>The highest of the draws 0 to 100 that passes, in a race of category 1, of category 2 and in any other.</summary>
    sealed record Odds(int First, int Second, int Other, int Bonus = 0)
    {
        static readonly RiderList BonusRiders = Riders(LeadOut);

        /// <summary>Ten more for a team that can lead out a sprint.</summary>
        public Odds WithBonus => this with { Bonus = 10 };

        public int For(Team team) =>
            team.Stage.Category switch { 1 => First, 2 => Second, _ => Other } + (team.Lists[BonusRiders].Count > 0 ? Bonus : 0);
    }

    static Odds Chance(int first, int second, int other) => new(first, second, other);

    static Odds Chance(int always) => new(always, always, always);

    sealed record RankTest(Func<Team, bool> Holds)
    {
        public static RankTest operator |(RankTest one, RankTest other) => new(team => one.Holds(team) || other.Holds(team));
    }

    static RankTest AnyRank => new(_ => true);

    /// <summary>Among the race's riders of these specialities, the team's best has one of these places, counted from 0.</summary>
    static RankTest Best(int[] specialities, int from, int to) => Ranked(Riders(specialities), from, to);

    /// <summary>The same for the team's first rider in the service's list, whatever his rating.</summary>
    static RankTest Listed(int from, int to) => Ranked(Everybody, from, to);

    static RankTest Ranked(RiderList ranking, int from, int to) =>
        new(team => team.Rank(ranking) is var rank && rank >= from && rank <= to);

    /// <summary>Among the race's riders of these specialities, the team's worst has this place or a later one.</summary>
    static RankTest Worst(int[] specialities, int from)
    {
        var ranking = Riders(specialities);
        return new(team => team.LastRank(ranking) >= from);
    }
}
