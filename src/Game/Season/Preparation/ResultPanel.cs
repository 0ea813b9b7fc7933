namespace Musette.Game.Season;

/// <summary>The outcome of a stage that nobody watched, over whatever screen is on show. Made for one showing.</summary>
public sealed class ResultPanel : Panel
{
    readonly Action? closed;

    ResultPanel(int race, int stage, Action? closed, string? note)
    {
        this.closed = closed;
        Layer = Layer.Popup;
        Ground = Colours.Paper;
        var okButton = new Button(T("txtContinue"), CloseSim, ButtonKind.Primary).Onward().OnKey(Key.Enter).Named("okButton");
        var footer = new Row(16,
            new Label(T("txtStageResult"), Styles.Screen),
            note is null ? new Spacer() : new Row(8, new Icon("info-circle", 20), new Label(note, Styles.Strong).Wrapped(2).Grow()).Grow(),
            okButton).High(60).Pad(16, 0).On(Colours.Card);
        Fill(new Column(0, new ResultSheet(race, stage, paging: false).Grow().Pad(16), new Hairline(), footer));
        Closed += Destroy;
    }

    public override bool IsModal => true;

    /// <param name="closed">Called once, when the player has read enough.</param>
    /// <param name="note">What he should know about how the result came about.</param>
    public static ResultPanel Open(int race, int stage, Action? closed = null, string? note = null) =>
        App.Current.Root.Add(new ResultPanel(race, stage, closed, note)).With(panel => panel.Open());

    protected override bool OnShortcut(KeyPress press)
    {
        if (press is { Key: Key.Escape, IsRepeat: false })
            CloseSim();
        return true;
    }

    void CloseSim()
    {
        if (!IsOpen)
            return;
        Close();
        closed?.Invoke();
    }
}
