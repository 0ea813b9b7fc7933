using System.Globalization;

namespace Musette.Game.Online;

/// <summary>Which stage of which online race, ridden by which group of a division. It is written as in 2-5-31-4.</summary>
public readonly record struct StageName(int division, int grupo, int _raceID, int _stage)
{
    /// <summary>Null unless the text is four whole numbers joined by "-".</summary>
    public static StageName? Parse(string name) =>
        RaceTexts.Numbers(name, '-') is [var division, var group, var race, var stage] ? new(division, group, race, stage) : null;

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{division}-{grupo}-{_raceID}-{_stage}");
}
