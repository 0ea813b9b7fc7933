/*
 * Shows one of a race's five tables at a time, for one stage. The tabs, the Stage setter and the
 * constructor lead to Show, which records the choice, takes the columns and rows for it, and then
 * raises Changed. ResultTables works out the rows; this class decides how they look and which
 * column stands out. Listeners read Table, Lines and Stage back after the event.
 */
using Musette.Game.Look;

namespace Musette.Game.Season;

/// <summary>A race's five tables behind tabs. Wants a width of 720 or more.</summary>
public sealed class ResultTabs : Stack
{
    /// <summary>
    /// The order must follow ResultTable, which starts at 1: the tab with index 3 becomes value 4,
    /// Mountain. The names are given to the tabs by position as well.
    /// </summary>
    static readonly (string Name, string Key)[] Captions =
    [
        ("botonEtapa", "txtTableStage"), ("botonGeneral", "txtTableGeneral"), ("botonJoven", "txtTableYoung"),
        ("botonMontana", "txtTableMountain"), ("botonPuntos", "txtTablePoints"),
    ];

    readonly ResultTables tables;
    readonly Wardrobe wardrobe;
    readonly Table<ResultLine> table;
    /// <summary>
    /// Says how far the classification on show has got; Show sets it.
    /// </summary>
    readonly Label standing = new("", Styles.Small, Colours.Ink2);
    int stage;

    public ResultTabs(ResultTables tables, Wardrobe wardrobe, int stage)
    {
        this.tables = tables;
        this.wardrobe = wardrobe;
        // The callbacks run later, so they must read the field through this.stage; the bare name
        // would be the constructor's parameter and stay at the opening stage.
        table = new()
        {
            RowName = line => $"Result{line.Rider.RiderCode}",
            RowGround = line => wardrobe.GroundOf(line.Rider.TeamCode),
            Empty = () => this.stage > tables.LastStage
                ? Blocks.EmptyState(T("txtNoResultYet"), T("txtNoResultYetText"))
                : Blocks.EmptyState(T("txtNobodyClassified"), ""),
        };
        var tabs = new Tabs(Captions.Select(caption => T(caption.Key)), 0, index => Show((ResultTable)(index + 1), this.stage));
        foreach (var (tab, caption) in tabs.Shown.Zip(Captions))
            tab.Name = caption.Name;
        Fill(new TabbedCard(tabs, new Card(0, table.Grow()).Pad(0), standing));
        // Nobody can have subscribed to Changed yet, so whoever creates the tabs must do the first
        // drawing of what depends on them.
        Show(ResultTable.Stage, stage);
    }

    /// <summary>Another table or another stage is on show.</summary>
    public event Action? Changed;

    public ResultTable Table { get; private set; }
    /// <summary>
    /// ValueOf searches these for the first line with the same time. If place 4 has a gap and place
    /// 5 shows "-", place 5 is given the gap of place 4; if the match is the winner, the text for
    /// the same time is used.
    /// </summary>
    public IReadOnlyList<ResultLine> Lines => table.Ordered;
    /// <summary>
    /// Setting it keeps the table on show and loads it for the new stage.
    /// </summary>
    public int Stage { get => stage; set => Show(Table, value); }

    /// <summary>What the table on show is ordered by; of a time, the gap to the first.</summary>
    public string ValueOf(ResultLine line) => Table switch
    {
        ResultTable.Mountain => InPoints(line.Score.PuntosMontana),
        ResultTable.Points => InPoints(line.Score.PuntosRegularidad),
        _ when line.Time != ResultTables.SameTime => line.Time,
        _ => Lines.First(ahead => ahead.Score.tiempo == line.Score.tiempo) is { Place: > 1 } ahead ? ahead.Time : T("txtSameTime"),
    };

    void Show(ResultTable shown, int ofStage)
    {
        // Both fields are set first, because Columns and the callback for an empty table read
        // them.
        Table = shown;
        stage = ofStage;
        // The old rows go before the columns change, so the new columns do not meet lines of the
        // previous table.
        table.Show([]);
        table.Columns = Columns();
        table.Show(tables.RellenarDatos(shown, stage)).ScrollToTop();
        table.FadeIn();
        // The note is left out for a stage's result, a one-day race and an empty table. Otherwise
        // it names the latest decided stage rather than the one on show: with four stages ridden,
        // it says stage 4 even on the page of stage 2.
        standing.Text = shown == ResultTable.Stage || tables.Race.Stages == 1 || Lines.Count == 0 ? ""
            : tables.IsOver ? T("txtFinalStanding") : T("txtAfterStage", tables.LastStage);
        // Raised last, when Table, Stage and Lines already agree.
        Changed?.Invoke();
    }

    /// <summary>
    /// The time trial's columns are for the stage table alone; the classifications of the same
    /// stage keep their points.
    /// </summary>
    TableColumn<ResultLine>[] Columns() =>
    [
        new("", 28, line => new Label(N(line.Place), Styles.Heading)) { Align = Align.End },
        new(T("txtRider"), 0, Rider),
        new(T("txtClub"), 180, line => wardrobe.ClubName(line.Rider.TeamCode)),
        .. Table == ResultTable.Stage && tables.Race.StageType(stage) == StageTypes.TimeTrial ? AgainstTheClock() : TimeAndScores(),
    ];

    /// <summary>Everybody has a time of his own, and there are no points to win.</summary>
    static TableColumn<ResultLine>[] AgainstTheClock() =>
    [
        new(T("txtTime"), 112, line => Value(ResultTables.ReturnTime(line.Score.tiempo), deciding: true)) { Align = Align.End },
        new("", 96, line => line.Place == 1 ? null : Value(line.Time, deciding: false)) { Align = Align.End },
    ];

    /// <summary>
    /// The column that decides the table is set larger. Stage, General and Young are the enum's
    /// first three values and go by time, so the comparison covers them.
    /// </summary>
    TableColumn<ResultLine>[] TimeAndScores() =>
    [
        new(T("txtTime"), 96, line => Value(line.Time, Table <= ResultTable.Young)) { Align = Align.End },
        new(T("txtTablePoints"), 52, line => Score(line.Score.PuntosRegularidad, ResultTable.Points)) { Align = Align.End },
        new(T("txtTableMountain"), 60, line => Score(line.Score.PuntosMontana, ResultTable.Mountain)) { Align = Align.End },
    ];

    Row Rider(ResultLine line) => new(8,
    [
        wardrobe.Round(line.Rider.Face, line.Rider.TeamCode),
        Signs.Flag(line.Rider.Country),
        wardrobe.Name(line.Rider.RiderName, line.Rider.TeamCode),
        line.Jerseys.Count == 0 ? null : new Row(0, line.Jerseys.Select(jersey => Signs.LeaderJersey(jersey))),
    ]);

    /// <summary>
    /// A zero is faded even in the column that decides the order.
    /// </summary>
    Label Score(int points, ResultTable decides) =>
        points == 0 ? new(N(points), Styles.Value, Colours.Faded) : Value(N(points), Table == decides);

    static Label Value(string text, bool deciding) => deciding ? new(text, Styles.Number.Sized(19)) : new(text, Styles.Value, Colours.Ink2);
}
