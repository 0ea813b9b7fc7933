using System.Numerics;

namespace Musette.Game.Scenery;

/// <summary>What a part of the world makes of the surroundings: its trees, crops, houses, ground and light.</summary>
public sealed partial class Climate
{
    readonly Countryside[] countrysides;

    /// <param name="adapt">Makes this climate's countryside of the temperate one.</param>
    Climate(Func<Surroundings, Countryside, Countryside> adapt) =>
        countrysides = [.. Enum.GetValues<Surroundings>().Select(kind => adapt(kind, Countryside.Of(kind)))];

    public Daylight Light { get; private init; } = new();

    /// <summary>So many metres higher than in the Alps the trees end and the snow begins.</summary>
    public float Warmth { get; private init; }

    internal Architecture Houses { get; private init; } = Buildings.Gabled;

    internal Tree StreetTree { get; private init; } = Tree.Round;

    internal Tree SeafrontTree { get; private init; } = Tree.Round;

    /// <summary>Of the nearer and the farther mountains on the horizon.</summary>
    internal (Tint Near, Tint Far) Ranges { get; private init; } = (0x62886C, 0x6F88A6);

    internal Tint Rock { get; private init; } = 0xA29D90;

    /// <summary>Cattle, hay, fences and flowers by the road.</summary>
    internal bool HasMeadows { get; private init; } = true;

    Tint[] Walls { get; init; } = [0xF1E4C8, 0xF5ECD8, 0xE9D7B2, 0xEFD9BC];

    /// <summary>In towns, beside the usual ones.</summary>
    Tint[] PaintedWalls { get; init; } = [0xEBC98E, 0xE2AE94, 0xCBD6CC, 0xD9C4A4, 0xF2D9A0];

    Tint[] Roofs { get; init; } = [0xC4693F, 0xB95F3A, 0xCF7B4C];

    Tint[] UplandRoofs { get; init; } = [0x6B7079, 0x7B6A5C];

    Tint[] Shutters { get; init; } = [0x4F7F6B, 0x5B84A8, 0x9B4A3A, 0x7C6248, 0x8FA9A5];

    internal Countryside this[Surroundings kind] => countrysides[(int)kind];

    internal Instance PaintHouse(Matrix4x4 place, Surroundings around, Dice dice) => new(
        place,
        dice.Pick(around == Surroundings.Town && dice.Chance(0.55f) ? PaintedWalls : Walls),
        dice.Pick(around is Surroundings.Mountain or Surroundings.Forest ? UplandRoofs : Roofs),
        dice.Pick(Shutters));
}
