using Musette.Game.Common;
using Musette.Game.Look;

namespace Musette.Game.Career;

/// <summary>The kit of a created club, and how it looks worn.</summary>
sealed class KitStep : CareerStep
{
    public KitStep(NewCareer career) : base(T("txtAskKit"))
    {
        var club = new TeamItem
        {
            TeamCode = CareerStart.CreatedClub,
            Name = career.TeamName.Value,
            Abb = career.Abbreviation.Value,
            Country = career.Country,
        };
        Add(new KitEditor(App.Store, club, career.Kit, kit => career.Kit = kit, ClubBrief.CardWidth).Grow());
    }
}
