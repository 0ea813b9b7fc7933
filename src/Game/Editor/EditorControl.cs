using Musette.Game.Common;

namespace Musette.Game.Editor;

/// <summary>The scene in which the player makes a peloton of their own. Each page lies on the one that it was opened from.</summary>
public sealed class EditorControl : Stack
{
    readonly Stack<EditorPage> pages = [];

    public EditorControl()
    {
        Ground = Colours.Paper;
        Open(new WorldList(this));
    }

    internal void Open(EditorPage page)
    {
        page.Refresh();
        if (pages.TryPeek(out var below))
            below.Active = false;
        pages.Push(Add(page));
        App.Input.Focused = null;
    }

    internal void Back()
    {
        if (pages.Count == 1)
        {
            App.GoTo(SceneId.Careers);
            return;
        }
        pages.Pop().Destroy();
        pages.Peek().Active = true;
        pages.Peek().Refresh();
    }

    /// <summary>The button that makes the working copy the custom world and goes back to the title.</summary>
    internal Button SaveExit(WorldDraft world) => new Button(T("txtSaveAndExit"), () => App.Curtain.Cover(() =>
    {
        world.Save();
        Notices.Good(T("txtWorldSaved"));
        App.LoadScene((int)SceneId.Careers);
    }), icon: "check").Named("SaveExit");
}
