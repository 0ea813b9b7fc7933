namespace Musette.Worlds.Calendar;

public sealed record Stage(StageType Type, List<ProfileRow> Profile)
{
    public double Km => Profile[^1].Km;
}

public sealed record ProfileRow(
    int Stage, double Km, int Height, int Type, string Name, double Slope, Surroundings Environment, RoadSurface Extra1)
{
    /// <summary>Point types. A climb has its category's number, a summit finish that number plus <see cref="SummitFinish"/>.</summary>
    public const int Plain = -1, Start = 1, Finish = 2, Sprint = 3, SummitFinish = 20;

    public ClimbCategory? Summit => Enum.IsDefined((ClimbCategory)(Type % SummitFinish)) ? (ClimbCategory)(Type % SummitFinish) : null;
}
