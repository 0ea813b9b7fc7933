/*
 * Gives lobby tests a server and a game that plays against it, with shortcuts that lead to the
 * online page or into the lobby as one of two people. Derived tests act through these and look at
 * the notices or controls. When a test ends, the log and the preferences file are searched for
 * ids, mail addresses and the client secret.
 */
using System.Text.Json;
using Musette.StandIn;

namespace Musette.Tests.Lobby;

/// <summary>A game and its server. Whatever a test does with them, no secret may end up in the log or the preferences.</summary>
public abstract class OnlineTest : IDisposable
{
    protected const int Veteran = 2, Newcomer = 81;

    /// <summary>
    /// Property initialisers run before this body, so Server already exists when it serves the
    /// game.
    /// </summary>
    protected OnlineTest() => Game = Server.Serve(new());

    protected TestServer Server { get; } = new();
    protected TestGame Game { get; }

    protected List<string> Notices => [.. Game.App.Kept<Notices>()?.Children.Select(notice => notice.Name) ?? []];

    public void Dispose()
    {
        var written = string.Join('\n', Game.Log.Lines) + File.ReadAllText(Game.Folder["preferences.json"]);
        // An address is sought both plain and escaped, as RegisterNewcomer sends it escaped.
        var secrets = Person.All.SelectMany(person => new[] { person.Id, person.Email, Uri.EscapeDataString(person.Email) })
            .Append(Server.ClientSecret).ToList();
        Game.Dispose();
        Server.Dispose();
        // Asserted last, so that a failure cannot skip the disposals.
        Assert.All(secrets, secret => Assert.DoesNotContain(secret, written));
    }

    protected static Spoiling Json(object reply) => Spoiling.Body(JsonSerializer.Serialize(reply));

    protected TestGame OnlinePage() => Game.StartCareer().Press("IndexOnline");

    protected TestGame AsVeteran() => Game.LoadLobby(Person.Veteran, Veteran).Settle();

    protected TestGame AsNewcomer()
    {
        RegisterNewcomer();
        return Game.LoadLobby(Person.Newcomer, Newcomer).Settle();
    }

    protected void RegisterNewcomer() => Task.Run(() => TestServer.Browser.GetStringAsync(
        $"{Server.AccountBase}RegisterTeam?Mail={Uri.EscapeDataString(Person.Newcomer.Email)}&Pass={Person.Newcomer.Id}"
        + "&type=1&userName=Ines&teamName=Los%20Montes&abb=LMO")).Wait();

    /// <summary>
    /// A control that is not found counts as one that cannot be pressed.
    /// </summary>
    protected bool CanPress(string name) => Game.Look(name) is { IsEnabled: true };
}
