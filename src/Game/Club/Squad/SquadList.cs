using Musette.Game.Hub;

namespace Musette.Game.Club;

/// <summary>A tab of a list of riders: the columns that follow the rider's name.</summary>
sealed record ColumnSet(string Caption, TableColumn<RiderItem>[] Columns);

/// <summary>What tells one squad list from another.</summary>
/// <param name="Club">The club whose kit the riders wear.</param>
sealed record SquadList(TeamItem Club, List<RiderItem> Riders, ColumnSet[] Sets)
{
    public static SquadList Own(ManagerControl hub)
    {
        hub.ReloadSquad();
        return new(hub.clubItem, hub.squadList,
        [
            new(T("txtForm"), [.. Profile(), .. Shape(hub.Day), RiderColumns.Tiredness(hub.Day)]),
            Abilities(hub),
            new(T("txtContracts"),
            [
                RiderColumns.Age(), RiderColumns.Average(), RiderColumns.Role(), RiderColumns.Satisfaction(),
                RiderColumns.Seasons(rider => hub.sqLite.SeasonsBound(hub.Db, rider)), RiderColumns.Salary(),
            ]),
        ]);
    }

    public static SquadList Other(ManagerControl hub, int teamCode) => new(
        hub.sqLite.GetClubData(hub.Db, teamCode), hub.sqLite.GetRiderData(hub.Db, teamCode, free: false),
        [new(T("txtForm"), [.. Profile(), .. Shape(hub.Day), Scouted(hub.TeamCode)]), Abilities(hub)]);

    public static SquadList NextSeason(ManagerControl hub) => new(hub.clubItem, hub.sqLite.GetNextSeasonRiderData(hub.Db, hub.TeamCode),
    [
        new(T("txtContracts"),
        [
            .. Profile(), RiderColumns.PresentClub(new(hub.sqLite)),
            RiderColumns.Seasons(rider => SeasonsAfter(hub, rider)), RiderColumns.Salary(),
        ]),
        Abilities(hub),
    ]);

    // A contract in force counts the running season too. That of a rider on the reserve list is not in force before he joins.
    static int SeasonsAfter(ManagerControl hub, RiderItem rider) =>
        rider.TeamCode == hub.TeamCode && rider.Contract.StartSeason <= hub.Season ? rider.Contract.Seasons - 1 : rider.Contract.Seasons;

    static TableColumn<RiderItem>[] Profile() =>
        [RiderColumns.Age(), RiderColumns.Speciality(), RiderColumns.Average(), RiderColumns.Potential()];

    static TableColumn<RiderItem>[] Shape(int day) => [RiderColumns.Form(day), RiderColumns.Condition(), RiderColumns.Morale()];

    static ColumnSet Abilities(ManagerControl hub) => new(T("txtAbilities"),
        [RiderColumns.Average(), .. Ability.All.Select(ability => RiderColumns.Ability(ability, rider => rider.IsKnownTo(hub.TeamCode)))]);

    static TableColumn<RiderItem> Scouted(int ownTeam) => RiderColumns.Sorted("Scouted", T("txtScouted"), 64,
        rider => rider.IsKnownTo(ownTeam)
            ? new Icon("binoculars", 18, Colours.Green).Named("Known").Tip(T("txtScouted"))
            : new Label("?", Styles.Value, Colours.Ink3).Centred().Wide(18).Named("Unknown").Tip(T("txtNotScouted")),
        rider => rider.IsKnownTo(ownTeam));
}
