using Musette.StandIn;

if (args is not [var world, var settings] || !File.Exists(world))
{
    Console.Error.WriteLine("""
        Usage: Musette.StandIn WORLD SETTINGS

        Stands in for the game's servers on this machine, with the riders and races of WORLD (Default.DB). It writes what a game needs
        to find it to SETTINGS (online.json), prints its address, and ends with its standard input.
        """);
    return 2;
}

using var server = new StandInServer(world);
File.WriteAllText(settings, server.Settings);
Console.WriteLine(server.Address);
Console.In.ReadToEnd();
File.Delete(settings);
return 0;

// The web framework would make it public, where it clashes with that of every program that starts the server in its own process.
internal sealed partial class Program;
