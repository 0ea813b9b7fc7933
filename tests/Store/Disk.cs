using System.Runtime.InteropServices;
using Microsoft.Win32.SafeHandles;

namespace Musette.Tests.Store;

/// <summary>Stands between the database engine and the system's call that writes, for the tests of this thread alone.</summary>
public static class Disk
{
    // Where sqlite3_vfs keeps xSetSystemCall and xGetSystemCall.
    const int SetCallAt = 144, GetCallAt = 152;

    static readonly WriteAt Watched = (file, bytes, count, offset) =>
        admits?.Invoke(() => offset + count > LengthOf(file)) == false ? 0 : system!(file, bytes, count, offset);

    static readonly Lazy<bool> IsWatching = new(StandBetween);

    static WriteAt? system;
    [ThreadStatic] static Func<Func<bool>, bool>? admits;

    delegate nint WriteAt(int file, nint bytes, nint count, long offset);
    delegate nint GetCall(nint vfs, string name);
    delegate int SetCall(nint vfs, string name, WriteAt call);

    /// <summary>Lets so many writes make a file longer, and no more. Tells whether the work ran out of room.</summary>
    public static bool RunsOut(int room, Action work)
    {
        During(work, grows => !grows() || --room >= 0);
        return room < 0;
    }

    /// <summary>Lets no write make a file longer until something has made room.</summary>
    public static void IsFullUntil(Func<bool> hasRoom, Action work) => During(work, grows => !grows() || hasRoom());

    /// <summary>Calls back at each moment at which a kill would find a write of the engine still to be done.</summary>
    public static void BeforeEachWrite(Action moment, Action work) => During(work, _ =>
    {
        moment();
        return true;
    });

    static void During(Action work, Func<Func<bool>, bool> admit)
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Needs the engine's calls to Linux.");
        Assert.True(IsWatching.Value);
        admits = admit;
        try
        {
            work();
        }
        finally
        {
            admits = null;
        }
    }

    static bool StandBetween()
    {
        SQLitePCL.Batteries_V2.Init();
        var vfs = sqlite3_vfs_find(0);
        T Entry<T>(int at) => Marshal.GetDelegateForFunctionPointer<T>(Marshal.ReadIntPtr(vfs, at));
        var name = Array.Find(["pwrite", "pwrite64"], name => Entry<GetCall>(GetCallAt)(vfs, name) != 0)!;
        system = Marshal.GetDelegateForFunctionPointer<WriteAt>(Entry<GetCall>(GetCallAt)(vfs, name));
        return Entry<SetCall>(SetCallAt)(vfs, name, Watched) == SQLitePCL.raw.SQLITE_OK;
    }

    static long LengthOf(int file)
    {
        using var handle = new SafeFileHandle(file, ownsHandle: false);
        return RandomAccess.GetLength(handle);
    }

    [DllImport("e_sqlite3")]
    static extern nint sqlite3_vfs_find(nint name);
}
