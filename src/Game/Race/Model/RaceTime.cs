using System.Globalization;

namespace Musette.Game.Race;

public static class RaceTime
{
    /// <summary>As in 1h 1' 5''. Hours and minutes are left out when there are none.</summary>
    public static string ReturnTime(int seconds, bool padded = false)
    {
        var (hours, minutes) = (seconds / 3600, seconds % 3600 / 60);
        var rest = (seconds % 60).ToString(padded ? "00" : "0", CultureInfo.InvariantCulture);
        return $"{(hours > 0 ? $"{hours}h " : "")}{(minutes > 0 ? $"{minutes}' " : "")}{rest}''";
    }
}
