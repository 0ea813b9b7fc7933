using Musette.Game.Avatars;

namespace Musette.Game.Online;

/// <summary>A player's online account. The names are the keys on the wire.</summary>
public sealed record UserData
{
    public const int NoClan = -1;

    /// <summary>0 is no account.</summary>
    public int UserCode { get; init; }

    public string UserName { get; init; } = "";
    public string TeamName { get; init; } = "";
    public string Abb { get; init; } = "";
    public int Clan { get; init; }
    public string ClanName { get; init; } = "";
    public int Points { get; init; }
    public int DailyPoints { get; init; }
    public int WeeklyPoints { get; init; }
    public int Maillot { get; init; }
    public string M1 { get; init; } = "";
    public string M2 { get; init; } = "";
    public int Culotte { get; init; }
    public string C1 { get; init; } = "";
    public string C2 { get; init; } = "";
    public int OnlineTokens { get; init; }
    public int Races { get; init; }
    public int RacesWon { get; init; }

    /// <summary>0 where the reply doesn't tell.</summary>
    public int Position { get; init; }

    internal bool HasClan => Clan != NoClan;

    internal Kit Kit => M1.Length == 0 ? Kit.Neutral : Kit.FromStored(Maillot, M1, M2, Culotte, C1, C2);
}

/// <param name="Status">From 1 on the lobby is open.</param>
/// <param name="Total">How many players are classified.</param>
public sealed record ServerData(int Code, int Status, int Total, string Message = "");

/// <param name="Admin">The user code of its administrator.</param>
public sealed record ClanData(int ClanCode, int Members, int Admin, int Position, int Points, string ClanName = "", string Description = "")
{
    public const int MostMembers = 10, TokensToFound = 50;
}
