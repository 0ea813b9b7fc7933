using Musette.Game.Race;

namespace Musette.Game.Online;

public static partial class Planner
{
    // The race service's specialities. It gives only numbers: the names say what the rules use them for.
    // Up to the sprinters they are the career's. Then come two that the career lacks, so the numbers after them differ.
    const int TimeTrial = Speciality.TimeTrial, GrandTours = Speciality.GrandTours, ShortTours = Speciality.ShortTours;
    const int Climber = Speciality.Climber, Sprinter = Speciality.Sprinter;
    const int LeadOut = 6, Domestique = 7, Cobbles = 8, Classics = 9, Attacker = 10, Rouleur = 11;

    /// <summary>Riders by their specialities, the best rated first. <see cref="Everybody"/> is the exception.</summary>
    readonly record struct RiderList(int Specialities)
    {
        public bool Takes(CyclistData rider) => rider.Especialidad is > 0 and < 32 && (Specialities & (1 << rider.Especialidad)) != 0;
    }

    static RiderList Riders(params int[] specialities) => new(specialities.Sum(speciality => 1 << speciality));

    static RiderList AllBut(params int[] specialities) => Riders([.. Enumerable.Range(TimeTrial, Rouleur).Except(specialities)]);

    /// <summary>All riders of the race or the team, unsorted: as the service listed them.</summary>
    static RiderList Everybody => default;

    /// <summary>Each list is made when first asked for and then kept, so that whoever is taken out stays out.</summary>
    sealed class RiderLists(IReadOnlyList<CyclistData> riders)
    {
        readonly List<CyclistData> byRating = [.. riders.OrderByDescending(rider => rider.Media)];
        readonly Dictionary<RiderList, List<CyclistData>> made = new() { [Everybody] = [.. riders] };

        public List<CyclistData> this[RiderList list] =>
            made.TryGetValue(list, out var members) ? members : made[list] = byRating.FindAll(list.Takes);
    }

    /// <summary>What all teams of a stage share while it is planned.</summary>
    sealed class Planning(IReadOnlyList<CyclistData> riders, IReadOnlySet<int> starters, int category, int length, Dice dice)
    {
        readonly Dictionary<Rule, int> counters = [];

        public Dice Dice => dice;
        public int Category => category;

        /// <summary>In whole kilometres.</summary>
        public int Length => length;

        /// <summary>A counted rule is closed to further teams once its counter has come this far.</summary>
        public int Cap { get; } = dice.Between(1, 2);

        /// <summary>Over all teams, the managers' too. No rule takes anybody out of these.</summary>
        public RiderLists Rankings { get; } = new(riders);

        public StagePlan Plan { get; } = new([], [], []);

        public int Percent(int percent) => length * percent / 100;

        public int Counter(Rule rule) => counters.GetValueOrDefault(rule);

        public void Count(Rule rule) => counters[rule] = Counter(rule) + 1;

        public void Log(string line) => Plan.Log.Add(line);

        /// <summary>Whether he rides this stage. If not, the log says so.</summary>
        public bool Find(CyclistData rider)
        {
            if (starters.Contains(rider.Codigo))
                return true;

            Log($"[BOT] ERROREA {rider.Codigo} txirrindularia ez da topatu.");
            return false;
        }

        /// <summary>Gives him an order and the stop at its end, unless he is out of the race.</summary>
        public bool Attach(CyclistData rider, Order order, Stretch stretch, string parameter, string stopParameter)
        {
            if (!Find(rider))
                return false;

            var action = new AccionItem
            {
                CodigoEquipo = rider.Equipo, CodigoCiclista = rider.Codigo,
                Orden = (int)order, KmInicio = stretch.Start, KmFin = stretch.End, ParametroOrden = parameter,
            };
            Plan.Orders.Add(action);
            Plan.Orders.Add(action with { Orden = (int)Order.None, KmInicio = stretch.End, ParametroOrden = stopParameter });
            return true;
        }
    }

    /// <summary>A computer team during its turn.</summary>
    sealed class Team(Planning stage, int code, IReadOnlyList<CyclistData> riders)
    {
        public Planning Stage => stage;
        public RiderLists Lists { get; } = new(riders);
        public EstrategiaItem Strategy { get; } = new() { CodigoEquipo = code };

        /// <summary>The place of its best rider in a ranking, from 0, or <see cref="Absent"/>.</summary>
        public int Rank(RiderList ranking) => stage.Rankings[ranking].FindIndex(Owns);

        public int LastRank(RiderList ranking) => stage.Rankings[ranking].FindLastIndex(Owns);

        bool Owns(CyclistData rider) => rider.Equipo == code;
    }
}
