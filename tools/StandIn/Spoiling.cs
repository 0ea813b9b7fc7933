using System.Net;

namespace Musette.StandIn;

/// <summary>What a test has the server do in place of its answer. A spoiled request changes nothing, unless it says so.</summary>
public sealed class Spoiling
{
    Spoiling(Func<Received, CancellationToken, Task<IResult?>> reply) => Reply = reply;

    public static Spoiling Empty { get; } = Body("");

    /// <summary>Status 500 with a page that repeats the address, secrets and all, as error pages do.</summary>
    public static Spoiling Error { get; } =
        With(request => Results.Text($"<h1>Server error</h1><p>{WebUtility.HtmlEncode(request.ToString())}", "text/html", statusCode: 500));

    /// <summary>No reply until the client gives up or the server stops.</summary>
    public static Spoiling Silence { get; } = Until(new TaskCompletionSource().Task);

    /// <summary>Does what was asked, then hangs up without a reply.</summary>
    public static Spoiling HangUp { get; } = Until(Task.CompletedTask);

    /// <summary>Null lets the true answer follow.</summary>
    internal Func<Received, CancellationToken, Task<IResult?>> Reply { get; }

    /// <summary>A reply code, such as E3, in its quotes.</summary>
    public static Spoiling Code(string code) => Body(Envelope.Json(code));

    public static Spoiling Body(string text) => With(_ => Results.Text(text));

    /// <summary>Does what was asked and answers truly, but only once the task is done.</summary>
    public static Spoiling Until(Task released) => new(async (_, gone) =>
    {
        await released.WaitAsync(gone);
        return null;
    });

    static Spoiling With(Func<Received, IResult> reply) => new((request, _) => Task.FromResult<IResult?>(reply(request)));
}
