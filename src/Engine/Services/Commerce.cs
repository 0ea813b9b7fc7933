namespace Musette.Engine;

/// <summary>Sells consumable products.</summary>
public interface IPurchases
{
    /// <summary>The price as the player reads it.</summary>
    string PriceOf(string product);

    /// <param name="failed">Receives the reason, also where the player changed their mind.</param>
    void Buy(string product, Action bought, Action<string> failed);
}

public enum AdvertResult
{
    Failed,
    Skipped,
    Finished,
}

/// <summary>Shows adverts that the player asks for.</summary>
public interface IAdverts
{
    bool IsReady(string placement);

    void Show(string placement, Action<AdvertResult> ended);
}
