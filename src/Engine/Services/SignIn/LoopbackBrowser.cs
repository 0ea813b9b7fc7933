using System.Net;
using System.Net.Sockets;
using System.Text;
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
        show(new(options.StartUrl));
        while (true)
        {
            var visit = await listener.GetContextAsync().WaitAsync(cancellationToken);
            // A browser also asks for icons and the like.
            if (visit.Request is { Url: { } url } request && (request.QueryString["state"] ?? request.QueryString["error"]) is not null)
            {
                SayFarewell(visit.Response);
                return new() { ResultType = BrowserResultType.Success, Response = url.AbsoluteUri };
            }
            visit.Response.StatusCode = (int)HttpStatusCode.NotFound;
            visit.Response.Close();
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

    void SayFarewell(HttpListenerResponse response)
    {
        response.ContentType = "text/html; charset=utf-8";
        response.KeepAlive = false;
        response.Close(Encoding.UTF8.GetBytes($"""
            <!doctype html>
            <body style="background:#F1E9D8;color:#1B2130;font:600 24px sans-serif;text-align:center;margin-top:30vh">
            {WebUtility.HtmlEncode(farewell)}
            """), willBlock: true);
    }
}
