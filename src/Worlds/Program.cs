using Musette.Worlds;
using Musette.Worlds.Checks;

if (args is not [var folder])
{
    Console.Error.WriteLine("Usage: Musette.Worlds FOLDER");
    return 2;
}

try
{
    Delivery.Write(folder);
    var faults = Inspection.Faults(folder);
    faults.ForEach(fault => Console.Error.WriteLine($"error: {fault}"));
    if (faults.Count == 0)
        return 0;
}
catch (Exception failure)
{
    Console.Error.WriteLine(failure);
}

// The next build would take files that are left for finished ones.
Delivery.Remove(folder);
return 1;
