/*
 * Plays the game with random presses, drags, keys and texts, starting from screens reached by
 * fixed presses. Each test loops over seeds counted from 1, and the seed sets the dice, in some
 * tests also the language or the kind of world, so a failing round can be repeated. All of them
 * hand over to Fumble, which picks a widget within reach and leaves the pressing to Press and the
 * typing to Write. Rounds multiplies the number of seeds.
 */
using Musette.Game.Broadcast;
using Musette.Game.Common;
using Musette.Game.Hub;
using Musette.Game.Race;
using Musette.Game.Season;
using Musette.StandIn;
using Musette.Tests.Store;
using static Musette.Tests.Start.Ways;

namespace Musette.Tests.Start;

/// <summary>Somebody who presses, slides and types at random. Whatever he does, nothing may fail: the log is watched throughout.</summary>
public sealed class RandomPressTests
{
    // A few are enough to keep watch; MUSETTE_ROUNDS=50 goes hunting.
    static readonly int Rounds = int.Parse(Environment.GetEnvironmentVariable("MUSETTE_ROUNDS") ?? "1");

    /// <summary>
    /// Write puts one of these into whatever text field was hit: numbers too large for an int, SQL
    /// and format characters, a path, control characters, text from right to left, halves of
    /// surrogate pairs, piled-up accents and very long runs.
    /// </summary>
    static readonly string[] Nonsense =
    [
        "", " ", "0", "-1", "1", "99999999999", "1,5", "'; DROP TABLE Rider; --", "{0}¬|@#", "../../x", "山田 太郎", "🚴", new('W', 300),
        "\"a\" \\ <b>&%_", "a\0b\u001B\u007F", "one\r\ntwo\tthree\u2028", "\u202Eשלום مرحبا", "a\uD83D", "\uDEB4b\uFFFE\uFFFF",
        "👩‍👩‍👧🇪🇺", "e" + new string('\u0301', 200), "ßİıǆﬁ ŉ", "１２３ ٣", "Ana María", "abc", "#ff8000", new('9', 100_000),
    ];

    // What the index of the hub does not lead to, and what a few presses would seldom find.
    static readonly Dictionary<string, Func<TestGame, TestGame>> Places = new()
    {
        ["own rider"] = Own,
        ["renewal"] = game => Own(game).Press("Renew"),
        ["interactions"] = game => Own(game).Press("Interact"),
        ["form plan"] = game => Own(game).Press("PlanForm"),
        ["other rider"] = game => Stranger(game, staff: StaffKind.Scout),
        ["transfer"] = game => Offer(Stranger(game)),
        ["other squad"] = game => Stranger(game).Press("TheirSquad"),
        ["found juniors"] = Scouting,
        ["junior"] = Junior,
        ["staff member"] = Mechanic,
        ["staff renewal"] = game => Mechanic(game).Press("Renew"),
        ["staff upgrades"] = game => Mechanic(game).Press("Upgrades"),
        ["workshop"] = Workshop,
        ["settings"] = game => In(game, Window.Settings),
        ["preparation"] = game => Preparation(game, km: 0),
        ["crew"] = game => AtStep(game, "CrewStep"),
        ["bikes"] = game => AtStep(game, "BikeStep"),
        ["strategy"] = game => AtStep(game, "StrategyStep"),
        ["start line"] = game => Preparation(game, km: 0).NextToTheStartLine(),
        ["result"] = game => Preparation(game, km: 0).NextToTheStartLine().Press("Simulate"),
        ["race's tables"] = RaceTables,
        ["camp's results"] = CampReport,
        ["title's settings"] = game => game.Start().Press("Settings"),
        ["worlds"] = game => Draft(game).Press("SaveExit").Press("Editor"),
        ["templates"] = game => game.Start().Press("Editor").Press("Create"),
        ["founding"] = Founding,
        ["founded kit"] = game => Founding(game).Press("Onward"),
        ["first rider"] = game => Founding(game).Press("Onward").Press("Onward"),
        ["circuit"] = Circuit,
        ["registration"] = game => In(game, Window.Online).SignIn(Person.Newcomer),
        ["signed in"] = game => In(game, Window.Online).SignIn(Person.Veteran),
        ["lobby"] = Veteran,
        ["lobby's names"] = game => Veteran(game).Press("Edit"),
        ["player search"] = game => Veteran(game).Press("FindPlayer"),
        ["own clan"] = game => Veteran(game).Press("Tabs/" + Words.T("txtClan")),
        ["no clan"] = Clanless,
        ["new clan"] = game => Clanless(game).Press("Create"),
        ["gallery"] = game => game.Start(SceneId.Gallery),
    };

    /// <summary>
    /// Fumble draws from all keys of the enum, whether or not the screen has a use for them.
    /// </summary>
    static readonly Key[] Keys = Enum.GetValues<Key>();

    public static TheoryData<string> PlaceNames => [.. Places.Keys];

    [Theory]
    [MemberData(nameof(PlaceNames))]
    public void Deep_in_the_game(string place)
    {
        // At the default of one round only seed 1 runs, so the part on the full disk needs
        // MUSETTE_ROUNDS of 3 or more.
        foreach (var seed in Enumerable.Range(1, Rounds))
        {
            using var server = new TestServer();
            // It is for the server to refuse online names, which may be of any length.
            using var game = server.Serve(new TestGame(LanguageOf(seed), seed)).ExpectErrors("status 414").ExpectErrors("Error Registro");
            // Adding up the letters gives each place throws of its own that stay the same from run
            // to run, which a string's GetHashCode would not. For a place called abc and seed 1
            // the sum is 1 + 97 + 98 + 99 = 295.
            var dice = new Dice(seed + place.Sum(letter => letter));
            Places[place](game);
            // Every third round on a disk that fills up, and has room again afterwards.
            if (seed % 3 == 0)
                Disk.RunsOut(room: dice.Below(20), () => Fumble(game.ExpectErrors("DiskFull"), dice, times: 30));
            Fumble(game, dice, times: 20);
        }
    }

    [Theory]
    [InlineData(SideScene.None)]
    [InlineData(SideScene.EarlierRace)]
    [InlineData(SideScene.Simulator)]
    public void In_a_race_from_start_to_finish(SideScene scene)
    {
        foreach (var seed in Enumerable.Range(1, Rounds))
        {
            using var game = new TestGame(LanguageOf(seed), seed, options: new() { Scene = scene });
            var race = Preparation(game, km: 12).PlayStage().Find<RaceScreen>().Race;
            var dice = new Dice(seed);
            // Random presses and plain riding take turns, for 30 legs at most or until the race
            // has been left.
            for (var leg = 0; leg < 30 && !race.Left; leg++)
            {
                // The pattern covers both names, so neither Confirm nor LeaveStart is pressed
                // until the first rider has finished. Otherwise a random press could end the race
                // before it was ridden.
                Fumble(game, dice, times: 5, shuns: widget => widget.Name is "Confirm" or "LeaveStart" && race.finishedRiders.Count == 0);
                // Steps the race directly, without drawing frames, up to 500 times a leg. It stops
                // as soon as the scenario offers a choice, so that the next random presses meet
                // it.
                for (var step = 0; step < 500 && race.scenario.Choice is null && !race.Left; step++)
                    race.Step();
            }
        }
    }

    [Fact]
    public void On_every_screen_of_the_hub()
    {
        foreach (var seed in Enumerable.Range(1, Rounds))
        {
            using var server = new TestServer();
            // Even seeds play in the women's world, so it takes two rounds to see both.
            using var game = server.Serve(new TestGame(seed: seed)).StartCareer(women: seed % 2 == 0);
            game.HireStaff(StaffKind.Scout, StaffKind.Mechanic, StaffKind.Trainer);
            game.Store.SumarPanoja(game.Store.Db, 500, Cause.Tokens);
            foreach (var window in HubWindows.All.Where(window => window.Build is not null && window.Code != Window.Settings))
            {
                // The last presses may have ended anywhere, so the hub is started again and the
                // window opened directly.
                game.Start(SceneId.Hub).Find<ManagerControl>().Open(window.Code);
                // The window's code keeps the dice apart: code 7 with seed 1 gives 7001, and no
                // other window gets that number while there are fewer than 1000 rounds.
                Fumble(game, new(seed + 1000 * (int)window.Code), times: 25);
                // Without TempUserData no career is open any more, and it has to be continued
                // before the next window.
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
        // The rounds share one game, so what one leaves in the career is there for the next; only
        // the scene is started anew.
        foreach (var seed in Enumerable.Range(1, 2 * Rounds))
            Fumble(game.Start(SceneId.Showcase), new(seed), times: 40);
    }

    [Fact]
    public void In_the_editor()
    {
        // Five ways and five seeds a round, so each way is taken once a round. As five is odd, the
        // template changes with the next round: way 1 gets Template1 with seed 1 and Template0
        // with seed 6.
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

    static TestGame AtStep(TestGame game, string step)
    {
        // The preparation is the loop's first statement, and Next is pressed until the wanted step
        // is on the screen. Where a Gate shows, Suggest is pressed before Next.
        for (Preparation(game, km: 0); !game.Has(step); game.Press("Next"))
        {
            if (game.Has("Gate"))
                game.Press("Suggest");
        }
        return game;
    }

    static TestGame RaceTables(TestGame game)
    {
        // The race is taken from RunRace before the stage is simulated, then its tables are opened
        // directly on the hub's ManagerControl.
        var race = Preparation(game, km: 0).App.Kept<RunRace>()!.race;
        RaceClasification.Open(game.SimulateStage().Find<ManagerControl>(), race, stage: 1);
        return game.Settle();
    }

    static TestGame CampReport(TestGame game)
    {
        var rider = Rich(game).Find<ManagerControl>().squadList[0].RiderCode;
        // Posts the report of a camp straight into the inbox instead of running a camp. It names a
        // rider of the player's own squad.
        game.Store.PostMessage(game.Store.Db, "msgTFinStage", "msgCFinStage", "txtTrainer", "Ana", $"{rider}", "3:65.1", "80", "0.3");
        return game.Press("IndexInbox").Press("CampResults");
    }

    /// <summary>
    /// Seed 1 gets the first language, and the list starts over at its end: with four languages,
    /// seed 5 would have the first again.
    /// </summary>
    static string LanguageOf(int seed) => Language.All[(seed - 1) % Language.All.Count].Tag;

    /// <summary>
    /// Makes the given number of moves. The optional shuns names widgets to leave alone; without it
    /// the call yields null, which is not true, and none is spared.
    /// </summary>
    static void Fumble(TestGame game, Dice dice, int times, Func<Widget, bool>? shuns = null)
    {
        var input = game.App.Input;
        for (var time = 1; time <= times; time++)
        {
            game.Wait(0.6f, 0.3f);
            // Only widgets under the input's present scope count, so while a pop-up holds the
            // scope the screen beneath it is left out.
            var within = game.All<Widget>().Where(widget => widget.IsInteractive && widget.IsEnabled && !LeadsAway(widget)
                && shuns?.Invoke(widget) != true && widget.SelfAndAncestors().Contains(input.Scope)).ToList();
            // One move in eight is a key, and so is every move when no widget can be pressed, as a
            // key may be the only way out.
            if (within.Count == 0 || dice.Below(8) == 0)
            {
                input.Press(new(dice.Pick(Keys)));
                continue;
            }
            // By kind first, or the many rows of a list would crowd out the few buttons.
            var kinds = within.GroupBy(widget => widget.GetType()).ToList();
            // With 40 rows and 2 buttons on the screen, a button is hit in one move of two instead
            // of one in 21.
            var kind = dice.Pick(kinds).ToList();
            var target = dice.Pick(kind);
            // The point is random across the width and fixed at half the height, so pressing a
            // slider sets it to a random value.
            input.MovePointer(new(target.Bounds.Left + target.Bounds.Width * dice.Fraction(), target.Bounds.MidY));
            Press(input, dice);
            if (target is TextField)
                Write(game, dice);
            if (time % 10 == 0)
                game.App.Display.Paint();
        }
        // Gives whatever the last move set going another second to fail in.
        game.Wait(1);
    }

    /// <summary>
    /// Of twelve manners nine are a plain press. Manner 0 drags off before letting go, possibly
    /// beyond the edge of the screen, 1 turns the wheel afterwards, and 2 presses again on the same
    /// spot, which may in turn go on.
    /// </summary>
    static void Press(Input input, Dice dice)
    {
        input.PointerDown();
        var manner = dice.Below(12);
        if (manner == 0)
            input.MovePointer(new(dice.Between(-100f, 1400f), dice.Between(-100f, 800f)));
        input.PointerUp();
        if (manner == 1)
            input.Wheel(dice.Between(-20f, 20f));
        if (manner == 2)
            Press(input, dice);
    }

    /// <summary>
    /// Half the time Control+A selects the old text first, so the new one replaces it instead of
    /// joining it. The text then comes in by pasting or by typing, and in three cases of ten Enter
    /// follows.
    /// </summary>
    static void Write(TestGame game, Dice dice)
    {
        var input = game.App.Input;
        if (dice.Chance(0.5f))
            input.Press(new(Key.A, Control: true));
        game.Device.Clipboard = dice.Pick(Nonsense);
        if (dice.Chance(0.5f))
            input.Press(new(Key.V, Control: true));
        else
            input.Type(game.Device.Clipboard);
        if (dice.Chance(0.3f))
            input.Press(new(Key.Enter));
    }

    /// <summary>
    /// Fumble passes over these widgets, since they would take it away from the place under test.
    /// Its random keys may still do so.
    /// </summary>
    static bool LeadsAway(Widget widget) => widget.Name is "Back" or "Settings" or "Shop" or "Quit"
        || widget.Name.StartsWith("Index", StringComparison.Ordinal);
}
