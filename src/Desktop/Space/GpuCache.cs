namespace Musette.Desktop.Space;

/// <summary>Keeps things on the graphics card from their first use until they have not been drawn for a while.</summary>
sealed class GpuCache<TKey, TLoaded>(Func<TKey, TLoaded> load, Action<TLoaded> unload) : IDisposable where TKey : class
{
    /// <summary>In milliseconds: slow machines draw few frames, and are those with little memory.</summary>
    const long BetweenSweeps = 2000;

    readonly Dictionary<TKey, TLoaded> loaded = [];
    readonly HashSet<TKey> used = [];
    long swept = Environment.TickCount64;

    public TLoaded this[TKey key]
    {
        get
        {
            used.Add(key);
            return loaded.TryGetValue(key, out var found) ? found : loaded[key] = load(key);
        }
    }

    public void EndFrame()
    {
        if (Environment.TickCount64 - swept > BetweenSweeps)
            UnloadUnused();
    }

    public void Dispose() => Clear();

    public void Clear()
    {
        used.Clear();
        UnloadUnused();
    }

    void UnloadUnused()
    {
        foreach (var (key, thing) in loaded.Where(entry => !used.Contains(entry.Key)))
        {
            unload(thing);
            loaded.Remove(key);
        }
        used.Clear();
        swept = Environment.TickCount64;
    }
}
