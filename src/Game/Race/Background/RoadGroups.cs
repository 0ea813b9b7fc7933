namespace Musette.Game.Race;

/// <summary>How a road stage breaks the field up, before it is known who is where.</summary>
static class RoadGroups
{
    const int MostAheadInHighMountains = 7, MostAheadInMidMountains = 16;

    public static int DrawCount(StageField field, Dice dice) => field.currentStageType switch
    {
        StageTypes.Cobbles => dice.Between(3, 14),
        StageTypes.HighMountain => dice.Between(8, 19),
        StageTypes.MidMountain => dice.Between(3, 8),
        _ => dice.Between(1, field.fullRace.Stages == 1 ? 9 : 3),
    };

    /// <summary>From the front; none is empty, so together they may have room for more riders than there are.</summary>
    public static int[] DrawSizes(int groups, int riders, int stageType, Dice dice)
    {
        var mostAhead = stageType switch
        {
            StageTypes.HighMountain => dice.Between(1, MostAheadInHighMountains),
            StageTypes.MidMountain => MostAheadInMidMountains,
            _ => riders,
        };
        var ridersPerGroup = new int[groups];
        for (var rider = 0; rider < riders; rider++)
            ridersPerGroup[dice.Between(ridersPerGroup[0] >= mostAhead ? 1 : 0, groups - 1)]++;
        return Array.ConvertAll(ridersPerGroup, size => Math.Max(1, size));
    }

    public static int NextTime(int timeAhead, Dice dice) => (int)(dice.Between(1.001f, 1.03f) * timeAhead);
}
