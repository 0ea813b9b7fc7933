using System.Numerics;
using static Musette.Game.Showcase.CamPositionController;

namespace Musette.Game.Showcase;

/// <summary>The round hall in the club's colours, with all that stands still in it.</summary>
sealed class Hall(Livery livery)
{
    const float Radius = 16;

    static readonly Daylight Light = new()
    {
        ToSun = Vector3.Normalize(new(0.4f, 0.7f, 0.6f)),
        Sun = new(0.68f, 0.64f, 0.56f),
        FromSky = new(0.56f, 0.58f, 0.63f),
        FromGround = new(0.38f, 0.36f, 0.33f),
    };

    readonly Mesh room = livery.Make(mesh => Room(mesh, livery), castsShadow: false);
    readonly Mesh car = ShowCar.Build(livery), bike = ShowBike.Build(livery), props = ShowProps.Build(livery);

    public void Show(View3D view)
    {
        view.Light = Light;
        view.Focus = Vector3.UnitY;
        view.FocusRadius = 5.5f;
        view.Add(room, new Instance(Matrix4x4.Identity));
        view.Add(car, new Instance(Exhibit.Car.Place));
        view.Add(props, new Instance(Exhibit.Props.Place));
        view.Add(bike, new Instance(Exhibit.Bike.Place));
        for (var spare = -1; spare <= 1; spare += 2)
            view.Add(bike, new Instance(Matrix4x4.CreateTranslation(spare * 0.36f, ShowCar.Rack, -0.85f) * Exhibit.Car.Place));
    }

    static void Room(MeshBuilder mesh, Livery livery)
    {
        static Vector3[] Circle(float y, float radius) => MeshBuilder.Ring(new(0, y, 0), Vector3.UnitY, new(radius), 72);
        for (var ring = 0; ring < Radius; ring += 2)
            mesh.Band(Circle(0, ring), Circle(0, ring + 2), 0xC9C2B2);
        (float Y, Tint Tint)[] courses =
            [(0, (uint)Colours.Ink), (0.2f, livery.Paint), (0.6f, livery.Trim), (0.75f, 0xE9E3D3), (9, default)];
        foreach (var (low, high) in courses.Zip(courses.Skip(1)))
            mesh.Band(Circle(low.Y, Radius), Circle(high.Y, Radius), low.Tint);
        Livery.Stick(mesh, whereTo.initG, (x, up) => new(-2.4f - x * 3, 3.1f + up, 1.2f - Radius));

        foreach (var (exhibit, radius) in new[] { (Exhibit.Car, 2.65f), (Exhibit.Bike, 1), (Exhibit.Man, 0.55f), (Exhibit.Props, 0.75f) })
        {
            mesh.Place = exhibit.Place;
            mesh.Band(Circle(-exhibit.Place.Translation.Y, radius), Circle(0, radius), (uint)Colours.Ink);
            mesh.Band(Circle(0, radius), Circle(0, radius - 0.04f), livery.Paint);
            mesh.Band(Circle(0, radius - 0.04f), Circle(0, 0), 0xE4DFD2);
        }
    }
}
