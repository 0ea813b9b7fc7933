namespace Musette.Game.Online;

/// <summary>How strong a rider is on the day: his abilities, form, tiredness and morale, and what his team adds.</summary>
public static class Starters
{
    /// <summary>With a strength for each slope class.</summary>
    /// <param name="team">Null for a team that has no multipliers.</param>
    public static CyclistStatus ForRoad(CyclistData d, Multiplicador? team, int day)
    {
        var material = team is null or { multMaterial: < 0.8f } ? 0.9f : team.multMaterial;
        // Mechanics count only where the bikes are good enough.
        var mechanic = team is null or { multMaterial: < 0.97f } ? 0.97f : team.multMecanica;
        var morale = team is null ? 0.8f : Math.Min(d.Moral * 0.25f + 80 + team.multFrente + team.multViaje, 105) / 100;
        var form = Math.Max(OnDay(d.Forma, day) * 0.25f + 80, 80) / 100;
        var fatigue = Math.Clamp(150f - OnDay(d.Fatiga, day), 80, 100) / 100;

        var stamina = (d.Recuperacion + d.Resistencia + d.Regularidad) * 0.1f;
        var climbing = d.AltaMontana * 0.6f + d.MediaMontana * 0.1f + stamina;
        return Starter(d, fatigue, Math.Max(0.8f, mechanic * material * form * morale * fatigue) + 0.1f,
        [
            d.Descenso * 0.6f + d.Colocacion * 0.3f + d.Explosividad * 0.1f,
            d.Descenso * 0.5f + d.Colocacion * 0.3f + d.Llano * 0.2f,
            d.Llano * 0.5f + d.Resistencia * 0.2f + d.Colocacion * 0.1f + d.Paves * 0.1f,
            d.Llano * 0.5f + d.AltaMontana * 0.3f + d.Colocacion * 0.1f + d.Resistencia * 0.1f,
            d.AltaMontana * 0.5f + d.MediaMontana * 0.2f + stamina,
            climbing,
            climbing,
        ]);
    }

    /// <summary>With six strengths: drags and hills share one.</summary>
    public static CyclistStatus ForTimeTrial(CyclistData d, int day)
    {
        static float Factor(int value) => (15f * value / 100 + 85) / 100;

        var fatigue = OnDay(d.Fatiga, day) is <= 29 and var tiredness ? 1 - tiredness / 200f : 0.85f;
        var rider = Starter(d, fatigue, Factor(d.Moral) * fatigue * Factor(OnDay(d.Forma, day)),
        [
            0.5f * d.Descenso + 0.3f * d.Contrareloj + 0.2f * d.Explosividad,
            0.2f * d.Descenso + 0.4f * d.Contrareloj + 0.2f * d.Llano + 0.2f * d.Explosividad,
            0.3f * d.Llano + 0.6f * d.Contrareloj + 0.1f * d.Explosividad,
            0.2f * d.Llano + 0.6f * d.Contrareloj + 0.1f * d.Resistencia + 0.1f * d.MediaMontana,
            0.2f * d.AltaMontana + 0.1f * d.MediaMontana + 0.1f * d.Resistencia + 0.4f * d.Contrareloj + 0.2f * d.Explosividad,
            0.5f * d.AltaMontana + 0.1f * d.Resistencia + 0.3f * d.Contrareloj + 0.1f * d.Explosividad,
        ]);
        rider.Esfuerzo = 0.8f;
        return rider;
    }

    // A rider without strength would stand still at the head of his group, and the stage would never end.
    static CyclistStatus Starter(CyclistData data, float fatigue, float overall, float[] blends)
    {
        float[] strengths = [.. blends.Select(blend => overall * blend)];
        return strengths.All(strength => strength > 0 && float.IsFinite(strength)) && float.IsFinite(data.Condicion)
            ? new(data, strengths, fatigue)
            : throw new FormatException($"Rider {data.Codigo} has no strength to ride with.");
    }

    // The first entry lasts until day 11, each further one five days, and the last for good.
    static int OnDay(string entries, int day)
    {
        var values = entries.TrimEnd('!').Split('!');
        return RaceTexts.Number(values[Math.Clamp((day - 2) / 5 - 1, 0, values.Length - 1)])
            ?? throw new FormatException("A rider's form or tiredness is no number.");
    }
}
