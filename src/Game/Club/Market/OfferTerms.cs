/*
 * Lets the player set role, length, start, salary and bonus of an offer, and writes each choice
 * straight into the shared Negotiation, which holds the terms; this card keeps only its widgets. A
 * choice runs through Set, which changes the talks, marks the chosen tiles again and then calls
 * the owner's callback. Start tiles and money rows are rebuilt from the talks when a choice alters
 * what they show, while role tiles are built once. In a renewal no start is offered, so the start
 * tiles stay empty.
 */
using Musette.Game.Look;
using Musette.Game.Rules;

namespace Musette.Game.Club;

/// <summary>The controls with which the player puts an offer together.</summary>
sealed class OfferTerms : Card
{
    const int SliderStops = 200, RoundSum = 100;

    readonly Negotiation talks;
    readonly Action changed;
    readonly Dictionary<ContractRole, Pressable> roles;
    readonly Dictionary<Timing, Pressable> starts = [];
    readonly Column money = new(20);

    public OfferTerms(Negotiation talks, Action changed) : base(16)
    {
        this.talks = talks;
        this.changed = changed;
        // Builds the role tiles at once, and RoleTile reads the talks field, so the field has to
        // be assigned before this line.
        roles = Negotiation.Roles.ToDictionary(role => role, RoleTile);
        if (!talks.IsRenewal)
            ShowStarts();
        var length = StaffBlocks.TermChoice(Negotiation.LongestContract, talks.Seasons, seasons => Set(() => talks.Seasons = seasons));
        Fill(
            talks.IsRenewal ? null : Section("txtContractStart", StartChoice),
            Section("txtContractRole", new Grid(2, 8, roles.Values)),
            Section("txtContractLength", length.Evenly().High(40)),
            new Hairline(),
            money.With(column => column.Justify = Align.Centre).Grow());
        ShowMoney();
        MarkChoices();
    }

    public Grid StartChoice { get; } = new(2, 8) { Radius = 6 };

    static Column Section(string key, Widget content) => new(8, new Label(T(key), Styles.Heading), content);

    Pressable Tile(Action chosen, string title, string detail, bool isBad) => new Pressable(chosen,
        new Column(2,
            new Label(title, Styles.Strong).Squeezed(),
                new Label(detail, Styles.Small, isBad ? Colours.Red : Colours.Ink2).Squeezed()).Grow())
        .High(talks.IsRenewal ? 64 : 52).Pad(12, 0).On(Colours.White, 6);

    Pressable RoleTile(ContractRole role)
    {
        // Holders at or above the number of places turn the count red, but the tile can still be
        // pressed: 3 holders for 3 places is red, 2 for 3 is not.
        var (holders, places) = (talks.Holders(role), Negotiation.Places(role));
        var taken = T(talks.IsRenewal ? "txtNewContractsOf" : "txtRidersOf", holders, places);
        return Tile(() => ChangeRole(role), RiderColumns.RoleName(role), taken, isBad: holders >= places).Named("Role" + role);
    }

    void ShowStarts()
    {
        // Replaces the tiles under the same keys. New tiles carry no selection, so MarkChoices has
        // to run afterwards, as it does in the constructor and in Set.
        foreach (var start in Enum.GetValues<Timing>())
            starts[start] = StartTile(start);
        StartChoice.Fill(starts.Values);
    }

    Pressable StartTile(Timing start)
    {
        var (obstacle, clause) = (talks.ObstacleTo(start), talks.clausula(start));
        var detail = obstacle is not null ? T(obstacle)
            : clause > 0 ? $"{T("txtClause")} {Salaries.ParseDinero(clause)}"
            : T("txtNoClause");
        // The reserve list is mentioned only for a start this season that nothing prevents while
        // the squad is full; otherwise the obstacle or the clause stands alone.
        if (obstacle is null && start == Timing.ThisSeason && talks.SquadIsFull)
            detail += $" · {T("txtReserveList")}";
        var title = T(start == Timing.ThisSeason ? "txtThisSeason" : "txtNextSeason");
        return Tile(() => ChangeCuandoFichar(start), title, detail, isBad: obstacle is not null || talks.IsTooDear(start))
            .On(obstacle is null ? Colours.White : Colours.Well, 6).Named("Start" + start).EnabledIf(obstacle is null);
    }

    void ChangeCuandoFichar(Timing start) => Set(() =>
    {
        talks.ChangeCuandoFichar(start);
        ShowStarts();
    });

    void ChangeRole(ContractRole role)
    {
        Set(() => talks.ChangeRole(role));
        // The sliders take range and value when they are built, so a new role needs new ones to
        // show what the talks now hold.
        ShowMoney();
    }

    void Set(Action change)
    {
        change();
        MarkChoices();
        changed();
    }

    void MarkChoices()
    {
        foreach (var (tile, isChosen) in roles.Select(role => (role.Value, role.Key == talks.Role))
            .Concat(starts.Select(start => (start.Value, start.Key == talks.Start))))
            tile.Edged(isChosen ? Colours.Ink : Colours.LineStrong, isChosen ? 2 : 1.5f).IsSelected = isChosen;
    }

    void ShowMoney()
    {
        var note = talks.SalaryTarget is { } target ? T("txtSalaryTarget", Salaries.FormatDinero(target))
            : talks.AsksMore ? T("txtAsksMore")
            : "";
        money.Fill(
            Amount("Salary", "txtStaffSalary", talks.SalaryRange, talks.Salary, salary => talks.Salary = salary, note, talks.SalaryTarget),
            Amount("Bonus", "txtContractBonus", talks.BonusRange, talks.Bonus, bonus => talks.Bonus = bonus));
    }

    Column Amount(string name, string key, (int Min, int Max) range, int value, Action<int> set, string note = "", int? mark = null)
    {
        // Whole-number division gives about 200 stops in round hundreds. A range of 50,000 gives
        // 250, then 2, so the step is 200; below 20,000 the quotient is 0 and Math.Max keeps the
        // step at 100.
        var step = RoundSum * Math.Max(1, (range.Max - range.Min) / SliderStops / RoundSum);
        var amount = Values.Slider(
            name, T(key), range.Min, range.Max, value, sum => Salaries.FormatDinero(sum), sum => Set(() => set(sum)), step);
        amount.Find<Slider>()!.Mark = mark;
        amount.Add(new Row(8,
            new Label(Salaries.FormatDinero(range.Min), Styles.Head, Colours.Ink3),
            new Label(note, Styles.Small, Colours.Blue).Centred().Grow(),
            new Label(Salaries.FormatDinero(range.Max), Styles.Head, Colours.Ink3)).Named(name + "Range").Pad(0, 4, 0, 0));
        return amount;
    }
}
