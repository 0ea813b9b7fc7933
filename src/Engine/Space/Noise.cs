namespace Musette.Engine;

/// <summary>Chance that belongs to a place: asked twice about the same spot, it answers the same. All values lie between 0 and 1.</summary>
public static class Noise
{
    public static float Hash(int x, int y, int layer = 0)
    {
        var mixed = (uint)(x * 374761393 + y * 668265263 + layer * 1442695041);
        mixed = (mixed ^ (mixed >> 13)) * 1274126177;
        mixed = (mixed ^ (mixed >> 16)) * 2246822519;
        return (mixed >> 8) / 16777216f;
    }

    /// <summary>Soft bumps about one unit apart.</summary>
    public static float Smooth(float x, float y, int layer = 0)
    {
        int column = (int)MathF.Floor(x), row = (int)MathF.Floor(y);
        var across = Ramp(0, 1, x - column);
        return float.Lerp(
            float.Lerp(Hash(column, row, layer), Hash(column + 1, row, layer), across),
            float.Lerp(Hash(column, row + 1, layer), Hash(column + 1, row + 1, layer), across),
            Ramp(0, 1, y - row));
    }

    /// <summary>Bumps with smaller bumps on them.</summary>
    public static float Rough(float x, float y, int layer = 0) =>
        (4 * Smooth(x, y, layer) + 2 * Smooth(x * 2.03f + 17, y * 2.03f - 9, layer) + Smooth(x * 4.1f + 34, y * 4.1f - 18, layer)) / 7;

    /// <summary>Eases from 0 at <paramref name="from"/> to 1 at <paramref name="to"/>.</summary>
    public static float Ramp(float from, float to, float value)
    {
        var share = Math.Clamp((value - from) / (to - from), 0, 1);
        return share * share * (3 - 2 * share);
    }
}
