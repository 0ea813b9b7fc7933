namespace Musette.Game.Hub;

/// <summary>
/// A screen of the hub: a column that fills the room beside the index, margins taken off. It is built anew at each visit.
/// </summary>
public abstract class HubScreen(ManagerControl hub) : Column(16)
{
    /// <summary>Stands in the top bar in place of the window's title.</summary>
    public virtual string? Title => null;

    /// <summary>While true, the player is asked before Back, Esc or the index leaves the screen.</summary>
    public virtual bool HasUnsavedWork => false;

    public override bool IsTabbedFirst => true;

    protected ManagerControl Hub => hub;
    protected SQLiteControl Store => hub.sqLite;
    protected string Db => hub.Db;

    /// <summary>Reads and shows its data: on entering, and each time the player comes back from a screen above it.</summary>
    public abstract void Refresh();
}
