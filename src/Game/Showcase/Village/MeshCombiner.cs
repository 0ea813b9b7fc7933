using System.Numerics;

namespace Musette.Game.Showcase;

/// <summary>Pieces that are shown one by one, or merged into a single mesh that looks the same.</summary>
public sealed class MeshCombiner(IReadOnlyList<Prop> pieces)
{
    Prop[]? merged;

    public IReadOnlyList<Prop> Shown => merged ?? pieces;

    public void Build()
    {
        Vertex[] vertices = [.. pieces.SelectMany(piece => piece.Mesh.Vertices.Select(vertex => Placed(vertex, piece.Instance)))];
        merged = [new(new(vertices), new(Matrix4x4.Identity))];
    }

    public void ResetMesh() => merged = null;

    static Vertex Placed(Vertex vertex, Instance instance) => vertex with
    {
        Position = Vector3.Transform(vertex.Position, instance.Place),
        Normal = Vector3.Normalize(Vector3.TransformNormal(vertex.Normal, instance.Place)),
        Tint = vertex.Tint.Slot switch
        {
            1 => Dyed(vertex.Tint, instance.First),
            2 => Dyed(vertex.Tint, instance.Second),
            3 => Dyed(vertex.Tint, instance.Third),
            _ => vertex.Tint,
        },
    };

    // A tint that stands for one of the instance's is a grey, which only shades it.
    static Tint Dyed(Tint grey, Tint dye) => dye.Shaded(grey.Red / 255f);
}
