using Musette.Game.Career;

namespace Musette.Game.Editor;

/// <summary>A page of the editor: cards side by side between the top bar and a footer with the way back.</summary>
abstract class EditorPage(EditorControl editor) : Column
{
    protected EditorControl Editor => editor;

    /// <summary>Runs on opening the page and on coming back to it.</summary>
    public abstract void Refresh();

    /// <summary>What the back button and Esc do.</summary>
    protected virtual void Back() => editor.Back();

    protected static Column Captioned(string key, Widget control) => new(4, new Label(T(key), Styles.Head, Colours.Ink3), control);

    protected void Show(string subject, IEnumerable<Widget> cards, params IEnumerable<Widget> buttons)
    {
        var back = new Button(T("txtBack"), Back, icon: "arrow-left") { Name = "Back", Shortcut = Key.Escape, MinWidth = 132 };
        Fill(
            StepFrame.TopBar(T("txtEditor"), subject),
            new Row(16, cards).Grow().Pad(16, 12).FadeIn(),
            new Hairline(),
            new Row(12, [back, new Spacer(), .. buttons]).High(60).Pad(16, 0).On(Colours.Card));
    }
}
