/*
 * Shows portraits, kits and short face codes in their various sizes. Build draws 24 riders once
 * and reuses them for the grid, the list and the race samples. It then passes the same dice to
 * ShortFaces, so a change to the riders' draws can also change the faces there.
 */
using Musette.Game.Avatars;
using Musette.Game.Rules;

namespace Musette.Game.Start;

static class PeoplePage
{
    const int ToARow = 8;

    /// <summary>
    /// Repeats over the riders by remainder: with seven entries, rider 7 gets the first group
    /// again.
    /// </summary>
    static readonly int[] LookGroups = [1, 2, 4, 1, 3, 1, 5];

    static readonly (SKColor Base, SKColor Pattern)[] Dyes =
    [
        (0xFF12355B, 0xFFFFC21A), (0xFFC0283A, 0xFFFFFFFF), (0xFFF1E9D8, 0xFF1B8577), (0xFF2B2D36, 0xFFEE7623),
        (0xFF7A3C8E, 0xFFF2A7C3), (0xFF6FB5E0, 0xFFFFFFFF), (0xFF2E7D43, 0xFFF4D23C),
    ];

    public static Widget Build()
    {
        var dice = new Dice(5);
        // Stored as a list because three samples read it; a bare query would draw other faces for
        // each. The last of the three rows, from index 16, holds the women. Steps of 3 through
        // seven dyes give 0, 3, 6, 2, 5, 1, 4, so all appear before one repeats.
        var riders = Enumerable.Range(0, 3 * ToARow).Select(index =>
        {
            var group = LookGroups[index % LookGroups.Length];
            return (Avatar: new Avatar(FaceString.Draw(dice, group, group), woman: index >= 2 * ToARow), Kit: KitOf(3 * index, index));
        }).ToList();
        return new Column(12,
            new Grid(ToARow, 8, riders.Select(rider => Portrait.Large(rider.Avatar, rider.Kit, 116).With(portrait => portrait.Radius = 8))),
            new Row(24,
                Gallery.Sample("In lists",
                    riders.Where((_, index) => index % 2 == 0).Select(rider => Portrait.Round(rider.Avatar, rider.Kit))),
                Gallery.Sample("In the race", riders.Skip(10).Select(rider => Portrait.Race(rider.Avatar, rider.Kit)))),
            new Row(24,
                Gallery.Sample("Jerseys",
                    Enumerable.Range(0, Kit.JerseyPatterns).Select(pattern => new JerseyBadge(KitOf(0, pattern), 62))),
                Gallery.Sample("Shorts",
                    Enumerable.Range(0, Kit.ShortsPatterns).Select(pattern => new ShortsPicture(KitOf(0, pattern), 62)))),
            ShortFaces(dice));
    }

    static Row ShortFaces(Dice dice)
    {
        var maker = new UMAMaker2(App.Current.Preferences, App.Current.Log, dice);
        // Returns a finished array, so each call draws its faces at once. The six in the first
        // sample come from a third call and are not those of either array.
        string[] Faces(int count) => [.. Enumerable.Range(0, count).Select(index => maker.GenerateFaceData(index % UMAMaker2.Groups))];
        maker.myFaceArray = Faces(6);
        maker.otherFaceArray = Faces(6);
        return new(24,
            Gallery.Sample("Faces of 25 digits", Faces(6).Select(face => maker.TakeGeneralShot(face, maker.c1, maker.c2))),
            Gallery.Sample("As a squad", maker.Data(miEquipo: true, maker.c1, maker.c2)),
            Gallery.Sample("As its rivals", maker.Data(miEquipo: false, Dyes[1].Base, Dyes[1].Pattern)));
    }

    /// <summary>
    /// Both numbers wrap round, so callers may pass any index from 0 up. Jersey and shorts get the
    /// same two colours, but their patterns wrap at their own counts.
    /// </summary>
    static Kit KitOf(int dye, int pattern)
    {
        var (first, second) = Dyes[dye % Dyes.Length];
        return new(pattern % Kit.JerseyPatterns, first, second, pattern % Kit.ShortsPatterns, first, second);
    }
}
