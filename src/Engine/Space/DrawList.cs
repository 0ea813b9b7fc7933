using System.Numerics;
using System.Runtime.InteropServices;

namespace Musette.Engine;

/// <summary>A mesh and the stretch of a frame's instances that one call draws.</summary>
public readonly record struct MeshCall(Mesh Mesh, int First, int Count, bool TakesShadows = false);

/// <summary>One look at the view, by the camera or by the sun. Its projection is for points measured from the eye.</summary>
public sealed class Pass
{
    public Matrix4x4 Projection { get; internal set; }

    public List<MeshCall> Calls { get; } = [];
}

/// <summary>What the camera and the two shadow maps can see of a view, with the instances of all three in one block.</summary>
public sealed class DrawList
{
    public const float FarShadowRadius = 130;

    const float ShadowDepth = 300;

    // At a range of 1 a thing is left out from so many times its radius away, but never this near: it may be part of something larger.
    const float SeenForRadii = 90, AlwaysSeen = 42;

    readonly List<Instance> instances = [];

    // What the camera sees of one mesh: itself or its stand-in, within reach of shadows or not.
    readonly List<Instance>[] kinds = [[], [], [], []];

    public Pass Seen { get; } = new();

    public Pass NearShadows { get; } = new();

    public Pass FarShadows { get; } = new();

    public ReadOnlySpan<Instance> Instances => CollectionsMarshal.AsSpan(instances);

    public void Gather(View3D view)
    {
        var farFocus = view.Focus + view.Camera.Forward with { Y = 0 } * FarShadowRadius * 0.6f;
        instances.Clear();
        FillShadows(NearShadows, view, FromTheSun(view, view.Focus, view.FocusRadius), view.Detail.Shadows > 0);
        FillShadows(FarShadows, view, FromTheSun(view, farFocus, FarShadowRadius), view.Detail.Shadows > 1);
        FillSeen(view);
    }

    static Matrix4x4 FromTheSun(View3D view, Vector3 centre, float radius)
    {
        var turn = Matrix4x4.CreateLookToLeftHanded(Vector3.Zero, -view.Light.ToSun, Vector3.UnitY);

        // The patch moves in whole texels, or the edges of standing shadows would crawl.
        var texel = 2 * radius / view.Detail.ShadowSize;
        float Remainder(int axis) => (float)Math.IEEERemainder(
            (double)centre.X * turn[0, axis] + (double)centre.Y * turn[1, axis] + (double)centre.Z * turn[2, axis], texel);

        var shift = Vector3.Transform(view.Camera.Eye - centre, turn) + new Vector3(Remainder(0), Remainder(1), 0);
        return turn * Matrix4x4.CreateTranslation(shift) * Matrix4x4.CreateScale(1 / radius, 1 / radius, 1 / ShadowDepth);
    }

    static float Scale(in Matrix4x4 place) =>
        MathF.Sqrt(MathF.Max(place.X.LengthSquared(), MathF.Max(place.Y.LengthSquared(), place.Z.LengthSquared())));

    /// <summary>What hides most comes first, since a hidden pixel is not painted: near before far, things before the ground.</summary>
    static int Turn(MeshCall call) =>
        call.Mesh.IsBackdrop ? 8 : (call.Mesh.CastsShadow ? 0 : 4) + (call.TakesShadows ? 0 : 2) + (call.Mesh.Picture is null ? 1 : 0);

    void FillShadows(Pass pass, View3D view, Matrix4x4 projection, bool isDrawn)
    {
        var frustum = new Frustum(projection);
        var eye = view.Camera.Eye;
        pass.Projection = projection;
        pass.Calls.Clear();
        foreach (var (mesh, batch) in view.Batches)
        {
            if (!isDrawn || !mesh.CastsShadow)
                continue;
            var first = instances.Count;
            foreach (ref readonly var instance in CollectionsMarshal.AsSpan(batch))
                if (frustum.Touches(Vector3.Transform(mesh.Centre, instance.Place) - eye, mesh.Radius * Scale(instance.Place)))
                    instances.Add(instance);
            if (instances.Count > first)
                pass.Calls.Add(new(float.IsFinite(view.Detail.Range) ? mesh.StandIn?.Mesh ?? mesh : mesh, first, instances.Count - first));
        }
    }

    void FillSeen(View3D view)
    {
        const int shadowed = 1, standingIn = 2;
        Seen.Projection = view.Camera.Projection(view.Aspect);
        Seen.Calls.Clear();
        Frustum frustum = new(Seen.Projection), near = new(NearShadows.Projection), far = new(FarShadows.Projection);
        var (eye, shadows) = (view.Camera.Eye, view.Detail.Shadows);
        var range = view.Detail.Range * view.Camera.Magnification;
        foreach (var (mesh, batch) in view.Batches)
        {
            var plainFrom = mesh.StandIn?.From * range ?? float.PositiveInfinity;
            var reach = mesh.StaysInSight ? float.PositiveInfinity : range;
            foreach (ref readonly var instance in CollectionsMarshal.AsSpan(batch))
            {
                var centre = Vector3.Transform(mesh.Centre, instance.Place) - eye;
                var radius = mesh.Radius * Scale(instance.Place);
                var distance = centre.Length();
                if (!frustum.Touches(centre, radius) || distance > reach * MathF.Max(AlwaysSeen, SeenForRadii * radius))
                    continue;
                var takesShadows = (shadows > 0 && near.Touches(centre, radius)) || (shadows > 1 && far.Touches(centre, radius));
                kinds[(takesShadows && !mesh.IsBackdrop ? shadowed : 0) + (distance > plainFrom ? standingIn : 0)].Add(instance);
            }
            for (var kind = 0; kind < kinds.Length; kind++)
            {
                if (kinds[kind].Count == 0)
                    continue;
                var drawn = kind < standingIn ? mesh : mesh.StandIn!.Value.Mesh;
                Seen.Calls.Add(new(drawn, instances.Count, kinds[kind].Count, TakesShadows: kind % standingIn == shadowed));
                instances.AddRange(kinds[kind]);
                kinds[kind].Clear();
            }
        }
        Seen.Calls.Sort((one, other) => (Turn(one), one.First).CompareTo((Turn(other), other.First)));
    }
}
