using Musette.Game.Avatars;
using Musette.Game.Look;

namespace Musette.Game.Career;

/// <summary>The papers that fill themselves in while the player types.</summary>
static class Papers
{
    const string Unwritten = "· · ·";

    public static Widget Licence(NewCareer career, string team, string abbreviation, int country, Kit kit) => new Column(0,
        new Row(12,
            new Label(T("txtManagerLicence"), Styles.Number with { Tabular = false }, Colours.Card).Squeezed().Grow(),
            new Drawing((painter, box) => Signs.DrawMusette(painter, box, Colours.Card)).Sized(28, 28)).High(52).Pad(20, 0).On(Colours.Ink),
        new Widget().High(4).On(kit.Jersey2),
        new Row(20,
            new Stack(new JerseyBadge(kit, 104).Pinned(Align.Centre, Align.Centre)).Sized(124, 152).On(Colours.Well, 6),
            new Column(8,
                new Column(0,
                    Written(career.ManagerName.Text, Styles.Number with { Weight = 600, Tabular = false }),
                    Written(career.ManagerSurname.Text, Styles.Title)),
                new Hairline(),
                Written(team, Styles.ListHeading),
                new Row(8, Signs.Flag(country, 28), Signs.Badge(abbreviation.Length > 0 ? abbreviation : Unwritten), new Spacer(),
                    new Label($"{T("txtSeason")} 1", Styles.Head, Colours.Ink3))).Grow()).Pad(20))
        .Wide(440).On(Colours.Card, 10).Edged(Colours.Ink, 1.5f).Clipped().Pinned(Align.Centre, Align.Centre);

    /// <summary>The number that the first rider pins on.</summary>
    public static Widget RaceNumber(NewCareer career)
    {
        var number = new Column(0,
            new Label(career.Abbreviation.Value, Styles.Heading, Colours.White).Centred().High(24).On(Colours.Ink),
            new Label("1", Styles.Display.Sized(68)).Centred().Grow())
            .Sized(96, 100).On(Colours.White, 4).Edged(Colours.Ink, 1.5f).Clipped();
        var plate = new Row(12,
            Signs.Flag(career.Country, 32),
            new Column(0, Written(career.RiderName.Text, Styles.Text), Written(career.RiderSurname.Text, Styles.Screen)).Grow(),
            Speciality.Exists(career.Especialidad) ? Signs.Speciality(career.Especialidad, 34) : null);
        return new Stack(
            new JerseyBadge(career.Kit, 288).Pinned(Align.Centre, Align.Centre, y: -44),
            number.Pinned(Align.Centre, Align.Centre, y: 4),
            plate.High(76).Pad(16, 0).On(Colours.Card, 6).Edged(Colours.Ink, 1.5f).AlignY(Align.End)).Pad(16);
    }

    static Label Written(string text, TextStyle style) =>
        new Label(text.Length > 0 ? text : Unwritten, style, text.Length > 0 ? Colours.Ink : Colours.Faded).Squeezed();
}
