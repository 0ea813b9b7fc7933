using Musette.Game.Season;

namespace Musette.Bench;

/// <summary>Time passing in a full world, with every race decided in the background.</summary>
public class DayFigures
{
    IdleCareer career = null!;

    [IterationSetup(Target = nameof(BusiestDay))]
    public void GoToBusiestDay()
    {
        career = new();
        var races = career.Store.GetRaces(career.Db);
        // Stages to decide today, and line-ups to name for tomorrow.
        int Work(int day) => races.Count(race => race.StartDate <= day && day <= race.EndDate || race.StartDate == day + 1);
        career.PassDays(Enumerable.Range(1, PasoDia.LastDay - 1).MaxBy(Work) - 1);
    }

    [IterationSetup(Target = nameof(SeasonChange))]
    public void GoToLastEvening() => (career = new()).JumpTo(PasoDia.LastDay);

    [IterationSetup(Target = nameof(WholeSeason))]
    public void Start() => career = new();

    [IterationCleanup]
    public void Close() => career.Dispose();

    [Benchmark, AtMost(75)]
    public void BusiestDay() => career.PassDays();

    [Benchmark, AtMost(250)]
    public void SeasonChange() => career.PassDays();

    [Benchmark, AtMost(4_000)]
    public void WholeSeason() => career.PassDays(PasoDia.LastDay);
}
