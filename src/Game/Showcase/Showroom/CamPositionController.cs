using System.Numerics;

namespace Musette.Game.Showcase;

/// <summary>Where the showroom's camera is bound, and its glide there: overview, one object, one part of it.</summary>
public sealed class CamPositionController
{
    const float GlideRate = 3, FieldOfView = 30;

    Vector3 position;
    Quaternion rotation;

    public CamPositionController() => ResetCameraMode();

    public enum whereTo
    {
        initG, carG, bikeG, manG, propG, aletaD, aletaT, capo, puertas, maletero, mallot, cullote, guantes, zapatos, casco, gorra, botella,
    }

    public enum whereFrom { main, objectGeneral, carLevel1, propLevel1 = 5, manLevel1 = 7 }

    public whereTo nextPos { get; set; }

    public whereFrom lastLevel => nextPos == whereTo.initG ? whereFrom.main : Anchor.Of(nextPos).Parent switch
    {
        whereTo.carG => whereFrom.carLevel1,
        whereTo.propG => whereFrom.propLevel1,
        whereTo.manG => whereFrom.manLevel1,
        _ => whereFrom.objectGeneral,
    };

    public Camera3D cam => new(position, position + Vector3.Transform(Vector3.UnitZ, rotation), FieldOfView);

    public void Back() => nextPos = Anchor.Of(nextPos).Parent ?? whereTo.initG;

    public void ResetCameraMode()
    {
        nextPos = whereTo.initG;
        (position, rotation) = Anchor.Of(nextPos).Pose;
    }

    public void Glide(float seconds)
    {
        var share = Math.Clamp(GlideRate * seconds, 0, 1);
        var target = Anchor.Of(nextPos).Pose;
        position = Vector3.Lerp(position, target.Position, share);
        rotation = Quaternion.Lerp(rotation, target.Rotation, share);
    }

    /// <summary>The nearest object under a point of the view, from (0, 0) at the top left to (1, 1).</summary>
    public whereTo? ObjectAt(Vector2 point, float aspect)
    {
        var right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, cam.Forward));
        var up = Vector3.Cross(cam.Forward, right);
        var spread = 2 * MathF.Tan(float.DegreesToRadians(FieldOfView) / 2);
        var ray = cam.Forward + spread * (right * (point.X - 0.5f) * aspect + up * (0.5f - point.Y));
        return Exhibit.All.Where(exhibit => exhibit.Hit(position, ray) is not null).MinBy(exhibit => exhibit.Hit(position, ray))?.Opens;
    }
}
