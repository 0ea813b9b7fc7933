/*
 * Draws a draft's road and sends a rider along its confirmed part. Each Update moves the rider
 * first, then points the camera at him or, in edit mode, at the chosen section, and last shows
 * land and figure in the cleared view.
 */
using Musette.Game.Avatars;
using Musette.Game.Race;
using Musette.Game.Scenery;

namespace Musette.Game.Showcase;

/// <summary>A draft in 3D, with the rider who tries out what is confirmed of it.</summary>
public sealed class DraftView(CircuitDraft draft, Typesetter type)
{
    static readonly Shot Overhead =
        new(Ahead: -17, Right: 0, Height: 10, LookAhead: 9, LookHeight: 0, Tracking: 0, Patch: 45);

    readonly PlainLand land = new(draft.Road, type, draft.SettingOf);
    readonly CamController cam = new(draft.Road);
    readonly Cyclist figure = new(draft.Road, new(Kit.FromStored(1, "FFC21A", "12355B", 2, "12355B", "FFC21A")), 0xE0AB82, new(1));
    int tilesSeen;
    float time;

    public View3D View { get; } = new();

    public SuperTomelvarasMover tomelvaras { get; } = new();

    public void Update(float seconds)
    {
        time += seconds;
        Ride(seconds);
        View.Clear();
        // Aims 15 % into the chosen section: for Tramo 3 that is 2.15 tile lengths along the road.
        if (draft.Editar)
            cam.Follow(View, draft.Sections[draft.Tramo - 1], new((draft.Tramo - 0.85f) * Circuit.TileLength, 0), Overhead, seconds);
        else
            cam.Follow(View, tomelvaras, new(tomelvaras.Distance, 0), Overhead, seconds);
        land.Show(View, cam.Along, time);
        figure.Show(View, View.Frustum);
    }

    void Ride(float seconds)
    {
        var end = draft.currentKM * Circuit.TileLength;
        // Fewer sections than at the last update mean a step back. The rider would otherwise stand
        // beyond the road's end, as his mover only goes forward.
        if (draft.currentKM < tilesSeen)
        {
            tomelvaras.StepBack(end);
            cam.Cut();
        }
        tilesSeen = draft.currentKM;
        tomelvaras.Ride(end, seconds);
        figure.Ride(new(tomelvaras.Distance, 0), FigurePose.Riding, seconds);
    }
}
