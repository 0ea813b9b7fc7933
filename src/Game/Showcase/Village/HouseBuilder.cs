using System.Numerics;
using Musette.Game.Scenery;

namespace Musette.Game.Showcase;

/// <summary>Puts houses of random height together from mirrored quarters. Ground floor, upper floors and roof each draw a colour.</summary>
/// <param name="maxFloors">Of the upper floors; never reached, unless it is <paramref name="minFloors"/> too.</param>
public sealed class HouseBuilder(int minFloors, int maxFloors, Dice dice)
{
    static readonly Vector3[] Mirrors = [new(1, 1, 1), new(-1, 1, 1), new(1, 1, -1), new(-1, 1, -1)];

    public List<Prop> BuildHouse(Matrix4x4 root)
    {
        Instance Paint() => Climate.Temperate.PaintHouse(root, Surroundings.Town, dice);
        Matrix4x4 At(int floor) => Matrix4x4.CreateTranslation(0, floor * Buildings.QuarterHeight, 0) * root;
        IEnumerable<Prop> Storey(Mesh quarter, int floor, Instance paint) =>
            Mirrors.Select(mirror => new Prop(quarter, paint with { Place = Matrix4x4.CreateScale(mirror) * At(floor) }));

        var ground = Paint();
        var floors = dice.Between(minFloors, Math.Max(minFloors, maxFloors - 1));
        var upper = Paint() with { Third = ground.Third };
        return
        [
            .. Storey(Buildings.GroundQuarter, 0, ground),
            .. Enumerable.Range(1, floors).SelectMany(floor => Storey(Buildings.FloorQuarter, floor, upper)),
            new(Buildings.RoofOverQuarters, Paint() with { Place = At(floors + 1) }),
        ];
    }
}
