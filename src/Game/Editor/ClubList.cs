/*
 * Offers the clubs in a grid and opens the chosen one in a SquadPage. Refresh reads them from the
 * store again on each return, while teamToEdit keeps the choice. Leaving closes the working copy,
 * after a question if it holds unsaved work.
 */
using Musette.Game.Career;
using Musette.Game.Common;
using Musette.Game.Look;

namespace Musette.Game.Editor;

/// <summary>Every club of the world that is being edited. Going back from here gives up the working copy.</summary>
sealed class ClubList(EditorControl editor, WorldDraft world) : EditorPage(editor), IHoldsWork
{
    int teamToEdit;

    public override void Refresh()
    {
        var offers = ClubOffers.Read(App.Store).SelectMany(division => division).ToList();
        // The grid gets unlocked copies, so that any club can be edited; the offers keep their
        // locks for the note below.
        var clubs = offers.ToLookup(offer => offer.Club.Category, offer => offer with { IsLocked = false });
        // Said here, before an evening goes into a club that no career can start with yet.
        var note = offers.Where(offer => offer.Club.Category == ClubOffers.FirstDivision).All(offer => offer.IsLocked)
            ? new Label(T("txtCareerStartsLow"), Styles.Small, Colours.Ink3).Tip(T("txtManagerLevelHelp")).Named("Locked")
            : null;
        Show(T("txtCustomWorld", world.currentSlot),
            [new ClubGrid(clubs, teamToEdit, club => teamToEdit = club, note, LoadTeamToEdit).Grow()],
            Editor.SaveExit(world),
            new Button(T("txtOpenClub"), LoadTeamToEdit, ButtonKind.Primary) { Name = "OpenClub", Shortcut = Key.Enter, MinWidth = 172 }
                .Onward());
    }

    public Popup QuestionBefore(Action leave) => new Popup(T("txtCircuitUnsaved"), Blocks.Paragraph(T("txtWorldUnsaved")))
        .Safe(T("txtCancel"))
        .Deciding(T("txtCircuitDiscard"), () =>
        {
            // Closed before leaving, because Editor.Back refreshes the page below at once.
            world.Close();
            leave();
        }, cannotBeUndone: true);

    protected override void Back()
    {
        if (world.IsUnsaved)
        {
            QuestionBefore(Editor.Back).Open();
            return;
        }
        world.Close();
        Editor.Back();
    }

    void LoadTeamToEdit() => Editor.Open(new SquadPage(Editor, world, teamToEdit));
}
