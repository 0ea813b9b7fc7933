/*
 * Shows the talks with one rider and carries his answer back to the player. Content builds the
 * terms, the sum and the offer button around a single Negotiation, which holds the terms and makes
 * the decisions. OfferTerms is given ShowSum as its callback, to redraw the sum and set the lock
 * on the button. MakeOffer turns each kind of OfferAnswer into a notice or popup, and an accepted
 * offer leaves the screen through Conclude.
 */
using Musette.Game.Avatars;
using Musette.Game.Hub;
using Musette.Game.Look;
using Musette.Game.Rules;

namespace Musette.Game.Club;

/// <summary>A renewal or a transfer offer: the terms, what they come to, and the rider's answer.</summary>
public sealed class ContractTalks(ManagerControl hub, int riderCode) : RiderScreen(hub, riderCode)
{
    readonly Stack sum = new() { Name = "Sum" };
    /// <summary>
    /// This and the button are set in Content. ShowSum uses the button, so it must not run before
    /// both exist.
    /// </summary>
    OfferTerms terms = null!;
    Button offer = null!;

    /// <summary>
    /// Made at first use and then kept, so that the chosen start, role and salary outlive a
    /// Refresh.
    /// </summary>
    Negotiation Talks => field ??= new(Store, currentRider);

    /// <summary>
    /// Negotiation.Sign reads the first three entries, so an offer that is accepted needs at least
    /// that many.
    /// </summary>
    int[] Objectives => Hub.Demands.Of(currentRider, Talks.IsRenewal);

    protected override Widget Content()
    {
        // Patience is read from the store and must be 10 or more. Below that the button is
        // disabled, whatever the terms.
        var listens = Talks.StillListens;
        terms = new(Talks, ShowSum);
        offer = new Button(T(listens ? "txtMakeOffer" : "txtTalksOver"), MakeOffer, ButtonKind.Primary)
            .Large().Named("MakeOffer").EnabledIf(listens);
        ShowSum();
        // Sorted by date for display only; MakeOffer passes the objectives on in their own order.
        var races = RacesOf(Objectives).OrderBy(race => race.StartDate).Select(race =>
            new Row(8, Signs.Category(race.Category), Signs.Flag(race.Country), new Label(race.Name).Squeezed().Grow()).High(32));
        return new Row(16, terms.Grow(), new Card(8,
            Blocks.Heading(T("txtYourOffer")),
            sum,
            new Spacer(),
            new Label(T("txtObjectives"), Styles.Heading),
            Blocks.Ruled(races).Named("Objectives"),
            new Label(T("txtContractIdle"), Styles.Small, Colours.Ink3).Wrapped().Pad(0, 0, 0, 8),
            offer).Wide(300));
    }

    protected override IEnumerable<Widget?> PersonFoot() =>
    [
        SeasonResults(),
        new Hairline(),
        Values.Fact(T("txtPresentSalary"), PresentSalary),
        new Hairline(),
        PatienceMeter(),
        new Label(T("txtPatienceNote", Negotiation.LeastPatience), Styles.Small, Colours.Ink2).Wrapped(),
        new Label(T("txtOfferAdvice"), Styles.Small, Colours.Ink2).Wrapped(),
    ];

    /// <summary>
    /// Reads currentRider, whereas Negotiation reads patience from the store. MakeOffer calls
    /// Refresh before it builds a second meter for the answer.
    /// </summary>
    Row PatienceMeter() => RiderBlocks.Meter(T("txtPatience"), currentRider.Status.Satisfaction).Named("Patience");

    void ShowSum()
    {
        // The clause stays null until a start is chosen. A null compares as false below, so it is
        // not marked red.
        var (clause, cash) = (Talks.Start is { } start ? Talks.clausula(start) : default(int?), Store.Cash(Db));
        var (first, last) = (Talks.FirstSeason, Talks.LastSeason);
        // The last season falls before the first if he retires too soon. In season 5, with one
        // year left to the retirement age and a start next season, first is 6 and last is min(7,
        // 6) - 1 = 5.
        var ending = last < first ? T("txtBarRetires")
            : last == Hub.Season && SeasonEnd.IsNear(Hub.Day) ? SeasonEnd.DaysLeft(Hub.Day)
            : null;
        Row?[] facts =
        [
            Values.Fact(T("txtPerDay"), Salaries.FormatDinero(DailyRiderWage(Talks.Salary))),
            Values.Fact(T("txtContractRole"), RiderColumns.RoleName(Talks.Role)),
            Values.Fact(T("txtContractStart"), first is null ? "–" : T("txtSeasonNumber", first)),
            Values.Fact(T("txtStaffEndsWith"), last is null ? "–" : T("txtSeasonNumber", last), ending is null ? null : Colours.Red),
            Talks.IsRenewal ? null
                : Values.Fact(T("txtClause"), clause is { } due ? Salaries.FormatDinero(due) : "–", clause > cash ? Colours.Red : null),
        ];
        // The note on joining appears if he comes later than the start chosen: in season 5,
        // choosing this season with a full squad gives 6 > 5. Choosing next season gives 6 > 6,
        // and no note.
        sum.Fill(new Column(4,
            new Label(Salaries.FormatDinero(Talks.Salary), Styles.Display.Sized(50)).Squeezed().Pad(0, 8, 0, 0),
            new Label(T("txtStaffSalary"), Styles.Small, Colours.Ink2).Pad(0, 0, 0, 8),
            Blocks.Ruled(facts.Select(fact => fact?.High(36))),
            ending is not null ? Blocks.Gate(ending)
                : first > Hub.Season + (int?)Talks.Start ? Blocks.Paragraph(T("txtCountsFromJoining"))
                : null,
            Talks.Start is null ? Blocks.Gate(T("txtChooseStart")).Named("Gate") : null));
        offer.IsLocked = Talks.Start is null;
    }

    void MakeOffer()
    {
        // Negotiation checks everything again inside store.Together, so the answer rests on the
        // store as it is now and not on what the screen last showed.
        switch (Talks.MakeOffer(Objectives))
        {
            case OfferAnswer.Barred(var reason):
                Notices.Plain(T(reason));
                terms.StartChoice.Pulse();
                break;
            case OfferAnswer.TooExpensive(var clause):
                Hub.OpenDineroInsuficiente(clause);
                break;
            case OfferAnswer.RoleFull:
                Answer("txtOfferRefused", "txtRoleIsFull", Kit.Of(Club)).Open();
                break;
            case OfferAnswer.Refused:
                // The refusal has already cost patience: 10 points plus 50 times the shortfall. A
                // satisfaction of 0.8 costs 20, so patience of 25 drops to 5 and the talks are
                // over.
                Refresh();
                var over = Talks.StillListens ? null : Blocks.Gate(T("txtTalksOver"));
                Answer("txtOfferRefused", "txtOfferTooLow", Kit.Of(Club), PatienceMeter(), over).Open();
                break;
            case OfferAnswer.Accepted(var waits):
                // Waits is true only for a start this season that still put him on the reserve
                // list; a start next season reaches the last text.
                Conclude(waits ? "txtJoinsLater" : Talks.Start == Timing.ThisSeason ? "txtJoinsNow" : "txtJoinsNextSeason");
                break;
        }
    }

    // A renewal ends on the rider's card, a transfer on the list that he was found in.
    void Conclude(string sentenceKey)
    {
        // Start cannot be null here, as an offer without one is barred. The sum is worked out by
        // the same method that Sign used for the payment.
        var paid = Talks.clausula(Talks.Start!.Value);
        var clause = paid > 0 ? Values.Fact(T("txtClause"), Salaries.FormatDinero(paid), Colours.Red) : null;
        // Built while the rider's screen is still in place, but opened only after the steps back.
        var news = Answer("txtOfferAccepted", sentenceKey, Hub.Kit, clause);
        Hub.Back();
        if (!Talks.IsRenewal)
            Hub.Back();
        news.Open();
    }

    Popup Answer(string titleKey, string sentenceKey, Kit kit, params Widget?[] more) => new Popup(T(titleKey), [
        new Row(16,
            Portrait.Round(new(currentRider.Face, Hub.IsWomens), kit, 72),
            new Column(4, new Label(currentRider.FullName, Styles.ListHeading).Squeezed(), Blocks.Paragraph(T(sentenceKey))).Grow()),
        .. more,
    ]).Deciding(T("txtClose")).Named("Answer");
}
