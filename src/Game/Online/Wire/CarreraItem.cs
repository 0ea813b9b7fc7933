namespace Musette.Game.Online;

/// <summary>An online race, as the race service describes it.</summary>
public sealed record CarreraItem
{
    public int Categoria { get; init; }
    public int Tipo { get; init; }
    public int LMP { get; init; }

    /// <summary>One digit for each stage: its type.</summary>
    public string PerfilesPorEtapa { get; init; } = "";

    /// <summary>The type of a stage, counted from 1. Null where the race has no digit for it.</summary>
    public int? StageType(int stage) =>
        PerfilesPorEtapa.ElementAtOrDefault(stage - 1) is >= '0' and <= '9' and var digit ? digit - '0' : null;
}
