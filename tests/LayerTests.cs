/*
 * Reads the game's sources as text and checks that they keep to the table of layers. Sources gives
 * each file with its top folder as its layer, LayersNamedIn finds the layers its code mentions,
 * and StoreyOf turns a layer into its row, so that two rows can be compared. Compiled types and
 * the members of Words help to tell real mentions from chance matches.
 */
using System.Text.RegularExpressions;
using Musette.Game.Common;

namespace Musette.Tests;

/// <summary>The game is built in layers. A layer is a top folder and a namespace, and leans only on what this table allows.</summary>
public sealed partial class LayerTests
{
    // From the ground up. A layer may lean on those of its own row and of all rows before it.
    static readonly string[][] Storeys =
    [
        ["Store"],
        ["Common"],
        ["Rules"],
        ["Avatars"],
        ["Look"],
        ["Race"],
        ["Online"],
        ["Scenery"],
        ["Hub", "Club", "Season", "Lobby"],
        ["Broadcast"],
        ["Showcase"],
        ["Career"],
        ["Editor"],
        ["Start"],
    ];

    static readonly string Game = Path.Combine(Repository.Root, "src", "Game");

    /// <summary>
    /// Holds names such as "Common.Words": the last part of the namespace and the type. A dotted
    /// name in the source counts as a mention only if it is found here.
    /// </summary>
    static readonly HashSet<string> Types =
        [.. typeof(Words).Assembly.GetTypes().Select(type => $"{type.Namespace?.Split('.')[^1]}.{type.Name}")];

    /// <summary>
    /// A file of Common (row 1) that names Race (row 5) is listed, as 5 &gt; 1. A layer missing
    /// from the table is row -1 and so is never above.
    /// </summary>
    [Fact]
    public void No_layer_leans_on_one_above_it() => Assert.Empty(
        from file in Sources()
        from other in LayersNamedIn(file.Code).Distinct()
        where StoreyOf(other) > StoreyOf(file.Layer)
        select $"{file.Path} leans on {other}");

    /// <summary>
    /// A file lying directly in the game's folder has its own name as layer, gets row -1 and is
    /// listed. The semicolon in the text sought demands a file-scoped namespace with nothing after
    /// the layer.
    /// </summary>
    [Fact]
    public void Every_file_is_in_the_namespace_of_a_known_layer() => Assert.Empty(
        from file in Sources()
        where StoreyOf(file.Layer) < 0 || !file.Code.Contains($"namespace Musette.Game.{file.Layer};")
        select file.Path);

    // What a file sees without saying so is what the first test can't see.
    [Fact]
    public void Only_the_store_and_the_words_are_used_without_saying_so() => Assert.Equal(
        ["Musette.Game.Common.Words", "Musette.Game.Store", "Musette.Game.Store.SQLiteControl"],
        Sources().Select(file => file.Code).Prepend(File.ReadAllText(Path.Combine(Game, "Game.csproj")))
            .SelectMany(text => GlobalUsing().Matches(text)).Select(match => match.Value).Order());

    /// <summary>
    /// Layers that share a row get the same number and may lean on each other. An unknown one gets
    /// -1.
    /// </summary>
    static int StoreyOf(string layer) => Array.FindIndex(Storeys, storey => storey.Contains(layer));

    static IEnumerable<(string Path, string Layer, string Code)> Sources() =>
        from file in Directory.EnumerateFiles(Game, "*.cs", SearchOption.AllDirectories)
        let path = Path.GetRelativePath(Game, file)
        select (path, path.Split(Path.DirectorySeparatorChar)[0], File.ReadAllText(file));

    /// <summary>
    /// A layer is named in full, by a qualified type, or by a bare call of a member of Words, which
    /// counts as Common.
    /// </summary>
    static IEnumerable<string> LayersNamedIn(string code) =>
    [
        .. Using().Matches(code).Select(match => match.Groups[1].Value),
        .. Qualified().Matches(code).Where(match => Types.Contains(match.Value)).Select(match => match.Groups[1].Value),
        .. WordsCall().Matches(code).Where(match => typeof(Words).GetMember(match.Value).Length > 0).Select(_ => "Common"),
    ];

    [GeneratedRegex(@"Musette\.Game\.(\w+)")]
    private static partial Regex Using();

    [GeneratedRegex(@"(?<![\w.])([A-Z]\w+)\.[A-Z]\w+")]
    private static partial Regex Qualified();

    /// <summary>
    /// The look-ahead leaves the bracket out of the match, so the value can be looked up as a
    /// member's name.
    /// </summary>
    [GeneratedRegex(@"(?<![\w.])[A-Z]\w*(?=\()")]
    private static partial Regex WordsCall();

    [GeneratedRegex(@"(?<=<Using [^>]*|global\s+using [^;]*)Musette\.Game[\w.]*")]
    private static partial Regex GlobalUsing();
}
