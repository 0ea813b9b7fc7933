using Musette.Game.Hub;

namespace Musette.Game.Club;

/// <summary>A change to the club that is either saved or left.</summary>
public abstract class ClubForm(ManagerControl hub) : HubScreen(hub)
{
    bool isSaved;

    public sealed override bool HasUnsavedWork => IsChanged && !isSaved;

    protected abstract bool IsChanged { get; }

    // Built once, so that what was chosen outlasts a look into the shop.
    public sealed override void Refresh()
    {
        if (Children.Count > 0)
            return;
        Fill(Content().Grow(), new Row(12,
            new Button(T("txtCancel"), Hub.Back).Large().Named("Leave"),
            new Spacer(),
            new Button(T("txtSave"), Accept, icon: "check").Leading(true).Large().Named("Save")));
    }

    protected abstract Widget Content();

    /// <summary>False where the form was refused.</summary>
    protected abstract bool Save();

    void Accept()
    {
        isSaved = Save();
        if (!isSaved)
            return;
        Hub.ReloadClub();
        Hub.Back();
        Hub.Redraw();
    }
}
