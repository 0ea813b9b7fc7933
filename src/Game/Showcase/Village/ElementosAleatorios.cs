/*
 * Keeps a list of placed props for each kind and the camera in use. The constructor fills all
 * kinds through ReloadAll, which the indexer and Show rely on. Reload takes the plan's spawn
 * points for one kind and has Draw pick a model and paint for each. Chance plays a part only in
 * Reload and RandomCamera, so the props stay the same from one Show to the next.
 */
using System.Numerics;
using Musette.Game.Scenery;

namespace Musette.Game.Showcase;

/// <summary>Country houses, billboards, cars, people, trees, bungalows, tents.</summary>
public enum PropKind { CasasCampo, VallasPubli, Coches, Personas, Arboles, Bungalows, TiendasCampana }

/// <summary>Fills the village's spawn points with props drawn by chance, and chooses among its fixed cameras.</summary>
public sealed class ElementosAleatorios
{
    static readonly (SKColor Ground, SKColor Ink)[] Posters =
        [(Colours.Yellow, Colours.Ink), (Colours.Blue, Colours.White), (Colours.Red, Colours.White), (Colours.Green, Colours.Card)];

    readonly VillagePlan plan;
    readonly Dice dice;
    readonly Mesh[] billboards;
    readonly Camera3D[] camarasEscena;
    readonly Dictionary<PropKind, List<Prop>> instanced = [];

    public ElementosAleatorios(VillagePlan plan, Typesetter type, Dice dice)
    {
        this.plan = plan;
        this.dice = dice;
        // One flat list of every board with every poster, so a single pick settles both. It must
        // be ready before ReloadAll draws from it.
        billboards = [.. Posters.Select(poster => Signboards.Plate(type, GameTitle, 400, 160, poster.Ground, poster.Ink))
            .SelectMany(VillageProps.Billboards)];
        camarasEscena = plan.Cameras;
        ReloadAll();
        LoadCameras();
    }

    public Camera3D Camera { get; private set; }

    public IReadOnlyList<Prop> this[PropKind kind] => instanced[kind];

    public void Reload(PropKind kind)
    {
        var hasGaps = kind is PropKind.Personas or PropKind.Arboles or PropKind.TiendasCampana;
        // People, trees and tents leave about one place in ten empty; the other kinds fill each
        // place and roll no dice for it. The list is built at once, which fixes the draws until
        // the next reload.
        instanced[kind] = [.. plan.SpawnPoints(kind).Where(_ => !hasGaps || dice.Below(10) < 9).Select(place => Draw(kind, place))];
    }

    public void ReloadAll() => Array.ForEach(Enum.GetValues<PropKind>(), Reload);

    /// <summary>
    /// Needs a plan with at least one camera.
    /// </summary>
    public void LoadCameras() => Camera = camarasEscena[0];

    public void RandomCamera() => Camera = dice.Pick(camarasEscena);

    public void Show(View3D view) => Prop.Show(view, instanced.Values.SelectMany(props => props));

    Prop Draw(PropKind kind, Matrix4x4 place) => kind switch
    {
        PropKind.CasasCampo => House(Buildings.Gabled.Cottages, place, Surroundings.Town),
        PropKind.Bungalows => House(Buildings.Bungalows, place, Surroundings.Forest),
        PropKind.VallasPubli => new(dice.Pick(billboards), new(place)),
        PropKind.Coches => new(dice.Pick(VillageProps.Cars), new(place, dice.Pick(Prop.Paints))),
        PropKind.Personas => new(dice.Pick(SpectatorModel.All).Waiting, Crowd.Dress(place, dice)),
        PropKind.Arboles => Plant(dice.Pick(Countryside.Of(plan.Ground).Trees), place),
        _ => new(dice.Pick(VillageProps.Tents), new(place, dice.Pick(Prop.Paints))),
    };

    /// <summary>
    /// Houses are painted for the temperate climate whatever the plan's ground, while trees are
    /// chosen by it.
    /// </summary>
    Prop House(Mesh[] models, Matrix4x4 place, Surroundings paintedAsIn) =>
        new(dice.Pick(models), Climate.Temperate.PaintHouse(place, paintedAsIn, dice));

    /// <summary>
    /// Scaling comes before the place, so the tree grows from its own origin and its spot does not
    /// move.
    /// </summary>
    Prop Plant(Tree tree, Matrix4x4 place) =>
        new(Trees.Model(tree, near: true), new(Matrix4x4.CreateScale(dice.Between(1.1f, 1.8f)) * place, Trees.Leaves(tree, dice)));
}
