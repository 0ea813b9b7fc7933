namespace Musette.Game.Online;

/// <summary>A point of an online stage's road. There is one every 500 m, and the last is the finish.</summary>
public sealed record PuntoEtapaItem
{
    public const int Spacing = 500;

    public float KM { get; init; }

    /// <summary>The slope from here on, in per cent.</summary>
    public int Pendiente { get; init; }

    /// <summary>One of <see cref="PointTypes"/>.</summary>
    public int TipoPunto { get; init; }

    public string NombrePunto { get; init; } = "";

    /// <summary>How many riders have passed it.</summary>
    public int PasatakoZiklistak { get; set; }
}

/// <summary>The classification of a stage of the race, as it was uploaded.</summary>
public sealed record ClasItem(int Codigo, int Carrera, int Etapa, string Clasificacion = "");

/// <summary>Bikes and mechanics multiply a team's strength; vehicles and travel add to its morale.</summary>
public sealed record Multiplicador(
    int CodigoEquipo, float multMaterial, float multMecanica, float multFrente, float multViaje, float multRecuperacion);
