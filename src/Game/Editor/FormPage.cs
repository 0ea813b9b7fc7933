/*
 * Gives the forms their shared footer and inputs, and the rules for leaving. Inputs store their
 * value and then call Changed, after which Back asks before it discards. The Discard button goes
 * back without asking, and Accept goes back only after Save.
 */
using Musette.Game.Common;
using Musette.Game.Look;

namespace Musette.Game.Editor;

/// <summary>A page whose changes are saved to the working copy or discarded as one.</summary>
abstract class FormPage(EditorControl editor) : EditorPage(editor)
{
    bool isChanged;

    protected abstract void Save();

    /// <summary>
    /// An override must call this one, or Back leaves without a question. The mark stays even if
    /// the old value is put back.
    /// </summary>
    protected virtual void Changed() => isChanged = true;

    protected override void Back()
    {
        if (isChanged)
            new Popup(T("txtDiscardTitle"), Blocks.Paragraph(T("txtDiscardText")))
                .Safe(T("txtCancel")).Deciding(T("txtCircuitDiscard"), Editor.Back, cannotBeUndone: true).Open();
        else
            Editor.Back();
    }

    protected void ShowForm(string subject, params IEnumerable<Widget> cards) => Show(subject, cards,
        new Button(T("txtCircuitDiscard"), Editor.Back, icon: "x").Named("Discard"),
        new Button(T("txtSave"), Accept, ButtonKind.Primary, "check") { Name = "Save", Shortcut = Key.Enter, MinWidth = 172 });

    protected NumberSlider Slider(string name, (int Lowest, int Highest) bounds, int value, Action<int> set) =>
        new(name, bounds, value, next =>
        {
            set(next);
            // Comes after set, since overrides redraw from the new value.
            Changed();
        });

    protected Stack CountryField(int country, Action<int> set)
    {
        var place = new Stack();
        void ShowCountry(int shown) => place.Fill(CountryPicker.Field(App.Store, shown, chosen =>
        {
            set(chosen);
            // Puts in a new field for the chosen country.
            ShowCountry(chosen);
            Changed();
        }).High(38).Named("Country"));
        ShowCountry(country);
        return place;
    }

    void Accept()
    {
        if (NameField.MarkRefused(this))
            return;
        // If this throws, the page stays open with its changes.
        Save();
        Editor.Back();
    }
}
