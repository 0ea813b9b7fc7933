/*
 * Checks web requests against a real listener on the loopback address. A test starts a thread that
 * plays the server, or none where silence is wanted, then makes a request through App.Web. A reply
 * is handed over in two steps: AwaitReplies blocks until it has arrived, and the next Frame
 * completes the request, so Text and Failure are read only after a frame.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Musette.Tests.Engine;

public sealed class WebTests : IDisposable
{
    readonly TestGame game = new();
    /// <summary>
    /// Port 0 lets the system pick a free one, so tests can run side by side. The number is known
    /// only after Start, which is why Address reads it on demand.
    /// </summary>
    readonly TcpListener server = new(IPAddress.Loopback, 0);

    public WebTests() => server.Start();

    Uri Address => new($"http://{server.LocalEndpoint}/Ask?Pass=secret");

    [Theory]
    [InlineData("200 OK", 3, "aaa", null)]
    [InlineData("500 Broken", 3, null, "status 500")]
    [InlineData("302 Found\r\nLocation: /elsewhere", 0, null, "status 302")]
    [InlineData("200 OK", Web.LargestReply + 1, null, "the reply is too large")]
    public void A_reply_comes_on_a_later_frame_and_only_a_sound_one_counts(string status, int length, string? text, string? failure)
    {
        new Thread(() => Answer($"HTTP/1.1 {status}\r\nContent-Length: {length}\r\n\r\n{new string('a', length)}")).Start();
        var request = game.App.Web.Get(game.App.Root, Address);
        game.App.Web.AwaitReplies();
        Assert.False(request.IsDone);

        game.App.Frame(0);
        Assert.Equal((text, failure), (request.Text, request.Failure));
    }

    [Fact]
    public void Silence_ends_in_real_time_and_costs_a_test_no_game_time()
    {
        // Nobody accepts here, but the system still completes the connection for a listening
        // socket, so the request hangs until this limit. The limit runs in real time, while the
        // game clock may barely move.
        game.App.Web.Timeout = TimeSpan.FromMilliseconds(200);
        var request = game.App.Web.Get(game.App.Root, Address);
        game.App.Root.Run(request.Wait());

        game.Settle();
        Assert.Equal("no reply in time", request.Failure);
        Assert.InRange(game.App.Clock.Time, 0, 0.2);
    }

    [Fact]
    public void A_request_dies_with_its_owner()
    {
        var owner = game.App.Root.Add(new SceneObject());
        var request = game.App.Web.Get(owner, Address);
        owner.Destroy();

        game.App.Frame(0);
        Assert.Equal((false, "cancelled"), (game.App.Web.IsWaiting, request.Failure));
    }

    [Fact]
    public void Every_request_leaves_once_on_a_connection_of_its_own()
    {
        List<string> arrived = [];
        new Thread(() => AnswerOnceEach(arrived)).Start();

        string Ask(string name)
        {
            // A path with a leading slash replaces both path and query of Address.
            var request = game.App.Web.Get(game.App.Root, new(Address, name));
            game.App.Web.AwaitReplies();
            game.App.Frame(0);
            return request.Text ?? request.Failure!;
        }

        // The server breaks off at a second request on one connection, so a client that reused it
        // would show here. The write gets no answer and must not be repeated, which the single
        // "/Write" in `arrived` confirms.
        Assert.Equal(["done", "done", "no reply (ResponseEnded)"], [Ask("/Read"), Ask("/ReadAgain"), Ask("/Write")]);
        Assert.Equal(["/Read", "/ReadAgain", "/Write"], arrived);
    }

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }

    // Hangs up on a second request of the same connection, as a server does that has just tired of waiting for one, and on every write.
    void AnswerOnceEach(List<string> arrived) => new MemoryLog().Try(nameof(AnswerOnceEach), () =>
    {
        // Ends when Dispose closes the listener and AcceptSocket throws. Without that, this
        // foreground thread would keep the test process alive.
        while (true)
        {
            using var client = server.AcceptSocket();
            var request = new byte[4096];
            for (var isFirst = true; client.Receive(request) > 0; isFirst = false)
            {
                // Noted before the answer or the hang-up, so the list is complete by the time the
                // client has its result. The second word of a request line is its path.
                arrived.Add(Encoding.UTF8.GetString(request).Split(' ')[1]);
                if (!isFirst || arrived[^1] == "/Write")
                    break;
                client.Send("HTTP/1.1 200 OK\r\nContent-Length: 4\r\n\r\ndone"u8);
            }
        }
    });

    void Answer(string reply) => new MemoryLog().Try(nameof(Answer), () =>
    {
        using var client = server.AcceptSocket();
        // The request is read first, because closing a socket with unread data can reset the
        // connection and lose the reply.
        client.Receive(new byte[4096]);
        client.Send(Encoding.UTF8.GetBytes(reply));
    });
}
