using Musette.Game.Race;

namespace Musette.Tests.Race;

/// <summary>A race of two clubs on a plain road, in which nobody does anything unless a test tells him to.</summary>
public abstract class RaceTest : IDisposable
{
    protected PreparedRace Prepared { get; } = new(clubs: 2);

    public void Dispose()
    {
        Prepared.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Under way, with every rider as strong as the next: 0.8 on every slope.</summary>
    protected RaceControllerV2 Quiet(float km = 40, int slope = 0, params (float Km, int Type)[] marks) =>
        (RaceControllerV2)Quiet(Simulation.Watched, km, slope, marks);

    protected WatchedRace Quiet(Simulation simulation, float km = 40, int slope = 0, params (float Km, int Type)[] marks)
    {
        Prepared.LayRoad(km, slope, marks);
        var race = Prepared.OpenAs(simulation);
        race.raceRiders.ForEach(rider => Array.Fill(rider.Multipliers, 0.8f));
        race.BotsOnOff();

        // Where the bots can't be switched off, riders without a role decide nothing.
        if (race.botsOn)
            race.raceRiders.ForEach(rider => rider.Role = RaceRoles.None);
        race.StartRace();
        race.Watch(1);
        return race;
    }

    /// <summary>Puts riders at these metres, and everybody else in a bunch at <paramref name="bunch"/>.</summary>
    protected static void Place(WatchedRace race, float bunch, params (RaceRiderItem Rider, float Metres)[] placed)
    {
        foreach (var (ahead, rider) in race.raceRiders.Index())
            rider.Position = rider.OldPosition = bunch - ahead * 0.5f;
        foreach (var (rider, metres) in placed)
            rider.Position = rider.OldPosition = metres;
        race.Peloton.FormGroups();
        race.Peloton.SetSpeeds();
    }

    protected static List<RaceRiderItem> Rivals(WatchedRace race) => race.raceRiders.FindAll(rider => !rider.isPlayer);

    protected static OrderPanel Select(WatchedRace race, RaceRiderItem rider)
    {
        race.YouCloseMyTralala();
        race.SelectRider(rider);
        return race.Selection!;
    }
}
