using System.Net;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;

namespace Musette.StandIn;

/// <summary>Test equipment: the servers' side of every protocol, on a free port of this machine. It keeps nothing.</summary>
public class StandInServer : IDisposable
{
    const string AccountPath = "/Online/Main.svc/";
    const string RacePath = "/Race/";
    const string AltPath = "/RaceAlt/";
    const string PodiumPath = "/Podium/";
    const string ImportPath = "/Server1/Manager/ManagerCon.svc/";
    const string SignInPath = "/SignIn";

    // One request at a time: none sees another half done.
    readonly Lock turn = new();
    readonly List<Received> received = [];
    readonly List<(string Name, int First, int Times, Spoiling How)> spoiled = [];
    readonly Dictionary<string, Operation[]> services;
    readonly Ledger ledger;
    readonly SignIn signIn;
    readonly WebApplication web;

    /// <param name="world">The file of the world whose riders, clubs and races it serves. It is only read.</param>
    public StandInServer(string world)
    {
        ledger = new(world);
        var races = new RaceService(ledger).Operations;
        var data = new WorldService(ledger);
        services = new()
        {
            [AccountPath] = new AccountService(ledger).Operations,
            [RacePath] = races,
            [AltPath] = races,
            [PodiumPath] = data.Podium,
            [ImportPath] = data.Import,
        };

        // An empty builder reads no settings, so no variable of the environment can open another address.
        var builder = WebApplication.CreateEmptyBuilder(new());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel => kestrel.Listen(IPAddress.Loopback, 0));
        builder.Services.AddSingleton<IHostLifetime, Guest>().AddLogging();
        web = builder.Build();
        web.Run(Serve);
        web.Start();
        Address = web.Urls.Single();
        signIn = new(Authority);
    }

    /// <summary>Scheme, host and port, without a slash at the end.</summary>
    public string Address { get; }

    public string AccountBase => Address + AccountPath;

    /// <summary>It and <see cref="AltBase"/> both answer every race request; <see cref="Received.Base"/> tells which was asked.</summary>
    public string RaceBase => Address + RacePath;

    public string AltBase => Address + AltPath;
    public string PodiumBase => Address + PodiumPath;
    public string Authority => Address + SignInPath;
    public string ClientId => signIn.ClientId;
    public string ClientSecret => signIn.ClientSecret;

    /// <summary>The online.json of a game that is to use this server.</summary>
    public string Settings => Envelope.Json(new { Server = Address, ClientId, ClientSecret, Authority });

    /// <summary>All so far, in the order of their arrival, spoiled and refused ones too.</summary>
    public IReadOnlyList<Received> Requests
    {
        get
        {
            lock (turn)
                return [.. received];
        }
    }

    /// <summary>Spoils the next request of that name. Those of the sign-in are openid-configuration, jwks, token and userinfo.</summary>
    /// <param name="after">How many of that name are answered well before.</param>
    public void Spoil(string name, Spoiling how, int after = 0, int times = 1)
    {
        lock (turn)
            spoiled.Add((name, Count(name) + after, times, how));
    }

    /// <summary>Spoils the next sign-in.</summary>
    public void Spoil(SignInFault fault)
    {
        lock (turn)
            signIn.NextFault = fault;
    }

    public void Dispose()
    {
        // Cancelled from the start: a request that is kept waiting is cut off, not waited for.
        web.StopAsync(new CancellationToken(canceled: true)).Wait();
        ((IDisposable)web).Dispose();
        lock (turn)
        {
            signIn.Dispose();
            ledger.Dispose();
        }
        GC.SuppressFinalize(this);
    }

    int Count(string name) => received.Count(request => request.Name == name);

    async Task Serve(HttpContext http)
    {
        var path = http.Request.Path.Value ?? "";
        var name = path.LastIndexOf('/') + 1;
        var request = new Received(path[..name], path[name..], http.Request.QueryString.Value?.TrimStart('?') ?? "");
        var form = http.Request.HasFormContentType ? await http.Request.ReadFormAsync() : FormCollection.Empty;
        var spoiling = Note(request);
        var reply = spoiling is null ? null : await spoiling.Reply(request, http.RequestAborted);
        reply ??= Answer(request, http.Request, form);
        if (spoiling == Spoiling.HangUp)
            http.Abort();
        else
            await reply.ExecuteAsync(http);
    }

    Spoiling? Note(Received request)
    {
        lock (turn)
        {
            var spoiling = spoiled.FindLast(plan =>
                plan.Name == request.Name && Count(plan.Name) - plan.First is >= 0 and var since && since < plan.Times);
            received.Add(request);
            return spoiling.How;
        }
    }

    IResult Answer(Received request, HttpRequest http, IFormCollection form)
    {
        try
        {
            lock (turn)
            {
                if (request.Base.StartsWith(SignInPath + '/', StringComparison.Ordinal))
                    return signIn.Serve(request, http.Headers.Authorization.ToString(), form);
                var operation = services.GetValueOrDefault(request.Base)?.FirstOrDefault(known => known.Name == request.Name);
                return operation is not null && HttpMethods.IsGet(http.Method)
                    ? operation.Serve(request)
                    : throw new BadHttpRequestException("No such request.", StatusCodes.Status404NotFound);
            }
        }
        catch (BadHttpRequestException refusal)
        {
            return Results.Text(refusal.Message, statusCode: refusal.StatusCode);
        }
    }

    // The usual lifetime would take Ctrl+C away from the program that the server runs in.
    sealed class Guest : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;
        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
