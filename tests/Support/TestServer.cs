using System.Net;
using System.Text.RegularExpressions;
using Musette.StandIn;

namespace Musette.Tests.Support;

/// <summary>The stand-in server on the delivered men's world, in this process, with a browser to visit it.</summary>
public sealed class TestServer() : StandInServer(Path.Combine(Folders.Delivered, "Default.DB"))
{
    public static HttpClient Browser { get; } = new(new SocketsHttpHandler { UseProxy = false });

    public List<Received> Named(string name) => [.. Requests.Where(request => request.Name == name)];

    /// <summary>Gives a game its online.json. Call it before the game starts.</summary>
    public TestGame Serve(TestGame game)
    {
        File.WriteAllText(game.Folder["online.json"], Settings);
        return game;
    }

    /// <summary>Opens the sign-in page, picks a person (null refuses) and follows the way back. Returns the last page.</summary>
    public static async Task<string> SignIn(string address, Person? person)
    {
        var page = await Browser.GetStringAsync(address);
        var link = Regex.Match(page, $"""<a href="([^"]*)">{person?.Name ?? "Nobody"}""").Groups[1].Value;
        using var last = await Browser.GetAsync(new Uri(new(address), WebUtility.HtmlDecode(link)));
        return await last.Content.ReadAsStringAsync();
    }
}
