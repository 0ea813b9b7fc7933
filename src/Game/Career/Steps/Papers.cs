/*
 * Builds the previews of a new career from what it holds at the moment of the call: a licence for
 * the manager, and a jersey with number and name plate for the rider. Each call returns a new
 * widget that does not follow later changes, so the caller has to ask again.
 */
using Musette.Game.Avatars;
using Musette.Game.Look;
using static Musette.Game.Look.Licence;

namespace Musette.Game.Career;

/// <summary>The papers that fill themselves in while the player types.</summary>
static class Papers
{
    public static Widget Licence(NewCareer career, string team, string abbreviation, int country, Kit kit) =>
        new Licence(career.ManagerName.Text, career.ManagerSurname.Text, team, abbreviation, country, kit).Paper();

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
        // The number's centre lies 48 below the jersey's, from -44 to 4. Being 100 high, it
        // reaches from 2 above the jersey's centre to 98 below it.
        return new Stack(
            new JerseyBadge(career.Kit, 288).Pinned(Align.Centre, Align.Centre, y: -44),
            number.Pinned(Align.Centre, Align.Centre, y: 4),
            plate.High(76).Pad(16, 0).On(Colours.Card, 6).Edged(Colours.Ink, 1.5f).AlignY(Align.End)).Pad(16);
    }
}
