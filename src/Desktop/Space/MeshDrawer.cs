using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;
using Mesh = Musette.Engine.Mesh;

namespace Musette.Desktop.Space;

/// <summary>A mesh and the stretch of this frame's instances that one call draws.</summary>
readonly record struct DrawCall(Mesh Mesh, int First, int Count);

/// <summary>Sorts out what each pass can see, sends all instances of a frame to the card at once, and draws them.</summary>
sealed unsafe class MeshDrawer : IDisposable
{
    const int Float = 0x1406, Byte = 0x1401;
    const uint PlaceAttribute = 4, TintAttribute = 8, Attributes = 11;

    readonly GpuCache<Mesh, (uint Layout, uint Buffer)> meshes = new(Load, Unload);
    readonly List<Instance> instances = [];
    uint instanceBuffer;

    public void Gather(View3D view, Matrix4x4 projection, bool castersOnly, List<DrawCall> calls)
    {
        var frustum = new Frustum(projection);
        var eye = view.Camera.Eye;
        calls.Clear();
        foreach (var (mesh, batch) in view.Batches)
        {
            if (castersOnly && !mesh.CastsShadow)
                continue;
            var first = instances.Count;
            foreach (ref readonly var instance in CollectionsMarshal.AsSpan(batch))
                if (frustum.Touches(Vector3.Transform(mesh.Centre, instance.Place) - eye, mesh.Radius * Scale(instance.Place)))
                    instances.Add(instance);
            if (instances.Count > first)
                calls.Add(new(mesh, first, instances.Count - first));
        }
    }

    /// <summary>A fresh buffer every frame: writing into one that the card still reads would wait for it.</summary>
    public void Send()
    {
        fixed (Instance* data = CollectionsMarshal.AsSpan(instances))
            instanceBuffer = Rlgl.LoadVertexBuffer(data, instances.Count * sizeof(Instance), true);
    }

    public void Draw(DrawCall call)
    {
        Rlgl.EnableVertexArray(meshes[call.Mesh].Layout);
        Rlgl.EnableVertexBuffer(instanceBuffer);
        var start = call.First * sizeof(Instance);
        for (var row = 0; row < 4; row++)
            Rlgl.SetVertexAttribute(PlaceAttribute + (uint)row, 4, Float, false, sizeof(Instance), start + row * sizeof(Vector4));
        start += sizeof(Matrix4x4);
        for (var tint = 0; tint < 3; tint++)
            Rlgl.SetVertexAttribute(TintAttribute + (uint)tint, 4, Byte, true, sizeof(Instance), start + tint * sizeof(Tint));
        Rlgl.DrawVertexArrayInstanced(0, call.Mesh.Vertices.Length, call.Count);
    }

    public void EndFrame()
    {
        Rlgl.UnloadVertexBuffer(instanceBuffer);
        instances.Clear();
        meshes.EndFrame();
    }

    public void Dispose() => meshes.Dispose();

    static float Scale(in Matrix4x4 place) =>
        MathF.Sqrt(MathF.Max(place.X.LengthSquared(), MathF.Max(place.Y.LengthSquared(), place.Z.LengthSquared())));

    static (uint, uint) Load(Mesh mesh)
    {
        var layout = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(layout);
        uint buffer;
        fixed (Vertex* data = mesh.Vertices)
            buffer = Rlgl.LoadVertexBuffer(data, mesh.Vertices.Length * sizeof(Vertex), false);
        Rlgl.SetVertexAttribute(0, 3, Float, false, sizeof(Vertex), 0);
        Rlgl.SetVertexAttribute(1, 3, Float, false, sizeof(Vertex), sizeof(Vector3));
        Rlgl.SetVertexAttribute(2, 4, Byte, true, sizeof(Vertex), 2 * sizeof(Vector3));
        Rlgl.SetVertexAttribute(3, 2, Float, false, sizeof(Vertex), 2 * sizeof(Vector3) + sizeof(Tint));
        for (var attribute = 0u; attribute < Attributes; attribute++)
        {
            Rlgl.EnableVertexAttribute(attribute);
            Rlgl.SetVertexAttributeDivisor(attribute, attribute < PlaceAttribute ? 0 : 1);
        }
        return (layout, buffer);
    }

    static void Unload((uint Layout, uint Buffer) mesh)
    {
        Rlgl.UnloadVertexArray(mesh.Layout);
        Rlgl.UnloadVertexBuffer(mesh.Buffer);
    }
}
