/*
 * Shows the season table of clubs or riders beside a list of the races that have results. Refresh
 * builds the selectors and an empty sheet, then CargarClasificacion reads the lines and fills that
 * sheet. The two selectors call the same method, so a new choice replaces the table while the rest
 * of the screen stays. The choice is held in Clase and Categoria and outlives a Refresh. A line
 * opens another club or rider, and a race row opens that race's results.
 */
using Musette.Game.Avatars;
using Musette.Game.Hub;
using Musette.Game.Look;

namespace Musette.Game.Season;

/// <summary>The season's standings of clubs and riders, and the way to each race's results.</summary>
public sealed class Clasification(ManagerControl hub) : HubScreen(hub)
{
    const int FirstDivision = 1, SecondDivision = 2;

    /// <summary>
    /// Supplies the clubs' names, kits, row grounds and divisions to the table and to the zones.
    /// </summary>
    readonly Wardrobe wardrobe = new(hub.sqLite);
    /// <summary>
    /// One card for the life of the screen: Refresh places it in the layout, and
    /// CargarClasificacion swaps what it holds.
    /// </summary>
    readonly Card sheet = new Card(0).Pad(0);
    /// <summary>
    /// Both count from 1 while the selectors count from 0, hence the - 1 and + 1 in Refresh: the
    /// third division choice has index 2 and is stored as 3.
    /// </summary>
    int Clase = ClubStandings, Categoria = BothDivisions;

    public override void Refresh()
    {
        // Each selector changes its own value and passes the other along as it stands at the time
        // of the click.
        var classes = new Tabs([T("txtClubs"), T("txtRiders")], Clase - 1, index => CargarClasificacion(index + 1, Categoria));
        var divisions = new Choice([T("txtFirstDivision"), T("txtSecondDivision"), T("txtBothDivisions")], Categoria - 1,
            index => CargarClasificacion(Clase, index + 1));
        Fill(new Row(16, new TabbedCard(classes.Named("Classes"), sheet, divisions.Named("Divisions")).Grow(), Races().Wide(320)).Grow());
        // The sheet gets its table here, with the choice last made, so a Refresh brings the lines
        // up to date without losing it.
        CargarClasificacion(Clase, Categoria);
    }

    void CargarClasificacion(int Class, int Category)
    {
        // Stored before anything is loaded, because the other selector and the next Refresh read
        // the choice from these fields.
        Clase = Class;
        Categoria = Category;
        var lines = Store.CargarClasificacion(Db, Class, Category);
        // The local is captured by the row callbacks below, so a table keeps the naming of the
        // class it was built for.
        var clubs = Class == ClubStandings;
        // Before the first points, the zones would only show the order of the clubs' codes.
        var moving = clubs && lines.Exists(line => line.Points > 0) ? InTheZones(lines) : [];
        // The position, wins and points columns serve both classes; the columns spread between
        // them tell clubs from riders.
        var table = new Table<ClasificationItem>([
            new("", 32, line => new Label(N(line.Posicion), Styles.Heading)) { Align = Align.End },
            .. clubs ? ClubColumns(moving) : RiderColumns(),
            new(T("txtStageWins"), 104, line => Count(line.StageWins)) { Align = Align.End },
            new(T("txtRaceWins"), 104, line => Count(line.RaceWins)) { Align = Align.End },
            new(T("txtTablePoints"), 72, line => new Label(N(line.Points), Styles.Number)) { Align = Align.End },
        ])
        {
            // Rows are named by the code of what they show, since a rider's line carries a team
            // code too. Lines of the player's own team, his riders included, do not open.
            RowName = line => clubs ? $"Club{line.TeamCode}" : $"Rider{line.RiderCode}",
            RowGround = line => wardrobe.GroundOf(line.TeamCode),
            CanOpen = line => line.TeamCode != Hub.TeamCode,
            Opened = OpenOtherCLuborRider,
        };
        // The legend explains the zone icons, which riders do not have, so their table goes
        // without it.
        sheet.Fill(table.Show(lines).Grow().FadeIn(), clubs ? new Hairline() : null, clubs ? Legend() : null);
    }

    /// <summary>Who stands on the places that the legend names. Among level clubs the season's end may choose others.</summary>
    HashSet<int> InTheZones(List<ClasificationItem> lines)
    {
        // The lookup keeps the order of the lines within each division, so the best of the second
        // and the last of the first can be taken straight from the ends. A division that the
        // choice leaves out yields no clubs. If three clubs changed places, these would be the
        // second division's first three and the first division's last three.
        var divisions = lines.ToLookup(line => wardrobe.Club(line.TeamCode).Category, line => line.TeamCode);
        return [.. divisions[SecondDivision].Take(ClubsPromoted), .. divisions[FirstDivision].TakeLast(ClubsPromoted)];
    }

    /// <summary>
    /// The moving set holds team codes; a club in it gets an arrow beside its division.
    /// </summary>
    TableColumn<ClasificationItem>[] ClubColumns(HashSet<int> moving) =>
    [
        new(T("txtClub"), 0, line => new Row(8,
            new JerseyBadge(wardrobe.KitOf(line.TeamCode), 30), Signs.Flag(line.Pais), wardrobe.Name(line.Nombre, line.TeamCode))),
        new(T("txtDivision"), 150, line => Division(wardrobe.Club(line.TeamCode).Category, moving.Contains(line.TeamCode))),
    ];

    TableColumn<ClasificationItem>[] RiderColumns() =>
    [
        new(T("txtRider"), 0, line => new Row(8,
            wardrobe.Round(line.Face, line.TeamCode), Signs.Flag(line.Pais), wardrobe.Name(line.Nombre, line.TeamCode))),
        new(T("txtClub"), 200, line => wardrobe.ClubName(line.TeamCode)),
    ];

    void OpenOtherCLuborRider(ClasificationItem line)
    {
        // A rider code of 0 marks a club's line.
        if (line.RiderCode == 0)
            Club.Club.GetOtherClubData(Hub, line.TeamCode);
        else
            Club.RiderScreen.OpenRider(Hub, line.RiderCode);
    }

    Card Races()
    {
        var calendar = Store.GetRaces(Db).ToDictionary(race => race.RaceCode);
        // Each race with results must be in the calendar, as the lookup throws on an unknown code.
        var ridden = Store.RacesWithResults(Db).ConvertAll(ridden => RaceRow(calendar[ridden.Race], ridden.Stages));
        return new Card(8, Blocks.Heading(T("txtRaceResults")).Pad(16, 0), ridden.Count == 0
            ? Blocks.EmptyState(T("txtNoResultYet"), T("txtNoRaceYetText"))
            : new ScrollView(Blocks.Ruled(ridden)) { Gutter = 0 }.Grow()).Pad(1, 16, 1, 4);
    }

    /// <summary>
    /// The stage count does two jobs: it is the stage at which the results open, and it makes the
    /// badge of an unfinished race. With 3 of 5 stages, the row shows 3/5 and opens stage 3; with
    /// all 5 there is no badge.
    /// </summary>
    Pressable RaceRow(FullRaceItem race, int stages) => new Pressable(
        () => RaceClasification.Open(Hub, race.RaceCode, stages),
        Signs.Category(race.Category),
        Signs.Flag(race.Country),
        new Label(race.Name, Styles.Strong).Squeezed().Grow(),
        stages < race.Stages ? Signs.Badge($"{stages}/{race.Stages}", Colours.Yellow) : null,
        new Icon("chevron-right", 16, Colours.Ink3)).High(37).Pad(16, 0, 12, 0).Named($"Race{race.RaceCode}");

    /// <summary>
    /// The division alone gives the direction, because InTheZones picks first-division clubs from
    /// the bottom and second-division clubs from the top.
    /// </summary>
    static Row Division(int division, bool changing) => new(8,
        new Label(Signs.DivisionName(division), Styles.Body, Colours.Ink2),
        changing ? Zone(goingUp: division != FirstDivision) : null);

    static Widget Zone(bool goingUp) => new Icon(goingUp ? "chevron-up" : "chevron-down", 20, Colours.White)
        .On(goingUp ? Colours.Green : Colours.Red, 4).Named(goingUp ? "Promoted" : "Relegated");

    static Row Legend() => new Row(8,
        Zone(goingUp: true), new Label(T("txtPromotionZone", ClubsPromoted), Styles.Small, Colours.Ink2), new Spacer(8),
        Zone(goingUp: false), new Label(T("txtRelegationZone", ClubsPromoted), Styles.Small, Colours.Ink2)).High(40).Pad(16, 0);

    /// <summary>
    /// A zero is faded so that the wins stand out in the column.
    /// </summary>
    static Label Count(int wins) => new(N(wins), Styles.Value, wins == 0 ? Colours.Faded : Colours.Ink);
}
