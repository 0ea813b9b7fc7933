namespace Musette.Game.Store;

/// <summary>What lies beside the road at a profile point: its <c>Environment</c>.</summary>
public enum Surroundings
{
    Farmland,
    Forest,

    /// <summary>Pasture and rock above the tree line.</summary>
    Mountain,
    Town,
    Coast,

    /// <summary>Scrub, sand and bare hills.</summary>
    Dryland,
    Vineyards,
}

/// <summary>What the road is made of at a profile point: its <c>Extra1</c>.</summary>
public enum RoadSurface
{
    Asphalt = 0,
    Cobbles = 20,
}
