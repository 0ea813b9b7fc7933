using System.Numerics;
using System.Runtime.InteropServices;

namespace Musette.Engine;

/// <summary>A mesh and the stretch of a frame's instances that one call draws.</summary>
public readonly record struct MeshCall(Mesh Mesh, int First, int Count);

/// <summary>One look at the view, by the camera or by the sun. Its projection is for points measured from the eye.</summary>
public sealed class Pass
{
    public Matrix4x4 Projection { get; internal set; }

    public List<MeshCall> Calls { get; } = [];
}

/// <summary>What the camera and the two shadow maps can see of a view, with the instances of all three in one block.</summary>
public sealed class DrawList
{
    /// <summary>Texels to a side of a shadow map.</summary>
    public const int ShadowSize = 2048;

    public const float FarShadowRadius = 130;

    const float ShadowDepth = 300;

    readonly List<Instance> instances = [];

    public Pass Seen { get; } = new();

    public Pass NearShadows { get; } = new();

    public Pass FarShadows { get; } = new();

    public ReadOnlySpan<Instance> Instances => CollectionsMarshal.AsSpan(instances);

    public static float ShadowTexel(float radius) => 2 * radius / ShadowSize;

    public void Gather(View3D view)
    {
        var farFocus = view.Focus + view.Camera.Forward with { Y = 0 } * FarShadowRadius * 0.6f;
        instances.Clear();
        Fill(Seen, view, view.Camera.Projection(view.Aspect));
        Fill(NearShadows, view, FromTheSun(view, view.Focus, view.FocusRadius));
        Fill(FarShadows, view, FromTheSun(view, farFocus, FarShadowRadius));
    }

    static Matrix4x4 FromTheSun(View3D view, Vector3 centre, float radius)
    {
        var turn = Matrix4x4.CreateLookToLeftHanded(Vector3.Zero, -view.Light.ToSun, Vector3.UnitY);

        // The patch moves in whole texels, or the edges of standing shadows would crawl.
        float Remainder(int axis) => (float)Math.IEEERemainder(
            (double)centre.X * turn[0, axis] + (double)centre.Y * turn[1, axis] + (double)centre.Z * turn[2, axis], ShadowTexel(radius));

        var shift = Vector3.Transform(view.Camera.Eye - centre, turn) + new Vector3(Remainder(0), Remainder(1), 0);
        return turn * Matrix4x4.CreateTranslation(shift) * Matrix4x4.CreateScale(1 / radius, 1 / radius, 1 / ShadowDepth);
    }

    static float Scale(in Matrix4x4 place) =>
        MathF.Sqrt(MathF.Max(place.X.LengthSquared(), MathF.Max(place.Y.LengthSquared(), place.Z.LengthSquared())));

    void Fill(Pass pass, View3D view, Matrix4x4 projection)
    {
        var frustum = new Frustum(projection);
        var eye = view.Camera.Eye;
        pass.Projection = projection;
        pass.Calls.Clear();
        foreach (var (mesh, batch) in view.Batches)
        {
            if (pass != Seen && !mesh.CastsShadow)
                continue;
            var first = instances.Count;
            foreach (ref readonly var instance in CollectionsMarshal.AsSpan(batch))
                if (frustum.Touches(Vector3.Transform(mesh.Centre, instance.Place) - eye, mesh.Radius * Scale(instance.Place)))
                    instances.Add(instance);
            if (instances.Count > first)
                pass.Calls.Add(new(mesh, first, instances.Count - first));
        }
    }
}
