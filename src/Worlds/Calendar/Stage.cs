/*
 * Holds a finished stage, whose length is the Km of its last row, so Profile must not be empty.
 */
namespace Musette.Worlds.Calendar;

public sealed record Stage(StageType Type, List<ProfileRow> Profile)
{
    public double Km => Profile[^1].Km;
}

public sealed record ProfileRow(
    int Stage, double Km, int Height, int Type, string Name, double Slope, Surroundings Environment, RoadSurface Extra1)
{
    public ClimbCategory? Summit => PointTypes.ClimbCategory(Type) is > 0 and var category ? (ClimbCategory)category : null;
}
