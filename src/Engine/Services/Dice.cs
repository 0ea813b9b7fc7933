namespace Musette.Engine;

/// <summary>All chance in the game. The same seed gives the same throws.</summary>
public class Dice(int seed)
{
    readonly Random random = new(seed);

    /// <summary>A whole number from 0 up to, but without, <paramref name="bound"/>.</summary>
    public virtual int Below(int bound) => random.Next(bound);

    /// <summary>A number from 0 up to, but without, 1.</summary>
    public virtual float Fraction() => random.NextSingle();

    /// <summary>Both ends included.</summary>
    public int Between(int lowest, int highest) => lowest + Below(highest - lowest + 1);

    public float Between(float lowest, float highest) => lowest + Fraction() * (highest - lowest);

    public bool Chance(float probability) => Fraction() < probability;

    public T Pick<T>(IReadOnlyList<T> items) => items[Below(items.Count)];

    public List<T> Shuffled<T>(IEnumerable<T> items)
    {
        var list = items.ToList();
        for (var i = list.Count - 1; i > 0; i--)
        {
            var other = Below(i + 1);
            (list[i], list[other]) = (list[other], list[i]);
        }
        return list;
    }
}
