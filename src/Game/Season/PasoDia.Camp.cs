/*
 * Runs the training camp from day to day and passes its result on as text. ActualizarStages, a
 * step of the day change, counts a day or, on the last one, stores the gains, sends the message
 * through Report and closes the camp. CampReport.Read turns that message back into numbers, so
 * Report and Read must agree on separators and order.
 */
using System.Globalization;

namespace Musette.Game.Season;

// The training camp's days, and what its riders bring home.
public sealed partial class PasoDia
{
    void ActualizarStages(int today)
    {
        var running = sqLite.GetStageEnCurso(Db);
        if (running.CodigoStage < 1)
            return;
        // With DiaFin 30, a call for day 29 only counts the day, and the call for day 30 pays out
        // the gains.
        if (today < running.DiaFin)
        {
            sqLite.CountCampDay(Db);
            return;
        }
        var camp = CampPlan.Of(sqLite, running);
        foreach (var rider in camp.Riders)
        {
            sqLite.UnBlockRider(Db, rider.RiderCode);
            // Camp abilities count from 1, the stored ones from 0, hence the minus one.
            foreach (var ability in camp.Abilities)
                sqLite.MejorarHabilidadCiclista(Db, rider.RiderCode, ability - 1, camp.Gain(rider, ability), entrenamiento: 0);
        }
        Report(camp);
        sqLite.TerminarStages(Db);
    }

    /// <summary>The message carries the whole result, so that it can be read long after the camp.</summary>
    void Report(CampPlan camp)
    {
        // Riders are parted by "! " and abilities by ";", as in "1:62.5;3:70! 1:58;3:66". The
        // invariant culture keeps the decimal point that Read expects.
        string Each(Func<RiderItem, int, FormattableString> figure) => string.Join("! ",
            camp.Riders.Select(rider =>
                string.Join(';', camp.Abilities.Select(ability => FormattableString.Invariant(figure(rider, ability))))));

        EnviarMensaje("msgTFinStage", camp.Trainer is { Name.Length: > 0 } trainer ? trainer.Surname : "txtTrainer",
            string.Join("; ", camp.Riders.Select(rider => " " + rider.Surname)),
            string.Join("! ", camp.Riders.Select(rider => rider.RiderCode)),
            Each((rider, ability) => $"{ability}:{(float)((decimal)rider.Stats[ability] + (decimal)camp.Gain(rider, ability))}"),
            Each((rider, ability) => $"{rider.Stats.Potential(ability)}"),
            Each((rider, ability) => $"{camp.Gain(rider, ability)}"));
    }
}

/// <param name="Value">After the camp.</param>
public sealed record CampGain(int Ability, decimal Value, decimal Potential, decimal Gain)
{
    /// <summary>
    /// True when the gain carried the value past a whole number: 62.8 to 63.2 counts, 62.1 to 62.5
    /// does not.
    /// </summary>
    public bool IsWholePoint => (int)(Value - Gain) != (int)Value;
}

/// <summary>A rider's line in the message that ends a camp.</summary>
public sealed record CampReport(int RiderCode, List<CampGain> Gains)
{
    public static List<CampReport> Read(MessageItem message)
    {
        static decimal[][] Table(string value) => [.. value.Split('!').Select(rider => rider.Split(';', ':')
            .Select(number => decimal.Parse(number, NumberStyles.Float, CultureInfo.InvariantCulture)).ToArray())];

        // The tables are matched by position only: the same rider index, and the same slot for
        // each ability and value pair.
        var (values, potentials, gains) = (Table(message.Valor3), Table(message.Valor4), Table(message.Valor5));
        return [.. Table(message.Valor2).Select((code, rider) => new CampReport((int)code[0],
            [.. values[rider].Chunk(2).Select((pair, slot) =>
                new CampGain((int)pair[0], pair[1], potentials[rider][slot], gains[rider][slot]))]))];
    }
}
