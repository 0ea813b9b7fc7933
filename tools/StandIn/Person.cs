namespace Musette.StandIn;

/// <summary>Somebody whom the sign-in page offers. All are invented.</summary>
/// <param name="Id">The token's subject, which the account service takes for a password.</param>
public sealed record Person(string Name, string Email, string Id)
{
    /// <summary>Has no account yet. Her address and her name show whether a client encodes its values.</summary>
    public static Person Newcomer { get; } = new("Inés Arrieta", "ines+velo@example.org", "104857200000000000001");

    /// <summary>Has no account either.</summary>
    public static Person Friend { get; } = new("Tom Okafor", "tom@example.org", "104857200000000000002");

    /// <summary>User 2, who leads clan 2, "Cumbres", with users 35 and 59 in it.</summary>
    public static Person Veteran { get; } = new("Marit Lindqvist", "marit@example.org", "104857200000000000003");

    public static IReadOnlyList<Person> All { get; } = [Newcomer, Friend, Veteran];
}
