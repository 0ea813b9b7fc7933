namespace Musette.Game.Store;

/// <summary>
/// Keeps a second start of the game away from the player's files. The system lets go of it when the program ends, however it does.
/// </summary>
public static class FolderLock
{
    const int LinuxWouldBlock = 11, MacWouldBlock = 35;
    const int WindowsSharingViolation = unchecked((int)0x80070020);

    public static IDisposable Take(string folder)
    {
        var path = Path.Combine(folder, "running.lock");
        FileStream held = null!;
        StorageException.Translate(path, () =>
        {
            Directory.CreateDirectory(folder);
            try
            {
                held = new(path, FileMode.OpenOrCreate, FileAccess.Read, FileShare.None);
            }
            catch (IOException taken) when (taken.HResult is LinuxWouldBlock or MacWouldBlock or WindowsSharingViolation)
            {
                throw new StorageException(StorageFault.AlreadyRunning, path, taken);
            }
        });
        return held;
    }
}
