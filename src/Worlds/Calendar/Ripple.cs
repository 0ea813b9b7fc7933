namespace Musette.Worlds.Calendar;

/// <summary>A smooth random curve between 0 and 1 that turns about once in so many steps, at uneven distances.</summary>
public sealed class Ripple(float steps, Dice dice)
{
    float from = dice.Fraction(), to = dice.Fraction(), progress = dice.Fraction(), pace = 1 / steps;

    public float Value => float.Lerp(from, to, progress * progress * (3 - 2 * progress));

    /// <summary>Moves on a step and tells by how much the curve rose.</summary>
    public float Advance()
    {
        var before = Value;
        progress += pace;
        if (progress >= 1)
        {
            from = to;
            to = dice.Fraction();
            progress = 0;
            pace = dice.Between(0.65f, 1.35f) / steps;
        }
        return Value - before;
    }
}
