using System.Numerics;
using System.Runtime.InteropServices;

namespace Musette.Engine;

/// <summary>A colour of the 3D view in sRGB. In a mesh it may stand for one of the three colours that each instance brings.</summary>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct Tint(byte Red, byte Green, byte Blue, byte Slot = 0)
{
    public static readonly Tint White = new(255, 255, 255);
    public static readonly Tint First = White with { Slot = 1 };
    public static readonly Tint Second = White with { Slot = 2 };
    public static readonly Tint Third = White with { Slot = 3 };

    /// <summary>White that takes no shade: for signs that must be read from any side.</summary>
    public static readonly Tint Glowing = White with { Slot = 4 };

    public static implicit operator Tint(uint rgb) => new((byte)(rgb >> 16), (byte)(rgb >> 8), (byte)rgb);

    /// <summary>The colour as light, which is what adds up and multiplies.</summary>
    public Vector3 Linear => new(MathF.Pow(Red / 255f, 2.2f), MathF.Pow(Green / 255f, 2.2f), MathF.Pow(Blue / 255f, 2.2f));

    public Tint Shaded(float factor) => new(Channel(Red * factor), Channel(Green * factor), Channel(Blue * factor), Slot);

    public Tint Mixed(Tint other, float share) => new(
        Channel(float.Lerp(Red, other.Red, share)),
        Channel(float.Lerp(Green, other.Green, share)),
        Channel(float.Lerp(Blue, other.Blue, share)),
        Slot);

    static byte Channel(float value) => (byte)Math.Clamp(value + 0.5f, 0, 255);
}

[StructLayout(LayoutKind.Sequential)]
public readonly record struct Vertex(Vector3 Position, Vector3 Normal, Tint Tint, Vector2 OnPicture);

/// <summary>Triangles, three vertices each, seen from both sides. A mesh never changes once it is made.</summary>
public sealed class Mesh
{
    public Mesh(Vertex[] vertices, Picture3D? picture = null)
    {
        Vertices = vertices;
        Picture = picture;
        if (vertices.Length == 0)
            return;
        Vector3 lowest = vertices[0].Position, highest = lowest;
        foreach (ref readonly var vertex in vertices.AsSpan())
            (lowest, highest) = (Vector3.Min(lowest, vertex.Position), Vector3.Max(highest, vertex.Position));
        Centre = (lowest + highest) / 2;
        Radius = Vector3.Distance(lowest, highest) / 2;
    }

    public Vertex[] Vertices { get; }

    public Picture3D? Picture { get; }

    public Vector3 Centre { get; }

    public float Radius { get; }

    /// <summary>Off for the ground, which only takes shadows.</summary>
    public bool CastsShadow { get; init; } = true;

    /// <summary>The mountains on the horizon stay where they are when all else sinks behind it.</summary>
    public bool IsBackdrop { get; init; }

    /// <summary>Drawn from any distance, also on slow machines: for what the eye follows.</summary>
    public bool StaysInSight { get; init; }

    /// <summary>A plainer mesh that slow machines draw in its place, from a distance on and for its shadow.</summary>
    public (Mesh Mesh, float From)? StandIn { get; private init; }

    public Mesh Or(Mesh standIn, float from) => new(Vertices, Picture)
    {
        CastsShadow = CastsShadow, IsBackdrop = IsBackdrop, StaysInSight = StaysInSight, StandIn = (standIn, from),
    };
}

/// <summary>One copy of a mesh: where it stands, and its own colours.</summary>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct Instance(Matrix4x4 Place, Tint First = default, Tint Second = default, Tint Third = default);
