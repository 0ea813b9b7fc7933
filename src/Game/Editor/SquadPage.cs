/*
 * Shows a club's brief beside a table of its riders, and leads to the forms for both. Refresh runs
 * on opening, on each return from a form and after a deletion; it reads club and squad again and
 * puts them into widgets that Build laid out once. Riders are deleted from here, after a question.
 */
using Musette.Game.Avatars;
using Musette.Game.Career;
using Musette.Game.Club;
using Musette.Game.Look;

namespace Musette.Game.Editor;

/// <summary>One club and its riders.</summary>
sealed class SquadPage(EditorControl editor, WorldDraft world, int teamCode) : EditorPage(editor)
{
    readonly Stack brief = new();
    readonly Label count = new("", Styles.Body, Colours.Ink2);
    Table<RiderItem>? table;
    Kit kit;

    public override void Refresh()
    {
        var club = world.Club(teamCode);
        var squad = world.Squad(teamCode);
        // Set before the table is shown, because the portraits in its rows read this field.
        kit = Kit.Of(club);
        // The table stays, and with it the order and the place that the player scrolled to.
        table ??= Build();
        table.Show(squad);
        // The brief takes an offer, so the club is wrapped in one without riders, level or lock.
        brief.Fill(new ClubBrief(new(club, BestRiders: [], LevelNeeded: 0, IsLocked: false)));
        count.Text = $"{club.Abb} · {T("txtEditorRiders", squad.Count)}";
    }

    Table<RiderItem> Build()
    {
        var riders = new Table<RiderItem>(
            RiderColumns.Who(rider => Portrait.Round(new(rider.Face, world.IsWomens), kit), _ => null),
            RiderColumns.Age(), RiderColumns.Speciality(), RiderColumns.Average(), RiderColumns.Potential(),
            RiderColumns.Seasons(rider => rider.Contract.Seasons), new("", 72, Tools))
        { RowName = RiderColumns.RowName, TextsBeginWithZ = true, Opened = EditRider };
        var edit = new Button(T("txtEditClub"), BtnEditTeam, icon: "shirt-sport");
        Show(T("txtCustomWorld", world.currentSlot),
            [
                new Column(12, brief.Grow(), edit.Named("EditClub")).Wide(ClubBrief.CardWidth),
                new Card(0, Blocks.Heading(T("txtSquad"), count).Pad(16, 12, 16, 0), riders.Grow()).Pad(0).Grow(),
            ],
            Editor.SaveExit(world));
        return riders;
    }

    Row Tools(RiderItem rider) => new(4,
        new Button("", () => EditRider(rider), ButtonKind.Quiet, "pencil").Small().Named("Edit").Tip(T("txtEdit")),
        new Button("", () => DeleteRider(rider), ButtonKind.Quiet, "trash").Small().Named("Delete").Tip(T("txtDelete")));

    void BtnEditTeam() => Editor.Open(new ClubForm(Editor, world, world.Club(teamCode)));

    /// <summary>
    /// Reads the rider anew by code, since the form writes into its object while the player is
    /// still deciding; the row's own object is not handed over.
    /// </summary>
    void EditRider(RiderItem rider) => Editor.Open(new RiderForm(Editor, world, world.Rider(rider.RiderCode), kit));

    void DeleteRider(RiderItem rider)
    {
        var name = $"{rider.Name.EnumerateRunes().FirstOrDefault()}. {rider.Surname}";
        // A squad must keep 20 riders: with 21 one can go, with 20 the popup only explains why
        // not.
        var popup = world.CanSpare(rider)
            ? new Popup(name, Blocks.Paragraph(T("txtRiderDeleteAsk")))
                .Safe(T("txtCancel")).Deciding(T("txtDelete"), () => ConfirmDeleteRider(rider), cannotBeUndone: true)
            : new Popup(name, Blocks.Paragraph(T("txtRiderNeeded", WorldDraft.SmallestSquad))).Deciding(T("txtBack"));
        popup.Open();
    }

    void ConfirmDeleteRider(RiderItem rider)
    {
        // WorldDraft checks the squad's size again and throws if it is too small. Refresh then
        // shows the shorter list and the new count.
        world.DeleteRider(rider);
        Refresh();
    }
}
