namespace Musette.Game.Hub;

// The screens lie on a pile, the home at the bottom; only the top one shows.
public sealed partial class ManagerControl
{
    readonly List<Visit> pile = [];
    readonly Stack desk = new Stack().Pad(16, 12, 16, 16);

    public Window currentWindow => pile[^1].Window.Code;

    /// <summary>The screen on show.</summary>
    public HubScreen Screen => pile[^1].Screen;

    /// <summary>Opens a window that needs no argument.</summary>
    public void Open(Window code)
    {
        if (code == Window.Home)
            LeaveDownTo(1, Return);
        else if (HubWindows.Of(code).Build is { } build)
            Open(code, build(this));
        else
            throw new ArgumentException($"{code} is about somebody or something: open it with its screen.", nameof(code));
    }

    /// <summary>
    /// Opens a screen over its parent, closing what lay above that. Where the parent is not open, it lies over the screen on show,
    /// and Back returns there.
    /// </summary>
    /// <param name="over">Lays it over the screen on show even where its parent is open.</param>
    public void Open(Window code, HubScreen screen, bool over = false)
    {
        var window = HubWindows.Of(code);
        var parent = pile.FindIndex(open => open.Window.Code == window.Parent);
        var kept = over || parent < 0 ? pile.Count : parent + 1;
        var twin = pile.FindIndex(open => open.Window == window || (open.Window.IsShop && window.IsShop));
        // Filled first, so that a screen which fails leaves the player where he was.
        screen.Refresh();
        LeaveDownTo(twin > 0 ? Math.Min(twin, kept) : kept, () =>
        {
            Push(window, screen);
            ShowTop();
        });
    }

    /// <summary>Returns to the screen below, asking first if the one on show has unsaved work.</summary>
    public void Back()
    {
        if (pile.Count > 1)
            LeaveDownTo(pile.Count - 1, Return);
    }

    protected override bool OnShortcut(KeyPress press)
    {
        if (press is not { Key: Key.Escape, IsRepeat: false })
            return false;
        Back();
        return true;
    }

    void Push(HubWindow window, HubScreen screen) => pile.Add(new(window, screen, desk.Add(new Panel(screen))));

    void LeaveDownTo(int kept, Action then)
    {
        void Leave()
        {
            foreach (var visit in pile[kept..])
                visit.Panel.Destroy();
            pile.RemoveRange(kept, pile.Count - kept);
            then();
        }

        if (pile.Skip(kept).Any(visit => visit.Screen.HasUnsavedWork))
            HubPopups.AskToDiscard(Leave);
        else
            Leave();
    }

    void Return()
    {
        App.Guard(Screen.Name, () =>
        {
            ReloadSquad();
            Screen.Refresh();
        });
        ShowTop();
    }

    void ShowTop()
    {
        foreach (var visit in pile[..^1])
            visit.Panel.CloseAtOnce();
        pile[^1].Panel.Open();
        ActivateTitle();
    }

    sealed record Visit(HubWindow Window, HubScreen Screen, Panel Panel);
}
