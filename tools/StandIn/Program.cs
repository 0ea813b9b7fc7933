using Musette.StandIn;

if (args is not [var world] || !File.Exists(world))
{
    Console.Error.WriteLine("""
        Usage: Musette.StandIn WORLD

        Stands in for the game's servers on this machine, with the riders and races of WORLD (Default.DB). It prints its address and
        the online.json that points a game at it, a line each, and ends with its standard input.
        """);
    return 2;
}

using var server = new StandInServer(world);
Console.WriteLine(server.Address);
Console.WriteLine(server.Settings);
Console.In.ReadToEnd();
return 0;

// The web framework would make it public, where it clashes with that of every program that starts the server in its own process.
internal sealed partial class Program;
