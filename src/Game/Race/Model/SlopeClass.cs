namespace Musette.Game.Race;

/// <summary>The seven kinds of gradient that riders' strengths and the race tables are listed by.</summary>
public static class SlopeClass
{
    public const int SteepDescent = 0, Descent = 1, Flat = 2, Drag = 3, Hill = 4, Climb = 5, Wall = 6;
    public const int Count = 7;

    public static int Of(int slope) => slope switch
    {
        < -5 => SteepDescent,
        < -1 => Descent,
        < 2 => Flat,
        < 4 => Drag,
        < 6 => Hill,
        < 11 => Climb,
        _ => Wall,
    };
}
