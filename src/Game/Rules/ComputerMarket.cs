namespace Musette.Game.Rules;

/// <summary>The computer clubs extend contracts early in the season and sign riders later on. The player's riders are left alone.</summary>
public sealed class ComputerMarket(SQLiteControl store, int playersClub)
{
    public const int OpeningDay = 30;

    const int Stars = 10, LongestContract = 3;

    static readonly int[] RenewalDays = [4, 11, 24, 27];

    /// <summary>Each day draws anew, so a span brings one market day on average.</summary>
    static readonly (int First, int Last)[] MarketSpans = [(31, 34), (36, 39), (41, 49), (51, 59), (61, 69)];

    /// <summary>By speciality: the share of the riders on offer that a day deals with.</summary>
    static readonly decimal[] Shares = [0.40m, 0.45m, 0.40m, 0.35m, 0.40m, 0.40m, 0.40m, 0.30m, 0.30m];

    readonly Dice dice = store.Dice;

    /// <summary>Does the day's business, if there is any. Returns the names of the world's best riders who signed.</summary>
    public List<string> Trade(int day, int season)
    {
        if (RenewalDays.Contains(day) && dice.Between(1, 2) == 1)
            Renew(store.GetMarketRiders(store.Db));
        return IsMarketDay(day) ? Sign(store.GetMarketRiders(store.Db), season) : [];
    }

    static int Share(int spec, int count) => (int)Math.Round(Shares[spec - 1] * count, MidpointRounding.AwayFromZero);

    static bool RidesOn(MarketRiderItem rider) => rider.Age + 1 < RetirementAge;

    bool IsMarketDay(int day) =>
        day == OpeningDay || (day > OpeningDay && MarketSpans.Any(span => dice.Between(span.First, span.Last) == day));

    /// <summary>In his last season or without a club. Who waits in the player's reserve list has signed.</summary>
    bool IsOnOffer(MarketRiderItem rider) =>
        rider is { NewTeam: null, TeamCode: not TeamCodes.Retired } && rider.TeamCode != playersClub
        && (rider.Seasons == 1 || TeamCodes.IsFree(rider.TeamCode));

    /// <summary>Each speciality's share of these riders, by lot.</summary>
    List<MarketRiderItem> Draw(List<MarketRiderItem> riders) =>
    [
        .. Speciality.All.SelectMany(spec =>
        {
            var colleagues = dice.Shuffled(riders.Where(rider => rider.Spec == spec));
            return colleagues.Take(Share(spec, colleagues.Count));
        }),
    ];

    void Renew(List<MarketRiderItem> riders)
    {
        var ending = riders.FindAll(rider => rider.Seasons == 1 && IsOnOffer(rider));
        store.ExtendContracts(store.Db, Draw(ending).Select(rider => rider.RiderCode));
    }

    List<string> Sign(List<MarketRiderItem> riders, int season)
    {
        var squads = store.ComputerClubs(store.Db).ConvertAll(club => new Squad(club, riders));
        List<MarketRiderItem> signed = [];
        foreach (var rider in Draw(riders.FindAll(IsOnOffer)))
        {
            var present = squads.Find(squad => squad.Club == rider.TeamCode);
            if (NextClub(present, squads) is not { } next)
                continue;
            store.SignOnSameTerms(store.Db, rider.RiderCode, next.Club, dice.Between(1, LongestContract), season);
            present?.Lose();
            next.Gain(rider);
            signed.Add(rider);
        }
        var stars = riders.OrderByDescending(rider => rider.Average).Take(Stars);
        return [.. stars.Intersect(signed).OrderBy(rider => rider.RiderCode).Select(rider => rider.FullName)];
    }

    /// <summary>Any club with room; but a club that can't spare the rider keeps him.</summary>
    Squad? NextClub(Squad? present, List<Squad> squads) =>
        present is { CanSpareOne: false } ? present
        : squads.FindAll(squad => squad.HasRoom) is [_, ..] candidates ? dice.Pick(candidates)
        : null;

    /// <summary>A club's numbers as the day's signings change them.</summary>
    sealed class Squad(int club, List<MarketRiderItem> riders)
    {
        /// <summary>Bound to the club beyond this season, or signed by it.</summary>
        int planned = riders.Count(rider =>
            RidesOn(rider) && (rider.NewTeam is null ? rider.TeamCode == club && rider.Seasons > 1 : rider.NewTeam == club));

        // A signing waits for its rider to come home from a race, so the squad's size is known only within bounds.
        int fewest = riders.Count(rider => rider.TeamCode == club && (rider.NewTeam ?? club) == club);
        int most = riders.Count(rider => rider.TeamCode == club || rider.NewTeam == club);

        public int Club => club;

        public bool HasRoom => planned < SmallestComputerSquad && most < SquadLimit;

        public bool CanSpareOne => fewest > SmallestComputerSquad;

        public void Lose() => fewest--;

        public void Gain(MarketRiderItem rider)
        {
            var stays = rider.TeamCode == club;
            planned += RidesOn(rider) ? 1 : 0;
            most += stays ? 0 : 1;
            fewest += stays || rider.Status == RiderStatus.Free ? 1 : 0;
        }
    }
}
