/*
 * Wraps a ClubGrid and writes each club it reports into the career, where 0 keeps the player from
 * going on.
 */
using Musette.Game.Common;

namespace Musette.Game.Career;

/// <summary>The club to take over, among those that the manager's level opens.</summary>
sealed class ClubStep : CareerStep
{
    readonly NewCareer career;

    public ClubStep(NewCareer career, Action next) : base(T("txtAskClub"))
    {
        // Must be set before the grid is built, because the grid's constructor already calls
        // Choose, which uses this field.
        this.career = career;
        var level = new Label(T("txtManagerLevel", App.Store.ManagerLevel()), Styles.Head, Colours.Ink3).Tip(T("txtManagerLevelHelp"));
        Add(new ClubGrid(ClubOffers.Read(App.Store), career.Club, Choose, level, next).Grow());
    }

    public override string? Missing => career.Club == 0 ? T("txtNoClubOpen") : null;

    void Choose(int club)
    {
        career.Club = club;
        Refresh();
    }
}
