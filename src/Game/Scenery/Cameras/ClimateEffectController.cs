using System.Numerics;

namespace Musette.Game.Scenery;

/// <summary>The light of the climate and, on the highest passes, a colder one with a flurry of snow around the camera.</summary>
static class ClimateEffectController
{
    const int Flakes = 500;
    const float Box = 26, FromAltitude = 2150, FullAltitude = 2500;

    static readonly Mesh Flake = MeshBuilder.Make(mesh => mesh.Ball(Vector3.Zero, new(0.028f), Tint.White, 4, 2), castsShadow: false);
    static readonly Vector3 Wind = new(0.7f, -1.3f, 0.2f);

    public static void Show(View3D view, Climate climate, float altitude, float time)
    {
        var cold = Noise.Ramp(FromAltitude, FullAltitude, altitude - climate.Warmth);
        var fair = climate.Light;
        view.Light = cold == 0 ? fair : fair with
        {
            Sun = Vector3.Lerp(fair.Sun, new(0.95f, 0.95f, 0.95f), cold),
            FromSky = Vector3.Lerp(fair.FromSky, new(0.46f, 0.52f, 0.64f), cold),
            Haze = fair.Haze.Mixed(0xDFE5EA, cold),
            Horizon = fair.Horizon.Mixed(0xE8ECEE, cold),
            Zenith = fair.Zenith.Mixed(0x9DB4C8, cold),
        };

        // The flakes fall through the world; one that leaves the box around the camera comes back in on the other side.
        var corner = view.Camera.Eye + view.Camera.Forward * (Box / 2 + 1) - new Vector3(Box / 2);
        for (var flake = 0; flake < Flakes * cold; flake++)
        {
            var fallen = new Vector3(Noise.Hash(flake, 0), Noise.Hash(flake, 1), Noise.Hash(flake, 2)) * Box + Wind * time - corner;
            var wraps = Vector3.Round(fallen / Box, MidpointRounding.ToNegativeInfinity);
            view.Add(Flake, new Instance(Matrix4x4.CreateTranslation(corner + fallen - wraps * Box)));
        }
    }
}
