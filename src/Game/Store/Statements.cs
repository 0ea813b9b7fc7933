using System.Collections;
using Dapper;

namespace Musette.Game.Store;

public sealed partial class SQLiteControl
{
    /// <summary>A statement with the object whose properties are bound to its <c>@names</c>.</summary>
    public sealed record Statement(string Sql, object? Values = null);

    /// <summary>The first column of the first row; the type's default without a row.</summary>
    public T? EjecutarScalar<T>(string db, string sql, object? values = null) => Use(db, c => c.ExecuteScalar<T>(sql, values));

    /// <summary>Runs statements, all or none, and counts the rows changed. A list of values runs them once for each.</summary>
    public int EjecutarNonQuery(string db, string sql, object? values = null) =>
        sql.Length == 0 ? -1 : Together(db, () => Run(db, sql, values));

    /// <summary>Runs statements, all or none, and counts the rows changed; −1 for an empty list.</summary>
    public int EjecutarNonQuery(string db, IReadOnlyCollection<Statement> statements) =>
        statements.Count == 0 ? -1 : Together(db, () => MergeRepeats(statements).Sum(merged => Run(db, merged.Sql, merged.Values)));

    /// <summary>Columns go to properties by name, to the items of a tuple by position.</summary>
    public List<T> Rows<T>(string db, string sql, object? values = null) => Use(db, c => c.Query<T>(sql, values).AsList());

    public T? Row<T>(string db, string sql, object? values = null) => Use(db, c => c.QueryFirstOrDefault<T>(sql, values));

    /// <summary>The first two columns of the last row; zeros without one.</summary>
    public int[] EjecutarSQL(string db, string sql, object? values = null) =>
        Obtener2EnterosPorLineas(db, sql, values).LastOrDefault() ?? [0, 0];

    /// <summary>The first three columns of the last row; zeros without one.</summary>
    public int[] Obtener3int(string db, string sql, object? values = null)
    {
        var (first, second, third) = Rows<(int, int, int)>(db, sql, values).LastOrDefault();
        return [first, second, third];
    }

    /// <summary>The first column of every row, as whole numbers.</summary>
    public List<int> ObtenerEnterosPorLineas(string db, string sql, object? values = null) => Rows<int>(db, sql, values);

    /// <summary>The first two columns of every row, as whole numbers.</summary>
    public List<int[]> Obtener2EnterosPorLineas(string db, string sql, object? values = null) =>
        [.. Rows<(int First, int Second)>(db, sql, values).Select(row => new[] { row.First, row.Second })];

    /// <summary>Compacts the file. Not possible inside <see cref="Together{T}"/>.</summary>
    public void Vacuum(string db) => Run(db, "VACUUM");

    /// <summary>A change that the caller may pay or announce: finding no row to change is a failure.</summary>
    void ChangeExisting(string db, string sql, object values)
    {
        if (EjecutarNonQuery(db, sql, values) == 0)
            throw new KeyNotFoundException($"There is no row for {values}.");
    }

    /// <summary>A record's properties and some more values, bound together.</summary>
    static DynamicParameters With(object record, object more)
    {
        var values = new DynamicParameters(record);
        values.AddDynamicParams(more);
        return values;
    }

    /// <summary>Neighbours that differ only in their values become one statement with a list of them, which is compiled once.</summary>
    static IEnumerable<Statement> MergeRepeats(IEnumerable<Statement> statements)
    {
        List<List<Statement>> runs = [];
        foreach (var statement in statements)
        {
            if (runs is [.., [var first, ..] run] && Repeats(first, statement))
                run.Add(statement);
            else
                runs.Add([statement]);
        }
        return runs.Select(run => run is [var only] ? only : new(run[0].Sql, run.ConvertAll(statement => statement.Values)));

        static bool Repeats(Statement first, Statement next) =>
            first.Sql == next.Sql && first.Values is not (null or IEnumerable) && first.Values.GetType() == next.Values?.GetType();
    }

    int Run(string db, string sql, object? values = null) => Use(db, c => c.Execute(sql, values));
}
