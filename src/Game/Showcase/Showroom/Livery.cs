using System.Numerics;
using Musette.Game.Avatars;
using Musette.Game.Scenery;
using static Musette.Game.Showcase.CamPositionController;

namespace Musette.Game.Showcase;

/// <summary>The club's colours, name and sponsors, as stickers for all that the showroom shows.</summary>
public sealed class Livery
{
    const int Wide = 768, RowHeight = 256;

    /// <summary>The rows of the picture. The parts take the sponsors in this order, and the overview has the club's name.</summary>
    static readonly whereTo[] Rows =
    [
        whereTo.puertas, whereTo.capo, whereTo.maletero, whereTo.aletaD, whereTo.aletaT, whereTo.casco, whereTo.gorra, whereTo.botella,
        whereTo.initG,
    ];

    readonly IReadOnlyList<Brand> sponsors;
    readonly Picture3D stickers;

    public Livery(Kit kit, string club, IReadOnlyList<Brand> sponsors)
    {
        Kit = kit;
        this.sponsors = sponsors;
        stickers = new(Wide, RowHeight * Rows.Length, canvas =>
        {
            using var painter = new Painter(App.Current, canvas);
            canvas.Clear(kit.Jersey1);
            foreach (var (row, part) in Rows.Index())
            {
                var place = SKRect.Create(0, row * RowHeight, Wide, RowHeight);
                if (part != whereTo.initG)
                {
                    PaintPatch(painter, place.Inset(10), SponsorOn(part));
                    continue;
                }
                painter.Fill(place, Colours.Ink);
                App.Current.Typesetter.Letter(canvas, club.ToUpperInvariant(), place.Inset(36), 150, Colours.Card);
            }
        });
    }

    public Kit Kit { get; }

    public Tint Paint => (uint)Kit.Jersey1;

    public Tint Trim => (uint)Kit.Jersey2;

    /// <summary>A logo on white, the mark alone on a square, or the empty patch.</summary>
    public static void PaintPatch(Painter painter, SKRect patch, Brand? brand)
    {
        var isSquare = patch.Width == patch.Height;
        painter.Fill(patch, Colours.White.Faint(brand is null ? 0.7f : 1), patch.Height / 6);
        if (brand is null)
            painter.Icon("plus", patch.Middle, patch.Height / 2, Colours.Ink3);
        else
            (isSquare ? BrandLogo.Mark(brand) : new(brand) { LogoAlign = Align.Centre })
                .PaintIn(painter, patch.Inset(patch.Height * (isSquare ? 0.06f : 0.13f)));
    }

    /// <summary>The sponsors in turn; null for a club that has none.</summary>
    public Brand? Sponsor(int turn) => sponsors.Count == 0 ? null : sponsors[turn % sponsors.Count];

    public Brand? SponsorOn(whereTo part) => Sponsor(Array.IndexOf(Rows, part));

    public Mesh Make(Action<MeshBuilder> shape, bool castsShadow = true)
    {
        var mesh = new MeshBuilder();
        shape(mesh);
        return mesh.Build(stickers, castsShadow);
    }

    /// <param name="surface">Where a point of the sticker lies, from (-1, -1) at its bottom left to (1, 1).</param>
    /// <param name="cuts">Into how many pieces each way, to follow a curve.</param>
    internal static void Stick(MeshBuilder mesh, whereTo part, Func<float, float, Vector3> surface, int cuts = 1)
    {
        var row = Array.IndexOf(Rows, part);
        Vector3 At(int x, int y) => surface(2f * x / cuts - 1, 1 - 2f * y / cuts);
        Vector2 On(int x, int y) => new((float)x / cuts, (row + float.Lerp(0.015f, 0.985f, (float)y / cuts)) / Rows.Length);
        for (var x = 0; x < cuts; x++)
            for (var y = 0; y < cuts; y++)
                mesh.Quad(At(x, y), At(x + 1, y), At(x + 1, y + 1), At(x, y + 1), Tint.White, On(x, y), On(x + 1, y + 1));
    }
}
