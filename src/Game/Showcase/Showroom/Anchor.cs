using System.Numerics;
using static Musette.Game.Showcase.CamPositionController;

namespace Musette.Game.Showcase;

/// <summary>One of the four objects: where it stands, and the box around it that takes clicks.</summary>
public sealed record Exhibit(whereTo Opens, Matrix4x4 Place, Vector3 Size)
{
    public static readonly Exhibit Car = new(whereTo.carG, At(2.1f, -1.2f, -0.9f), new(1.9f, 2.5f, 4.6f));
    public static readonly Exhibit Bike = new(whereTo.bikeG, At(-1.05f, 1.6f, -1.35f), new(0.6f, 1.1f, 1.8f));
    public static readonly Exhibit Man = new(whereTo.manG, At(-2.7f, 0.2f, 0.15f), new(0.8f, 1.9f, 0.6f));
    public static readonly Exhibit Props = new(whereTo.propG, At(-4.0f, 1.2f, 0.3f), new(1.2f, 1.25f, 0.5f));
    public static readonly Exhibit[] All = [Bike, Car, Props, Man];

    /// <summary>After how many of its lengths a ray enters the box, if it does.</summary>
    public float? Hit(Vector3 from, Vector3 ray)
    {
        Matrix4x4.Invert(Place, out var inside);
        from = Vector3.Transform(from, inside);
        ray = Vector3.TransformNormal(ray, inside);
        var low = new Vector3(-Size.X / 2, 0, -Size.Z / 2);
        Vector3 one = (low - from) / ray, other = (low + Size - from) / ray;
        Vector3 near = Vector3.Min(one, other), far = Vector3.Max(one, other);
        var enters = MathF.Max(0, MathF.Max(near.X, MathF.Max(near.Y, near.Z)));
        return enters <= MathF.Min(far.X, MathF.Min(far.Y, far.Z)) ? enters : null;
    }

    static Matrix4x4 At(float x, float z, float turn) => Matrix4x4.CreateRotationY(turn) * Matrix4x4.CreateTranslation(x, 0.08f, z);
}

/// <summary>A place for the camera, and the entry of the menu that leads there.</summary>
sealed record Anchor(whereTo Place, whereTo? Parent, string Title, (Vector3 Position, Quaternion Rotation) Pose)
{
    public static readonly Anchor[] All =
    [
        new(whereTo.initG, null, "txtShowroomOverview", Looking(Matrix4x4.Identity, new(-0.45f, 1.15f, 0), new(0, 2, 13.6f))),
        Whole(Exhibit.Car, "txtTeamCar", new(0, 1.2f, 0.2f), new(6.6f, 1.3f, 4.6f)),
        Whole(Exhibit.Bike, "txtBike", new(0, 0.52f, 0), new(3.1f, 0.45f, 0.6f)),
        Whole(Exhibit.Man, "txtMannequin", new(0, 0.98f, 0), new(-0.5f, 0.5f, 4.4f)),
        Whole(Exhibit.Props, "txtAccessories", new(0, 1.05f, 0), new(0, 0.5f, 1.9f)),
        Part(whereTo.capo, Exhibit.Car, "txtCarBonnet", new(0, 0.85f, 1.55f), new(0.7f, 1.9f, 2.7f)),
        Part(whereTo.aletaD, Exhibit.Car, "txtCarFrontWing", new(0.9f, 0.6f, 1.15f), new(2.9f, 0.4f, 0.8f)),
        Part(whereTo.puertas, Exhibit.Car, "txtCarDoors", new(0.9f, 0.8f, -0.1f), new(3.6f, 0.3f, 0)),
        Part(whereTo.aletaT, Exhibit.Car, "txtCarRearWing", new(0.9f, 0.72f, -1.7f), new(2.9f, 0.4f, -0.8f)),
        Part(whereTo.maletero, Exhibit.Car, "txtCarBoot", new(0, 0.85f, -2.3f), new(1.3f, 0.6f, -3.5f)),
        Part(whereTo.mallot, Exhibit.Man, "txtJersey", new(0, 1.33f, 0), new(0, 0.15f, 1.65f)),
        Part(whereTo.cullote, Exhibit.Man, "txtShorts", new(0, 0.83f, 0), new(0, 0.1f, 1.4f)),
        Part(whereTo.guantes, Exhibit.Man, "txtGloves", new(0, 0.9f, 0), new(0, 0.15f, 1.3f)),
        Part(whereTo.zapatos, Exhibit.Man, "txtShoes", new(0, 0.1f, 0.06f), new(0, 0.65f, 0.8f)),
        Part(whereTo.casco, Exhibit.Props, "txtHelmet", ShowProps.Helmet + new Vector3(0, 0.05f, 0), new(0.1f, 0.22f, 0.8f)),
        Part(whereTo.gorra, Exhibit.Props, "txtCap", ShowProps.Cap + new Vector3(0, 0.03f, 0), new(0.1f, 0.22f, 0.7f)),
        Part(whereTo.botella, Exhibit.Props, "txtBottle", ShowProps.Bottle + new Vector3(0, 0.12f, 0), new(-0.1f, 0.15f, 0.75f)),
    ];

    public static Anchor Of(whereTo place) => Array.Find(All, anchor => anchor.Place == place)!;

    static Anchor Whole(Exhibit exhibit, string title, Vector3 subject, Vector3 away) =>
        new(exhibit.Opens, whereTo.initG, title, Looking(exhibit.Place, subject, away));

    static Anchor Part(whereTo place, Exhibit exhibit, string title, Vector3 subject, Vector3 away) =>
        new(place, exhibit.Opens, title, Looking(exhibit.Place, subject, away));

    /// <summary>Steps to the left, so that the subject stands in the room beside the panel.</summary>
    static (Vector3, Quaternion) Looking(Matrix4x4 place, Vector3 subject, Vector3 away)
    {
        var ahead = Vector3.Normalize(Vector3.TransformNormal(-away, place));
        var rotation = Quaternion.CreateFromYawPitchRoll(MathF.Atan2(ahead.X, ahead.Z), -MathF.Asin(ahead.Y), 0);
        var aside = Vector3.Transform(new Vector3(-0.11f, 0.02f, 0), rotation) * away.Length();
        return (Vector3.Transform(subject + away, place) + aside, rotation);
    }
}
