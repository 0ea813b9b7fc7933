using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Web;
using Duende.IdentityModel.OidcClient.Browser;

namespace Musette.Engine;

/// <summary>Waits on this machine for the one request with which the player's browser comes back from the provider.</summary>
sealed class LoopbackBrowser : IBrowser, IDisposable
{
    readonly HttpListener listener = new();
    readonly string farewell;
    readonly Action<Uri> show;

    /// <param name="show">Receives the provider's page.</param>
    public LoopbackBrowser(string farewell, Action<Uri> show)
    {
        this.farewell = farewell;
        this.show = show;
        Address = FormattableString.Invariant($"http://127.0.0.1:{FreePort()}/");
        listener.Prefixes.Add(Address);
        listener.Start();
    }

    public string Address { get; }

    public async Task<BrowserResult> InvokeAsync(BrowserOptions options, CancellationToken cancellationToken = default)
    {
        var page = new Uri(options.StartUrl);
        var state = HttpUtility.ParseQueryString(page.Query)["state"];
        show(page);
        while (true)
        {
            var visit = await listener.GetContextAsync().WaitAsync(cancellationToken);
            // Whatever runs on this machine can call here. Only the provider and the player's browser know the state.
            var isAnswer = visit.Request.QueryString["state"] == state;
            Reply(visit.Response, isAnswer);
            if (isAnswer)
                return new() { ResultType = BrowserResultType.Success, Response = visit.Request.Url!.AbsoluteUri };
        }
    }

    public void Dispose() => listener.Close();

    // The listener can't pick a port by itself.
    static int FreePort()
    {
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }

    void Reply(HttpListenerResponse response, bool isAnswer)
    {
        try
        {
            // Kept alive, a connection is first read to the end of its request, however slowly that comes.
            response.KeepAlive = false;
            response.StatusCode = (int)(isAnswer ? HttpStatusCode.OK : HttpStatusCode.NotFound);
            response.ContentType = "text/html; charset=utf-8";
            response.Close(isAnswer ? Encoding.UTF8.GetBytes($"""
                <!doctype html>
                <body style="background:#F1E9D8;color:#1B2130;font:600 24px sans-serif;text-align:center;margin-top:30vh">
                {WebUtility.HtmlEncode(farewell)}
                """) : [], willBlock: true);
        }
        catch (Exception failure) when (failure is InvalidOperationException or HttpListenerException or IOException)
        {
            // The caller has hung up, or the listener itself has turned it away.
        }
    }
}
