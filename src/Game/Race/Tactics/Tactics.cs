/*
 * Decides for the computer riders each time the race calls Decide. It walks the groups, sums up
 * the race for each rider who has just passed a kilometre as an Outlook, lets Playbook pick a play
 * for his role, and Try draws whether he attacks, escapes or stays. Domestiques may then also set
 * the tempo or do the work that TeamPlans laid down. The riders of a group share one flag, so the
 * first attack changes what those after him do.
 */
namespace Musette.Game.Race;

/// <summary>The computer riders' decisions: each takes one at every kilometre.</summary>
public sealed class Tactics(RaceCore race, TeamPlans plans)
{
    const int WillingPercent = 80;
    const int WorthPullingUnder = 360;
    const float BridgingEffort = 0.9f;

    int lottoStep;
    int prevMain = 1;
    bool mainChanged;

    /// <summary>Somebody in the group being looked at has attacked in this tick.</summary>
    bool attacked;

    public TeamPlans Plans => plans;

    /// <summary>The computer clubs whose leader is in the first group.</summary>
    public HashSet<int> teamsInLeaderGroup { get; } = [];

    public int lottoBotMax => race.Rules.LottoSteps[lottoStep];

    int Unit => race.Rules.botDebugMultiplier;

    /// <summary>
    /// The earlier tactics apply the plays' gap limits, let no rider answer at once, and log no
    /// attacks.
    /// </summary>
    bool Earlier => race.Rules.EarlierTactics;

    public void GrowWary()
    {
        // The last step stays in force, as one more would index past the end of LottoSteps.
        if (lottoStep + 1 == race.Rules.LottoSteps.Count)
            return;
        lottoStep++;
        race.Log.Write($"Changing LottoBotMax to {lottoBotMax}");
    }

    public void Decide()
    {
        // Compared before the botsOn test, so a change while the bots are off is not acted on
        // later. It holds for this call alone.
        mainChanged = race.Peloton.currentMain != prevMain;
        prevMain = race.Peloton.currentMain;
        if (!race.botsOn)
            return;
        foreach (var group in race.groupData)
        {
            attacked = false;
            // Looked up once, for the first rider who decides, and then used for his whole group
            // even if a zone mark lies between them.
            int? zone = null;
            foreach (var rider in group.Members)
            {
                if (rider.isPlayer)
                    continue;
                // Noted whether or not the leader decides now, and before his own outlook is made.
                if (group.Group == 1 && rider.RiderCode == plans.Of(rider).bestLeaderCode)
                    teamsInLeaderGroup.Add(rider.TeamCode);
                if (MayDecide(rider))
                    Decide(rider, OutlookOf(rider, group, zone ??= plans.ZoneAt(rider.Position)));
            }
        }
    }

    /// <summary>
    /// Whole kilometres are compared: from 4990 m to 5005 m he decides, from 5005 m to 5020 m he
    /// does not.
    /// </summary>
    static bool MayDecide(RaceRiderItem rider) => (int)(rider.OldPosition / 1000) != (int)(rider.Position / 1000)
        && rider.OrderStatus is { IsOut: false, Attacks: false, WindsUp: false };

    Outlook OutlookOf(RaceRiderItem rider, GroupItem group, int zone)
    {
        // The order matters: the main group is sorted out first. With the main group third, group
        // 2 is Between and group 4 is Dropped.
        var situation = group switch
        {
            { isMainGroup: true, Group: 1 } => Situation.BunchLeads,
            { isMainGroup: true } => Situation.BunchChases,
            { Group: 1 } => Situation.InBreak,
            _ => group.Group > race.Peloton.currentMain ? Situation.Dropped : Situation.Between,
        };
        return new(plans.Of(rider), situation, zone, group.TimeFromFirst, teamsInLeaderGroup.Contains(rider.TeamCode));
    }

    void Decide(RaceRiderItem rider, Outlook outlook)
    {
        var play = Playbook.For(rider.Role, outlook);
        var went = play is not null && Try(play, rider, outlook);
        if (rider.Role != RaceRoles.Domestique)
            return;
        if (!went && play is not null && outlook is { Situation: Situation.BunchLeads, Zone: 1 or 2 })
            KeepTempo(rider);
        // Zone 0 has no mark, so nothing is planned there. On a short stage a mark can be
        // negative, which counts as a plan except under the earlier tactics.
        if (mainChanged && outlook.Team.GregoryKMs[outlook.Zone] is var mark && (Earlier ? mark > 0 : mark != 0))
            WorkAsPlanned(rider, outlook);
    }

    bool Try(Play play, RaceRiderItem rider, Outlook outlook)
    {
        var draw = play.Manner.HasFlag(Manner.Certain) ? 0 : race.Dice.Below(lottoBotMax);
        // One draw serves both chances. With chances of 5 and 50 and a Unit of 1, a 3 attacks, a
        // 20 escapes and a 60 does nothing; if somebody has already attacked, the 3 escapes too.
        bool Wants(int chance, int mostGap) => draw < chance * Unit && !(Earlier && outlook.Gap > mostGap);
        if (Wants(play.Attack, play.Gaps.Attack) && !attacked && !(outlook.InLead && play.Manner.HasFlag(Manner.Bridge)))
        {
            if (play.Manner.HasFlag(Manner.Logged) && !Earlier)
                race.Log.Write($"BOT {rider.Record.Surname} atacara este km con rol: {rider.Role:D} lotto: {draw} mult: {Unit}");
            Attack(rider, play.Manner);
            return true;
        }
        if (!Wants(play.Escape, play.Gaps.Escape) || (outlook.InLead && play.Manner.HasFlag(Manner.StaysWithLeader)))
            return false;
        rider.TakeOn(attacked ? Order.EscapeWarned : Order.Escape);
        return true;
    }

    void Attack(RaceRiderItem rider, Manner manner)
    {
        attacked = true;
        if (!rider.OrderStatus.IsWarned)
            race.PrepareAttackInGroup(rider, manner.HasFlag(Manner.Bridge) ? BridgingEffort : race.Dice.Between(0.8f, 0.89f));
        else if (manner.HasFlag(Manner.AtOnce) && !Earlier)
            rider.TakeOn(Order.AnswerOrdered);
        else
            rider.IncomingOrder = Order.AnswerOrdered;
    }

    void KeepTempo(RaceRiderItem rider)
    {
        if (race.Dice.Below(lottoBotMax) < 20 * Unit && !attacked && race.groupData[0].Pullers <= 3)
            SetToWork(rider, race.Dice.Between(0.7f, 0.735f));
    }

    void WorkAsPlanned(RaceRiderItem rider, Outlook outlook)
    {
        switch (outlook)
        {
            case { Situation: Situation.InBreak or Situation.Dropped, Zone: 3 }:
                Pull(rider, 0.78f, 0.82f);
                break;
            case { Situation: Situation.InBreak, Zone: 4 }:
                Pull(rider, 0.98f, 1);
                break;
            // Must stand before the next case, which would otherwise make these domestiques pull
            // in zones 1 and 2.
            case { Situation: Situation.BunchChases, Team.WorstLevel: > 1, Gap: >= WorthPullingUnder } when Earlier:
                break;
            case { Situation: Situation.Dropped, Zone: 4 } or { Situation: Situation.BunchChases, Zone: 1 or 2, Team.WorstLevel: > 1 }:
                Pull(rider, 0.88f, 0.92f);
                break;
            case { Situation: Situation.BunchLeads, Zone: 3 or 4, Team: { WorstLevel: <= 2, HasOutsider: true } }:
            // Only clubs with a WorstLevel of 1 get this far, as the case above takes the others.
            case { Situation: Situation.BunchChases, Zone: 1 or 2 }:
                Chase(rider, Playbook.GapToAllow(outlook.Zone, race.groupData[0].Riders));
                break;
        }
    }

    void Pull(RaceRiderItem rider, float least, float most)
    {
        if (race.Dice.Below(100) < WillingPercent)
            SetToWork(rider, race.Dice.Between(least, most));
    }

    void Chase(RaceRiderItem rider, int? gap)
    {
        // No gap means no order and no draw, while a gap of 0 is still a chase.
        if (gap is null || race.Dice.Below(100) >= WillingPercent)
            return;
        rider.TakeOn(Order.Chase);
        rider.PullingTime = gap.Value;
    }

    static void SetToWork(RaceRiderItem rider, float effort)
    {
        rider.TakeOn(Order.Pull);
        rider.OrderedEffort = effort;
    }
}
