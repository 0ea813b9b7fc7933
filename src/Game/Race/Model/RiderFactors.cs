namespace Musette.Game.Race;

/// <summary>The ways in which a stage is decided weigh a rider slightly differently.</summary>
public enum Simulation { Watched, Background, Earlier, Simulator }

/// <summary>How strong a rider is today, with his morale, form, tiredness and equipment.</summary>
public sealed class RiderFactors
{
    /// <summary>By slope class, about 0.5 to 1.1.</summary>
    public float[] Multipliers { get; init; } = new float[SlopeClass.Count];

    /// <summary>A factor on the condition he loses.</summary>
    public float Tirednessmult { get; init; } = 1;

    /// <summary>This and the next three run from 0 to about 100: attacking, and at a summit, in a sprint and in a lead-out.</summary>
    public float ExploStat { get; init; }
    public float MountMult { get; init; }
    public float SprintMult { get; init; }
    public float LaunchMult { get; init; }

    /// <summary>This and the next run from 0 to about 1: on cobbles and against the clock.</summary>
    public float Pavos { get; init; }
    public float TT { get; init; }

    public static RiderFactors Of(RiderItem rider, int formBlock, int stageType, Equipment equipment, Simulation simulation)
    {
        var tiredness = rider.Status.TirednessArray[formBlock];
        var shape = Shape(rider.Status.Morale, rider.Status.FormArray[formBlock], tiredness);
        var on = new OnBike(rider.Stats, equipment.myBike);
        var mechanic = equipment.mechMult;
        var watched = simulation != Simulation.Background;

        // In a watched stage the mechanic helps with only one part of a finishing kick.
        float Kick(float helped, float rest) => (helped * mechanic + rest * (watched ? 1 : mechanic)) * shape;

        return new()
        {
            Multipliers = watched
                ? BySlope(on, Climbing(on, simulation == Simulation.Watched && stageType == StageTypes.HighMountain), mechanic, shape)
                : BySlope(on, BackgroundClimbing(on), mechanic, shape * (rider.Status.Condition / 1000 + 0.9f)),
            Tirednessmult = simulation switch
            {
                Simulation.Watched => 1 + 0.002f * Math.Max(0, tiredness - 50),
                Simulation.Background => 0.8f + (tiredness > 50 ? tiredness / 750f : 0),
                _ => 1 - 0.002f * Math.Max(0, tiredness - 50),
            },
            ExploStat = on.Explosiveness,
            MountMult = Kick(0.3f * on.MidMountain, 0.2f * on.HighMountain + 0.2f * on.Sprint + 0.3f * on.Explosiveness),
            SprintMult = simulation == Simulation.Simulator
                ? Kick(0.1f * on.TimeTrial, 0.6f * on.Sprint + 0.3f * on.Explosiveness)
                : Kick(0.1f * on.Flat, 0.8f * on.Sprint + 0.1f * on.Explosiveness),
            LaunchMult = (0.4f * on.Sprint + 0.3f * on.Flat + 0.3f * on.Explosiveness) * shape,
            Pavos = on.Cobbles / 100,
            TT = on.TimeTrial / 100 * mechanic,
        };
    }

    /// <summary>What morale, form and tiredness leave of a rider's abilities: about 0.6 to 1.1.</summary>
    public static float Shape(float morale, int form, int tiredness) =>
        (100 - 0.1f * (tiredness - 50)) / 100 * ((0.25f * form + 80) / 100) * ((0.2f * morale + 80) / 100);

    static float[] BySlope(OnBike on, (float Hill, float Climb) climbing, float mechanic, float shape)
    {
        float[] ratings =
        [
            0.6f * on.Descending + 30 + 0.1f * on.Explosiveness,
            0.5f * on.Descending + 30 + 0.2f * on.Flat,
            0.5f * on.Flat + 0.1f * on.Cobbles + 0.2f * on.Endurance + 20,
            0.5f * on.Flat + 0.2f * on.HighMountain + 0.1f * on.Endurance + 20,
            climbing.Hill,
            climbing.Climb,
            // On a wall the day's shape counts twice.
            climbing.Climb * shape,
        ];
        return Array.ConvertAll(ratings, rating => rating / 100 * mechanic * shape);
    }

    static (float Hill, float Climb) Climbing(OnBike on, bool favoursClimbers) => favoursClimbers
        ? (on.Stamina + 0.2f * on.MidMountain + 0.6f * on.HighMountain, on.Stamina + 0.1f * on.MidMountain + 0.75f * on.HighMountain)
        : (Hill(on, on.HighMountain), Climb(on));

    static (float Hill, float Climb) BackgroundClimbing(OnBike on) =>
        (Hill(on, on.Stats.AltaMontana * on.Bike.MediaMontana / 100), Climb(on));

    static float Hill(OnBike on, float highMountain) => on.Stamina + 0.2f * on.MidMountain + 10 + 0.5f * highMountain;

    static float Climb(OnBike on) => on.Stamina + 0.1f * on.MidMountain + 10 + 0.6f * on.HighMountain;

    /// <summary>A rider's abilities as far as his bike lets him use them.</summary>
    readonly record struct OnBike(StatItem Stats, SelectedBike Bike)
    {
        public float MidMountain => Stats.MediaMontana * Bike.MediaMontana / 100;
        public float HighMountain => Stats.AltaMontana * Bike.AltaMontana / 100;
        public float Flat => Stats.Llano * Bike.Llano / 100;
        public float TimeTrial => Stats.Contra * Bike.Contra / 100;
        public float Cobbles => Stats.Paves * Bike.Paves / 100;
        public float Descending => Stats.Descenso * Bike.Descenso / 100;
        public float Sprint => Stats.Sprint * Bike.Sprint / 100;
        public float Endurance => Stats.Resistencia;
        public float Explosiveness => Stats.Explosividad;
        public float Stamina => 0.1f * Stats.Resistencia + 0.1f * Stats.Recuperacion;
    }
}
