using Musette.Game.Avatars;
using Musette.Game.Scenery;
using static Musette.Game.Scenery.Cloth;
using static Musette.Game.Showcase.CamPositionController;

namespace Musette.Game.Showcase;

/// <summary>Where a logo is sewn on a piece of the kit. Its size is in millimetres.</summary>
public sealed record Patch(Cloth Piece, float Around, float Down, float Width, float Height);

/// <summary>What one toggle switches: a patch, or a left and a right one. Slot 0 of a region is its cloth.</summary>
public sealed record SponsorArea(whereTo Garment, string Region, int Slot, string Title, params Patch[] Patches)
{
    public string Name => $"{Region}_{Slot}";
}

/// <summary>The mannequin and the sponsors' areas of its kit. Nothing of an arrangement is stored.</summary>
public sealed class KitDesigner
{
    public static readonly SponsorArea[] Areas =
    [
        new(whereTo.mallot, "Torso", 1, "txtKitTorso", new Patch(Torso, Front, 0.41f, 230, 70)),
        new(whereTo.mallot, "Torso", 2, "txtKitTorso", new Patch(Torso, Front, 0.57f, 180, 52)),
        new(whereTo.mallot, "Torso", 3, "txtKitTorso", new Patch(Torso, Front - 0.055f, 0.71f, 96, 36)),
        new(whereTo.mallot, "Torso", 4, "txtKitTorso", new Patch(Torso, Front + 0.055f, 0.71f, 96, 36)),
        new(whereTo.mallot, "Torso", 5, "txtKitTorso", new Patch(Torso, Front - 0.055f, 0.83f, 96, 36)),
        new(whereTo.mallot, "Torso", 6, "txtKitTorso", new Patch(Torso, Front + 0.055f, 0.83f, 96, 36)),
        new(whereTo.mallot, "Clavicula", 1, "txtKitCollarbones", Mirrored([Torso, Torso], Front + 0.08f, 0.22f, 80, 32)),
        new(whereTo.mallot, "CuelloLado", 1, "txtKitNeckSides", Mirrored([Collar, Collar], Left - 0.08f, 0.5f, 28, 28)),
        new(whereTo.mallot, "CuelloAtras", 1, "txtKitNeckBack", new Patch(Collar, Rear, 0.5f, 76, 28)),
        new(whereTo.mallot, "Hombro", 1, "txtKitShoulders", Mirrored(Sleeves, Left - 0.06f, 0.55f, 64, 64)),
        new(whereTo.mallot, "Lateral", 1, "txtKitSides", Mirrored([Torso, Torso], Left - 0.03f, 0.72f, 64, 64)),
        new(whereTo.mallot, "Espalda", 1, "txtKitBack", new Patch(Torso, Rear, 0.33f, 230, 70)),
        new(whereTo.mallot, "Espalda", 2, "txtKitBack", new Patch(Torso, Rear, 0.55f, 180, 52)),
        new(whereTo.mallot, "Espalda", 3, "txtKitBack", new Patch(Torso, Rear, 0.82f, 180, 52)),
        new(whereTo.cullote, "Frente", 1, "txtKitFront", Mirrored(Legs, Front, 0.42f, 96, 36)),
        new(whereTo.cullote, "FrenteBajoIzquierda", 1, "txtKitLowerLeft", new Patch(Legs[0], Front, 0.74f, 56, 56)),
        new(whereTo.cullote, "FrenteBajoDerecha", 1, "txtKitLowerRight", new Patch(Legs[1], Front, 0.74f, 56, 56)),
        new(whereTo.cullote, "Lados", 1, "txtKitSides", Mirrored(Legs, Left, 0.42f, 64, 64)),
        new(whereTo.cullote, "LadosBajo", 1, "txtKitLowerSides", Mirrored(Legs, Left, 0.76f, 110, 40)),
        new(whereTo.cullote, "Culo", 1, "txtKitSeat", new Patch(Seat, Rear, 0.3f, 190, 54)),
        new(whereTo.zapatos, "Zapatillas", 1, "txtShoes", Mirrored(Shoes, Front, 0.68f, 44, 44)),
        new(whereTo.guantes, "Guantes", 1, "txtGloves", Mirrored(Gloves, Left, 0.6f, 42, 42)),
    ];

    readonly bool isWoman;
    readonly Livery livery;
    readonly HashSet<SponsorArea> blank = [];

    public KitDesigner(Livery livery, bool isWoman)
    {
        this.livery = livery;
        this.isWoman = isWoman;
        Figure = Dress();
    }

    public StandingFigure Figure { get; private set; }

    public Brand? SponsorOf(SponsorArea area) => livery.Sponsor(Array.IndexOf(Areas, area));

    public bool Shows(SponsorArea area) => !blank.Contains(area);

    public void Switch(SponsorArea area, bool isOn)
    {
        if (isOn ? blank.Remove(area) : blank.Add(area))
            Figure = Dress();
    }

    /// <param name="around">On the left one.</param>
    static Patch[] Mirrored(Cloth[] pair, float around, float down, float width, float height) =>
        [new(pair[0], around, down, width, height), new(pair[1], 2 * Front - around, down, width, height)];

    StandingFigure Dress() => new(livery.Kit, isWoman, canvas =>
    {
        using var painter = new Painter(App.Current, canvas);
        foreach (var area in Areas.Where(Shows))
            foreach (var (piece, around, down, width, height) in area.Patches)
            {
                var place = SKRect.Create(-width / 2, -height / 2, width, height);
                piece.Print(canvas, around, down, () => Livery.PaintPatch(painter, place, SponsorOf(area)));
            }
    });
}
