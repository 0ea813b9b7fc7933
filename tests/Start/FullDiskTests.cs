/*
 * Carries out storing actions on a disk that runs out of room, and checks that a failed one
 * changes no file, tells the player and works once there is room. Deeds maps a name to the way up
 * to the action and the presses that perform it. The theory repeats those presses with more and
 * more room until they succeed, then compares the result with a second game that never lacked
 * room. The two facts after it fill the disk under a single file, for a setting and for an edited
 * world.
 */
using Musette.Game.Hub;
using Musette.Tests.Store;
using static Musette.Tests.Start.Ways;

namespace Musette.Tests.Start;

/// <summary>Everything that a player stores, on a disk that fills up at one point after the other of the write.</summary>
public sealed class FullDiskTests
{
    const string FullDisk = "The disk is full";

    /// <summary>
    /// An entry is split at the presses that are to meet the full disk: what Prepare does still has
    /// room, and only the buttons after it are tried again and again. A question such as Dismiss
    /// with its Confirm therefore stands whole among the presses, so that each attempt asks it
    /// anew. To add a deed, choose presses that can be repeated from the screen on which a failed
    /// attempt ends.
    /// </summary>
    static readonly Dictionary<string, Deed> Deeds = new()
    {
        ["renewal"] = new(game => Own(game).Press("Renew").Slide("Salary", int.MaxValue), "MakeOffer"),
        ["refused offer"] = new(game => Own(game).Press("Renew").Slide("Salary", 0), "MakeOffer"),
        ["signing with a clause"] = new(game => Offer(Stranger(game)), "MakeOffer"),
        ["dismissal"] = new(Own, "Dismiss", "Confirm"),
        ["shortlist"] = new(Stranger, "Person/Shortlist"),
        ["off the shortlist"] = new(
            game => Stranger(game).Press("Person/Shortlist").Press("IndexMarket").Press("MarketTabs/Shortlist"), "Remove"),
        ["off the reserve list"] = new(
            game => Offer(Stranger(game, isRacing: true)).Press("MakeOffer").Press("Confirm").Press("IndexInbox").Press("ReserveList"),
            "Remove", "Confirm"),
        ["form plan"] = new(game => Own(game).Press("PlanForm").Slide("Block13", 0).Slide("Block9", 0), "Save"),
        ["training"] = new(Own, "Ability3"),
        ["trained point"] = new(game => Own(game).Press("Ability3").Press("Interact"), "BuyTraining/Buy"),
        ["satisfaction"] = new(game => Own(game).Press("Interact"), "BuySatisfaction/Buy"),
        ["morale"] = new(game => Own(game).Press("Interact"), "BuyMorale/Buy"),
        ["scout's report"] = new(game => Stranger(game, staff: StaffKind.Scout), "Scout"),
        ["scout's mission"] = new(game => Scouting(game).Press("Country").Press("Confirm"), "StartMission"),
        ["junior signed"] = new(Scouting, "Sign"),
        ["junior turned down"] = new(Scouting, "Discard"),
        ["junior's training"] = new(Junior, "Ability3"),
        ["junior promoted"] = new(Junior, "Promote"),
        ["junior released"] = new(Junior, "Release", "Confirm"),
        ["names"] = new(game => In(game, Window.ManagerName).Type("TeamName", "Rueda Libre").Type("ManagerName", "Eva"), "Save"),
        ["kit"] = new(game => In(game, Window.Kit).Press("Jersey/Swap"), "Save"),
        ["merchandise order"] = new(game => In(game, Window.Merchandising).Press("Product1").Slide("Units/Slider", 200), "Produce"),
        ["merchandise price"] = new(game => In(game, Window.Merchandising).Press("Product1").Slide("Price/Slider", 500), "SetPrice"),
        ["pack"] = new(game => In(game, Window.TokenShop), "pack25", "Confirm"),
        ["exchange"] = new(game => In(game, Window.MoneyShop), "Exchange10"),
        ["advert"] = new(game => In(game, Window.Videos), "AdvertMoney"),
        ["staff hired"] = new(game => In(game, Window.Staff).Press($"Hire{StaffKind.Trainer}").Press("Candidate0"), "Accept"),
        ["staff dismissed"] = new(Mechanic, "Dismiss", "Confirm"),
        ["staff renewed"] = new(game => Mechanic(game).Press("Renew"), "Accept"),
        ["staff upgraded"] = new(game => Mechanic(game).Press("Upgrades"), "Average/Buy"),
        ["sponsor"] = new(game => In(game, Window.Sponsors).Press("Slot1").Press("Offer1"), "Accept"),
        ["material"] = new(game => In(game, Window.Material).Press("Offers").Press("Quality1"), "Accept"),
        ["research"] = new(game => Workshop(game).Press("Component3/Research"), "Start"),
        ["vehicle"] = new(game => In(game, Window.Transport).Press("Vehicle1/Offers").Press("Range1"), "Accept"),
        ["vehicle upgraded"] = new(game => Rich(game).HireVehicle().Press("IndexTransport"), "Vehicle1/Upgrade", "Confirm"),
        ["entry"] = new(game => In(game, Window.Calendar), "RequestEntry"),
        ["camp"] = new(Camp, "StartCamp"),
        ["stage launched"] = new(game => Preparation(game, km: 10).NextToTheStartLine().Wait(1), "Play") { ThrowsDice = true },
        ["stage simulated"] = new(game => Preparation(game, km: 10).NextToTheStartLine().Wait(1), "Simulate") { ThrowsDice = true },
        ["career continued"] = new(game => SavedLongAgo(Rich(game)).Restart(), "Game1/Continue"),
        ["career from a custom world"] = new(
            game => Draft(game).Press("SaveExit").Press("NewGame").Press("ExistingTeam").Press("World2").Press("Onward")
                .Type("ManagerName", "Ines").Type("ManagerSurname", "Moreau"), "Onward")
        { ThrowsDice = true },
        ["edited club"] = new(game => Draft(game).Press("OpenClub").Press("EditClub").Type("TeamName", "Rueda Libre"), "Save"),
        ["edited rider"] = new(game => Draft(game).Press("OpenClub").Press("Edit").Slide("Ability2", 100), "Save"),
        ["edited face"] = new(game => Draft(game).Press("OpenClub").Press("Edit").Press("Face").Slide("Face0", 5), "Save"),
        ["deleted rider"] = new(game => Draft(game).Press("OpenClub"), "Delete", "Confirm"),
        ["saved world"] = new(Draft, "SaveExit"),
        ["circuit"] = new(game => Circuit(game).Press("Tile4").Press("Lay"), "Save"),
    };

    public static TheoryData<string> Names => [.. Deeds.Keys];

    [Theory]
    [MemberData(nameof(Names))]
    public void The_player_is_told_nothing_changes_and_with_room_the_same_presses_do_what_they_would_have_done(string name)
    {
        var deed = Deeds[name];
        using var game = deed.Prepared().ExpectErrors("DiskFull");
        var before = Contents.Of(game.Folder);
        var room = 0;
        // RunsOut tells whether the deed used up its room, so the loop ends with the first attempt
        // that gets through. Room grows by one up to 8 and faster after that: 0, 1, 2 and so on to
        // 8, then 10, 12, 14, 16, 19. Early writes are thus tried singly, while a deed of many
        // writes still takes few attempts.
        for (; Disk.RunsOut(room, () => deed.Do(game)); room += 1 + room / 8)
        {
            Assert.True(game.Shows(FullDisk), $"With room for {room} writes: {string.Join(" | ", game.Texts)}");
            Assert.Equal(before, Contents.Of(game.Folder));
            // The notice must go before the next attempt, or its text would satisfy the check even
            // if that attempt said nothing.
            game.App.Kept<Notices>()?.Destroy();
        }
        // A deed that succeeds with no room at all has written nothing, and the loop would have
        // checked nothing.
        Assert.NotEqual(0, room);

        // The last attempt of the loop has already done the deed in the first game, so here it is
        // done just once, in a second game prepared the same way.
        using var undisturbed = deed.Prepared();
        deed.Do(undisturbed);
        Assert.Equal(undisturbed.Scene, game.Scene);
        // Where dice are thrown the two folders may rightly differ, and only the scenes are
        // compared.
        if (!deed.ThrowsDice)
            Assert.Equal(Contents.Of(undisturbed.Folder), Contents.Of(game.Folder));
    }

    [Fact]
    public void A_setting_that_finds_no_room_says_so_holds_and_is_saved_at_the_end()
    {
        using var game = In(new(), Window.Settings).ExpectErrors("Error en Preferences:");
        Mishaps.FillDiskUnder(game.Folder["preferences.json"]);

        Assert.True(game.Press("Music").Shows("could not be saved"));
        Assert.True(game.Picture("setting-not-saved").Shows(game.Folder.Path));
        // The new value counts in the running game although it could not be stored, and the
        // restart shows that it outlives that game.
        Assert.False(game.Device.Music);
        Assert.False(game.Restart().Device.Music);
    }

    [Fact]
    public void A_world_that_finds_no_room_is_not_offered_and_can_be_saved_later()
    {
        using var game = Draft(new()).ExpectErrors("DiskFull");
        var before = Contents.Of(game.Folder);
        Mishaps.FillDiskUnder(game.Store.CustomPath(1));

        // The failed save must leave the editor open, for the same button is pressed once more
        // below, and only then is World2 listed.
        Assert.True(game.Press("SaveExit").Shows(FullDisk));
        Assert.Equal(before, Contents.Of(game.Folder));
        Assert.True(game.Press("SaveExit").Press("Editor").Has("World2/Edit"));
    }

    static TestGame Camp(TestGame game)
    {
        // The code is read from the squad first, because the rider's button is named after it.
        var rider = Rich(game, StaffKind.Trainer).Press("IndexCamps").Find<ManagerControl>().squadList[0].RiderCode;
        return game.Press("ChoosePlace").Press("Place1").Press("ChooseRiders").Press($"Rider{rider}").Press("Done");
    }

    static TestGame SavedLongAgo(TestGame game)
    {
        // Puts the last save far back, so that the time stored before the career is continued
        // can't be taken for the present one.
        game.Store.EjecutarNonQuery(game.Store.Db, "UPDATE catalogue.GameData SET LastSave = '2000/01/01-12:00'");
        return game;
    }

    /// <summary>
    /// Prepare receives a new game and returns it on the screen where the first of Presses can be
    /// pressed. Without presses the deed would store nothing and fail the check on room.
    /// </summary>
    sealed record Deed(Func<TestGame, TestGame> Prepare, params string[] Presses)
    {
        /// <summary>Each attempt throws them anew, so that it can't come out as the undisturbed one does.</summary>
        public bool ThrowsDice { get; init; }

        /// <summary>
        /// Makes a new game on each call, so the game on the full disk and the undisturbed one
        /// share no folder. Notices left over from the preparation are destroyed, so that those
        /// found later come from the deed.
        /// </summary>
        public TestGame Prepared()
        {
            var game = Prepare(new());
            game.App.Kept<Notices>()?.Destroy();
            return game;
        }

        /// <summary>
        /// After each press it waits until no Advert is on the screen, so the next press or check
        /// doesn't come while one runs. Where none appears the condition holds at once.
        /// </summary>
        public void Do(TestGame game) => Array.ForEach(Presses, button => game.Press(button).WaitUntil(() => !game.Has("Advert")));
    }
}
