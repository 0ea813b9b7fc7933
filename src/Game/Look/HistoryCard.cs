namespace Musette.Game.Look;

/// <summary>The past seasons of a rider or a club, the latest on top.</summary>
public sealed class HistoryCard : Card
{
    const float LeastWidth = 36;

    /// <param name="seasons">Oldest first.</param>
    public HistoryCard(IEnumerable<Historical> seasons) : base(0)
    {
        var table = new Table<Historical>(
            new(T("txtSeason"), 0, season => new Row(6,
                new Label(N(season.Season), Styles.Value.Bold), new Label(season.Teamname, Styles.Value, Colours.Ink2))),
            Count("txtRaces", season => season.CarrerasDisputadas),
            Count("txtStageWins", season => season.VictoriasEtapa),
            Count("txtWins", season => season.VictoriasCarrera),
            Count("txtTablePoints", season => season.Puntos, Styles.Value.Bold))
        {
            RowHeight = 32,
            Empty = () => Blocks.Paragraph(T("txtNoHistory")).Centred().Pad(16),
        };
        this.Named("History").Pad(0, 12, 0, 0).Fill(Blocks.Heading(T("txtHistory")).Pad(16, 0), table.Show(seasons.Reverse()).Grow());
    }

    // As wide as its head: some languages need much more for the stages won than for the rest.
    static TableColumn<Historical> Count(string key, Func<Historical, int> count, TextStyle? style = null) =>
        new(T(key), Math.Max(LeastWidth, MathF.Ceiling(App.Current.Typesetter.Width(T(key), Styles.Head))),
            season => new Label(N(count(season)), style ?? Styles.Value))
        { Align = Align.End };
}
