using Musette.Game.Rules;

namespace Musette.Game.Season;

/// <summary>Where a training camp goes, with whom and for how long, and so what it costs and brings.</summary>
public sealed class CampPlan
{
    public const int LongestStay = 15, Helpers = 3, Fare = 750;

    const float CampTrainingBase = 0.3f;

    public StageItem? Place { get; set; }
    public EntrenadorItem? Trainer { get; set; }
    public List<RiderItem> Riders { get; init; } = [];
    public int Days { get; set; } = 6;

    public IReadOnlyList<int> Abilities => Place?.Abilities ?? [];

    /// <summary>Board and a fare for each head: the riders and three who look after them.</summary>
    public int Cost => Place is null ? 0 : (Days * Place.CosteUnitario + Fare) * (Riders.Count + Helpers);

    /// <summary>The camp under way, without those who have left the club since it began.</summary>
    public static CampPlan Of(SQLiteControl store, StageEnCursoItem running)
    {
        var club = store.PlayerTeamCode(store.Db);
        var riders = DecodeRiders(running.Ciclistas).Select(code => store.GetOneRiderData(store.Db, code, free: false));
        return new()
        {
            Place = store.GetStageData(store.Db, running.CodigoStage),
            Trainer = store.GetEntrenadores(store.Db).Find(trainer => trainer.CodigoEntrenador == running.Entrenador),
            Riders = [.. riders.Where(rider => rider.TeamCode == club)],
            Days = running.DiaFin - running.DiaInicio,
        };
    }

    public float Gain(RiderItem rider, int ability) => Gain(rider, ability, Trainer);

    /// <summary>What the riders gain on average, the three abilities together, under this trainer.</summary>
    public float MeanGain(EntrenadorItem? trainer) =>
        Riders.Select(rider => Abilities.Sum(ability => Gain(rider, ability, trainer))).DefaultIfEmpty().Average();

    public bool Takes(RiderItem rider) => Riders.Exists(chosen => chosen.RiderCode == rider.RiderCode);

    public void Toggle(RiderItem rider)
    {
        if (Riders.RemoveAll(chosen => chosen.RiderCode == rider.RiderCode) == 0)
            Riders.Add(rider);
    }

    float Gain(RiderItem rider, int ability, EntrenadorItem? trainer)
    {
        var (value, potential, _) = Training.ReturnAbilitie(ability - 1, rider);
        return Training.Rounded(Training.StageTrain(trainer?.Spec ?? 0, ability - 1, value, potential, CampTrainingBase, rider.Age, Days));
    }
}
