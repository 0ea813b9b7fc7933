namespace Musette.Worlds.Checks;

/// <summary>Something that the game relies on, with a query for the rows that break it. Its first column names the row.</summary>
public sealed record Demand(string Rule, string Offenders);
