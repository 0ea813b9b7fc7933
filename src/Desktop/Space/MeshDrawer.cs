/*
 * Draws meshes by hardware instancing through raylib's Rlgl layer. Each frame Send uploads all
 * instances into one buffer, each Draw picks its stretch of that buffer by First and Count, and
 * EndFrame deletes it, so the calls must come in that order. The vertices of a mesh outlive the
 * frame: a cache calls Load at the first draw and Unload once the mesh has gone unused.
 */
using System.Numerics;
using Raylib_cs;
using Mesh = Musette.Engine.Mesh;

namespace Musette.Desktop.Space;

/// <summary>Keeps meshes on the graphics card, sends all instances of a frame at once, and draws them.</summary>
sealed unsafe class MeshDrawer : IDisposable
{
    const int Float = 0x1406, Byte = 0x1401;
    /// <summary>
    /// Slots 0 to 3 hold vertex data, 4 to 7 the rows of an instance's matrix, 8 to 10 its tints.
    /// The layout numbers in the mesh shaders must match.
    /// </summary>
    const uint PlaceAttribute = 4, TintAttribute = 8, Attributes = 11;

    readonly GpuCache<Mesh, (uint Layout, uint Buffer)> meshes = new(Load, Unload);
    uint instanceBuffer;

    /// <summary>A fresh buffer every frame: writing into one that the card still reads would wait for it.</summary>
    public void Send(ReadOnlySpan<Instance> instances)
    {
        fixed (Instance* data = instances)
            instanceBuffer = Rlgl.LoadVertexBuffer(data, instances.Length * sizeof(Instance), true);
    }

    public void Draw(MeshCall call)
    {
        Rlgl.EnableVertexArray(meshes[call.Mesh].Layout);
        Rlgl.EnableVertexBuffer(instanceBuffer);
        // Offsets in bytes: with First at 10, the shader's first instance is the eleventh in the
        // shared buffer.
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
        meshes.EndFrame();
    }

    public void Dispose() => meshes.Dispose();

    static (uint, uint) Load(Mesh mesh)
    {
        var layout = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(layout);
        uint buffer;
        fixed (Vertex* data = mesh.Vertices)
            buffer = Rlgl.LoadVertexBuffer(data, mesh.Vertices.Length * sizeof(Vertex), false);
        // The vertex array records the buffer bound at this moment, which is the one just loaded.
        Rlgl.SetVertexAttribute(0, 3, Float, false, sizeof(Vertex), 0);
        Rlgl.SetVertexAttribute(1, 3, Float, false, sizeof(Vertex), sizeof(Vector3));
        Rlgl.SetVertexAttribute(2, 4, Byte, true, sizeof(Vertex), 2 * sizeof(Vector3));
        Rlgl.SetVertexAttribute(3, 2, Float, false, sizeof(Vertex), 2 * sizeof(Vector3) + sizeof(Tint));
        for (var attribute = 0u; attribute < Attributes; attribute++)
        {
            Rlgl.EnableVertexAttribute(attribute);
            // A divisor of 1 advances the attribute once per instance, 0 once per vertex. Draw
            // sets the instance offsets later.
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
