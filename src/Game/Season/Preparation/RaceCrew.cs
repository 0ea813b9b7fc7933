namespace Musette.Game.Season;

/// <summary>The vehicle and the staff that go with the riders for the whole race.</summary>
public sealed class RaceCrew
{
    readonly Dictionary<int, List<StaffItem>> available;
    readonly Dictionary<int, StaffItem?> chosen;

    public RaceCrew(SQLiteControl store)
    {
        fleet = store.FleetBasicData(store.Db);
        Models = store.GetTransportesContratados(store.Db);
        Vehicle = fleet.Where(CanGo).MaxBy(vehicle => vehicle.Recovery);
        available = Kinds.ToDictionary(kind => kind, kind => store.GetStaff(store.Db, kind, free: true));

        // The best who are free go unless told otherwise, if they are of any use there.
        chosen = Kinds.ToDictionary(kind => kind, kind => available[kind].Where(member => BonusOf(member) > 0).MaxBy(BonusOf));
    }

    public static IReadOnlyList<int> Kinds { get; } = [StaffKind.Trainer, StaffKind.Mechanic, StaffKind.Physio];

    /// <summary>Both slots, hired or not.</summary>
    public List<FleetItem> fleet { get; }

    /// <summary>What stands in each slot, with its upgrades.</summary>
    public IReadOnlyList<TransporteItem?> Models { get; }

    public FleetItem? Vehicle { get; private set; }
    public bool fleetOK => Vehicle is not null;
    public IEnumerable<StaffItem> Staff => chosen.Values.OfType<StaffItem>();

    public static bool CanGo(FleetItem vehicle) => vehicle is { Contract: > 0, Status: VehicleStatus.Free };

    /// <summary>What a race gets from him: per cent of strength from a mechanic, condition each night from a physio.</summary>
    public static double BonusOf(StaffItem member) => member switch
    {
        MechanicItem => Club.StaffSkills.Of(member).RacePercent,
        PhysioItem => PhysioCare(member.Media),
        _ => 0,
    };

    /// <summary>His rating for a race that suits one of the five specialities; 0 asks for his own.</summary>
    public static float TrainerAverage(int raceSpec, EntrenadorItem trainer) =>
        (raceSpec == 0 ? trainer.Spec : raceSpec) is >= 1 and <= 5 ? trainer.Media : 0;

    /// <summary>His rating, if he has either of a mechanic's specialities.</summary>
    public static float MechanicAverage(MechanicItem mechanic) =>
        mechanic.Spec is MechanicSpec.Research or MechanicSpec.Races ? mechanic.Media : 0;

    public List<StaffItem> Available(int kind) => available[kind];

    public StaffItem? Chosen(int kind) => chosen[kind];

    public void SelectFleet(FleetItem vehicle) => Vehicle = CanGo(vehicle) ? vehicle : Vehicle;

    /// <summary>One of each kind at most; choosing the same one again leaves him at home.</summary>
    public void SelectStaff(StaffItem member) => chosen[member.Kind] = chosen[member.Kind] == member ? null : member;
}
