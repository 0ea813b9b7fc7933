using System.Numerics;
using Musette.Game.Race;

namespace Musette.Game.Scenery;

/// <summary>The number on a rider's back. It is painted when somebody first comes near enough to read it.</summary>
public sealed class RaceNumber(int number, Typesetter type)
{
    public const float Legible = 16;

    /// <summary>Placed as <see cref="Outfit.Torso"/> is.</summary>
    public Mesh Mesh => field ??= Pin();

    /// <summary>Clubs have a ten each, as on any start list: 1 to 8, 11 to 18 and so on.</summary>
    public static Dictionary<RaceRiderItem, int> StartList(IEnumerable<RaceRiderItem> riders) => riders
        .OrderBy(rider => rider.RiderCode).GroupBy(rider => rider.TeamCode).OrderBy(club => club.Key)
        .SelectMany((club, ten) => club.Select((rider, place) => (rider, 10 * ten + place + 1)))
        .ToDictionary();

    Mesh Pin()
    {
        var mesh = new MeshBuilder();
        var corners = Outfit.NumberCorners(proud: 0.004f);
        mesh.Quad(corners[0], corners[1], corners[2], corners[3], Tint.Glowing, Vector2.Zero, Vector2.One);
        return mesh.Build(Signboards.Plate(type, N(number), 72, 56, Colours.Card, Colours.Ink, fill: 0.95f), castsShadow: false);
    }
}
