using System.Text.Encodings.Web;
using System.Text.Json;

namespace Musette.Game.Online;

/// <summary>A code with which the service says no.</summary>
/// <param name="Logged">What the log says of it, if anything.</param>
/// <param name="TextKey">What the player is told.</param>
public sealed record Refusal(string Code, string? Logged = null, string TextKey = "txtServerRefused")
{
    /// <summary>For a request without codes of its own: whichever comes is one.</summary>
    public static readonly Refusal Any = new("refused");
}

/// <summary>A value, or a refusal, or neither: then no reply came, or none that could be read.</summary>
public sealed record Answer<T>(T? Value = null, Refusal? Refusal = null) where T : class;

/// <summary>One question to the account service, and the replies that it knows.</summary>
/// <param name="Step">Its name in the log.</param>
/// <param name="Read">Null or a <see cref="JsonException"/> for a reply that makes no sense.</param>
public sealed record AccountRequest<T>(string Step, Call Call, Func<string, T?> Read, params Refusal[] Refusals) where T : class
{
    static readonly JsonSerializerOptions Legible = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    /// <summary>The answer comes on a later frame; never, if the owner is destroyed or the timer cancelled before.</summary>
    public Timer Send(SceneObject owner, Action<Answer<T>> answered) => owner.Run(Exchange(owner, answered));

    /// <summary>Only what was understood is logged: an error page may echo the address with its secrets.</summary>
    public Answer<T> Understand(string reply, ILog log)
    {
        var code = Reply.Code(reply) ?? reply.Trim();
        if (Array.Find(Refusals, known => known.Code == code || (known == Refusal.Any && Reply.Code(reply) is not null)) is { } refusal)
        {
            log.Write(refusal.Code);
            if (refusal.Logged is not null)
                log.Write(refusal.Logged);
            return new(Refusal: refusal);
        }
        if (ValueOf(reply) is not { } value)
            return Failed("the reply makes no sense", log);
        log.Write(JsonSerializer.Serialize(value, Legible));
        return new(value);
    }

    IEnumerable<float> Exchange(SceneObject owner, Action<Answer<T>> answered)
    {
        var log = owner.App.Log;
        log.Write(Step);
        log.Write(Call.ToString());
        var transfer = owner.App.Web.Get(owner, Call.Address);
        foreach (var wait in transfer.Wait())
            yield return wait;
        answered(transfer.Text is { } reply ? Understand(reply, log) : Failed(transfer.Failure, log));
    }

    T? ValueOf(string reply)
    {
        try
        {
            return Read(reply);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    Answer<T> Failed(string? why, ILog log)
    {
        log.Write($"Error en {Call.Name}: {why}");
        return new();
    }
}
