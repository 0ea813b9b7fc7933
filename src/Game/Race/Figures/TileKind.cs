namespace Musette.Game.Race;

/// <summary>The pieces that a road is laid from. Heights follow the profile, so those that rise, fall or lean are straights here.</summary>
public enum TileKind
{
    RoadStraight = 1,
    RoadRightLight,
    RoadLeftLight,
    RoadRightEasy,
    RoadLeftEasy,
    RoadRightMedium,
    RoadLeftMedium,
    RoadRightHard,
    RoadLeftHard,
    RoadRightExtreme,
    RoadLeftExtreme,
    RoadUp,
    RoadDown,
    RoadRightLean,
    RoadLeftLean,

    /// <summary>A straight; at the profile's first point it has the start line.</summary>
    Start = 19,
}

public static class TileKinds
{
    static readonly int[] Bends = [0, 0, 8, -8, 15, -15, 25, -25, 33, -33, 45, -45];

    extension(TileKind kind)
    {
        /// <summary>Degrees to the right.</summary>
        public int Bend => Bends.ElementAtOrDefault((int)kind);

        /// <summary>The same bend to the other side.</summary>
        public TileKind Mirrored => kind + Math.Sign(kind.Bend);
    }
}
