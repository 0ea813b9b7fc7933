namespace Musette.Game.Store;

// Mechanics improve the bikes, one component of each at a time: 1 frame, 2 gears, 3 wheels.
public sealed partial class SQLiteControl
{
    static readonly string[] ComponentColumns = ["Cuadro", "Cambios", "Ruedas"];

    // In the order in which finished jobs are reported.
    static readonly ResearchedBike[] ResearchedBikes =
    [
        new(1, "Estandar", "txtBiciEstandar", [Ability.Cobbles, Ability.Sprint, Ability.Flat]),
        new(3, "Contra", "txtBiciEspecialidadContra", [Ability.TimeTrial, Ability.TimeTrial, Ability.Flat]),
        new(2, "Montana", "txtBiciEspecialidadMontana", [Ability.HighMountain, Ability.Descending, Ability.MidMountain]),
    ];

    /// <param name="Suffix">Ends the names of this bike's columns.</param>
    /// <param name="Gains">Per component, the ability that a finished step raises.</param>
    sealed record ResearchedBike(int Code, string Suffix, string TextKey, int[] Gains);

    public static string BikeTextKey(int bikeCode) => Researched(bikeCode).TextKey;

    /// <summary>The <see cref="Ability"/> of a bike that each finished step on a component raises by one.</summary>
    public static int ResearchGain(int bikeCode, int component) => Researched(bikeCode).Gains[component - 1];

    /// <summary>The component under research on a bike and the days left; zeros without one.</summary>
    public int[] Investigando(string db, int tipoBici) =>
        Array.Find(ResearchedBikes, bike => bike.Code == tipoBici) is { Suffix: var suffix }
            ? EjecutarSQL(db, $"SELECT Investigando{suffix}, TiempoRestante{suffix} FROM SponsorsMaterial WHERE Investigando{suffix} > 0")
            : [0, 0];

    /// <summary>Starts a job. The caller blocks the mechanic, in the same <see cref="Together{T}"/>.</summary>
    public void InvestigarComponente(string db, int tipoBici, int componente, int dias, int codigoInvestigador)
    {
        var suffix = Researched(tipoBici).Suffix;
        ChangeExisting(db, $"""
            UPDATE SponsorsMaterial
            SET Investigando{suffix} = @componente, TiempoRestante{suffix} = @dias, CodigoInvestigador{suffix} = @codigoInvestigador
            WHERE Seleccionado > 0
            """, new { componente, dias, codigoInvestigador });
    }

    /// <summary>A day of work on every running job.</summary>
    public void ActualizarInvestigaciones(string db) => Together(db, () =>
    {
        foreach (var bike in ResearchedBikes)
        {
            if (Investigando(db, bike.Code) is not [> 0 and var component, var daysLeft])
                continue;
            Run(db, $"UPDATE SponsorsMaterial SET TiempoRestante{bike.Suffix} = max(TiempoRestante{bike.Suffix} - 1, 0)");
            if (daysLeft <= 1)
                FinishResearch(db, bike, component);
        }
    });

    static ResearchedBike Researched(int bikeCode) => ResearchedBikes.Single(bike => bike.Code == bikeCode);

    void FinishResearch(string db, ResearchedBike bike, int component)
    {
        var steps = ComponentColumns[component - 1] + bike.Suffix;
        var ability = bike.Gains[component - 1];
        Run(db, $"""
            UPDATE SponsorsMaterial SET {steps} = {steps} + 1, Investigando{bike.Suffix} = 0 WHERE Investigando{bike.Suffix} > 0;
            UPDATE Bike SET {Ability.Column(ability)} = {Ability.Column(ability)} + 1 WHERE BikeCode = @Code
            """, new { bike.Code });
        PostMessage(db, "msgTMaterialInvestigado", "msgCMaterialInvestigado", "Manager", bike.TextKey, Ability.TextKey(ability));
    }

    void ForgetResearch(string db)
    {
        foreach (var suffix in ResearchedBikes.Select(bike => bike.Suffix))
            Run(db, $"""
                UPDATE SponsorsMaterial
                SET Cuadro{suffix} = 0, Cambios{suffix} = 0, Ruedas{suffix} = 0, Investigando{suffix} = 0, TiempoRestante{suffix} = 0
                """);
    }
}
