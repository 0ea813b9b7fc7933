namespace Musette.Game.Store;

/// <summary>
/// Picks the sixteen clubs of a day's races from the rankings of the two divisions. The player's club is in a field only on request,
/// and has a place kept for it in its own class of race as long as no higher race of the same day has taken it.
/// </summary>
public sealed class RaceFields(List<int> firstDivision, List<int> secondDivision, TeamItem player, Dice dice)
{
    const int Size = 16, Half = Size / 2;

    readonly HashSet<int> categoriesWithPlayer = [];

    bool PlayerInFirstDivision => player.Category == 1;

    List<int> FirstRivals => [.. firstDivision.Where(club => club != player.TeamCode)];

    List<int> SecondRivals => [.. secondDivision.Where(club => club != player.TeamCode)];

    /// <summary>
    /// The last place in the first division's standings that gets the player's club into a race, if the club stands below it and has
    /// no answer yet.
    /// </summary>
    /// <param name="requested">What it has asked for, of the races that its division may start in.</param>
    public static int? MissedPlace(FullRaceItem race, int? place, IEnumerable<FullRaceItem> requested)
    {
        bool RidesHigher() => requested.Any(other => other.StartDate == race.StartDate && other.Category < race.Category
            && MissedPlace(other, place, requested) is null);
        int? last = race.Category switch
        {
            RaceCategories.WC => Size,
            RaceCategories.HC when RidesHigher() => Half,
            _ => null,
        };
        return race.Estado is EntryStates.Open or EntryStates.Requested && place > last ? last : null;
    }

    /// <summary>Ask for the higher category first.</summary>
    public List<int> Pick(int category, bool requested)
    {
        var field = category switch
        {
            RaceCategories.WC => Best(requested ? firstDivision : FirstRivals, Size),
            RaceCategories.HC => MixedField(requested),
            _ => SecondDivisionField(requested),
        };
        if (field.Contains(player.TeamCode))
            categoriesWithPlayer.Add(category);
        return field;
    }

    List<int> MixedField(bool requested) => (PlayerInFirstDivision, requested) switch
    {
        (true, true) when categoriesWithPlayer.Contains(RaceCategories.WC) =>
            [.. ShuffledBest(firstDivision, Half), .. ShuffledBest(secondDivision, Half)],
        (true, true) => [.. ShuffledBest(FirstRivals, Half - 1), player.TeamCode, .. Best(secondDivision, Half)],
        (true, false) => [.. ShuffledBest(FirstRivals, Half), .. Best(secondDivision, Half)],
        (false, true) => [.. ShuffledBest(firstDivision, Half), .. ShuffledBest(SecondRivals, Half - 1), player.TeamCode],
        (false, false) => [.. ShuffledBest(firstDivision, Half), .. ShuffledBest(SecondRivals, Half)],
    };

    List<int> SecondDivisionField(bool requested)
    {
        if (PlayerInFirstDivision || !requested)
            return AboveLast(SecondRivals, Size);
        return categoriesWithPlayer.Contains(RaceCategories.HC)
            ? AboveLast(dice.Shuffled(secondDivision), Size)
            : [.. AboveLast(SecondRivals, Size - 1), player.TeamCode];
    }

    List<int> ShuffledBest(List<int> ranking, int count) => dice.Shuffled(Best(ranking, count));

    static List<int> Best(List<int> ranking, int count) => ranking[..count];

    static List<int> AboveLast(List<int> ranking, int count) => ranking[^(count + 1)..^1];
}
