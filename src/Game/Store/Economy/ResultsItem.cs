/*
 * Holds plain settable integers and no logic: a new instance reads zero throughout, and no setter
 * checks a value or updates another counter, so code that fills it must set each one itself.
 */
namespace Musette.Game.Store;

public sealed partial class SQLiteControl
{
    /// <summary>The season's counters of a rider or a club.</summary>
    public sealed class ResultsItem
    {
        public int Points { get; set; }
        public int Races { get; set; }
        public int Stages { get; set; }
        public int RaceWins { get; set; }
        public int StageWins { get; set; }
        public int MountainWins { get; set; }
        public int PointWins { get; set; }
        public int YoungWins { get; set; }
        public int Tour { get; set; }
        public int Giro { get; set; }
        public int Vuelta { get; set; }
    }
}
