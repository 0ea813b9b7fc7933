using Musette.Game.Hub;

namespace Musette.Game.Season;

/// <summary>A race's results in the hub, stage by stage.</summary>
public sealed class RaceClasification(ManagerControl hub, int race, int stage) : HubScreen(hub)
{
    public static void Open(ManagerControl hub, int race, int stage) =>
        hub.Open(Window.RaceStandings, new RaceClasification(hub, race, stage));

    public override void Refresh() => Fill(new ResultSheet(race, stage, paging: true).Grow());
}
