using Musette.Game.Season;

namespace Musette.Game.Club;

/// <summary>How the club's screens speak of what ends within days.</summary>
static class SeasonEnd
{
    /// <summary>So many days before it ends, a season counts as ending.</summary>
    const int LastDays = 10;

    public static bool IsNear(int day) => PasoDia.LastDay - day < LastDays;

    /// <summary>How much of the season is left.</summary>
    public static string DaysLeft(int day) => DaysToGo(PasoDia.LastDay - day);

    /// <summary>A contract without days to go still holds today.</summary>
    public static string DaysToGo(int days) => days > 0 ? T("txtDaysToGo", days) : T("txtLastDay");
}
