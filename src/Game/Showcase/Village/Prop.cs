namespace Musette.Game.Showcase;

/// <summary>A thing that stands somewhere in the village.</summary>
public readonly record struct Prop(Mesh Mesh, Instance Instance)
{
    /// <summary>For cars, tents and flags.</summary>
    internal static readonly Tint[] Paints = [0xB8323A, 0xE9B93A, 0x35699E, 0x3C7F5A, 0xDE7A36, 0x7A4A8A, 0x5FA8B5];

    public static void Show(View3D view, IEnumerable<Prop> props)
    {
        foreach (var prop in props)
            view.Add(prop.Mesh, prop.Instance);
    }
}
