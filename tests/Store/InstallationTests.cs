using static Musette.Tests.Store.Mishaps;

namespace Musette.Tests.Store;

public sealed class InstallationTests : IDisposable
{
    readonly Installation game = new();

    public void Dispose() => game.Dispose();

    SQLiteControl Store => game.Store;

    bool IsAsDelivered(string file) => File.ReadAllBytes(game.Delivery[file]).SequenceEqual(File.ReadAllBytes(game.Folder[file]));

    void DeliverOtherWorld() => Alter(game.Delivery["Default.DB"], "INSERT INTO Region VALUES (99999, 'Newland')");

    [Fact]
    public void The_first_start_installs_all_three_files_and_later_ones_only_what_is_spoilt()
    {
        Assert.All(["Main.DB", "Default.DB", "DefaultF.DB"], file => Assert.True(IsAsDelivered(file)));
        Assert.Equal((game.Folder["Default.DB"], 1), (Store.Db, Store.Preferences.GetInt("Install")));

        DeliverOtherWorld();
        game.Restart(() => Spoil(game.Folder["DefaultF.DB"], "a page overwritten"));

        Assert.True(IsAsDelivered("DefaultF.DB"));
        Assert.False(IsAsDelivered("Default.DB"));
    }

    [Fact]
    public void A_start_clears_away_the_copies_that_a_killed_program_left_unfinished()
    {
        var career = game.StartCareer(1);
        string[] left = [game.Folder["Slot2.DB.new"], game.Folder["Custom1.DB.new"], game.Folder["Custom1.DB.new-journal"]];

        game.Restart(() => Array.ForEach(left, file => File.WriteAllText(file, "half")));

        Assert.DoesNotContain(left, File.Exists);
        Assert.True(File.Exists(career));
    }

    [Fact]
    public void Another_delivery_replaces_the_worlds_and_keeps_the_careers()
    {
        game.StartCareer(3);
        DeliverOtherWorld();

        game.Restart(() => Alter(game.Delivery["Main.DB"], "UPDATE VersionDB SET Version = 77"));

        Assert.True(IsAsDelivered("Default.DB"));
        Assert.Equal(77, SQLiteControl.Obtenerversion(Store.mainDBPath));
        Assert.Equal((1, "Club 3"), (Store.GetUserBasicData()[2].Used, Store.GetUserBasicData()[2].TeamName));
    }

    [Theory]
    [InlineData("gone")]
    [InlineData("no database")]
    [InlineData("a page overwritten")]
    public void A_lost_catalogue_is_made_again_from_the_careers_and_custom_worlds(string how)
    {
        Store.CreateCustomTemp(women: true);
        Store.CopyTemptoCustom(2);
        var spoilt = game.StartCareer(1);
        game.StartCareer(2, world: 1);
        Store.ChangeSeason(2);
        Store.ChangeDay(2);

        game.Restart(() =>
        {
            Spoil(Store.mainDBPath, how);
            Spoil(spoilt, "cut short");
        });

        var slot = Assert.Single(Store.GetUserBasicData(), slot => slot.Used == 1);
        Assert.Equal((2, "Club 2", 2, 2, 0, 1), (slot.Code, slot.TeamName, slot.Season, slot.Day, slot.Status, slot.UsedDB));
        Assert.Equal("O'Hara", slot.ManagerSurname);
        Assert.Equal([1, 1, 0, 1], Store.GetDBBasicData().Select(world => world.Available));
        Assert.Equal(how != "gone", File.Exists(game.Folder["Main.DB.damaged"]));
    }

    [Fact]
    public void A_catalogue_of_a_later_version_is_refused_and_kept()
    {
        Spoil(Store.mainDBPath, "of a later version");
        var kept = File.ReadAllBytes(Store.mainDBPath);

        Assert.Equal(StorageFault.TooNew, FaultOf(() => game.Restart()));
        Assert.Equal(kept, File.ReadAllBytes(Store.mainDBPath));
    }

    [Theory]
    [InlineData("0.99", true)]
    [InlineData("1.0", false)]
    public void An_early_version_replaces_the_worlds_once_at_its_second_start(string version, bool replaces)
    {
        var update = new UpdateControl(Store, version);
        DeliverOtherWorld();

        update.CheckVersion();
        Assert.False(IsAsDelivered("Default.DB"));
        update.CheckVersion();
        Assert.Equal(replaces, IsAsDelivered("Default.DB"));
        Alter(game.Delivery["Default.DB"], "DELETE FROM Region");
        update.CheckVersion();
        Assert.False(IsAsDelivered("Default.DB"));
        Assert.Equal("V." + version, update.verText);
    }

    [Fact]
    public void A_spoilt_delivery_replaces_nothing_and_is_tried_again()
    {
        var installed = File.ReadAllBytes(Store.Db);
        Store.Preferences.SetFloat("Version", 1);
        Spoil(game.Delivery["Default.DB"], "cut short");

        new UpdateControl(Store, "0.9").CheckVersion();

        Assert.Equal(installed, File.ReadAllBytes(Store.Db));
        Assert.False(Store.Preferences.HasKey("VersionDB"));
        Assert.Contains("Default.DB: Damaged", Assert.Single(game.Log.Errors));
        Assert.Contains("Downgraded to 0.9", game.Log.Lines);
    }

    [Fact]
    public void A_custom_world_is_saved_edited_again_played_and_deleted()
    {
        Store.CreateCustomTemp(women: false);
        Store.EjecutarNonQuery(Store.Db, "INSERT INTO Region VALUES (99999, 'Saved')");
        Store.CopyTemptoCustom(1);
        Store.EjecutarNonQuery(Store.Db, "UPDATE Region SET Name = 'Abandoned'");
        game.Restart();

        Store.ReopenCustomWorld(1);
        Assert.Equal("Saved", Store.NombreRegion(Store.Db, 99999));
        Store.BorrarTemporal();
        Assert.False(File.Exists(Store.WorkingCopyPath));
        var entry = Store.GetDBBasicData()[2];
        Assert.Equal((1, "Custom Men DB", "User", "Custom1.DB"), (entry.Available, entry.Name, entry.User, entry.Filename));

        var career = game.StartCareer(1, world: 2);
        Store.ConfirmarBorradoCustom(3);
        Assert.Null(Record.Exception(() => Store.ConfirmarBorradoCustom(3)));
        Assert.Equal(0, Store.GetDBBasicData()[2].Available);
        Assert.Equal("Saved", Store.NombreRegion(career, 99999));
    }

    [Fact]
    public void A_save_that_finds_no_room_keeps_the_saved_world_and_the_work()
    {
        Store.CreateCustomTemp(women: false);
        Store.CopyTemptoCustom(1);
        Store.EjecutarNonQuery(Store.Db, "INSERT INTO Region VALUES (99999, 'Work')");
        FillDiskUnder(Store.CustomPath(1));

        Assert.Equal(StorageFault.DiskFull, FaultOf(() => Store.CopyTemptoCustom(1)));

        Assert.Equal(("", "Work"), (Store.NombreRegion(Store.CustomPath(1), 99999), Store.NombreRegion(Store.Db, 99999)));
    }

    [Fact]
    public void A_world_that_has_been_replaced_is_saved_even_without_room_for_its_date()
    {
        Store.CreateCustomTemp(women: false);
        Store.CopyTemptoCustom(1);
        Store.EjecutarNonQuery(Store.Db, "INSERT INTO Region VALUES (99999, 'Work'); UPDATE catalogue.DBData SET Description = 'Old'");

        Assert.True(Disk.RunsOut(room: 0, () => Store.CopyTemptoCustom(1)));

        Assert.Equal(("Work", 1), (Store.NombreRegion(Store.CustomPath(1), 99999), Store.GetDBBasicData()[2].Available));
    }
}
