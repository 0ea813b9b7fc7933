/*
 * Replays recorded stages through the planner and compares its orders and roles with the recorded
 * ones. The text is cut at blank lines into stages, and each becomes a test case by its index.
 * Tape hands the planner the recorded draws in turn, so a rule that draws more, less or in another
 * order makes the case fail.
 */
using System.Globalization;
using Musette.Game.Online;

namespace Musette.Tests.Online;

/// <summary>The rules' numbers and their order, against the plans in KnownPlans.txt.</summary>
public sealed class KnownPlanTests
{
    /// <summary>Each stage's words, by the first word of their line.</summary>
    static readonly ILookup<string, string>[] Stages =
    [
        .. File.ReadAllText(Path.Combine(Repository.Root, "tests/Online/Planner/KnownPlans.txt"))
            .ReplaceLineEndings("\n").Split("\n\n").Skip(1).Select(Words),
    ];

    public static TheoryData<int> Places => [.. Enumerable.Range(0, Stages.Length)];

    [Theory]
    [MemberData(nameof(Places))]
    public void The_same_draws_give_the_known_plan(int place)
    {
        var known = Stages[place];
        // Four words in a fixed order: category, type, profile, and a number with a decimal point.
        var stage = known["stage"].ToArray();
        var race = new CarreraItem { Categoria = int.Parse(stage[0]), Tipo = int.Parse(stage[1]), PerfilesPorEtapa = stage[2] };
        var riders = known["riders"].Select(Rider).ToList();
        // A stage without an "out" line lets all its riders start, since a lookup gives an empty
        // list for a missing key.
        var starters = riders.Select(rider => rider.Codigo).Except(known["out"].Select(int.Parse)).ToHashSet();
        var draws = new Queue<string>(known["draws"]);

        var plan = Planner.Plan(riders, starters, race, stage: 1, Real(stage[3]), new Tape(draws));

        // Orders of kind 0 are not compared. The sequence of the others counts.
        Assert.Equal(known["actions"], plan.Orders.Where(order => order.Orden != 0).Select(Written));
        Assert.Equal(known["roles"], plan.Strategies.Select(Written));
        // A draw left over means that the planner asked for fewer than were recorded.
        Assert.Empty(draws);
    }

    /// <summary>
    /// "draws 2/6 0/3" gives two entries under "draws". Lines with the same first word add up in
    /// their order.
    /// </summary>
    static ILookup<string, string> Words(string stage) =>
        stage.Split('\n').Select(line => line.Split(' '))
            .SelectMany(words => words.Skip(1), (words, word) => (Key: words[0], Word: word))
            .ToLookup(entry => entry.Key, entry => entry.Word);

    static CyclistData Rider(string text)
    {
        var numbers = text.Split(',').Select(int.Parse).ToArray();
        return new() { Codigo = numbers[0], Equipo = numbers[1], Media = numbers[2], Especialidad = numbers[3] };
    }

    static float Real(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>
    /// Rider 4 with order 13 from 70 to 90 and parameter 3 reads "4,13,70,90,3".
    /// </summary>
    static string Written(AccionItem order) =>
        $"{Joined(order.CodigoCiclista, order.Orden, order.KmInicio, order.KmFin)},{order.ParametroOrden}";

    /// <summary>
    /// The roles have no names in the text, so their order here is part of its format.
    /// </summary>
    static string Written(EstrategiaItem roles) => $"{roles.CodigoEquipo}:" + Joined(
        roles.DisputarGeneral, roles.ProtegerLider1, roles.ProtegerLider2, roles.ProtegerLider3, roles.DisputarEtapa,
        roles.LanzarSprint1, roles.LanzarSprint2, roles.LanzarSprint3, roles.PuntosMontaña, roles.PuntosReg);

    static string Joined(params int[] numbers) =>
        string.Join(',', numbers.Select(number => number.ToString(CultureInfo.InvariantCulture)));

    /// <summary>Plays the draws back, and fails when one is asked for with another bound.</summary>
    sealed class Tape(Queue<string> draws) : Dice(0)
    {
        public override int Below(int bound)
        {
            var draw = draws.Dequeue();
            // The draw "2/6" answers Below(6) with 2, but fails for Below(5).
            Assert.EndsWith($"/{bound}", draw, StringComparison.Ordinal);
            return int.Parse(draw.Split('/')[0]);
        }

        public override float Fraction() => Real(draws.Dequeue());
    }
}
