using System.Numerics;
using Musette.Game.Race;

namespace Musette.Game.Showcase;

/// <summary>The viewer that follows one free rider and glides on to the next.</summary>
public sealed class CiclistSwitch(IReadOnlyList<MoveWaypoints> riders)
{
    const float GlideRate = 5, SnapWithinSquared = 0.05f;

    // Along and across the road, from the rider: measured on the ground, the glide would never catch one who moves.
    Vector2 away;

    public int contador { get; private set; }

    public MoveWaypoints Followed => riders[contador];

    /// <summary>A switch is under way.</summary>
    public bool mugi => away != Vector2.Zero;

    public RoadPlace Place => new(Followed.Distance + away.X, -Followed.offset - away.Y);

    public void Switch()
    {
        var left = Followed;
        contador = (contador + 1) % riders.Count;
        away += new Vector2(Followed.GapTo(left), left.offset - Followed.offset);
    }

    public void Glide(float seconds)
    {
        away *= MathF.Max(0, 1 - GlideRate * seconds);
        if (away.LengthSquared() < SnapWithinSquared)
            away = Vector2.Zero;
    }

    public void ChangeOffset(float lane) => Followed.nextOffset = lane;

    public void ChangeSpeed(float pace) => Followed.nextSpeed = pace;
}
