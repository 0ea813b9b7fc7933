/*
 * Builds the card of a rider who isn't in the player's club, with ways to scout him, shortlist him
 * or make an offer. The base class's Refresh reads rider and club from the store, then asks
 * PersonFoot and Content for their widgets. Ojear and AnadirACartera therefore change the store
 * first and call Refresh to have the card drawn anew.
 */
using Musette.Game.Avatars;
using Musette.Game.Hub;
using Musette.Game.Look;
using Musette.Game.Rules;
using Musette.Game.Season;

namespace Musette.Game.Club;

/// <summary>The card of a rider of another club, or of none. Abilities and traits stay covered until a scout has reported.</summary>
public sealed class OtherRider(ManagerControl hub, int riderCode) : RiderScreen(hub, riderCode)
{
    protected override Widget Content()
    {
        // Knowledge belongs to the player's club, and the one answer uncovers abilities and traits
        // together.
        var isKnown = currentRider.IsKnownTo(Hub.TeamCode);
        var abilities = isKnown ? new AbilityList(currentRider).OnCard() : Cover();
        var traits = new TraitGrid(isKnown ? currentRider.Stats : null);
        return Sheets(abilities, traits, Contract(), History().Grow(), ClubCard().Wide(TermsWidth));
    }

    /// <summary>
    /// Whether he is shortlisted is asked of the store at each drawing; once he is, the button is
    /// disabled.
    /// </summary>
    protected override IEnumerable<Widget?> PersonFoot() =>
    [
        SeasonResults(),
        new Hairline(),
        RiderMarks.Spelled(currentRider, isOwn: false).High(28),
        new Spacer(),
        Store.EstaEnCartera(Db, RiderCode)
            ? new Button(T("txtShortlisted"), AnadirACartera, icon: "check").Named("Shortlist").EnabledIf(false)
            : new Button(T("txtShortlistAdd"), AnadirACartera, icon: "bookmark").Named("Shortlist"),
    ];

    Card Cover()
    {
        // A missing scout is named before missing tokens, and null means that he can be scouted.
        // Holding exactly the 5 tokens is enough.
        var obstacle = !Care.HasScout ? T("txtScoutNeeded") : Store.Tokens(Db) < RiderCare.ScoutingTokens ? T("txtTokensShort") : null;
        var scout = new Button(T("txtScoutRider", RiderCare.ScoutingTokens), Ojear, icon: "binoculars");
        return new Card(0,
            Blocks.Heading(T("txtAbilities")),
            RiderBlocks.NotScouted(scout.Named("Scout").EnabledIf(obstacle is null)),
            obstacle is null ? null : Blocks.Gate(obstacle).AlignX(Align.Centre)).Named("Cover").Pad(16, 12, 16, 16);
    }

    Column Contract()
    {
        var contract = currentRider.Contract;
        // Days from today to the end of the last season under contract: one season leaves 0 on the
        // last day and less than 0 after it, which switches the figure below to the season's end.
        var days = contract.Seasons * PasoDia.LastDay - Hub.Day;
        var end = HasClub && days <= 0
            ? (SeasonEnd.DaysToGo(days), T("txtSeasonNumber", Hub.Season))
            : (HasClub ? N(days) : "–", T("txtContractDaysLeft"));
        var talks = new Negotiation(Store, currentRider);
        // An offer is open if either timing is free. If both are barred, the reason shown is the
        // one for this season.
        var obstacle = talks.ObstacleTo(Timing.NextSeason) is null ? null : talks.ObstacleTo(Timing.ThisSeason);
        return new Column(8,
            Blocks.Heading(T("txtStaffContract")),
            RiderBlocks.Figures(end, (PresentSalary, T("txtStaffSalary"))).Named("Terms"),
            new Spacer(),
            TalksButton("txtMakeOffer", Window.TransferOffer, obstacle).Named("Offer"));
    }

    Card ClubCard()
    {
        // Without a club there is no kit, division or squad to show, so this leaves before they
        // are read.
        if (!HasClub)
            return new(0, Blocks.EmptyState(T("txtSinContrato"), T("txtFreeAgentText")));
        var squad = new Button(T("txtSquad"), () => Hub.Open(Window.OtherSquad, Squad.LoadOtherSquad(Hub, Club.TeamCode)), icon: "users");
        var division = new Row(8, Signs.Flag(Club.Country), new Label(Signs.DivisionName(Club.Category), Styles.Text));
        return new Card(8,
            Blocks.Heading(T("txtPresentClub")),
            new Row(16,
                new JerseyBadge(Kit.Of(Club), 120),
                new Column(4, new Label(Club.Name, Styles.Screen).Wrapped(2), division).Grow()).Grow(),
            squad.Named("TheirSquad")).Pad(16, 12, 16, 16);
    }

    void Ojear()
    {
        // Care.Ojear checks scout and tokens again and spends nothing when it refuses. Bar and
        // card are redrawn either way, and a report that went through lifts the cover.
        if (!Care.Ojear(RiderCode))
            Notices.Bad(T("txtTokensShort"));
        Hub.ActualizarBarraSuperior();
        Refresh();
    }

    void AnadirACartera()
    {
        App.Log.OnFailure("Error al meter en cartera", () => Store.AnadirACartera(Db, RiderCode));
        Refresh();
    }
}
