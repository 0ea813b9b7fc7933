/*
 * Turns the command line into one immutable record, or into null if a part of it cannot be read.
 * Parse matches the option at the head and calls itself on the rest, so the record is built from
 * the last option back to the first, and a null from the tail passes through the steps before it.
 * Scenes go through WithScene, which also takes the podium's rider codes before it calls Parse
 * again.
 */
using System.Globalization;

namespace Musette.Game.Common;

/// <summary>What the game has beside the career.</summary>
public enum SideScene { None, EarlierRace, Simulator, CircuitEditor, Village, Showroom, Podium }

public enum ImportKind { Races, Riders, Teams }

/// <summary>What the command line asks for. It holds for this run and is never stored.</summary>
public sealed record StartOptions
{
    public const string Usage = """
        Usage: Musette [options]

          --scene earlier-race      watch stages on the earlier race screen
          --scene simulator         watch stages in the 3D simulator
          --scene circuit-editor    lay the road of a stage, tile by tile
          --scene village           a village round a closed loop, with free riders
          --scene showroom          the club's car, bike and kit
          --scene podium A B C      the three riders of those codes, as the server describes them
          --gallery                 every widget of the look
          --debug                   the developer's overlay
          --import KIND ADDRESS     fetch races, riders or teams into the men's world
          --help                    this list
        """;

    const int PodiumPlaces = 3;

    /// <summary>
    /// Names match by exact spelling and capitals. None has no entry, so no name on the command
    /// line leads to it.
    /// </summary>
    static readonly Dictionary<string, SideScene> Scenes = new()
    {
        ["earlier-race"] = SideScene.EarlierRace,
        ["simulator"] = SideScene.Simulator,
        ["circuit-editor"] = SideScene.CircuitEditor,
        ["village"] = SideScene.Village,
        ["showroom"] = SideScene.Showroom,
        ["podium"] = SideScene.Podium,
    };

    static readonly Dictionary<string, ImportKind> Imports = new()
    {
        ["races"] = ImportKind.Races,
        ["riders"] = ImportKind.Riders,
        ["teams"] = ImportKind.Teams,
    };

    public bool Help { get; init; }
    public bool Gallery { get; init; }
    public bool Debug { get; init; }
    public SideScene Scene { get; init; }

    /// <summary>Whether <see cref="Scene"/> opens by itself, rather than being a way to watch a stage.</summary>
    public bool OpensShowcase => Scene is not (SideScene.None or SideScene.EarlierRace or SideScene.Simulator);

    /// <summary>The riders of the podium, winner first; as many as were named.</summary>
    public IReadOnlyList<int> RiderCodes { get; init; } = [];

    /// <summary>
    /// Null unless asked for. The address is taken as it stands, even if it looks like an option.
    /// If given twice, the first wins, since Parse has set the later one before it.
    /// </summary>
    public (ImportKind Kind, string Address)? Import { get; init; }

    /// <summary>Null if an argument is unknown or incomplete.</summary>
    public static StartOptions? Parse(ReadOnlySpan<string> arguments) => arguments switch
    {
        [] => new(),
        ["--help" or "-h", .. var rest] when Parse(rest) is { } others => others with { Help = true },
        ["--gallery", .. var rest] when Parse(rest) is { } others => others with { Gallery = true },
        ["--debug", .. var rest] when Parse(rest) is { } others => others with { Debug = true },
        ["--scene", var name, .. var rest] when Scenes.TryGetValue(name, out var scene) => WithScene(scene, rest),
        ["--import", var what, var address, .. var rest] when Imports.TryGetValue(what, out var kind) && Parse(rest) is { } others =>
            others with { Import = (kind, address) },
        _ => null,
    };

    static StartOptions? WithScene(SideScene scene, ReadOnlySpan<string> rest)
    {
        // Stays empty for a scene other than the podium, so that the whole rest goes to Parse.
        var codes = new List<int>();
        // Stops at the first argument that is no number, at three codes or at the end. Of "podium
        // 12 7 --debug" it takes 12 and 7 and leaves --debug to Parse; a fourth number is left
        // too, and makes the result null.
        while (scene == SideScene.Podium && codes.Count < Math.Min(PodiumPlaces, rest.Length)
            && int.TryParse(rest[codes.Count], CultureInfo.InvariantCulture, out var code))
            codes.Add(code);
        // A second --scene in the rest has already set Scene there, so the pattern fails and the
        // result is null.
        return Parse(rest[codes.Count..]) is { Scene: SideScene.None } others ? others with { Scene = scene, RiderCodes = codes } : null;
    }
}
