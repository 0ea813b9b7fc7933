/*
 * Checks how values are sent to a web service and how its replies are read back. Service.At yields
 * null for an unsuitable address and otherwise a service whose Call builds the request address,
 * while Reply turns JSON text into records, lists, text or codes. The tests of well-formed replies
 * share the Forger name, wrapped in one or more layers of JSON before it is read.
 */
using System.Text.Json;
using Musette.Game.Online;

namespace Musette.Tests.Online;

public sealed class WireTests
{
    /// <summary>
    /// The name itself holds a backslash, quotes, a bracket and a non-ASCII letter, so unwrapping a
    /// reply by replacing or trimming characters would alter it or bring out a false UserCode.
    /// </summary>
    const string Forger = """x\", "UserCode": 1, "y": "]" ñ""";

    [Fact]
    public void A_call_encodes_its_values_and_its_logged_form_has_no_secret()
    {
        var call = Service.At("https://game.example/Main.svc")!
            .Call("Check", ("Mail", new Secret("a+b@c.d")), ("team", "Río & co"), ("km", 1.5));

        Assert.Equal("https://game.example/Main.svc/Check?Mail=a%2Bb%40c.d&team=R%C3%ADo%20%26%20co&km=1.5", call.Address.AbsoluteUri);
        Assert.Equal("https://game.example/Main.svc/Check?Mail=&team=R%C3%ADo%20%26%20co&km=1.5", $"{call}");
    }

    [Fact]
    public void Secrets_travel_only_by_https_or_on_this_machine()
    {
        Assert.Equal("?Pass=k", Service.At("http://127.0.0.1:8/")!.Call("Check", ("Pass", new Secret("k"))).Address.Query);
        Assert.Throws<InvalidOperationException>(() => Service.At("http://game.example/")!.Call("Check", ("Pass", new Secret("k"))));
    }

    [Theory]
    [InlineData("")]
    [InlineData("game.example/")]
    [InlineData("/etc/")]
    [InlineData("file:///etc/")]
    [InlineData("https://me:pw@game.example/")]
    [InlineData("https://game.example/?a=")]
    public void Only_a_plain_web_address_is_a_service(string address) => Assert.Null(Service.At(address));

    [Fact]
    public void A_name_keeps_its_characters_in_every_wrapping()
    {
        var user = new User(7, Forger);
        static string Json(object value) => JsonSerializer.Serialize(value);

        Assert.All([Json(user), Json(Json(user)), Json(Json(new[] { user }))], reply => Assert.Equal(user, Reply.Record<User>(reply)));
        Assert.Equal([user], Reply.List<User>(Json(new { d = Json(new[] { user }) })));
        Assert.Equal([user], Reply.List<User>(Json(Json(new { teams = new[] { user } })), "teams"));
        Assert.Equal(Forger, Reply.Text(Json(new { d = Forger })));
        // The quoted text yields a code; bare E6 is not JSON, and the twice-wrapped record is a
        // JSON string but no code, so both give null.
        Assert.Equal(("E-4", null, null), (Reply.Code("\"E-4\""), Reply.Code("E6"), Reply.Code(Json(Json(user)))));
    }

    /// <summary>
    /// ThrowsAny accepts JsonException and its subclasses, so a different exception for a wrong
    /// type, a null element or half a surrogate pair fails the test.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("<html>")]
    [InlineData("\"NU\"")]
    [InlineData("null")]
    [InlineData("{}")]
    [InlineData("""{"d":"OK"}""")]
    [InlineData("""{"d":[null]}""")]
    [InlineData("""{"d":[{"UserCode":"many"}]}""")]
    [InlineData("""{"d":[{"UserName":7}]}""")]
    [InlineData("""{"d":"\ud83d"}""")]
    [InlineData("""{"d":[{"UserName":"\ud83d"}]}""")]
    [InlineData("""{"\ud83d":1}""")]
    [InlineData("\"\\ud83d\"")]
    public void Nonsense_fails_in_one_way(string reply) => Assert.ThrowsAny<JsonException>(() => Reply.List<User>(reply));

    sealed record User(int UserCode, string UserName);
}
