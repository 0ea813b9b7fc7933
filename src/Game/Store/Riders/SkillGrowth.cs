namespace Musette.Game.Store;

// `habilidad` counts the abilities from 0: it is the training code less one.
public sealed partial class SQLiteControl
{
    const int DailyTraining = 1;

    /// <summary>Raises an ability, and the rating with it. Daily training (1) tells the manager of every whole point gained.</summary>
    public void MejorarHabilidadCiclista(string db, int codigo, int habilidad, float incremento, int entrenamiento)
    {
        var ability = habilidad + 1;
        if (!Ability.Exists(ability))
            throw new ArgumentOutOfRangeException(nameof(habilidad), habilidad, "There is no such ability.");
        Together(db, () =>
        {
            if (!Grow(db, "Rider", codigo, ability, incremento) || entrenamiento != DailyTraining)
                return;
            var rider = GetOneRiderData(db, codigo, free: false);
            PostMessage(db, "msgTEntrenado", "msgCEntrenado", "Manager", rider.FullName, Ability.TextKey(ability));
        });
    }

    /// <summary>Raises one of a junior's abilities, which count from 0 here.</summary>
    public void MejorarHabilidadJuvenil(string db, int codigo, int habilidad, float incremento)
    {
        if (Ability.Exists(habilidad + 1))
            Together(db, () => Grow(db, "Juvenil", codigo, habilidad + 1, incremento));
    }

    /// <summary>Sets a rider's ability, given by its training code, and rates him anew.</summary>
    public void SetAbility(string db, int code, int ability, int value) => Together(db, () =>
    {
        ChangeExisting(db, $"UPDATE RiderStats SET {Ability.Column(ability)} = @value WHERE RiderCode = @code", new { code, value });
        Grow(db, "Rider", code, ability, gain: 0);
    });

    /// <summary>Rates every rider anew, after abilities were changed in bulk.</summary>
    public void RefreshRatings(string db) =>
        EjecutarNonQuery(db, [.. Speciality.All.Select(spec => new Statement($"{Rate("Rider", spec)} AND Spec = @spec", new { spec }))]);

    /// <summary>Whether the ability reached its next whole point.</summary>
    bool Grow(string db, string table, int code, int ability, float gain)
    {
        var spec = EjecutarScalar<int?>(db, $"SELECT Spec FROM {table} WHERE RiderCode = @code", new { code });
        if (spec is null)
            return false;
        var column = Ability.Column(ability);
        // In decimals, so that 56.87 + 0.13 is 57 and not just short of it.
        var before = (decimal)EjecutarScalar<double>(db, $"SELECT {column} FROM {table}Stats WHERE RiderCode = @code", new { code });
        var after = before + (decimal)gain;
        Run(db, $"UPDATE {table}Stats SET {column} = @value WHERE RiderCode = @code", new { code, value = (double)after });
        if (Speciality.Exists(spec.Value))
            Run(db, $"{Rate(table, spec.Value)} AND {table}.RiderCode = @code", new { code });
        return decimal.Truncate(after) > decimal.Truncate(before);
    }

    static string Rate(string table, int spec)
    {
        string Weighted(string suffix) => string.Join(
            " + ", Ability.All.Select(ability => $"{Ability.Column(ability)}{suffix} * {RiderRating.Percent(spec, ability)}"));
        return $"""
            UPDATE {table} SET Average = ({Weighted("")}) / 100, AveragePot = ({Weighted("Pot")}) / 100
            FROM {table}Stats AS stats WHERE stats.RiderCode = {table}.RiderCode
            """;
    }
}
