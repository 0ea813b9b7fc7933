/*
 * Shows an amount of money as one of three sizes of heap, in the box that Stall provides.
 * PaintSubject chooses between coin piles read from a table and a pyramid of bundles worked out
 * from the size. Both build upwards from y 149, the counter's level.
 */
using Musette.Game.Avatars;

namespace Musette.Game.Look;

/// <summary>Piles of tokens or bundles of notes on the counter.</summary>
/// <param name="size">From 1 to 3.</param>
public sealed class Takings(bool tokens, int size, Kit kit) : Stall(kit)
{
    const float CoinHeight = 8, BundleWidth = 62, BundleHeight = 25;

    static readonly SKColor Gold = Colours.Rgb(0xF0C04A), Note = Colours.Rgb(0x8DA763);

    // By size, from the back to the front.
    static readonly (float X, int Coins)[][] Piles =
    [
        [(82, 5)],
        [(62, 6), (106, 9)],
        [(74, 11), (120, 14), (166, 8), (32, 6)],
    ];

    protected override void PaintSubject(Painter painter)
    {
        if (tokens)
            PaintTokens(painter);
        else
            PaintBundles(painter);
    }

    void PaintTokens(Painter painter)
    {
        // A size outside 1 to 3 fails here with an index error.
        foreach (var (x, coins) in Piles[size - 1])
        {
            for (var coin = 0; coin < coins; coin++)
            {
                // The sideways shift repeats as 0, 1.5 and 3, since coin * 7 % 3 gives 0, 1, 2 in
                // whole numbers; the pile looks hand-stacked yet is the same at every repaint.
                var edge = SKRect.Create(x - 22 + coin * 7 % 3 * 1.5f, 149 - (coin + 1) * CoinHeight, 42, CoinHeight);
                painter.Fill(edge, Gold, 2.5f);
                painter.Fill(edge.RightPart(11), Shade, 2.5f);
                painter.Fill(edge.Inset(5, 2.5f).LeftPart(9), Gleam, 1.5f);
                painter.Edge(edge.Inset(-0.4f), Colours.Orange, 0.9f, 2.5f);
            }
        }
        var face = new SKPoint(size == 2 ? 138 : 116, 125);
        painter.Dot(face, 50, Gold, Colours.Orange, 2);
        painter.Dot(face, 39, Gleam, Colours.Orange, 1);
        painter.Icon("bike", face, 26, Colours.Orange);
    }

    void PaintBundles(Painter painter)
    {
        for (var layer = 0; layer < size; layer++)
        {
            for (var place = 0; place < size - layer; place++)
            {
                using var saved = painter.Save();
                // Centres each row on 100. At size 3 the bottom row stands at 36, 100 and 164 and
                // the next at 68 and 132. Bundles are 28 high but rise by 25, so each row overlaps
                // the one beneath.
                painter.Canvas.Translate(100 + (place - (size - layer - 1) / 2f) * (BundleWidth + 2), 149 - layer * BundleHeight);
                Solid(painter, "M-31 0v-14l6-14h50l6 14V0z", Note, () =>
                {
                    painter.Fill(new SKRect(-31, -14, 31, 0), Note.Towards(Colours.Card, 0.6f));
                    Stroke(painter, "M-31-10h62m0 3.500h-62m0 3.500h62", Note, 0.9f);
                    Stroke(painter, "M-25-17l3-8h44l3 8z", Gleam, 1.2f);
                    Fill(painter, "M-8 0v-14l2-14H6l2 14V0z", Kit.Jersey1);
                    painter.Fill(new SKRect(-8, -14, 8, 0), Shade);
                });
            }
        }
    }
}
