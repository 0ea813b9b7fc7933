namespace Musette.Game.Club;

/// <summary>A rider's form over the season while it is being planned: a step of 0 to 5 for each block, out of a budget.</summary>
/// <param name="today">The block under way; those before it can't change.</param>
public sealed class FormPlan(IEnumerable<int> form, int today)
{
    public const int puntosFatigaMax = 50, HighestStep = 5;

    const int LowestForm = 50, FormPerStep = 10;

    readonly int[] steps = [.. form.Select(value => Math.Clamp((value - LowestForm) / FormPerStep, 0, HighestStep))];

    public IReadOnlyList<int> Steps => steps;

    public int[] Form => Array.ConvertAll(steps, FormAt);

    public static int FormAt(int step) => LowestForm + FormPerStep * step;

    /// <summary>The points left; below zero the plan can't be saved.</summary>
    public int CalcularPuntosForma() => puntosFatigaMax - steps.Sum();

    /// <summary>Moves one block, and the others as far as it takes to keep neighbours within a step of each other.</summary>
    public void SliderChange(int block, int step)
    {
        // Nobody starts a season at his worst or at his best.
        steps[block] = block == 0 ? Math.Clamp(step, 1, HighestStep - 1) : step;
        var earliest = block;
        while (earliest > today && Follows(earliest - 1, earliest))
            earliest--;
        // The past doesn't give way, so today's block does.
        if (earliest == today && today > 0 && Follows(today, today - 1))
            ChangeForm(today);
        ChangeForm(block);
    }

    void ChangeForm(int block)
    {
        while (block + 1 < steps.Length && Follows(block + 1, block))
            block++;
    }

    /// <summary>Brings a block within a step of its neighbour, and says whether it had to move.</summary>
    bool Follows(int block, int neighbour)
    {
        var before = steps[block];
        steps[block] = Math.Clamp(before, steps[neighbour] - 1, steps[neighbour] + 1);
        return steps[block] != before;
    }
}
