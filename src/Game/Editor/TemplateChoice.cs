/*
 * Shows a poster for each delivered world; choosing one creates the working copy and opens its
 * clubs.
 */
using Musette.Game.Career;
using Musette.Game.Common;

namespace Musette.Game.Editor;

/// <summary>The delivered world that a new custom one starts as a copy of.</summary>
sealed class TemplateChoice(EditorControl editor, int slot) : EditorPage(editor)
{
    /// <summary>
    /// The index is counted after custom worlds are filtered out, and Begin compares it with
    /// WomensWorld, so the order of entries matters.
    /// </summary>
    public override void Refresh() =>
        Show(T("txtEditorTemplate"), App.Store.GetDBBasicData().Where(entry => !entry.IsCustom).Select((entry, world) =>
        {
            var cover = new WorldCover(world, entry, stars: 3);
            return new Poster(cover, cover.Title, cover.Sentence, () => Begin(world)).Named($"Template{N(world)}");
        }));

    void Begin(int world) => Editor.Open(new ClubList(Editor, WorldDraft.New(App.Store, slot, women: world == CareerStart.WomensWorld)));
}
