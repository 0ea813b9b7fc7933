using System.Numerics;
using System.Runtime.InteropServices;

namespace Musette.Game.Scenery;

/// <summary>A part of the scenery that is built, shown and thrown away as one: a patch of land or a tile of road.</summary>
sealed class Piece(Vector3 centre, float radius)
{
    // What stands just outside the picture may still throw its shadow into it.
    const float ShadowReach = 25;

    readonly Dictionary<Mesh, List<Instance>> things = [];

    public Crowd Crowd { get; } = new();

    public void Add(Mesh mesh) => Add(mesh, new(Matrix4x4.Identity));

    public void Add(Mesh mesh, Instance instance) => (CollectionsMarshal.GetValueRefOrAddDefault(things, mesh, out _) ??= []).Add(instance);

    public void Show(View3D view, in Frustum frustum, float time, bool withCrowd)
    {
        if (!frustum.Touches(centre - view.Camera.Eye, radius + ShadowReach))
            return;
        foreach (var (mesh, instances) in things)
            view.Add(mesh, CollectionsMarshal.AsSpan(instances));
        if (withCrowd)
            Crowd.Show(view, time);
    }

    public static Matrix4x4 Standing(Vector3 foot, float heading, float size = 1) => Standing(foot, heading, new Vector3(size));

    public static Matrix4x4 Standing(Vector3 foot, float heading, Vector3 size) =>
        Matrix4x4.CreateScale(size) * Matrix4x4.CreateRotationY(heading) * Matrix4x4.CreateTranslation(foot);

    /// <summary>Stands a thing one unit long between two points, upright whatever the slope.</summary>
    public static Matrix4x4 Spanning(Vector3 from, Vector3 to)
    {
        var length = to - from;
        var across = Vector3.Normalize(new(length.Z, 0, -length.X));
        return Matrix4x4.Create(new(across, 0), Vector4.UnitY, new(length, 0), new(from, 1));
    }
}
