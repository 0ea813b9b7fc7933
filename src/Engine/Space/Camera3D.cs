using System.Numerics;

namespace Musette.Engine;

/// <summary>Looks from the eye to the target and never rolls. X is right, Y up and Z ahead.</summary>
/// <param name="FieldOfView">From top to bottom, in degrees.</param>
public readonly record struct Camera3D(Vector3 Eye, Vector3 Target, float FieldOfView)
{
    const float Nearest = 0.4f;
    const float Farthest = 4000;

    public Vector3 Forward => Vector3.Normalize(Target - Eye);

    /// <summary>How many times larger than through a lens of 60 degrees things look.</summary>
    public float Magnification => MathF.Tan(MathF.PI / 6) / MathF.Tan(float.DegreesToRadians(FieldOfView) / 2);

    /// <summary>For points measured from the eye: far down a long road, world coordinates are too coarse to multiply.</summary>
    public Matrix4x4 Projection(float aspect) =>
        Matrix4x4.CreateLookToLeftHanded(Vector3.Zero, Forward, Vector3.UnitY)
        * Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(float.DegreesToRadians(FieldOfView), aspect, Nearest, Farthest);

    /// <summary>Where a point is seen, from (0, 0) at the top left to (1, 1); null behind the camera.</summary>
    public Vector2? OnScreen(Vector3 point, float aspect)
    {
        var seen = Vector4.Transform(point - Eye, Projection(aspect));
        return seen.W < Nearest ? null : new Vector2(0.5f + seen.X / seen.W / 2, 0.5f - seen.Y / seen.W / 2);
    }
}

/// <summary>The four sides of what a camera or the sun sees.</summary>
public readonly struct Frustum(Matrix4x4 projection)
{
    readonly Plane left = Side(projection, 0, 1), right = Side(projection, 0, -1);
    readonly Plane bottom = Side(projection, 1, 1), top = Side(projection, 1, -1);

    public bool Touches(Vector3 centre, float radius) =>
        Plane.DotCoordinate(left, centre) > -radius && Plane.DotCoordinate(right, centre) > -radius
        && Plane.DotCoordinate(bottom, centre) > -radius && Plane.DotCoordinate(top, centre) > -radius;

    static Plane Side(Matrix4x4 m, int axis, float sign) => Plane.Normalize(
        new(m.M14 + sign * m[0, axis], m.M24 + sign * m[1, axis], m.M34 + sign * m[2, axis], m.M44 + sign * m[3, axis]));
}
