using System.Numerics;
using Musette.Game.Scenery;

namespace Musette.Game.Showcase;

/// <summary>All that stands still: road and land, props, built houses and spectators.</summary>
public sealed class Village
{
    const float Field = 40;

    static readonly Mesh Patch = MeshBuilder.Make(
        mesh => mesh.Quad(new(0, 0, 0), new(Field, 0, 0), new(Field, 0, Field), new(0, 0, Field), Tint.First), castsShadow: false);

    readonly Dice dice;
    readonly PlainLand land;
    readonly Prop church;
    List<Prop> outskirts;
    Crowd rows = new();

    public Village(Typesetter type, Dice dice)
    {
        this.dice = dice;
        land = new(Plan.Road, type, Plan.SettingOf) { HasWoods = false };
        Props = new(Plan, type, dice);
        Houses = new([.. Plan.Plots.SelectMany(new HouseBuilder(minFloors: 1, maxFloors: 4, dice).BuildHouse)]);
        church = new(Buildings.Gabled.Landmark,
            PlainLand.Climate.PaintHouse(Piece.Standing(Plan.Middle, 0, 1.5f), Surroundings.Farmland, dice));
        FlagMen = [.. Plan.Rows.Select(row => new FlagMan(Matrix4x4.CreateTranslation(-1.5f, 0, 0) * row, dice))];
        outskirts = [.. Outskirts()];
        ReloadRows();
        ShowFlags(true);
    }

    public VillagePlan Plan { get; } = new();

    public ElementosAleatorios Props { get; }

    public MeshCombiner Houses { get; }

    public IReadOnlyList<FlagMan> FlagMen { get; }

    /// <summary>The fields and the trees change with it.</summary>
    public void ChooseGround(Surroundings ground)
    {
        Plan.Ground = ground;
        outskirts = [.. Outskirts()];
        Props.Reload(PropKind.Arboles);
    }

    public void ReloadRows()
    {
        rows = new();
        foreach (var row in Plan.Rows)
            foreach (var slot in AudienceGroupGenerator.GenerateGroup(density: dice.Between(0, 6), big: dice.Chance(0.5f), dice))
                rows.Add(Vector3.Transform(new(slot, 0, 0), row), MathF.Atan2(row.M31, row.M33), dice);
    }

    public void ShowFlags(bool shown)
    {
        foreach (var man in FlagMen)
            if (shown)
                man.GenerateFlag();
            else
                man.RemoveFlag();
    }

    public void Show(View3D view, float time)
    {
        land.Show(view, along: 0, time);
        Props.Show(view);
        Prop.Show(view, outskirts.Concat(Houses.Shown).Append(church));
        rows.Show(view, time);
        foreach (var man in FlagMen)
            man.Show(view);
    }

    IEnumerable<Prop> Outskirts()
    {
        const int fields = 9, hills = 22;
        var country = Countryside.Of(Plan.Ground);
        for (var x = -fields * Field; x < fields * Field; x += Field)
            for (var z = -fields * Field; z < fields * Field; z += Field)
            {
                if (new Vector2((x + Field / 2) / 125, (z + Field / 2) / 175).Length() < 1)
                    continue;
                var corner = Plan.Middle + new Vector3(x, PlainLand.GroundHeight - 0.04f, z);
                yield return new(Patch, new(Matrix4x4.CreateTranslation(corner), dice.Pick(country.Fields)));
                for (var count = dice.Chance(country.Woods) ? 9 : 0; count > 0; count--)
                {
                    var tree = dice.Pick(country.Trees);
                    var foot = corner + new Vector3(dice.Fraction(), 0, dice.Fraction()) * Field;
                    yield return new(Trees.Model(tree, near: false), new(Piece.Standing(foot, count, 1.9f), Trees.Leaves(tree, dice)));
                }
            }
        for (var hill = 0; hill < hills; hill++)
        {
            var (east, north) = MathF.SinCos(MathF.Tau * hill / hills);
            var foot = Plan.Middle + new Vector3(east, 0, north) * dice.Between(450f, 520f);
            var size = new Vector3(120, country.Relief * dice.Between(1.2f, 2.6f), 100);
            yield return new(Scenery.Props.Hill, new(Piece.Standing(foot, hill, size), dice.Pick(country.Fields).Mixed(0x62886C, 0.5f)));
        }
    }
}
