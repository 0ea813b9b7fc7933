/*
 * Turns a survey of the club into the short text and the mark that the index shows for one window.
 * Of picks the case by window and by the club's condition, and the small helpers below it format
 * days, counts and warnings. It reads nothing but the survey and the texts, so the result is as
 * fresh as the survey passed in.
 */
using Musette.Game.Club;
using Musette.Game.Rules;

namespace Musette.Game.Hub;

public enum IndexMark
{
    None,
    NeedsYou,
    New,
}

/// <summary>What the index says beside a screen's name.</summary>
public sealed record IndexState(string Text = "", IndexMark Mark = IndexMark.None)
{
    /// <summary>
    /// The first matching arm wins, so the order within a window is its priority: juniors waiting
    /// hide a scout's remaining days, and missing bikes hide the research. Bikes with 3 and 8 days
    /// left show 3. A race that began on day 40 shows 42 on day 42. A window whose conditions all
    /// fail gets an empty state.
    /// </summary>
    public static IndexState Of(Window window, ClubSurvey club) => window switch
    {
        Window.Squad => Count(club.Riders, SquadLimit, club.Riders < ClubSurvey.FullSquad),
        Window.NextSeason => Count(club.RidersNextSeason, SquadLimit, club.RidersNextSeason < ClubSurvey.FullSquad),
        Window.Juniors => Count(club.Juniors, SquadLimit, isShort: false),
        Window.Scouting when club.JuniorsWaiting > 0 => new(N(club.JuniorsWaiting), IndexMark.New),
        Window.Scouting when club.ScoutOnMission is { } scout => Days(scout.StatusDays),
        Window.Staff => Count(club.Staff.Count, ClubSurvey.StaffPosts, club.LacksKeyStaff),
        Window.Camps when club.Camp.CodigoStage > 0 => Days(club.Camp.NumeroDias),
        Window.Material when !club.HasBikes => Count(0, of: 1, isShort: true),
        Window.Material when club.BikesInResearch is [_, ..] bikes => Days(bikes.Min(bike => bike.DaysLeft)),
        Window.Transport => Count(club.Vehicles, ClubSurvey.VehicleSlots, club.Vehicles == 0),
        Window.Sponsors => Count(club.Sponsors, ClubSurvey.SponsorSlots, club.Sponsors < ClubSurvey.SponsorSlots),
        Window.Finances when club.Cash < 0 => Needing(Salaries.ParseDinero(club.Cash), needsYou: true),
        Window.Merchandising when club.ShortProduct is { } product => Needing(N(product.Stock), needsYou: true),
        Window.Calendar when club.NextRace is { } race => new(T("txtDayNumber", Math.Max(race.StartDate, club.Day))),
        Window.Calendar when club.CanStillEnter => Needing("0", needsYou: true),
        Window.Standings when club.OwnStanding is { Points: > 0 } line => new($"#{N(line.Posicion)}"),
        Window.Inbox when club.Unread > 0 => new(N(club.Unread), IndexMark.New),
        _ => new(),
    };

    static IndexState Days(int days) => new(T("txtDaysShort", days));

    /// <summary>
    /// Missing bikes, for instance, give "0/1" marked NeedsYou; the same count with isShort false
    /// would carry no mark.
    /// </summary>
    static IndexState Count(int count, int of, bool isShort) => Needing($"{N(count)}/{N(of)}", isShort);

    static IndexState Needing(string text, bool needsYou) => new(text, needsYou ? IndexMark.NeedsYou : IndexMark.None);
}
