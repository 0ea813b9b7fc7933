/*
 * Asks for the manager's first name and surname beside a brief of the chosen club, and shows a
 * licence that carries them. The constructor looks the club up and lays the step out once; Refresh
 * builds only the licence anew, so the fields stay as they are.
 */
using Musette.Game.Avatars;
using Musette.Game.Common;
using Musette.Game.Look;

namespace Musette.Game.Career;

/// <summary>Who takes the chosen club over.</summary>
sealed class ManagerStep : CareerStep
{
    readonly NewCareer career;
    readonly TeamItem club;
    readonly Panorama preview = new();

    public ManagerStep(NewCareer career) : base(T("txtAskManager"))
    {
        // Single throws unless exactly one offer has the career's club code, so a club must be
        // chosen before this step is built.
        var offer = ClubOffers.Read(App.Store).SelectMany(division => division).Single(offer => offer.Club.TeamCode == career.Club);
        this.career = career;
        club = offer.Club;
        var names = new Row(16,
            Field("ManagerName", T("txtFirstName"), career.ManagerName).Grow(),
            Field("ManagerSurname", T("txtSurname"), career.ManagerSurname).Grow());
        var form = new Column(0, names, NameField.Hint()).Pad(8, 16, 8, 8);
        Fill(new Card(0, preview.With(picture => picture.Radius = 4).Grow(), form).Pad(8).Grow(), new ClubBrief(offer));
        Refresh();
    }

    protected override void Refresh()
    {
        preview.Fill(Papers.Licence(career, club.Name, club.Abb, club.Country, Kit.Of(club)));
        base.Refresh();
    }
}
