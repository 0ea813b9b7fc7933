using System.Runtime.InteropServices;
using Musette.Game.Race;

namespace Musette.Game.Online;

public sealed partial class RaceInstance
{
    /// <summary>A gap of more metres than this splits a group.</summary>
    const int distanciaEntreGrupos = 15;

    const int Lanes = 9;
    const float LameEffort = 0.65f;

    // Gaps are measured only at the points of the road; in between a group shows that of its number.
    readonly List<int> cachedGroupTimes = [0];

    /// <summary>The groups from the front, those that have finished first. The others are formed anew in each step.</summary>
    public List<GroupItem> groupData { get; } = [];

    void FormGroups()
    {
        groupData.Clear();
        groupData.AddRange(finishedGroups);
        var (lane, sweep) = (Dice.Between(1, Lanes), 1);
        GroupItem? group = null;
        float ahead = 0, shift = 0;
        for (var place = 0; place < cyclistStatus.Count; place++)
        {
            var rider = cyclistStatus[place];
            if (rider.HasFinished)
                continue;

            rider.Offset = lane;
            sweep = lane == Lanes ? -1 : lane == 1 ? 1 : sweep;
            lane += sweep;

            if (group is null || rider.Position < ahead - distanciaEntreGrupos)
            {
                group = OpenGroup(rider.Position);
                shift = 0;
            }
            ahead = rider.Position;
            rider.Group = group.NumeroGrupo;
            rider.Pendiente = group.Pendiente;
            group.NumeroCiclistas++;

            if (rider.OrderStatus.IsOut || rider.acciones.Count == 0)
                BringDown(rider);
            else
                FireOrders(place);

            if (rider.OrderStatus.Pulls && !rider.Descuelgue)
            {
                // He goes to the front, and those behind him close the gap that he leaves.
                if (group.NumeroCiclistas > 1 && place + 1 < cyclistStatus.Count)
                    shift += rider.Position - cyclistStatus[place + 1].Position;
                group.NumeroTiradores++;
                rider.Position = group.posLider;
                rider.PotencialTiro = (int)MathF.Round(rider.EsfuerzoTirar * rider.MultAtributos[group.ZoneMult]);
            }
            else
            {
                rider.Position += shift;
                rider.Descuelgue = false;
                rider.PotencialTiro = 0;
            }
        }

        Sort(cyclistStatus, (one, other) =>
            one.Group != other.Group ? one.Group < other.Group
            : one.PotencialTiro != other.PotencialTiro ? one.PotencialTiro > other.PotencialTiro
            : one.Position > other.Position);
    }

    GroupItem OpenGroup(float front)
    {
        crashChain = 0;
        groupData.Add(new() { NumeroGrupo = groupData.Count + 1, posLider = front, Pendiente = raceData[PointAt(front)].Pendiente });
        return groupData[^1];
    }

    void SetSpeeds()
    {
        var rest = CollectionsMarshal.AsSpan(cyclistStatus);
        foreach (var group in groupData)
        {
            if (!group.Finished)
                SetSpeeds(group, rest[..group.NumeroCiclistas]);
            rest = rest[group.NumeroCiclistas..];
        }

        if (cachedGroupTimes.Count > groupData.Count)
            cachedGroupTimes.RemoveAt(cachedGroupTimes.Count - 1);
        cachedGroupTimes.Sort();
    }

    void SetSpeeds(GroupItem group, ReadOnlySpan<CyclistStatus> riders)
    {
        var hasHead = false;
        for (var place = 0; place < riders.Length; place++)
        {
            var rider = riders[place];
            // Not quite those who attack: one who is about to go along keeps his speed, and once gone he rides with a group again.
            var isInAttack = rider.OrderStatus is Order.Attacking or Order.Answering or Order.EscapeWarned;
            NotePassing(rider, isInAttack);
            if (isInAttack)
                continue;

            if (_raceCurrentSpeed >= 2 && rider.OrderStatus is Order.AttackOrdered or Order.AnswerOrdered)
                rider.OrderStatus = Order.None;
            SetOwnPace(rider);
            if (hasHead)
                Follow(group, rider, riders[place - 1]);
            else
                Lead(group, rider, riders[(place + 1)..]);
            hasHead = true;
            if (rider.OrderStatus is Order.Fallen or Order.Abandoned)
                rider.Speed = 0;
        }
    }

    void NotePassing(CyclistStatus rider, bool isInAttack)
    {
        const int GuessedSpeed = 25;
        ref var time = ref passingTimes[PointAt(rider.Position)];
        if (time == -1)
            time = (int)rider.TotalTime - (isInAttack ? 0 : (int)(rider.Position % PuntoEtapaItem.Spacing / GuessedSpeed));
    }

    static void SetOwnPace(CyclistStatus rider)
    {
        if (rider.OrderStatus is Order.None or Order.AttackOrdered or Order.Warned or Order.AnswerOrdered or Order.Escape)
            rider.EsfuerzoTirar = CyclistStatus.EasyEffort;
        else if (IsLame(rider))
            rider.EsfuerzoTirar = rider.EsfuerzoMaximo = LameEffort;
    }

    static bool IsLame(CyclistStatus rider) => rider.OrderStatus is Order.Exhausted or Order.Injured;

    void Lead(GroupItem group, CyclistStatus head, ReadOnlySpan<CyclistStatus> behind)
    {
        MeasureGap(group, head);
        if (head.OrderStatus.Chases)
            head.EsfuerzoTirar = head.Group == 1 ? CyclistStatus.EasyEffort : EffortToHoldGap(group, head);
        head.PosicionEnGrupo = 1;
        group.posLider = head.Position;
        group.Velocidad = group.SpeedOf(head, head.EsfuerzoTirar);

        if (head.OrderStatus.Pulls)
        {
            Relay(group, head, behind[..Math.Clamp(group.NumeroTiradores - 1, 0, behind.Length)]);
            return;
        }
        head.Esfuerzo = head.EsfuerzoMaximo < head.Esfuerzo ? head.EsfuerzoMaximo : head.EsfuerzoTirar;
        head.Speed = group.SpeedOf(head, head.Esfuerzo) * (IsLame(head) ? 0.95f : 1);
    }

    /// <summary>Those who are nearly as strong as the head take turns with him. The first three set the pace.</summary>
    static void Relay(GroupItem group, CyclistStatus head, ReadOnlySpan<CyclistStatus> pullers)
    {
        const int PaceSetters = 3;
        var shelter = RaceTables.WearReduction[group.ZoneMult];
        var (size, speeds) = (1, group.Velocidad);
        foreach (var puller in pullers)
        {
            puller.TiroActivo = puller.PotencialTiro + shelter >= head.PotencialTiro;
            if (puller.TiroActivo && ++size <= PaceSetters)
                speeds += group.SpeedOf(puller, puller.EsfuerzoTirar);
        }

        head.TiroActivo = true;
        head.Descuelgue = false;
        head.Esfuerzo = head.EsfuerzoTirar;
        if (size > 1)
        {
            group.Velocidad = speeds / Math.Min(size, PaceSetters);
            group.VelExtra = group.Velocidad * (size == 2 ? RaceTables.BonusRelayPair : RaceTables.BonusRelayGroup)[group.ZoneMult] / 100;
            group.RelayShelter = shelter - shelter / size;
            head.Esfuerzo = group.EffortOf(head, group.RelayShelter);
        }
        head.Speed = group.Velocidad + group.VelExtra;
    }

    void Follow(GroupItem group, CyclistStatus rider, CyclistStatus ahead)
    {
        rider.PosicionEnGrupo = ahead.PosicionEnGrupo + 1;
        var needed = group.EffortOf(rider, rider.TiroActivo
            ? group.RelayShelter
            : (rider.PosicionEnGrupo <= 5 ? RaceTables.WearReduction : RaceTables.WearReductionGroup)[group.ZoneMult]);
        if (rider.OrderStatus.Chases)
            rider.EsfuerzoTirar = EffortToHoldGap(group, rider);

        rider.Descuelgue = needed > rider.EsfuerzoMaximo;
        rider.Esfuerzo = Math.Min(needed, rider.EsfuerzoMaximo);
        rider.Speed = rider.Descuelgue ? group.SpeedOf(rider, rider.EsfuerzoMaximo) : group.Velocidad + group.VelExtra;
        if (!rider.Descuelgue && ahead.Position - rider.Position > 1)
            rider.Position = ahead.Position - 0.9f;
    }

    void MeasureGap(GroupItem group, CyclistStatus head)
    {
        if (head == cyclistStatus[0])
            return;

        var index = group.NumeroGrupo - 1;
        var passedAPoint = (head.OldPosition % 1000, head.Position % 1000) is ( > 500, < 500) or ( < 500, > 500);
        var gap = (int)head.TotalTime - passingTimes[PointAt(head.Position)];
        if (index >= cachedGroupTimes.Count)
            cachedGroupTimes.Add(gap);
        else if (passedAPoint)
            cachedGroupTimes[index] = gap;
        else
            gap = cachedGroupTimes[index];
        group.TiempoGrupoLiderSecs = gap;
    }

    /// <summary>What it takes him to ride as fast as the front of the race; a little more or less if the gap is two minutes off.</summary>
    float EffortToHoldGap(GroupItem group, CyclistStatus rider)
    {
        var leader = cyclistStatus[0];
        var effort = (groupData[0].VelExtra + group.SpeedOf(leader, leader.Esfuerzo)) / group.SpeedOf(rider, 1);
        effort += (group.TiempoGrupoLiderSecs - rider.tiempoTiro) switch { > 120 => 0.06f, < -120 => -0.05f, _ => 0 };
        // Behind a leader who crawls, easing off must not take the group back down the road.
        return Math.Clamp(effort, 0, 1);
    }

    public sealed class GroupItem
    {
        /// <summary>From 1 at the front.</summary>
        public int NumeroGrupo { get; init; }

        public int NumeroCiclistas { get; set; }

        /// <summary>How many of them pull.</summary>
        public int NumeroTiradores { get; set; }

        /// <summary>Seconds behind the first group.</summary>
        public int TiempoGrupoLiderSecs { get; set; }

        /// <summary>Where its head is.</summary>
        public float posLider { get; set; }

        public int Pendiente { get; init; }
        public int ZoneMult => SlopeClass.Of(Pendiente);

        /// <summary>The speed that its riders pay for.</summary>
        public float Velocidad { get; set; }

        /// <summary>The speed that a relay adds for free.</summary>
        public float VelExtra { get; set; }

        /// <summary>The effort, in per cent, that those in the relay save.</summary>
        public int RelayShelter { get; set; }

        public bool Finished { get; init; }

        public float SpeedOf(CyclistStatus rider, float effort) =>
            effort * rider.MultAtributos[ZoneMult] / 100 * RaceTables.TopSpeed(ZoneMult);

        /// <summary>What it takes him to stay with the group, sheltered by so many per cent.</summary>
        public float EffortOf(CyclistStatus rider, int shelter) => Velocidad / SpeedOf(rider, 1) - shelter / 100f;
    }
}
