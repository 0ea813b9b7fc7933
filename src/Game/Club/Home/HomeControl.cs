namespace Musette.Game.Club;

/// <summary>The club's home: the day, what needs the manager, the standings and the jobs under way.</summary>
public sealed class HomeControl(ManagerControl hub) : HubScreen(hub)
{
    /// <summary>The large card's place.</summary>
    public Stack DayPlace { get; } = new(new Card());

    public override void Refresh() => Fill(DayPlace.Grow());
}
