using System.Numerics;
using Musette.Game.Scenery;

namespace Musette.Game.Showcase;

/// <summary>The three steps before a wall of boards, with the light and the camera. It all faces +Z.</summary>
sealed class PodiumStage(Typesetter type)
{
    const float StepWidth = 1.2f, StepDepth = 0.45f, Wall = -1.5f;

    static readonly float[] Heights = [0.56f, 0.42f, 0.3f];

    /// <summary>Faces want a weak sun from the front and much light from the sky.</summary>
    static readonly Daylight Light = new()
    {
        ToSun = Vector3.Normalize(new(-0.3f, 0.45f, 0.84f)),
        Sun = new(0.62f, 0.57f, 0.48f),
        FromSky = new(0.62f, 0.64f, 0.68f),
        FromGround = new(0.42f, 0.39f, 0.35f),
    };

    readonly Mesh[] meshes = [Backdrop(type), .. Enumerable.Range(1, Heights.Length).Select(place => Step(type, place))];

    /// <summary>The middle of a step's top. The second stands at the winner's right hand.</summary>
    public static Vector3 Top(int place) => new(place switch { 1 => 0, 2 => StepWidth, _ => -StepWidth }, Heights[place - 1], 0);

    public void Show(View3D view, float time)
    {
        view.Light = Light;
        view.Camera = new(new(0.9f * MathF.Sin(time / 5), 1.8f, 10.3f), new(0, 1.4f, 0), 21);
        view.Focus = Vector3.UnitY;
        view.FocusRadius = 4;
        foreach (var mesh in meshes)
            view.Add(mesh, new Instance(Matrix4x4.Identity));
    }

    static Mesh Step(Typesetter type, int place)
    {
        var top = Top(place);
        var half = new Vector3(StepWidth / 2, 0, StepDepth);
        var mesh = new MeshBuilder();
        mesh.Box(top with { Y = 0 } - half, top + half - Vector3.UnitY * 0.04f, (uint)Colours.Card);
        mesh.Box(top - half - new Vector3(0, 0.04f, 0.02f), top + half + new Vector3(0, 0, 0.02f), (uint)Colours.LineStrong);
        Signboards.Board(mesh, top with { Y = top.Y / 2 - 0.02f }, new(0.13f, 0.1f, StepDepth + 0.005f));
        var (ground, ink) = place == 1 ? (Colours.Yellow, Colours.Ink) : (Colours.Ink, Colours.Card);
        return mesh.Build(Signboards.Plate(type, N(place), 130, 100, ground, ink, fill: 0.95f));
    }

    static Mesh Backdrop(Typesetter type)
    {
        const float half = 14, high = 5;
        var mesh = new MeshBuilder();
        mesh.Box(new(-half, -0.2f, Wall), new(half, 0, 8), 0xA8323A);
        mesh.Box(new(-half, 0, Wall - 0.1f), new(half, high, Wall), (uint)Colours.Sky);
        Ridge(mesh, Wall + 0.01f, 1.1f, 1.1f, (uint)Colours.Ridge);
        Ridge(mesh, Wall + 0.02f, 0.8f, 0.45f, (uint)Colours.Hill);
        for (var x = -half; x < half; x += 1.4f)
            Signboards.Board(mesh, new(x + 0.7f, 0.24f, Wall), new(0.7f, 0.24f, 0.04f));
        Tint[] pennants = [(uint)Colours.Yellow, (uint)Colours.Card, (uint)Colours.Red, (uint)Colours.Green];
        static Vector3 Cord(int knot) => new(knot * 0.22f, 3.32f - 0.22f * MathF.Abs(MathF.Cos(knot * MathF.PI / 12)), Wall + 0.05f);
        for (var knot = -60; knot < 60; knot++)
            mesh.Triangle(Cord(knot), Cord(knot + 1), (Cord(knot) + Cord(knot + 1)) / 2 - Vector3.UnitY * 0.22f, pennants[knot & 3]);
        return mesh.Build(Signboards.Plate(type, GameTitle, 512, 176, Colours.Ink, Colours.BarText, fill: 0.55f), castsShadow: false);

        // A stage profile, painted on the wall.
        static void Ridge(MeshBuilder mesh, float z, float lowest, float rise, Tint tint)
        {
            Vector3 Peak(int x) => new(x * 0.7f, lowest + rise * Noise.Hash(x, (int)(lowest * 10)), z);
            for (var x = -20; x < 20; x++)
                mesh.Quad(Peak(x), Peak(x + 1), Peak(x + 1) with { Y = 0 }, Peak(x) with { Y = 0 }, tint);
        }
    }
}
