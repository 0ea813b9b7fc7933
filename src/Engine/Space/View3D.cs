using System.Numerics;

namespace Musette.Engine;

/// <summary>The light and air of a view. Light is linear and may exceed 1.</summary>
public sealed record Daylight
{
    public Vector3 ToSun { get; init; } = Vector3.Normalize(new(-0.62f, 0.62f, -0.38f));

    public Vector3 Sun { get; init; } = new(1.30f, 1.20f, 1.00f);

    public Vector3 FromSky { get; init; } = new(0.36f, 0.42f, 0.52f);

    public Vector3 FromGround { get; init; } = new(0.22f, 0.20f, 0.15f);

    public Tint Haze { get; init; } = 0xE6E6D8;

    /// <summary>How far one sees before two thirds of a colour are haze.</summary>
    public float HazeDistance { get; init; } = 900;

    public Tint Horizon { get; init; } = 0xF6EBD2;

    public Tint MidSky { get; init; } = 0xBFDCE3;

    public Tint Zenith { get; init; } = 0x7FB4D6;

    public Tint Clouds { get; init; } = 0xFFFDF6;

    /// <summary>From 0 for a bare sky to 1.</summary>
    public float CloudCover { get; init; } = 1;
}

/// <summary>A picture that stands upright on the screen, over everything else in the view.</summary>
/// <param name="Foot">The middle of its lower edge, from (0, 0) at the top left to (1, 1).</param>
/// <param name="Height">As a share of the view's height.</param>
public readonly record struct Label3D(Picture3D Picture, Vector2 Foot, float Height, float Opacity = 1);

/// <summary>All that is seen in one 3D frame. The game clears and fills it; the desktop draws it.</summary>
public sealed class View3D
{
    /// <summary>From here on the land sinks away, so that what lies at <see cref="Reach"/> comes over the horizon unseen.</summary>
    public const float Horizon = 560;

    public const float Reach = 860;

    readonly Dictionary<Mesh, List<Instance>> batches = [];

    public Camera3D Camera { get; set; } = new(new(0, 2, 0), new(0, 2, 1), 60);

    public Daylight Light { get; set; } = new();

    /// <summary>Width over height of the picture, kept up to date by whoever draws it.</summary>
    public float Aspect { get; set; } = 16f / 9;

    /// <summary>Also kept up to date by whoever draws it.</summary>
    public Detail Detail { get; set; } = Detail.Finest;

    /// <summary>The middle of the patch that gets sharp shadows.</summary>
    public Vector3 Focus { get; set; }

    public float FocusRadius { get; set; } = 20;

    public Frustum Frustum => new(Camera.Projection(Aspect));

    public IReadOnlyDictionary<Mesh, List<Instance>> Batches => batches;

    /// <summary>Later ones cover earlier ones.</summary>
    public List<Label3D> Labels { get; } = [];

    public void Clear()
    {
        foreach (var (mesh, instances) in batches)
        {
            if (instances.Count == 0)
                batches.Remove(mesh);
            instances.Clear();
        }
        Labels.Clear();
    }

    public void Add(Mesh mesh, in Instance instance) => BatchOf(mesh).Add(instance);

    public void Add(Mesh mesh, ReadOnlySpan<Instance> instances) => BatchOf(mesh).AddRange(instances);

    List<Instance> BatchOf(Mesh mesh) => batches.TryGetValue(mesh, out var batch) ? batch : batches[mesh] = [];
}
