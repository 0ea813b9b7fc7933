/*
 * Offers two posters, one for a league club and one for a new one, and goes on as soon as either
 * is pressed. The choice sets CreatesClub, on which the rest of the route depends. The pictures
 * are drawn by PaintLeague and PaintWorkshop from fixed kits and dyes, not from the database.
 */
using Musette.Game.Avatars;

namespace Musette.Game.Career;

/// <summary>A club of the league, or one of the player's own.</summary>
sealed class KindStep : CareerStep
{
    static readonly Kit[] League =
    [
        Kit.FromStored(6, "1FA34A", "F2EBD8", 0, "", ""),
        Kit.FromStored(8, "F25C9B", "4A1942", 0, "", ""),
        Kit.FromStored(5, "FFFFFF", "123C9C", 0, "", ""),
        Kit.FromStored(9, "FF6B0B", "FFE8C2", 0, "", ""),
        Kit.FromStored(1, "12355B", "FFC21A", 0, "", ""),
    ];

    static readonly uint[] Dyes = [0xD81E2C, 0xFF6B0B, 0xFFC21A, 0x1E8A3C, 0x00B3A4, 0x1746C9, 0x7A4FD0];

    public KindStep(NewCareer career, Action next) : base(T("txtAskKind"))
    {
        // The flag is set before next runs, because the following steps are looked up in the route
        // that it selects.
        void SelectBD(bool createsClub)
        {
            career.CreatesClub = createsClub;
            next();
        }

        Fill(
            new Poster(new Drawing(PaintLeague), T("txtTakeOverClub"), T("txtTakeOverClubHint"), () => SelectBD(false))
                .Named("ExistingTeam"),
            new Poster(new Drawing(PaintWorkshop), T("txtFoundClub"), T("txtFoundClubHint"), () => SelectBD(true)).Named("CreatedTeam"));
    }

    public override bool HasNext => false;

    // Fanned out like a hand of cards, the outer ones first.
    static void PaintLeague(Painter painter, SKRect box)
    {
        // The last kit gets place 0 and is painted on top. Zip stops at the shorter list, so a
        // further kit needs a place of its own.
        foreach (var (kit, place) in League.Zip([-2, 2, -1, 1, 0]))
        {
            using var saved = painter.Save();
            // Turning about a point 500 below the middle spreads the jerseys along an arc: place 2
            // leans by 22 degrees and is 176 wide, against 236 at the centre.
            painter.Canvas.RotateDegrees(place * 11, box.MidX, box.MidY + 500);
            var size = 236 - 30 * Math.Abs(place);
            KitArt.DrawJersey(painter.Canvas, box.Centred(size, size), kit);
        }
    }

    static void PaintWorkshop(Painter painter, SKRect box)
    {
        var jersey = box.Centred(236, 236);
        KitArt.DrawJersey(painter.Canvas, jersey, new(0, Colours.White, Colours.Well, 0, default, default));
        painter.Icon("brush", jersey.Middle, 72, Colours.Ink, weight: 1.6f);
        foreach (var (index, dye) in Dyes.Index())
        {
            // Index 3 is the top of the arc, so seven dyes lie evenly around it. The first is at
            // about -82 degrees, some 198 to the left and 5.5 below the jersey's middle; the
            // fourth is 142 straight above it.
            var angle = MathF.PI * (index - 3) / 6.6f;
            var place = jersey.Middle + new SKPoint(200 * MathF.Sin(angle), 30 - 172 * MathF.Cos(angle));
            painter.Dot(place, 40, Colours.Rgb(dye), Colours.Card, 3);
        }
    }
}
