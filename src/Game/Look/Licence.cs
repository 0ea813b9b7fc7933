/*
 * Holds what is printed on a manager's licence and builds the widget that shows it. The record's
 * values do not change once set, and Paper builds a new widget tree from them at each call. To
 * show other values, make another record and put its Paper in place of the old one.
 */
using Musette.Game.Avatars;

namespace Musette.Game.Look;

/// <summary>The manager's licence, which fills itself in while the player types.</summary>
public sealed record Licence(string Name, string Surname, string Team, string Abbreviation, int Country, Kit Kit, int Season = 1)
{
    const string Unwritten = "· · ·";

    /// <summary>A name on a paper, or dots where it is still missing.</summary>
    public static Label Written(string text, TextStyle style) =>
        new Label(text.Length > 0 ? text : Unwritten, style, text.Length > 0 ? Colours.Ink : Colours.Faded).Squeezed();

    /// <summary>
    /// Name, surname and team go through Written, which also fades the dots. The badge takes a bare
    /// string, so it repeats the test for itself. Only an empty string counts as missing: a single
    /// space is printed as it is.
    /// </summary>
    public Widget Paper() => new Column(0,
        new Row(12,
            new Label(T("txtManagerLicence"), Styles.Number with { Tabular = false }, Colours.Card).Squeezed().Grow(),
            new Drawing((painter, box) => Signs.DrawMusette(painter, box, Colours.Card)).Sized(28, 28)).High(52).Pad(20, 0).On(Colours.Ink),
        new Widget().High(4).On(Kit.Jersey2),
        new Row(20,
            new Stack(new JerseyBadge(Kit, 104).Pinned(Align.Centre, Align.Centre)).Sized(124, 152).On(Colours.Well, 6),
            new Column(8,
                new Column(0, Written(Name, Styles.Number with { Weight = 600, Tabular = false }), Written(Surname, Styles.Title)),
                new Hairline(),
                Written(Team, Styles.ListHeading),
                new Row(8, Signs.Flag(Country, 28), Signs.Badge(Abbreviation.Length > 0 ? Abbreviation : Unwritten), new Spacer(),
                    new Label(T("txtSeasonNumber", Season), Styles.Head, Colours.Ink3))).Grow()).Pad(20))
        .Wide(440).On(Colours.Card, 10).Edged(Colours.Ink, 1.5f).Clipped().Pinned(Align.Centre, Align.Centre);
}
