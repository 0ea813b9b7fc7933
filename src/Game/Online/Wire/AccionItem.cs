namespace Musette.Game.Online;

/// <summary>An order that waits for its rider to reach a kilometre. A manager gave it, or the planner.</summary>
public sealed record AccionItem
{
    public int CodigoEquipo { get; init; }
    public int CodigoOrden { get; init; }
    public int CodigoCiclista { get; init; }
    public int KmInicio { get; init; }
    public int KmFin { get; init; }

    /// <summary>The kind of order. 0 stops the one that he is carrying out.</summary>
    public int Orden { get; init; }

    public string ParametroOrden { get; init; } = "";
    public int MaxIntentos { get; init; }
}
