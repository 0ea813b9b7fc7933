using Musette.Game.Avatars;

namespace Musette.Game.Scenery;

/// <summary>A piece of a standing figure's kit: a tube, cut open along its right side and laid flat on the cloth.</summary>
/// <param name="Girth">Metres around the body.</param>
/// <param name="Length">Metres from its upper edge to its lower one.</param>
public sealed record Cloth(SKRect Place, float Girth, float Length)
{
    public const int Pixels = 1024;

    /// <summary>Shares of the way around a piece.</summary>
    public const float Right = 0, Front = 0.25f, Left = 0.5f, Rear = 0.75f;

    public static readonly Cloth Torso = new(new(0, 0, 1024, 512), 0.98f, 0.5f);
    public static readonly Cloth Seat = new(new(0, 768, 1024, 896), 0.98f, 0.16f);
    public static readonly Cloth Collar = new(new(0, 896, 512, 1024), 0.39f, 0.045f);

    // Of each pair the left one comes first.
    public static readonly Cloth[] Legs = [new(new(0, 512, 320, 768), 0.52f, 0.32f), new(new(320, 512, 640, 768), 0.52f, 0.32f)];
    public static readonly Cloth[] Sleeves = [new(new(640, 512, 896, 640), 0.34f, 0.22f), new(new(640, 640, 896, 768), 0.34f, 0.22f)];
    public static readonly Cloth[] Gloves = [new(new(896, 512, 1024, 640), 0.22f, 0.1f), new(new(896, 640, 1024, 768), 0.22f, 0.1f)];
    public static readonly Cloth[] Shoes = [new(new(512, 896, 768, 1024), 0.26f, 0.28f), new(new(768, 896, 1024, 1024), 0.26f, 0.28f)];

    /// <summary>Draws in millimetres around a point of the piece, also across its seam.</summary>
    public void Print(SKCanvas canvas, float around, float down, Action draw)
    {
        for (var turn = -1; turn <= 1; turn++)
        {
            var saved = canvas.Save();
            canvas.ClipRect(Place);
            canvas.Translate(Place.Left + (around + turn) * Place.Width, Place.Top + down * Place.Height);
            canvas.Scale(Place.Width / Girth / 1000, Place.Height / Length / 1000);
            draw();
            canvas.RestoreToCount(saved);
        }
    }

    internal static void Dye(SKCanvas canvas, Kit kit)
    {
        using var paint = new SKPaint();
        void Band(Cloth piece, SKColor colour, float from = 0, float to = 1)
        {
            var place = piece.Place;
            paint.Color = colour;
            canvas.DrawRect(new(place.Left, place.Top + from * place.Height, place.Right, place.Top + to * place.Height), paint);
        }

        // Only the trunk of the jersey's pattern, and one leg of the shorts', goes on each half of a piece.
        void Halves(Cloth piece, Action<SKCanvas, SKRect, Kit> pattern, Func<int, SKRect> shown)
        {
            for (var half = 0; half < 2; half++)
            {
                var width = piece.Place.Width / 2;
                var place = SKRect.Create(piece.Place.Left + half * width, piece.Place.Top, width, piece.Place.Height);
                var part = shown(half);
                var size = new SKSize(place.Width / part.Width, place.Height / part.Height);
                var saved = canvas.Save();
                canvas.ClipRect(place);
                pattern(canvas, SKRect.Create(new(place.Left - part.Left * size.Width, place.Top - part.Top * size.Height), size), kit);
                canvas.RestoreToCount(saved);
            }
        }

        Halves(Torso, KitArt.DrawJerseyCloth, _ => new(0.2f, 0.08f, 0.8f, 0.95f));
        Halves(Seat, KitArt.DrawShortsCloth, _ => new(0.08f, 0.08f, 0.92f, 0.35f));
        Band(Collar, kit.Jersey2);
        for (var side = 0; side < 2; side++)
        {
            Halves(Legs[side], KitArt.DrawShortsCloth, half => SKRect.Create(half == side ? 0.52f : 0.02f, 0.3f, 0.46f, 0.67f));
            Band(Sleeves[side], kit.Jersey1);
            Band(Sleeves[side], kit.Jersey2, from: 0.86f);
            Band(Gloves[side], kit.Jersey1);
            Band(Gloves[side], kit.Jersey2, to: 0.18f);
            Band(Shoes[side], Colours.Ink2);
            Band(Shoes[side], kit.Jersey1, to: 0.2f);
        }
    }
}
