/*
 * Builds the meshes of all roadside spectators once, when the type is first used, and keeps them
 * in a static table. Make turns a hair tint, two hand positions and an optional flag into one
 * kind: Body draws the detailed figure, once waiting and once cheering, and Outline the rough one
 * that replaces either from a distance. Both end in Flag, so a flag stays in place when the detail
 * changes.
 */
using System.Numerics;
using Musette.Game.Avatars;

namespace Musette.Game.Scenery;

/// <summary>A kind of spectator, facing +Z. The three tints are shirt, trousers and skin.</summary>
/// <param name="Jump">How high he jumps when the race comes by.</param>
sealed record SpectatorModel(Mesh Waiting, Mesh Cheering, Mesh Far, float Jump)
{
    /// <summary>Where the right hand is when it is in the air.</summary>
    public static readonly Vector3 Raised = new(0.36f, 1.95f, 0.14f);

    static readonly Vector3 Down = new(0.25f, 0.88f, 0.06f), Clapping = new(0.05f, 1.28f, 0.36f);
    static readonly Tint Dark = 0x4A3426, Fair = 0xC49A55, Cap = 0xFAF7EF, Yellow = 0xF2C230;

    /// <summary>
    /// Static fields are set in the order they are written, so this table must stay below the
    /// positions and tints and above All. All holds these six three times and two with flags, 2 in
    /// 20; another entry here changes that share.
    /// </summary>
    static readonly SpectatorModel[] Plain =
    [
        Make(Dark, Raised, Raised, jump: 0.16f), Make(Cap, Clapping, Clapping, jump: 0), Make(Fair, Down, Raised, jump: 0.05f),
        Make(Yellow, Raised, Raised, jump: 0.1f), Make(Dark, Clapping, Clapping, jump: 0.02f), Make(0x2C211B, Down, Raised, jump: 0),
    ];

    /// <summary>To draw from by chance: one in ten has brought a flag.</summary>
    public static readonly SpectatorModel[] All =
        [.. Plain, .. Plain, .. Plain, Make(Dark, Down, Raised, 0.06f, flag: Cap), Make(Cap, Raised, Raised, 0.06f, flag: Yellow)];

    static SpectatorModel Make(Tint hair, Vector3 left, Vector3 right, float jump, Tint? flag = null)
    {
        const float plainFrom = 15;
        var far = Outline(hair, flag);
        // The pole is drawn at Raised whatever the pose, so one with a flag keeps the right hand
        // up while waiting, and must be given Raised as his right.
        var waiting = Body(hair, Down, flag is null ? Down : right, flag);
        return new(waiting.Or(far, plainFrom), Body(hair, left, right, flag).Or(far, plainFrom), far, jump);
    }

    static Mesh Body(Tint hair, Vector3 leftHand, Vector3 rightHand, Tint? flag)
    {
        var mesh = new MeshBuilder();
        Vector3[] Girth(float height, float width, float depth) => MeshBuilder.Ring(new(0, height, 0), Vector3.UnitY, new(width, depth), 6);
        mesh.Band(Girth(0.82f, 0.2f, 0.14f), Girth(1.4f, 0.24f, 0.15f), Tint.First);
        mesh.Band(Girth(1.4f, 0.24f, 0.15f), Girth(1.5f, 0.05f, 0.05f), Tint.First);
        mesh.Ball(new(0, 1.61f, 0.01f), new(0.11f, 0.135f, 0.115f), Tint.Third, 6, 3);
        mesh.Ball(new(0, 1.645f, -0.02f), new(0.122f, 0.12f, 0.128f), hair, 6, 2, -0.1f);
        foreach (var side in Sketching.Sides)
        {
            var mirror = new Vector3(side, 1, 1);
            // Hand positions have a positive X for either hand; the mirror flips it on the
            // negative side.
            Vector3 shoulder = new Vector3(0.2f, 1.37f, 0) * mirror, hand = (side < 0 ? leftHand : rightHand) * mirror;
            // The elbow is midway, pushed a little outward. Only a hand between 1 and 1.5 high
            // lets it sag: for Clapping, (1.37 + 1.28) / 2 - 0.18 = 1.145.
            var elbow = (shoulder + hand) / 2 + new Vector3(0.07f, hand.Y is > 1 and < 1.5f ? -0.18f : 0, -0.03f) * mirror;
            mesh.Tube(new(side * 0.1f, -0.15f, 0), new(side * 0.09f, 0.86f, 0), 0.06f, 0.1f, Tint.Second, 4);
            mesh.Tube(shoulder, elbow, 0.065f, 0.05f, Tint.First, 4);
            mesh.Tube(elbow, hand, 0.045f, 0.04f, Tint.Third, 4);
        }
        Flag(mesh, flag);
        return mesh.Build();
    }

    static Mesh Outline(Tint hair, Tint? flag)
    {
        var mesh = new MeshBuilder();
        Vector3[] Girth(float height, float width) => MeshBuilder.Ring(new(0, height, 0), Vector3.UnitY, new(width, width * 0.75f), 4);
        mesh.Band(Girth(-0.15f, 0.16f), Girth(0.85f, 0.22f), Tint.Second);
        mesh.Band(Girth(0.85f, 0.25f), Girth(1.44f, 0.3f), Tint.First);
        mesh.Cap(Girth(1.44f, 0.3f), Tint.First);
        mesh.Band(Girth(1.44f, 0.09f), Girth(1.67f, 0.15f), Tint.Third);
        mesh.Cone(new(0, 1.67f, 0), new(0, 1.79f, 0), 0.15f, hair, 4);
        Flag(mesh, flag);
        return mesh.Build();
    }

    static void Flag(MeshBuilder mesh, Tint? stripe)
    {
        // Without a stripe nothing is added, not even the pole.
        if (stripe is not { } second)
            return;
        // The pole top is at 1.95 + 1.1 = 3.05, and two bands of 0.27 hang from it, down to 2.51
        // at the pole.
        Vector3 top = Raised + new Vector3(0.05f, 1.1f, 0), fly = new(0.55f, -0.08f, -0.55f), band = new(0, -0.27f, 0);
        mesh.Tube(Raised - Vector3.UnitY * 0.3f, top, 0.016f, 0.016f, 0x23242B, 3);
        mesh.Quad(top, top + fly, top + fly + band, top + band, Tint.First);
        mesh.Quad(top + band, top + fly + band, top + fly + 2 * band, top + 2 * band, second);
    }
}
