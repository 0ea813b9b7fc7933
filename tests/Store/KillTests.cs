namespace Musette.Tests.Store;

/// <summary>The writes that touch two files, with the program started again on the folder as a kill would have left it.</summary>
public sealed class KillTests : IDisposable
{
    const int Moments = 12;

    static readonly Dictionary<string, Action<Installation>> Deeds = new()
    {
        ["a new career"] = game => game.StartCareer(2, world: 2),
        ["new names"] = game => game.Store.ActualizarDatosManager(game.Store.SlotPath(1), "Rueda Libre", "RUL", "Eva", "Ruiz", 1),
        ["a new world"] = game => game.Store.CopyTemptoCustom(2),
        ["a world saved again"] = game => game.Store.CopyTemptoCustom(1),
    };

    readonly Installation game = new();

    public static TheoryData<string> Names => [.. Deeds.Keys];

    public void Dispose() => game.Dispose();

    [Theory]
    [MemberData(nameof(Names))]
    public void What_the_game_then_offers_opens_and_is_as_before_or_as_after(string deed)
    {
        game.Store.CreateCustomTemp(women: false);
        game.Store.CopyTemptoCustom(1);
        game.Store.EjecutarNonQuery(game.Store.Db, "UPDATE Team SET Name = 'Edited' WHERE TeamCode = 1");
        game.Store.EjecutarNonQuery(game.Store.Db, "UPDATE catalogue.DBData SET Description = 'Saved long ago'");
        game.StartCareer(1);
        var before = Offered();
        List<Dictionary<string, byte[]>> moments = [];
        Disk.BeforeEachWrite(() => moments.Add(Files(moments.LastOrDefault())), () => Deeds[deed](game));
        string[] whole = [before, Offered()];
        Assert.NotEqual(whole[0], whole[1]);

        // The last ones are those of the commit.
        foreach (var files in moments.TakeLast(Moments).Prepend(moments[0]))
        {
            game.Restart(() => LeaveOnly(files));
            Assert.Contains(Offered(), whole);
        }
        Assert.Empty(game.Log.Errors);
    }

    string Offered()
    {
        var store = game.Store;
        string Club(string world) => store.GetClubData(world, 1).Name;
        var careers = store.GetUserBasicData().Where(slot => slot.Used == 1).Select(slot =>
            $"{slot.TeamName}: {store.FaultOfCareer(slot.Code)?.Message ?? Club(store.SlotPath(slot.Code))}");
        var worlds = store.GetDBBasicData().Where(world => world.Available == 1).Select(world => Club(store.TemplatePath(world.Code - 1)));
        return string.Join(", ", careers.Concat(worlds));
    }

    // What has not changed is kept once.
    Dictionary<string, byte[]> Files(Dictionary<string, byte[]>? earlier) => Directory.GetFiles(game.Folder.Path).ToDictionary(
        file => file,
        file => File.ReadAllBytes(file) is var now && earlier?.GetValueOrDefault(file) is { } then && then.SequenceEqual(now) ? then : now);

    void LeaveOnly(Dictionary<string, byte[]> files)
    {
        Array.ForEach(Directory.GetFiles(game.Folder.Path), File.Delete);
        foreach (var (file, content) in files)
            File.WriteAllBytes(file, content);
    }
}
