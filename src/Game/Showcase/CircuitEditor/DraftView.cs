using Musette.Game.Avatars;
using Musette.Game.Race;
using Musette.Game.Scenery;

namespace Musette.Game.Showcase;

/// <summary>A draft in 3D, with the rider who tries out what is confirmed of it.</summary>
public sealed class DraftView(CircuitDraft draft, Typesetter type)
{
    const float Speed = 12;

    /// <summary>Share of the way to the road's end that he makes up in a second, when tiles are laid faster than he rides.</summary>
    const float CatchingUp = 0.7f;

    static readonly Shot Overhead =
        new(Ahead: -17, Right: 0, Height: 10, LookAhead: 9, LookHeight: 0, Tracking: 0, Patch: 45);

    readonly PlainLand land = new(draft.Road, type, draft.SettingOf);
    readonly CamController cam = new(draft.Road);
    readonly Cyclist tomelvaras = new(draft.Road, new(Kit.FromStored(1, "FFC21A", "12355B", 2, "12355B", "FFC21A")), 0xE0AB82, new(1));
    int tilesSeen;
    float time;

    public View3D View { get; } = new();

    /// <summary>How far along the road the rider is.</summary>
    public float Distance { get; private set; }

    public void Update(float seconds)
    {
        time += seconds;
        Ride(seconds);
        View.Clear();
        if (draft.Editar)
            cam.Follow(View, draft.Sections[draft.Tramo - 1], new((draft.Tramo - 0.85f) * Circuit.TileLength, 0), Overhead, seconds);
        else
            cam.Follow(View, tomelvaras, new(Distance, 0), Overhead, seconds);
        land.Show(View, cam.Along, time);
        tomelvaras.Show(View, new(View.Camera.Projection(View.Aspect)));
    }

    // He halts at the third waypoint from the end; a step back puts him on the last one.
    void Ride(float seconds)
    {
        var end = draft.currentKM * Circuit.TileLength;
        if (draft.currentKM < tilesSeen)
        {
            Distance = Math.Max(0, end - Circuit.WaypointSpacing);
            cam.Cut();
        }
        tilesSeen = draft.currentKM;
        var ahead = Math.Max(0, end - 3 * Circuit.WaypointSpacing - Distance);
        Distance += Math.Min(ahead, Math.Max(Speed, ahead * CatchingUp) * seconds);
        tomelvaras.Ride(new(Distance, 0), FigurePose.Riding, seconds);
    }
}
