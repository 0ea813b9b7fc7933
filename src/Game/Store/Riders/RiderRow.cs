using System.Data;

namespace Musette.Game.Store;

/// <summary>Reads a row of rider, stats and (but for juniors) contract from left to right, in the schema's order of columns.</summary>
sealed class RiderRow(IDataRecord row)
{
    static readonly int[] AbilitiesInColumnOrder =
    [
        Ability.Endurance, Ability.Recovery, Ability.MidMountain, Ability.Flat, Ability.TimeTrial,
        Ability.HighMountain, Ability.Cobbles, Ability.Descending, Ability.Sprint, Ability.Explosiveness,
    ];

    int column;

    public RiderItem ToRider(int index) => new()
    {
        RiderCode = Whole(), Name = Text(), Surname = Text(), Alias = Text(), Age = Whole(), Country = Whole(), Region = Whole(),
        TeamCode = Whole(), Height = Whole(), Weight = Whole(), Face = Text(), Spec = Whole(), Average = Real(), AveragePot = Real(),
        Status = Status(), Results = Results(), Scouted = Whole(), Stats = Stats(),
        Contract = column < row.FieldCount ? Contract() : new(),
        IndexUMA = index,
    };

    public ContractItem ToContract() => new()
    {
        Role = Whole(), Seasons = Whole(), StartSeason = Whole(), Salary = Whole(), Bonus = Whole(), Status = Whole(),
        Objetivo1 = Whole(), Objetivo2 = Whole(), Objetivo3 = Whole(),
    };

    StatusItem Status() => new()
    {
        Status = Whole(), StatusType = Whole(), StatusDays = Whole(), Condition = Real(), Morale = Real(), Satisfaction = Real(),
        Form = Text(), Tiredness = Text(), CurrentTraining = Whole(),
    };

    ResultsItem Results() => new()
    {
        Points = Whole(), Races = Whole(), Stages = Whole(), RaceWins = Whole(), StageWins = Whole(),
        MountainWins = Whole(), PointWins = Whole(), YoungWins = Whole(), Tour = Whole(), Giro = Whole(), Vuelta = Whole(),
    };

    StatItem Stats()
    {
        SkipKey();
        var stats = new StatItem();
        foreach (var ability in AbilitiesInColumnOrder)
        {
            stats[ability] = Real();
            stats.SetPotential(ability, Real());
        }
        stats.Lealtad = Whole();
        stats.Profesionalidad = Whole();
        stats.Ambicion = Whole();
        stats.Caidas = Whole();
        stats.Enfermedad = Whole();
        stats.Lesion = Whole();
        stats.Calor = Whole();
        stats.Lluvia = Whole();
        stats.Frio = Whole();
        return stats;
    }

    ContractItem Contract()
    {
        SkipKey();
        return ToContract();
    }

    void SkipKey() => column++;

    int Whole() => row.GetInt32(column++);

    float Real() => row.GetFloat(column++);

    string Text() => row.GetString(column++);
}
