namespace Musette.Engine;

/// <summary>How much work goes into the 3D picture. Widgets and labels are always drawn in full.</summary>
public sealed record Detail
{
    public static readonly Detail Finest = new();

    /// <summary>From the finest down; each gives up what costs most and is missed least.</summary>
    public static readonly IReadOnlyList<Detail> Steps =
    [
        Finest,
        new() { Multisampled = false, MostRows = 1440 },
        new() { Multisampled = false, MostRows = 1080, Shadows = 1, Range = 1.8f },
        new() { Multisampled = false, MostRows = 720, Shadows = 1, ShadowSize = 1024, Range = 1 },
        new() { Multisampled = false, MostRows = 720, Shadows = 1, ShadowSize = 1024, Range = 0.65f },
        new() { Multisampled = false, MostRows = 540, Shadows = 1, ShadowSize = 768, Range = 0.5f },
        new() { Multisampled = false, MostRows = 400, Shadows = 0, Range = 0.4f },
    ];

    /// <summary>Smooth edges, and pictures that stay sharp when seen at a slant.</summary>
    public bool Multisampled { get; init; } = true;

    /// <summary>A window with more rows of pixels gets a picture of so many, stretched.</summary>
    public int MostRows { get; init; } = int.MaxValue;

    /// <summary>How many shadow maps there are: first the one around the focus, then the wide one.</summary>
    public int Shadows { get; init; } = 2;

    /// <summary>Texels to a side of a shadow map.</summary>
    public int ShadowSize { get; init; } = 2048;

    /// <summary>Multiplies the distances from which meshes give way to their stand-ins and small things are left out.</summary>
    public float Range { get; init; } = float.PositiveInfinity;
}
