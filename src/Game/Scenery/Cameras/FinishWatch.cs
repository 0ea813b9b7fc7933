using Musette.Game.Race;

namespace Musette.Game.Scenery;

/// <summary>Calls the camera to the finish line: for the stage's winner, and for the first of the followed rider's group.</summary>
sealed class FinishWatch(WatchedRace race)
{
    /// <summary>The camera waits so far behind the line and watches the riders come in.</summary>
    public const float Stand = 9;

    /// <summary>From so far before the line, at the slowest race speed.</summary>
    const float Approach = 32;

    /// <summary>Seconds that the camera stays after the first has crossed; longer while its own rider is this near the line.</summary>
    const float Hold = 2, NearBefore = 45;

    readonly Scenario scenario = race.scenario;
    Predicate<RaceRiderItem>? contenders;
    float sinceCrossing;

    /// <summary>Who is about to cross the line first, or just has. Null while the camera is free.</summary>
    public Figure? First { get; private set; }

    List<RaceRiderItem> Across => race.points[^1].passedPeople;

    bool OwnRiderIsNear => scenario.Followed is { Shown: true } own && own.Distance - scenario.LastLine is > -NearBefore and < Stand;

    public void Update(float seconds)
    {
        contenders ??= NextContenders();
        var across = contenders is null ? null : Across.Find(contenders);
        sinceCrossing = across is null ? 0 : sinceCrossing + seconds;
        First = contenders is null ? null : across is null ? Foremost(contenders) : scenario.FigureOf(across);
        if (First is null || (sinceCrossing > Hold && !OwnRiderIsNear))
        {
            contenders = null;
            First = null;
        }
    }

    Predicate<RaceRiderItem>? NextContenders()
    {
        // The player's own race for a sprint or a top comes first.
        if (!scenario.Circuit.HasFinish || (scenario.CameraInFront && !scenario.Overlay!.Point.IsFinish))
            return null;
        var group = race.rider3D.FinishingWith;
        Predicate<RaceRiderItem> next = Across.Count == 0 ? _ => true : rider => rider.FinishingWith == group;
        var isNear = scenario.LastLine - Foremost(next)?.Distance < Approach * Math.Max(1, scenario.speedMult);
        return isNear && !Across.Exists(next) ? next : null;
    }

    Figure? Foremost(Predicate<RaceRiderItem> among) => scenario.OnRoad.FirstOrDefault(figure => among(figure.Rider));
}
