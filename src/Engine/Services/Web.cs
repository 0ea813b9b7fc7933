using System.Net;
using System.Text;

namespace Musette.Engine;

/// <summary>A request on its way. Its outcome appears at the start of a frame, never in the middle of one.</summary>
public sealed class WebRequest
{
    public bool IsDone => Text is not null || Failure is not null;

    /// <summary>The reply, if the request succeeded.</summary>
    public string? Text { get; internal set; }

    /// <summary>Why it failed. It is safe to log: it holds neither the address nor anything that the server wrote.</summary>
    public string? Failure { get; internal set; }

    /// <summary>For a sequence to yield from until the request is done.</summary>
    public IEnumerable<float> Wait()
    {
        while (!IsDone)
            yield return 0;
    }
}

/// <summary>GET requests with a text for a reply. None is redirected or repeated, and the game never stands still for one.</summary>
public sealed class Web : IDisposable
{
    public const int LargestReply = 4 << 20;

    readonly List<Transfer> transfers = [];

    // Made for the first request, so that a game without a server pays nothing for it.
    HttpClient? client;

    /// <summary>In real time. A new one holds for the requests under way too.</summary>
    public TimeSpan Timeout
    {
        get;
        set
        {
            field = value;
            transfers.ForEach(transfer => transfer.Stop.CancelAfter(value));
        }
    } = TimeSpan.FromSeconds(15);

    public int Pending => transfers.Count;
    public bool IsWaiting => Pending > 0;

    /// <param name="owner">The request is cancelled when it is destroyed.</param>
    public WebRequest Get(SceneObject owner, Uri address)
    {
        var http = client ??= NewClient(System.Threading.Timeout.InfiniteTimeSpan);
        var stop = new CancellationTokenSource(Timeout);
        transfers.Add(new(new(), owner, stop, Task.Run(() => Fetch(http, address, stop.Token))));
        return transfers[^1].Request;
    }

    /// <summary>Blocks until every request has ended: for whoever moves the clock faster than time passes.</summary>
    public void AwaitReplies()
    {
        DropOrphans();
        foreach (var transfer in transfers)
            transfer.Outcome.Wait();
    }

    public void Dispose()
    {
        transfers.ForEach(transfer => transfer.Cancel());
        transfers.Clear();
        client?.Dispose();
    }

    /// <summary>Hands over the replies that have come.</summary>
    internal void Collect()
    {
        DropOrphans();
        transfers.RemoveAll(transfer => transfer.Deliver());
    }

    void DropOrphans() => transfers.RemoveAll(transfer =>
    {
        if (transfer.Owner.IsDestroyed)
            transfer.Cancel();
        return transfer.Owner.IsDestroyed;
    });

    internal static HttpClient NewClient(TimeSpan timeout) =>
        new(new SentOnce(new SocketsHttpHandler
        {
            AllowAutoRedirect = false,
            UseCookies = false,
            Proxy = new OutsideProxy(),
            PooledConnectionLifetime = TimeSpan.Zero,
        }))
        {
            Timeout = timeout,
            MaxResponseContentBufferSize = LargestReply,
        };

    static async Task<(string? Text, string? Failure)> Fetch(HttpClient http, Uri address, CancellationToken stop)
    {
        try
        {
            using var reply = await http.GetAsync(address, stop);
            return reply.IsSuccessStatusCode
                ? (Encoding.UTF8.GetString(await reply.Content.ReadAsByteArrayAsync(stop)).TrimStart('\uFEFF'), null)
                : (null, FormattableString.Invariant($"status {(int)reply.StatusCode}"));
        }
        catch (Exception failure)
        {
            return (null, failure switch
            {
                OperationCanceledException => "no reply in time",
                HttpRequestException { HttpRequestError: HttpRequestError.ConfigurationLimitExceeded } => "the reply is too large",
                HttpRequestException broken => $"no reply ({broken.HttpRequestError})",
                _ => failure.GetType().Name,
            });
        }
    }

    sealed record Transfer(WebRequest Request, SceneObject Owner, CancellationTokenSource Stop, Task<(string?, string?)> Outcome)
    {
        public void Cancel()
        {
            Stop.Cancel();
            Request.Failure = "cancelled";
        }

        public bool Deliver()
        {
            if (!Outcome.IsCompleted)
                return false;
            (Request.Text, Request.Failure) = Outcome.Result;
            Stop.Dispose();
            return true;
        }
    }

    // When a server hangs up without a reply, .NET repeats what has no body, though it may have been done. What has one would be lost
    // on an old connection that the server is just closing; so each request also gets a connection of its own.
    sealed class SentOnce(HttpMessageHandler connections) : DelegatingHandler(connections)
    {
        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            request.Content ??= new ByteArrayContent([]);
            return base.SendAsync(request, cancellationToken);
        }
    }

    // The system's proxy, but not for this machine: what is sent to loopback is sent in the clear.
    sealed class OutsideProxy : IWebProxy
    {
        public ICredentials? Credentials { get => field ?? HttpClient.DefaultProxy.Credentials; set; }

        public Uri? GetProxy(Uri destination) => HttpClient.DefaultProxy.GetProxy(destination);

        public bool IsBypassed(Uri host) => host.IsLoopback || HttpClient.DefaultProxy.IsBypassed(host);
    }
}
