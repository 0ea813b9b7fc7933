/*
 * Shows the worlds that can be played or edited, one card for each entry of the store's basic
 * data. Refresh reads the entries anew and picks the card: an entry whose Available is 1 gets its
 * cover, any other an invitation to create a world there. The buttons lead on to the template
 * choice, to the club list of a reopened draft, or to a deletion that redraws the page.
 */
using Musette.Game.Career;
using Musette.Game.Common;
using Musette.Game.Look;

namespace Musette.Game.Editor;

/// <summary>The two delivered worlds, which stay as they are, and the two places for custom ones.</summary>
sealed class WorldList(EditorControl editor) : EditorPage(editor)
{
    public override void Refresh() => Show(T("txtEditorWorlds"), App.Store.GetDBBasicData().Select((entry, world) =>
        (entry.Available == 1 ? Filled(world, entry) : Empty(entry)).Named($"World{N(world)}").Pad(8).Grow()));

    Card Filled(int world, DBDataItem entry)
    {
        // An unsound cover only disables Edit; a custom world that fails the check can still be
        // deleted.
        var cover = new WorldCover(world, entry, stars: 1);
        var foot = entry.IsCustom
            ? new Row(8,
                new Button(T("txtEdit"), () => EditExistingDB(entry), icon: "pencil").Named("Edit").EnabledIf(cover.IsSound).Grow(),
                new Button("", () => DeleteDB(entry), ButtonKind.Danger, "trash").Named("Delete").Tip(T("txtDelete")))
            : new Row(8, new Icon("lock", 18, Colours.Ink3), new Label(T("txtWorldFixed"), Styles.Small, Colours.Ink3).Wrapped(2).Grow());
        return new(0, new Panorama(cover) { Radius = 4 }.Grow(), Poster.NarrowWords(cover.Title, cover.Sentence), foot.High(56).Pad(8, 0));
    }

    /// <summary>
    /// Creating and editing count the custom places from CustomCodeOffset, so the offset comes off
    /// the code here and in EditExistingDB. DeleteDB passes the full code instead.
    /// </summary>
    Card Empty(DBDataItem entry) => new(0, Blocks.EmptyState(WorldCover.TitleOf(entry), T("txtWorldEmpty"),
        new Button(T("txtWorldCreate"), () => SelectDBType(entry.Code - CustomCodeOffset), icon: "plus").Named("Create")));

    void SelectDBType(int slot) => Editor.Open(new TemplateChoice(Editor, slot));

    void EditExistingDB(DBDataItem entry)
    {
        try
        {
            Editor.Open(new ClubList(Editor, WorldDraft.Reopen(App.Store, entry.Code - CustomCodeOffset)));
        }
        catch (StorageException)
        {
            // Reopening failed, so the cards are read again to match what the store now holds
            // before the failure travels on.
            Refresh();
            throw;
        }
    }

    void DeleteDB(DBDataItem entry) => new Popup(WorldCover.TitleOf(entry), Blocks.Paragraph(T("txtWorldDeleteAsk")))
        .Safe(T("txtCancel"))
        .Deciding(T("txtDelete"), () =>
        {
            App.Log.OnFailure($"No se a confirmado el borrado de {N(entry.Code)}", () => App.Store.ConfirmarBorradoCustom(entry.Code));
            Refresh();
        }, cannotBeUndone: true).Open();
}
