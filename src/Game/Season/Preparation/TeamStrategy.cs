namespace Musette.Game.Season;

/// <summary>What a rider is to go for besides his role.</summary>
public enum StageOrder { Mountain, Points, Escapes, Attacks }

/// <summary>The roles and orders of one stage.</summary>
public sealed class TeamStrategy(RaceDayPlan plan, Advice advice)
{
    readonly Dictionary<RiderItem, RaceRoles> roles = [];
    readonly HashSet<(RiderItem Rider, StageOrder Order)> orders = [];

    public List<RiderItem> WithoutRole => plan.IsTimeTrial ? [] : Holders(RaceRoles.None);
    public bool IsBlank => roles.Count == 0;

    /// <summary>Null where any number of riders may have the role.</summary>
    public static int? LimitOf(RaceRoles role) =>
        role switch { RaceRoles.Leader or RaceRoles.Sprinter => 1, RaceRoles.Launcher => 3, _ => null };

    public RaceRoles RoleOf(RiderItem rider) => roles.GetValueOrDefault(rider);

    public List<RiderItem> Holders(RaceRoles role) => plan.riderList.FindAll(rider => RoleOf(rider) == role);

    /// <summary>Who has to give up a role if this rider is to have it; nobody while it has room.</summary>
    public RiderItem? Displaced(RiderItem rider, RaceRoles role) =>
        !plan.IsTimeTrial && RoleOf(rider) != role && Holders(role) is var holders && holders.Count == LimitOf(role) ? holders[^1] : null;

    /// <summary>Whoever is displaced gets the rider's former role.</summary>
    public void SelectRole(RiderItem rider, RaceRoles role)
    {
        if (Displaced(rider, role) is { } holder)
            roles[holder] = RoleOf(rider);
        roles[rider] = role;
    }

    public bool Has(RiderItem rider, StageOrder order) => orders.Contains((rider, order));

    /// <summary>Only one rider goes for the climbs, and one for the points.</summary>
    public bool MayGet(RiderItem rider, StageOrder order) =>
        order is StageOrder.Escapes or StageOrder.Attacks || !orders.Any(given => given.Order == order && given.Rider != rider);

    public void Switch(RiderItem rider, StageOrder order)
    {
        if (!orders.Remove((rider, order)) && MayGet(rider, order))
            orders.Add((rider, order));
    }

    public void Clear()
    {
        roles.Clear();
        orders.Clear();
    }

    public void Suggest()
    {
        Clear();
        advice.Instruct(this);
    }

    /// <summary>Roles and orders stay for whoever still rides; a newcomer has none yet.</summary>
    public void FollowLineUp()
    {
        foreach (var gone in roles.Keys.Where(rider => !plan.Rides(rider)).ToList())
            roles.Remove(gone);
        orders.RemoveWhere(given => !plan.Rides(given.Rider));
    }
}
