/*
 * Tests the podium scene against a local TestServer that answers ObtenerPodio. Open builds a game
 * whose side scene is the podium, points the ZerbitzariIP preference at the server, and starts the
 * showcase, which sends the request. Tests of bad replies call Spoil on the server before Open,
 * since the request goes out during the start. The last test needs neither server nor scene and
 * checks the sculpted heads directly.
 */
using System.Numerics;
using Musette.Game.Avatars;
using Musette.Game.Common;
using Musette.Game.Showcase;
using Musette.StandIn;
using SkiaSharp;

namespace Musette.Tests.Showcase;

public sealed class PodiumTests : IDisposable
{
    const string Request = "ObtenerPodio";

    /// <summary>
    /// xUnit creates a new instance of the class for each test case, so a reply spoiled in one case
    /// does not reach another.
    /// </summary>
    readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Theory]
    [InlineData("EN", false)]
    [InlineData("JP", true)]
    public void Riders_stand_by_their_codes_and_get_cup_and_flowers_after_two_seconds(string language, bool women)
    {
        using var game = Open([541, 1, 31], language: language, women: women);
        var scene = game.Find<PodiumScene>();
        Test_Uma[] steps = [scene.um1, scene.um2, scene.um3];

        Assert.Contains($"{server.PodiumBase}{Request}?Cod1=541&Cod2=1&Cod3=31", game.Log.Lines);
        Assert.Equal([541, 1, 31], steps.Select(step => step.Rider!.Codigo));
        // The avatar depends on the rider's Cara and on the world, so the women's case must build
        // a different figure from the same code.
        Assert.All(steps, step => Assert.Equal(new Avatar(step.Rider!.Cara, women), step.Avatar));
        Assert.Contains(scene.um1.Rider!.Apellido, game.Read("Place1"));
        Assert.All(steps, step => Assert.Null(step.Prize));

        // Open has already waited 0.1 seconds, when no prize was there; this wait passes the
        // two-second mark.
        game.Wait(2.1f).Picture($"podium-{language}");
        Assert.Equal([Prizes.Cup, Prizes.Flowers, Prizes.Flowers], steps.Select(step => step.Prize));
        // The bouquets of second and third are drawn as one batch holding two instances.
        Assert.Equal(2, game.App.View!.Batches[Prizes.Flowers].Count);
        Assert.Equal(SceneId.Hub, game.Key(Key.Escape).Settle().Scene);
    }

    [Fact]
    public void A_short_reply_leaves_a_step_empty_strangers_share_the_third_and_an_unreadable_colour_is_grey()
    {
        // Rider 5 was asked for first and stands there although he comes second in the reply.
        // Codes 8 and 9 match no step, so both go to the third, where the later one, 9, remains.
        server.Spoil(Request, Spoiling.Body("""
            {"d":[{"Codigo":8},{"Codigo":5,"Cara":null,"MaillotColor1":"red","MaillotColor2":"FF8000"},{"Codigo":9}]}
            """));
        using var game = Open([5]);
        var scene = game.Find<PodiumScene>();

        // Codes that are not given are sent as -1.
        Assert.Contains($"{server.PodiumBase}{Request}?Cod1=5&Cod2=-1&Cod3=-1", game.Log.Lines);
        Assert.Null(scene.um2.Rider);
        Assert.Equal(9, scene.um3.Rider!.Codigo);
        Assert.Equal(SKColors.Gray, scene.um1.Rider!.ToKit().Jersey1);
        Assert.Equal(new SKColor(255, 128, 0), scene.um1.Rider.ToKit().Jersey2);
    }

    /// <summary>
    /// The cases are a server error, an empty body and a list with a number among its riders. In
    /// the last one the readable rider 1 is dropped too.
    /// </summary>
    [Theory]
    [InlineData(null)]
    [InlineData("")]
    [InlineData("""{"d":[{"Codigo":1},7]}""")]
    public void After_a_failed_reply_the_podium_stays_empty_and_can_ask_again(string? body)
    {
        server.Spoil(Request, body is null ? Spoiling.Error : Spoiling.Body(body));
        using var game = Open([1, 2, 3], fails: true);

        Assert.Contains("No usable answer", game.Read("Message"));
        Assert.Null(game.Find<PodiumScene>().um1.Rider);
        // The second request gets a normal reply, so the rider appears and the message goes.
        game.Press("Try again");
        Assert.NotNull(game.Find<PodiumScene>().um1.Rider);
        Assert.False(game.Has("Message"));
    }

    /// <summary>
    /// An empty address and one that is not a web address both read as having no server; null falls
    /// back to the test server, which finds no rider for an empty list of codes.
    /// </summary>
    [Theory]
    [InlineData("", "ES", "ningún servidor")]
    [InlineData("file:///etc/", "EN", "No server")]
    [InlineData(null, "EN", "knows no rider")]
    public void An_empty_podium_says_why(string? address, string language, string why)
    {
        using var game = Open([], address, language).Picture($"podium-empty-{language}");
        Assert.Contains(why, game.Read("Message"));
    }

    [Fact]
    public void Every_cut_has_a_shape_and_every_beard_a_face_of_its_own()
    {
        // The cut is the fourth digit of the avatar code and the beard the fifth.
        static Mesh Head(int cut, int beard, bool woman) => SculptedHead.Of(new($"111{cut}{beard}", woman));
        var heads = (from woman in new[] { false, true } from cut in Enumerable.Range(0, 10) select Head(cut, 0, woman)).ToList();

        Assert.All(heads, head => Assert.InRange(head.Radius, 0.14f, 0.35f));
        // The horizontal picture coordinate is either exactly -1 or strictly between the edges; 0
        // and 1 themselves are not allowed.
        Assert.All(heads.SelectMany(head => head.Vertices), vertex => Assert.True(vertex.OnPicture.X is -1 or (> 0 and < 1)));
        // The bald and the cropped man differ only in paint.
        Assert.Equal(19, heads.DistinctBy(head => head.Vertices.Aggregate(Vector3.Zero, (sum, vertex) => sum + vertex.Position)).Count());
        // Beards are compared by the pixels of the picture, on one cut and one sex, so nothing
        // else can make them differ.
        Assert.Equal(6, Enumerable.Range(0, 6).DistinctBy(beard => Convert.ToBase64String(Head(6, beard, false).Picture!.Pixels)).Count());
    }

    TestGame Open(int[] codes, string? address = null, string language = "EN", bool women = false, bool fails = false)
    {
        var game = new TestGame(language, options: new() { Scene = SideScene.Podium, RiderCodes = codes }).StartCareer(women: women);
        game.App.Preferences.SetString("ZerbitzariIP", address ?? server.PodiumBase);
        // The error has to be announced before Start, because the failing request is made there.
        if (fails)
            game.ExpectErrors(Request);
        return game.Start(SceneId.Showcase).Wait(0.1f);
    }
}
