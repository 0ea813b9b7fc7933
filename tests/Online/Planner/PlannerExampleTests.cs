using System.Globalization;
using System.Text.RegularExpressions;
using Musette.Game.Online;

namespace Musette.Tests.Online;

/// <summary>
/// Small stages worked out by hand.
/// A field lists specialities, the best rider first, and codes count from 1. An m before one is a manager's rider and a b one of a second
/// computer team; after it, x has abandoned, + is the best wherever he is listed, and *3 is three of them.
/// The lucky rules go by their place in the set, from 1, with @ and the draw where it matters.
/// The tape holds all other draws in their order: 2/6 is a 2 out of 0 to 5, and .5 is half-way through a range.
/// </summary>
public sealed partial class PlannerExampleTests
{
    const string Lost = "[BOT] ERROREA 1 txirrindularia ez da topatu.";

    // An order reads "riders: kind start-end parameter".
    [Theory]
    // The weakest three hold the gap, at the earliest.
    [InlineData(1, 200.9f, "5 7*4", "1", ".0 .0 0/6", "5 4 3: 13 0-90 12")]
    [InlineData(1, 200, "5 7*4", "1", ".999 .999 5/6", "5 4 3: 13 21-131 17")]
    // Riders drawn from a list are gone for the next rule.
    [InlineData(1, 100, "5 1 7 10", "3 4", ".51 .51 1/2 2/3 0/2 0/1", "4 2 3: 13 70-90 3")]
    // Three ride, or all but the last.
    [InlineData(1, 100, "5 7 11 7", "6", ".51 .51 0/2", "2 3 4: 13 70-90 4")]
    [InlineData(1, 100, "5 7 11", "6", ".51 .51 0/2", "2: 13 70-90 4")]
    [InlineData(1, 100, "5 7", "6", ".51 .51 0/2", "")]
    // Five or six go with the late attacks.
    [InlineData(1, 200, "5 1*8", "7", "1/2", "2 3 4 5 6 7: 10 180-198 0")]
    // The tenth place is enough for some rules only.
    [InlineData(1, 100, "m5*10 5 m8*9 8 7", "1 5", ".0 .51 0/10 0/1", "22: 13 0-70 15")]
    // Rivals are the two best others. An end past the line comes back, one just before it stays.
    [InlineData(1, 60, "m8 9 m8 m9", "8", ".0 .85", "2: 4 32-58 1!3!")]
    [InlineData(1, 60, "m8 m8 8 m8*6 9", "8", ".0 .45", "10: 4 32-59 1!2!")]
    [InlineData(1, 60, "9", "8", ".0 .85", "1: 4 32-58")]
    // A draw equal to the chance passes, and a rider of speciality 6 adds ten.
    [InlineData(1, 100, "5 6", "9@90", "", "DisputarGeneral 1; DisputarEtapa 1; PuntosReg 1")]
    [InlineData(1, 100, "5 6", "9@91", "", "")]
    [InlineData(1, 100, "5", "9@81", "", "")]
    // Roles are filled as far as there are riders.
    [InlineData(1, 100, "6 6", "10", "", "LanzarSprint1 1; LanzarSprint2 2")]
    [InlineData(1, 100, "7 11", "11 12", "1/2 0/1", "ProtegerLider1 1")]
    [InlineData(1, 100, "7*4", "11", "0/4 1/3 1/3", "ProtegerLider1 1; ProtegerLider2 3; ProtegerLider3 3")]
    [InlineData(2, 100, "4*3 11", "11 12", "", "ProtegerLider1 4; ProtegerLider2 2; ProtegerLider3 3")]
    // The very best sprinters get a series but no break, and a team without any neither.
    [InlineData(1, 100, "5 8", "13 14", "1/2 1/3", "2: 1 0-49 1!0")]
    [InlineData(1, 100, "m5*5 5", "13", "0/1 1/2", "6: 10 0-99 0")]
    [InlineData(1, 100, "6 6", "13 14 15 16", "", "")]
    // The strongest stays in his list.
    [InlineData(1, 100, "1", "17 20", "1/2 2/3", "1: 10 5-40 0; 1: 1 0-33 2!0; 1: 1 33-66 1!0")]
    // Under 100 km the first percent is the start.
    [InlineData(2, 99, "9 7 7", "1", "0/1 .51 0/4", "3 2: 13 0-49 8")]
    // One ranking of the three is enough.
    [InlineData(2, 200, "m9*3 9 m3 3 7", "1", "1/2 .51 3/4", "7: 13 1-100 11")]
    // A start drawn after its end stays so.
    [InlineData(2, 100, "9 1 1", "3 4", ".99 .0 0/2 1/2 0/1", "3 2: 13 76-72 1")]
    [InlineData(5, 100, "2 4 4", "3", ".99 .0", "2: 13 98-90 2")]
    // Two stretches for the same rider.
    [InlineData(2, 100, "9 4", "4 9", ".0 .0 .0 .0", "2: 10 80-90 0; 2: 10 76-85 0")]
    // Where the rankings end.
    [InlineData(2, 100, "m9*5 9", "10", "", "")]
    [InlineData(2, 100, "3 m9 9", "13 14", "", "")]
    [InlineData(2, 100, "m9*3 9", "13", "0/1 1/2", "4: 10 5-99 0")]
    [InlineData(2, 100, "9 m9*8 9", "15", "", "")]
    [InlineData(2, 100, "9 m9*9 9", "15", "1/2 1/2", "11: 10 5-99 0")]
    [InlineData(2, 100, "m2*19 2", "18", "1/2", "20: 10 40-80 0")]
    [InlineData(2, 100, "m2*20 2", "18", "", "")]
    [InlineData(5, 100, "m5*19 5", "8", "", "DisputarEtapa 20")]
    [InlineData(5, 100, "m5*20 5", "8", "", "")]
    // A series of one part is no order, but its rider is used up.
    [InlineData(2, 100, "m9*10 9", "14 15 16", "0/1 0/3", "")]
    // Taken from one list, he is still in the others.
    [InlineData(2, 20, "1", "21 22 23", "0/1 1/2 0/1 1/2", "1: 10 1-10 0; 1: 10 16-19 0")]
    // The team that is listed first and has the best leader needs no luck.
    [InlineData(3, 100, "2 1", "", ".51 .51", "2: 13 30-70 2")]
    [InlineData(3, 100, "m1 2 1", "", "", "")]
    [InlineData(3, 100, "m1 2 1*4", "2 3", ".51 .51 0/2 0/4 0/3 0/2 .51 .51", "3 4 5: 13 50-90 3; 6: 13 30-70 2")]
    // A sprinter watches his rivals to the line, if he has any.
    [InlineData(3, 180, "5 m8*4", "7 8", "", "1: 4 108-180 2!3!; DisputarEtapa 1")]
    [InlineData(4, 180, "5 m9", "9 10", "", "1: 4 108-180 2!; DisputarGeneral 1")]
    [InlineData(3, 180, "5", "8", "", "")]
    // Parts of a series are rounded down, even to nothing.
    [InlineData(3, 100, "m2*10 2 7", "12", "0/1 0/2 2/3", "12: 1 0-6 2!0; 12: 1 6-12 1!0")]
    [InlineData(3, 10, "m2*10 2 7", "12", "0/1 0/2 2/3", "12: 1 0-0 2!0; 12: 1 0-0 1!0")]
    [InlineData(4, 100, "4", "14", "0/2 2/3", "1: 1 0-13 2!0; 1: 1 13-26 1!0")]
    [InlineData(5, 200, "4", "9", "0/1 0/2 2/3", "1: 1 0-40 2!0; 1: 1 40-80 1!0")]
    // Having no leader at all passes here.
    [InlineData(4, 99, "m1 1", "1", ".99 .51 0/4", "2: 13 0-49 8")]
    [InlineData(4, 99, "m2*6 2 1", "1", "", "")]
    // Flat out until two kilometres from the line.
    [InlineData(4, 200, "4", "4", "", "1: 6 190-198 100")]
    [InlineData(5, 200, "4", "4", "", "1: 6 190-198 100")]
    // These guards are the first listed, not the best.
    [InlineData(4, 100, "1 1 1 2+", "8", "", "ProtegerLider1 1; ProtegerLider2 2; ProtegerLider3 3")]
    [InlineData(5, 100, "1 2+", "5", "", "ProtegerLider1 1; ProtegerLider2 2")]
    // Never the weakest unless he is alone, and not for the best team.
    [InlineData(4, 100, "m4 4*3", "13", "1/2 1/2", "3: 10 5-60 0")]
    [InlineData(4, 100, "m4 4", "13 14", "0/1 1/2 1/2", "2: 10 5-60 0; 2: 10 5-40 0")]
    [InlineData(4, 100, "4", "13", "", "")]
    // The best classics rider stands in for a sprinter.
    [InlineData(5, 100, "8 7", "6", ".51 .51", "2: 10 80-99 0")]
    // A break draws its stretch, then its rider, then the coin.
    [InlineData(5, 100, "1 1", "15 16 17", ".51 .51 0/2 1/2 .99 .0 0/1 1/2", "1: 10 50-75 0; 2: 10 82-81 0")]
    [InlineData(5, 100, "1", "14", ".99 .51 0/1 1/2", "1: 10 1-50 0")]
    [InlineData(5, 50, "1", "17", ".0 .75 0/1 1/2", "1: 10 40-48 0")]
    public void A_team_plans_as_worked_out(int set, float kilometres, string field, string lucky, string tape, string expected)
    {
        var plan = Plan(set, kilometres, field, lucky, tape);

        var orders = plan.Orders.Where(order => order.Orden != 0)
            .GroupBy(order => $"{order.Orden} {order.KmInicio}-{order.KmFin} {order.ParametroOrden}".Trim(), order => order.CodigoCiclista)
            .Select(riders => $"{string.Join(' ', riders)}: {riders.Key}");
        var roles = Assert.Single(plan.Strategies).Roles().Select(role => $"{role.Name} {role.Rider}");
        Assert.Equal(expected, string.Join("; ", orders.Concat(roles)));
    }

    [Theory]
    [InlineData(3, "5 m8*4", "8", "", "[Talde 1]  [BOT 1] 4 agindua sortu da. Excel62-1")]
    [InlineData(3, "5 m8*2", "8", "", "[Talde 1]  [BOT 1] 4 agindua sortu da. Excel62-2")]
    [InlineData(3, "5 m8", "8", "", "[Talde 1]  [BOT 1] 4 agindua sortu da. Excel62-3")]
    [InlineData(4, "5 m8", "10", "", "[Talde 1]  [BOT 1] 4 agindua sortu da. Excel86")]
    [InlineData(3, "5x", "8", "")]
    [InlineData(1, "7+ 7x 5", "2", ".5 .5 0/4", "[BOT] ERROREA 2 txirrindularia ez da topatu.",
        "[Talde 1]  [BOT 1] 13 agindua sortu da. Excel5")]
    [InlineData(5, "1x 1 1 2", "2", ".5 .5 0/9 0/3 1/2", "0", "j: 1", "Count: 2", Lost, "j: 2", "Count: 1",
        "[Talde 1]  [BOT 3] 13 agindua sortu da. Excel100")]
    // A series misses its rider once for each attack, except the one that looks for him before it draws.
    [InlineData(5, "4x", "13", "2/3", "0", Lost, Lost)]
    [InlineData(5, "4x", "13", "0/3", "0")]
    [InlineData(4, "4x", "17", "", Lost)]
    public void The_log_tells_what_was_planned(int set, string field, string lucky, string tape, params string[] lines) =>
        Assert.Equal([$"TipoCarrera :{set}", .. lines], Plan(set, 100, field, lucky, tape).Log);

    [Theory]
    [InlineData(1, 80)]
    [InlineData(2, 70)]
    [InlineData(3, 60)]
    [InlineData(0, 60)]
    public void The_category_of_the_race_sets_a_chance(int category, int chance)
    {
        var stage = Stage(2, 100, "11") with { Category = category };

        Assert.Equal(1, stage.Plan(new Tape($"12@{chance}", "")).Strategies[0].ProtegerLider1);
        Assert.Equal(EstrategiaItem.Nobody, stage.Plan(new Tape($"12@{chance + 1}", "")).Strategies[0].ProtegerLider1);
    }

    [Theory]
    // By teams, even if the first has nobody to send.
    [InlineData(4, "Excel77", 1, "1*3 b1", "1 1 1")]
    [InlineData(4, "Excel77", 2, "1*3 b1", "1 1 1 2")]
    [InlineData(4, "Excel77", 1, "1x b1", "")]
    [InlineData(1, "Excel9", 1, "5 11 b5 b11*3", "")]
    // By riders who got the order, and a team that has passed sends all of its own.
    [InlineData(4, "Excel78", 2, "1*3 b1", "1 1 1")]
    [InlineData(4, "Excel78", 2, "1 b1", "1 2")]
    [InlineData(4, "Excel78", 1, "1x b1", "2")]
    [InlineData(2, "Excel28", 2, "9 7*2 b9 b7", "1 1")]
    [InlineData(2, "Excel29", 2, "9 7*2 b9 b7", "1 1 2")]
    public void A_counter_closes_its_rule_to_later_teams(int set, string rule, int cap, string field, string teams) => Assert.Equal(
        teams,
        string.Join(' ', Stage(set, 100, field).Plan(new LuckyDice(0, cap, oneIn: 1)).TeamsByRule()[rule]));

    static StagePlan Plan(int set, float kilometres, string field, string lucky, string draws)
    {
        var tape = new Tape(lucky, draws);
        var plan = Stage(set, kilometres, field).Plan(tape);
        Assert.Empty(tape.Left);
        return plan;
    }

    static PlannerStage Stage(int set, float kilometres, string field)
    {
        var stage = new PlannerStage(set, kilometres, [], []);
        foreach (var entry in FieldEntry().Matches(field).Select(match => match.Groups))
            for (var left = entry["times"].Success ? int.Parse(entry["times"].Value) : 1; left > 0; left--)
            {
                var code = stage.Riders.Count + 1;
                stage.Riders.Add(new()
                {
                    Codigo = code,
                    Equipo = entry["team"].Value switch { "m" => 19, "b" => 2, _ => 1 },
                    Especialidad = int.Parse(entry["speciality"].Value),
                    Media = entry["mark"].Value == "+" ? 99 : 90 - code,
                });
                if (entry["mark"].Value != "x")
                    stage.Starters.Add(code);
            }
        return stage;
    }

    [GeneratedRegex(@"(?<team>[mb]?)(?<speciality>\d+)(?<mark>[x+]?)(\*(?<times>\d+))?")]
    private static partial Regex FieldEntry();

    sealed class Tape(string lucky, string draws) : Dice(0)
    {
        readonly Dictionary<int, int> luck = Words(lucky).Select(word => $"{word}@0".Split('@'))
            .ToDictionary(parts => int.Parse(parts[0]), parts => int.Parse(parts[1]));

        int rule;

        // The cap is drawn before all else.
        public Queue<string> Left { get; } = new(["0/2", .. Words(draws)]);

        public override int Below(int bound)
        {
            if (bound == LuckyDice.ChanceBound)
                return luck.GetValueOrDefault(++rule, 100);

            Assert.EndsWith($"/{bound}", Left.Peek());
            return int.Parse(Left.Dequeue().Split('/')[0]);
        }

        public override float Fraction() => float.Parse(Left.Dequeue(), CultureInfo.InvariantCulture);

        static string[] Words(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
    }
}
