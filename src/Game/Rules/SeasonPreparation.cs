/*
 * Sets up each club's riders before a season starts. One of two factories fixes the mode, and that
 * flag decides whether stored promises are respected, whether tiredness is reset and how levels
 * are rounded. Roles and form plans are written squad by squad inside one Together, while club
 * levels are worked out separately from the riders' ratings and depend on neither.
 */
namespace Musette.Game.Rules;

/// <summary>Readies the clubs of the current world for a season: the riders' roles and form plans, and the clubs' levels.</summary>
public sealed class SeasonPreparation
{
    const int Leaders = 3, FreeRiders = 4, AttackersOnMerit = 3, Lieutenants = 5;

    /// <summary>
    /// In all five plans the second string is a running total of the first: a form of 90 or 100
    /// adds 10, 80 adds 5, 70 takes off 5 and 60 takes off 15. Here 80, 70, 80, 90 gives 5, 0, 5,
    /// 15. Changing one form value therefore shifts every later tiredness value.
    /// </summary>
    static readonly FormPlan Summer =
        new("80!70!80!90!100!90!80!90!100!100!90!80!70!60", "5!0!5!15!25!35!40!50!60!70!80!85!80!65");

    static readonly FormPlan ThreePeaks =
        new("90!100!90!80!70!70!80!90!100!90!80!90!100!100", "10!20!30!35!30!25!30!40!50!60!65!75!85!95");

    static readonly FormPlan Late =
        new("80!70!80!90!100!90!80!70!70!80!90!100!100!100", "5!0!5!15!25!35!40!35!30!35!45!55!65!75");

    static readonly FormPlan SpringAndSummer =
        new("90!100!100!90!80!70!80!90!100!90!80!70!80!90", "10!20!30!40!45!40!45!55!65!75!80!75!80!90");

    static readonly FormPlan SpringAndAutumn =
        new("90!100!100!100!90!80!70!60!70!80!90!100!100!100", "10!20!30!40!50!55!50!35!30!35!45!55!65!75");

    static readonly string Rested = EncodeForm(new int[FormBlock.Count]);

    readonly SQLiteControl store;
    readonly bool isFirstSeason;
    readonly int? negotiatingClub;

    SeasonPreparation(SQLiteControl store, bool isFirstSeason)
    {
        this.store = store;
        this.isFirstSeason = isFirstSeason;
        // Null equals no team code, so in a new career no rider counts as promised and all roles
        // are dealt afresh.
        negotiatingClub = isFirstSeason ? null : store.PlayerTeamCode(store.Db);
    }

    /// <summary>Every form plan brings its tiredness along, and a level is cut to a whole number.</summary>
    public static SeasonPreparation ForNewCareer(SQLiteControl store) => new(store, isFirstSeason: true);

    /// <summary>Everybody starts rested, and a level is rounded.</summary>
    public static SeasonPreparation ForNextSeason(SQLiteControl store) => new(store, isFirstSeason: false);

    /// <summary>Gives every squad its contract roles and form plans; after the first season everybody also starts rested.</summary>
    public void AsgnarRolesYFormas() => store.Together(store.Db, () =>
    {
        foreach (var squad in store.GetSquads(store.Db))
        {
            AsignarRoles([.. squad]);
            AsignarFormas([.. squad]);
        }
        // Has to follow the loop, because each form plan also writes its own tiredness, which this
        // replaces.
        if (!isFirstSeason)
            store.SetEveryTiredness(store.Db, Rested);
    });

    /// <summary>A club's level is the mean rating of its riders; 0 without any.</summary>
    public void CalcularMedias() => store.SetClubLevels(store.Db, store.GetSquads(store.Db).ToDictionary(squad => squad.Key, squad =>
    {
        var mean = squad.Average(rider => rider.Average);
        // A mean of 71.6 gives 71 in a new career and 72 later; MathF.Round takes an exact half to
        // the even number, so 70.5 gives 70.
        return (int)(isFirstSeason ? mean : MathF.Round(mean));
    }));

    void AsignarRoles(List<RiderDataItem> squad)
    {
        IEnumerable<RiderDataItem> Best(int spec, int count) =>
            squad.Where(rider => rider.Spec == spec).OrderByDescending(rider => rider.Average).Take(count);

        var roles = new Dictionary<int, ContractRole>();
        void Give(ContractRole role, IEnumerable<RiderDataItem> riders) => riders.ToList().ForEach(rider => roles[rider.Code] = role);
        // Evaluated anew at each use, so it leaves out whoever has a role by then. The order of
        // the calls below matters: lieutenants are the first five left in squad order, whatever
        // their rating, and domestiques are the rest.
        var others = squad.Where(rider => !roles.ContainsKey(rider.Code));

        Give(ContractRole.GrandTourLeader, Best(Speciality.GrandTours, Leaders));
        Give(ContractRole.ShortTourLeader, Best(Speciality.ShortTours, Leaders));
        Give(ContractRole.Sprinter, Best(Speciality.Sprinter, Leaders));
        Give(ContractRole.Free, PickFreeRiders(new(Best(Speciality.Attacker, FreeRiders)), new(Best(Speciality.Rouleur, FreeRiders))));
        Give(ContractRole.Lieutenant, others.Take(Lieutenants));
        Give(ContractRole.Domestique, others);
        // What the player has promised a rider holds.
        var promised = squad.Where(rider => rider.TeamCode == negotiatingClub)
            .Where(rider => store.ObtenerRol(store.Db, rider.Code) != ContractRole.None);
        // Removed only after the dealing, so a promised rider still uses up a place: if he is
        // among the three best sprinters, no fourth moves up.
        foreach (var rider in promised)
            roles.Remove(rider.Code);
        store.SetContractRoles(store.Db, roles);
    }

    // The better of the two goes first, until three attackers are picked: then a fourth comes before any rouleur.
    static IEnumerable<RiderDataItem> PickFreeRiders(Queue<RiderDataItem> attackers, Queue<RiderDataItem> rouleurs)
    {
        for (int picks = 0, pickedAttackers = 0; picks < FreeRiders && attackers.Count + rouleurs.Count > 0; picks++)
        {
            // Equal ratings favour the attacker. With attackers at 80, 78, 77, 60 and a rouleur at
            // 76, the first three attackers win on merit and the 60 then goes ahead of the 76.
            var isAttackersTurn = attackers.Count > 0
                && (rouleurs.Count == 0 || pickedAttackers >= AttackersOnMerit || attackers.Peek().Average >= rouleurs.Peek().Average);
            pickedAttackers += isAttackersTurn ? 1 : 0;
            yield return (isAttackersTurn ? attackers : rouleurs).Dequeue();
        }
    }

    void AsignarFormas(List<RiderDataItem> squad)
    {
        // The lowest rated three-week leader, who may be the only one, never draws the plan with
        // three peaks.
        var secondString = squad.Where(rider => rider.Spec == Speciality.GrandTours).MinBy(rider => rider.Average);
        foreach (var rider in squad)
        {
            var plans = rider == secondString ? [Summer, Late] : PlansFor(rider.Spec);
            var plan = store.Dice.Pick(plans);
            store.UpdateForm(store.Db, plan.Form, plan.Tiredness, rider.Code);
        }
    }

    static FormPlan[] PlansFor(int spec) => spec switch
    {
        Speciality.GrandTours or Speciality.ShortTours or Speciality.Climber => [Summer, ThreePeaks, Late],
        Speciality.TimeTrial => [Summer, ThreePeaks, Late, SpringAndSummer],
        Speciality.Sprinter or Speciality.Cobbles or Speciality.Classics => [SpringAndSummer, SpringAndAutumn],
        _ => [Summer, ThreePeaks, Late, SpringAndSummer, SpringAndAutumn],
    };

    sealed record FormPlan(string Form, string Tiredness);
}
