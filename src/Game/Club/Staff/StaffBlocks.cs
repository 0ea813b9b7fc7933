/*
 * Supplies the icons, texts and portraits that the staff screens share. Most members turn a
 * StaffItem or its StaffSkills into a widget and keep no state. The portraits extend
 * ManagerControl because they need its database, its kit and whether the teams are women's;
 * RoundPortrait and Poster both go through FaceOf and ShirtOf, so a person looks the same in a
 * list and on a card.
 */
using Musette.Game.Avatars;
using Musette.Game.Hub;
using Musette.Game.Look;
using Musette.Game.Rules;

namespace Musette.Game.Club;

/// <summary>What the screens that show staff have in common.</summary>
static class StaffBlocks
{
    /// <summary>
    /// In the order of the kind codes, which count from 1; a new kind needs an icon at its place,
    /// or KindIcon throws.
    /// </summary>
    static readonly string[] KindIcons = ["clipboard-heart", "tool", "massage", "binoculars", "stethoscope", "brain"];

    public static Icon KindIcon(int kind) => new(KindIcons[kind - 1], 22);

    public static string KindName(int kind) => T(StaffKind.TextKey(kind));

    /// <summary>
    /// The meaning of Spec depends on the kind: a stage type for a trainer, a branch of work for a
    /// mechanic, otherwise a rider's speciality. Callers check HasSpeciality first.
    /// </summary>
    public static Widget SpecialitySign(StaffSkills skills, float size = 21) => skills.Kind switch
    {
        StaffKind.Trainer => Signs.StageType(skills.Spec, size),
        StaffKind.Mechanic => Signs.Blue(skills.Spec == MechanicSpec.Research ? "microscope" : "tool", size),
        _ => Signs.Speciality(skills.Spec, size),
    };

    /// <summary>
    /// The cast keeps the fraction; between whole numbers, any level below the full one would give
    /// an empty bar.
    /// </summary>
    public static Bar LevelBar(StaffSkills skills, float height = 7) => new((float)skills.Level / StaffSkills.FullLevel, height: height);

    /// <summary>Sign, name, bar and level on one line; nothing for a kind without specialities.</summary>
    public static Row? SpecialityLine(StaffSkills skills) => !skills.HasSpeciality ? null : new Row(8,
        SpecialitySign(skills),
        new Label(skills.SpecialityName, Styles.Strong).Squeezed().Grow(),
        LevelBar(skills).Wide(56),
        new Label(T("txtStaffLevel", skills.Level), Styles.Value)).High(28);

    public static Column Effect((string Caption, string Value) effect, TextStyle style) => new(2,
        new Label(effect.Value, style).Wrapped(3),
        new Label(effect.Caption, Styles.Small, Colours.Ink2).Wrapped(2));

    public static Column NamePlate(StaffItem person) => new(0,
        new Row(8, Signs.Flag(person.Country), new Label(person.Name, Styles.Text, Colours.Ink2).Grow()),
        new Label(person.Surname, Styles.Title).Squeezed());

    /// <summary>
    /// The first match wins, so the order counts. A scout who is not free is scouting whatever his
    /// status. A mechanic at a race gets the flag, because that case stands before the one for
    /// mechanics; otherwise he is at research.
    /// </summary>
    public static (string Icon, string Words) Whereabouts(StaffItem member) => member switch
    {
        { Status: StaffStatus.Free } => ("circle-check", T("txtAvailable")),
        { Kind: StaffKind.Scout } => ("binoculars", T("txtScouting")),
        { Status: StaffStatus.AtRace } => ("flag", T("txtRiderAtRace")),
        { Kind: StaffKind.Mechanic } => ("microscope", T("txtInvestigation")),
        _ => ("tent", T("txtRiderAtCamp")),
    };

    public static string DailyWage(int salary) => Salaries.FormatDinero(DailyStaffWage(salary));

    /// <summary>A choice of one season or more. It reports the seasons, not the place.</summary>
    public static Choice TermChoice(int longest, int seasons, Action<int> chosen) => new Choice(
        Enumerable.Range(1, longest).Select(term => term == 1 ? T("txtStaffOneSeason") : T("txtStaffSeasons", term)),
        seasons - 1, index => chosen(index + 1)).Named("Term");

    extension(ManagerControl hub)
    {
        public Portrait RoundPortrait(StaffItem person, float size) => Portrait.Round(hub.FaceOf(person), hub.ShirtOf(person), size);

        /// <summary>The large portrait with the average in its sky.</summary>
        public Stack Poster(StaffItem person, float height) => new(
            Portrait.Large(hub.FaceOf(person), hub.ShirtOf(person), height).With(portrait => portrait.Radius = 6),
            new Column(0, new Label(N((int)person.Media), Styles.Display), new Label(T("txtAverage"), Styles.Strong.Sized(13)))
                .Pinned(Align.Start, Align.Start, 12, 16));

        /// <summary>No face is stored for staff: it follows from the name, so that it stays the same.</summary>
        Avatar FaceOf(StaffItem person)
        {
            // Starts from the code and takes in the name letter by letter: code 5 and "Ab" give
            // 5*31+65 = 220, then 220*31+98 = 6918. Long names overflow, and unchecked lets them
            // wrap instead of throwing. Any change to this sum gives existing staff new faces.
            var dice = new Dice(person.FullName.Aggregate(person.Code, (seed, letter) => unchecked(seed * 31 + letter)));
            var groups = hub.sqLite.SeleccionarRaza(hub.Db, person.Country);
            return new(FaceString.Draw(dice, smallerGroup: groups[1], largerGroup: groups[2]), woman: hub.IsWomens);
        }

        // The pattern is removed on a copy, so the club's own kit stays as it is.
        Kit ShirtOf(StaffItem person) => person.Jugador == 1 ? hub.Kit with { JerseyPattern = 0 } : Kit.Neutral;
    }
}
