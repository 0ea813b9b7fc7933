namespace Musette.Game.Club;

/// <summary>
/// The races that riders want named in a new contract. Each own rider has his wishes, all strangers share theirs;
/// they hold as long as the hub does, so that asking again changes nothing.
/// </summary>
public sealed class ObjectiveDemands(SQLiteControl store)
{
    const int Strangers = 0, NeverDemanded = 5;

    readonly Dictionary<int, List<int>> CorredoresPiden = [];

    /// <summary>Three race codes. What the running contract names stays.</summary>
    public int[] Of(RiderItem rider, bool isOwn)
    {
        var asker = isOwn ? rider.RiderCode : Strangers;
        if (!CorredoresPiden.TryGetValue(asker, out var wishes))
        {
            var races = store.GetRaces(store.Db).Select(race => race.RaceCode).Where(code => code != NeverDemanded);
            CorredoresPiden[asker] = wishes = store.Dice.Shuffled(races);
        }
        return [.. rider.Contract.Objectives.Select((named, place) => named != 0 ? named : wishes.ElementAtOrDefault(place))];
    }
}
