/*
 * Runs an endless ride of six cyclists over a small made-up circuit, as a backdrop. The
 * constructor builds circuit, landscape, camera and riders, hands its view to App, poses the first
 * frame with Update(0) and only then asks for an update every frame. Update derives every place
 * from the one running time, and refills the view from empty. The audience is held back until
 * Activar runs.
 */
using Musette.Game.Avatars;
using Musette.Game.Look;
using Musette.Game.Race;

namespace Musette.Game.Scenery;

/// <summary>The scenery behind the first screen: a few riders on their way up through the vineyards, over and over.</summary>
public sealed class INTROWP : SceneObject
{
    const float AudienceDelay = 0.5f, Speed = 5.5f, From = 215, To = 1100;
    const int Points = 40, Top = 8, Road = 11;

    /// <summary>
    /// Places are relative to the moving point in Update: distance ahead of it, and offset to the
    /// left of the road's middle.
    /// </summary>
    static readonly (Kit Kit, Jersey? Jersey, RoadPlace Place)[] Riders =
    [
        (Kit.FromStored(1, "12355B", "FFC21A", 2, "12355B", "FFC21A"), null, new(0, -0.9f)),
        (Kit.FromStored(3, "C9242E", "FFFFFF", 0, "23242B", "C9242E"), null, new(1.2f, 0.7f)),
        (Kit.FromStored(0, "FFCE1F", "FFCE1F", 0, "23242B", "23242B"), Jersey.Leader, new(2.6f, -1.4f)),
        (Kit.FromStored(7, "1E8A7A", "F2EBD8", 1, "1E8A7A", "F2EBD8"), null, new(3.7f, 0.2f)),
        (Kit.FromStored(5, "F1F1EE", "3A6FB0", 2, "26324A", "3A6FB0"), null, new(5.6f, -0.9f)),
        (Kit.FromStored(0, "FFFFFF", "C9242E", 0, "23242B", "23242B"), Jersey.Mountain, new(7.8f, 0.1f)),
    ];

    static readonly Tint[] Skins = [0xF0C4A0, 0x8A5A3C, 0xE0AB82, 0xC98F64];

    readonly View3D view = new();
    readonly Landscape landscape;
    readonly CamController camera;
    readonly Cyclist[] cyclists;
    float time;

    public INTROWP()
    {
        var dice = new Dice(Road);
        var circuit = new Circuit([.. Enumerable.Range(0, Points).Select(Point)], dice);
        landscape = new(circuit, App.Typesetter) { HasAudience = false };
        camera = new(circuit);
        cyclists = [.. Riders.Select((rider, index) =>
            new Cyclist(circuit, new(rider.Kit, rider.Jersey), Skins[index % Skins.Length], dice)
            {
                Number = new(11 + 21 * index, App.Typesetter),
            })];
        App.View = view;
        Update(0);
        EveryFrame(Update);
        After(AudienceDelay, Activar);
    }

    /// <summary>Puts spectators by the road.</summary>
    public void Activar() => landscape.HasAudience = true;

    protected override void OnDestroy()
    {
        // Another screen may have set its own view by now, and that one must stay.
        if (App.View == view)
            App.View = null;
    }

    void Update(float seconds)
    {
        time += seconds;
        // The remainder is taken before From is added, so the ride starts over after 885 units,
        // about 161 seconds. At 200 seconds, 1100 leaves 215, and along is 430.
        var along = From + time * Speed % (To - From);
        view.Clear();

        // The camera looks past the riders, which leaves the right of the picture to the screen's own cards.
        camera.Follow(view, this, new(along, Offset: -6), Shot.CamAnim2(time), seconds);
        landscape.Show(view, along, time);
        var frustum = view.Frustum;
        foreach (var (index, cyclist) in cyclists.Index())
        {
            var place = Riders[index].Place;
            // Riders are 2 radians apart in phase, so they drift by up to 0.2 out of step with one
            // another.
            var sway = MathF.Sin(time / 2 + index * 2) * 0.2f;
            cyclist.Ride(new(along + place.Distance + sway, place.Offset + sway), FigurePose.Riding, seconds);
            cyclist.Show(view, frustum);
        }
    }

    /// <summary>
    /// Heights climb by 24 a point from 500 to 692 at Top, then fall by 6 a point to 506 at the
    /// last.
    /// </summary>
    static RaceItem Point(int index) => new()
    {
        Km = index * 0.5f,
        Height = 500 + 24 * Math.Min(index, Top) - 6 * Math.Max(0, index - Top),
        Type = index == Top ? PointTypes.Climb2 : PointTypes.Plain,
        Name = GameTitle,
        Environment = (int)(index is 13 or 14 ? Surroundings.Town : index < 13 ? Surroundings.Vineyards : Surroundings.Farmland),
    };
}
