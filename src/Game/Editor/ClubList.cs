using Musette.Game.Career;
using Musette.Game.Common;
using Musette.Game.Look;

namespace Musette.Game.Editor;

/// <summary>Every club of the world that is being edited. Going back from here gives up the working copy.</summary>
sealed class ClubList(EditorControl editor, WorldDraft world) : EditorPage(editor)
{
    int teamToEdit;

    public override void Refresh()
    {
        var clubs = ClubOffers.Read(App.Store).SelectMany(division => division)
            .ToLookup(offer => offer.Club.Category, offer => offer with { IsLocked = false });
        Show(T("txtCustomWorld", world.currentSlot),
            [new ClubGrid(clubs, teamToEdit, club => teamToEdit = club, opened: LoadTeamToEdit).Grow()],
            Editor.SaveExit(world),
            new Button(T("txtOpenClub"), LoadTeamToEdit, ButtonKind.Primary) { Name = "OpenClub", Shortcut = Key.Enter, MinWidth = 172 }
                .Onward());
    }

    protected override void Back() => new Popup(T("txtCircuitUnsaved"), Blocks.Paragraph(T("txtWorldUnsaved")))
        .Safe(T("txtCancel"))
        .Deciding(T("txtCircuitDiscard"), () =>
        {
            world.Close();
            Editor.Back();
        }, cannotBeUndone: true).Open();

    void LoadTeamToEdit() => Editor.Open(new SquadPage(Editor, world, teamToEdit));
}
