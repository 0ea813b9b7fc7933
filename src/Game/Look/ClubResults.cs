/*
 * Finds the club's line in the standings of its own category and sets its rank beside four totals
 * from the club's results, each as a large value over a small caption.
 */
namespace Musette.Game.Look;

/// <summary>A club's season in five large figures.</summary>
public sealed class ClubResults : Row
{
    public ClubResults(SQLiteControl store, TeamItem club) : base(12)
    {
        var results = club.Results;
        var line = store.CargarClasificacion(store.Db, ClubStandings, club.Category).Find(line => line.TeamCode == club.TeamCode);
        // The rank depends on the club's own points: with none, a dash stands in place of the
        // position.
        this.Named("Results").Fill(
            Figure(results.Points > 0 ? $"#{line?.Posicion}" : "–", Signs.DivisionName(club.Category)),
            Figure(N(results.Points), T("txtTablePoints")),
            Figure(N(results.Races), T("txtRaces")),
            Figure(N(results.StageWins), T("txtStageWins")),
            Figure(N(results.RaceWins), T("txtRaceWins")));
    }

    static Column Figure(string value, string caption) =>
        new Column(4, new Label(value, Styles.Display.Sized(42)), new Label(caption, Styles.Small, Colours.Ink2).Squeezed()).Grow();
}
