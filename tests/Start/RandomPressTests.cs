using Musette.Game.Common;
using Musette.Game.Hub;

namespace Musette.Tests.Start;

/// <summary>Somebody who presses, slides and types at random. Whatever he does, nothing may fail: the log is watched throughout.</summary>
public sealed class RandomPressTests
{
    // A few are enough to keep watch; MUSETTE_ROUNDS=50 goes hunting.
    static readonly int Rounds = int.Parse(Environment.GetEnvironmentVariable("MUSETTE_ROUNDS") ?? "1");

    static readonly string[] Nonsense =
        ["", " ", "0", "-1", "1", "99999999999", "1,5", "'; DROP TABLE Rider; --", "{0}¬|@#", "../../x", "山田 太郎", "🚴", new('W', 300)];

    static readonly Key[] Keys = Enum.GetValues<Key>();

    [Fact]
    public void On_every_screen_of_the_hub()
    {
        foreach (var seed in Enumerable.Range(1, Rounds))
        {
            using var server = new TestServer();
            using var game = server.Serve(new TestGame(seed: seed)).StartCareer(women: seed % 2 == 0);
            game.HireStaff(StaffKind.Scout, StaffKind.Mechanic, StaffKind.Trainer);
            game.Store.SumarPanoja(game.Store.Db, 500, Cause.Tokens);
            foreach (var window in HubWindows.All.Where(window => window.Build is not null && window.Code != Window.Settings))
            {
                game.Start(SceneId.Hub).Find<ManagerControl>().Open(window.Code);
                Fumble(game, new(seed + 1000 * (int)window.Code), times: 25);
                if (game.App.Kept<TempUserData>() is null)
                    game.ContinueCareer();
            }
        }
    }

    [Theory]
    [InlineData(SideScene.CircuitEditor)]
    [InlineData(SideScene.Village)]
    [InlineData(SideScene.Showroom)]
    [InlineData(SideScene.Podium)]
    public void In_a_scene_beside_the_career(SideScene scene)
    {
        using var game = new TestGame(options: new() { Scene = scene }).StartCareer();
        foreach (var seed in Enumerable.Range(1, 2 * Rounds))
            Fumble(game.Start(SceneId.Showcase), new(seed), times: 40);
    }

    [Fact]
    public void In_the_editor()
    {
        string[][] ways = [[], ["OpenClub"], ["OpenClub", "EditClub"], ["OpenClub", "Edit"], ["OpenClub", "Edit", "Face"]];
        foreach (var seed in Enumerable.Range(1, Rounds * ways.Length))
        {
            using var game = new TestGame(seed: seed).Start().Press("Editor").Press("Create").Press($"Template{seed % 2}");
            Array.ForEach(ways[seed % ways.Length], button => game.Press(button));
            Fumble(game, new(seed), times: 30);
        }
    }

    [Fact]
    public void From_the_title_on()
    {
        foreach (var seed in Enumerable.Range(1, 2 * Rounds))
        {
            using var game = new TestGame(seed: seed).Start();
            Fumble(game, new(seed), times: 120);
        }
    }

    static void Fumble(TestGame game, Dice dice, int times)
    {
        var input = game.App.Input;
        for (var time = 1; time <= times; time++)
        {
            game.Wait(0.6f, 0.3f);
            var within = game.All<Widget>().Where(widget => widget.IsInteractive && widget.IsEnabled && !LeadsAway(widget)
                && widget.SelfAndAncestors().Contains(input.Scope)).ToList();
            if (within.Count == 0 || dice.Below(8) == 0)
            {
                input.Press(new(Keys[dice.Below(Keys.Length)]));
                continue;
            }
            // By kind first, or the many rows of a list would crowd out the few buttons.
            var kinds = within.GroupBy(widget => widget.GetType()).ToList();
            var kind = kinds[dice.Below(kinds.Count)].ToList();
            var target = kind[dice.Below(kind.Count)];
            input.MovePointer(new(target.Bounds.Left + target.Bounds.Width * dice.Fraction(), target.Bounds.MidY));
            input.PointerDown();
            input.PointerUp();
            if (target is TextField)
                input.Type(Nonsense[dice.Below(Nonsense.Length)]);
            if (time % 10 == 0)
                game.App.Display.Paint();
        }
        game.Wait(1);
    }

    static bool LeadsAway(Widget widget) => widget.Name is "Back" or "Settings" or "Shop" or "Quit"
        || widget.Name.StartsWith("Index", StringComparison.Ordinal);
}
