/*
 * Builds table columns for lists of riders, each pairing a cell to look at with a key to sort by.
 * Every column ends in Sorted, which prefixes its name, and the plain meters go through Meter
 * first. Cells and keys are functions of the rider that run later, so a column keeps the day, the
 * wardrobe or the test for known abilities it was made with. SquadList chooses and orders these
 * columns, and Squad puts Who before them.
 */
using Musette.Game.Avatars;
using Musette.Game.Look;
using Musette.Game.Rules;
using Musette.Game.Season;
using RiderColumn = Musette.Engine.TableColumn<Musette.Game.Store.SQLiteControl.RiderItem>;

namespace Musette.Game.Club;

/// <summary>
/// The columns that tables of riders are put together from. Each is sortable, and its head is named "Sort" and what it shows.
/// </summary>
public static class RiderColumns
{
    /// <summary>
    /// MeterWidth also serves Potential, so that it is as wide as the meters. AbilityWidth is given
    /// to both the column and its cell; change them together.
    /// </summary>
    const float MeterWidth = 64, AbilityWidth = 34;

    // By ContractRole.
    static readonly string[] RoleKeys =
        ["txtRoleDomestique", "txtRoleGrandTourLeader", "txtRoleShortTourLeader", "txtSprinter", "txtRoleFree", "txtRoleLieutenant"];

    /// <summary>
    /// Formatted without regard to the player's culture, so a row has the same name everywhere:
    /// code 57 gives "Rider57".
    /// </summary>
    public static string RowName(RiderItem rider) => FormattableString.Invariant($"Rider{rider.RiderCode}");

    /// <summary>Portrait, flag and name; it takes the width that the others leave.</summary>
    /// <param name="marks">What stands at its right end.</param>
    public static RiderColumn Who(Func<RiderItem, Widget> portrait, Func<RiderItem, Widget?> marks) => Sorted("Surname", T("txtRider"), 0,
        rider => new Row(8, portrait(rider), Signs.Flag(rider.Country), Blocks.PersonName(rider.Surname, rider.Name), marks(rider)).Grow(),
        rider => rider.Surname);

    public static RiderColumn Age() => Sorted("Age", T("txtAge"), 40, rider => new Label(N(rider.Age), Styles.Value), rider => rider.Age);

    /// <summary>
    /// Sorts by the displayed name rather than the code, so riders of one speciality stand together
    /// in alphabetical order.
    /// </summary>
    public static RiderColumn Speciality() => Sorted("Speciality", T("txtSpeciality"), 136,
        rider => new Row(8, Signs.Speciality(rider.Spec), new Label(Signs.SpecialityName(rider.Spec), Styles.Small).Wrapped(2).Grow())
            .Grow(),
        rider => Signs.SpecialityName(rider.Spec));

    /// <summary>
    /// The cell cuts the fraction off but the key keeps it: 71.2 and 71.8 both read 71, yet sort
    /// apart.
    /// </summary>
    public static RiderColumn Average(TextStyle? style = null) => Sorted("Average", T("txtAverage"), 56,
        rider => new Label(N((int)rider.Average), style ?? Styles.Number), rider => rider.Average);

    public static RiderColumn Potential() => Sorted(
        "Potential", T("txtPotential"), MeterWidth,
        rider => Values.PotentialCell(rider.Average, rider.AveragePot), rider => rider.AveragePot);

    public static RiderColumn Condition() => Meter("Condition", T("txtCondition"), rider => rider.Status.Condition);

    public static RiderColumn Morale() => Meter("Morale", T("txtMorale"), rider => rider.Status.Morale);

    /// <summary>
    /// The day is fixed when the column is made, so a list has to make its columns anew once the
    /// day has changed.
    /// </summary>
    public static RiderColumn Form(int day) => Meter("Form", T("txtForm"), rider => rider.Status.FormOn(day));

    /// <summary>
    /// Here a high value is a bad sign, which muchIsBad passes on to the cell; the sort key stays
    /// the plain value.
    /// </summary>
    public static RiderColumn Tiredness(int day) =>
        Meter("Tiredness", T("txtTiredness"), rider => Readiness.Tiredness(rider, day), muchIsBad: true);

    /// <summary>
    /// Meter gives every column the same width, so this one is widened on a copy afterwards.
    /// </summary>
    public static RiderColumn Satisfaction() =>
        Meter("Satisfaction", T("txtSatisfaction"), rider => rider.Status.Satisfaction) with { Width = 84 };

    /// <summary>
    /// One narrow column of the ten. Riders whose abilities are not known sort below all others, so that the order tells nothing.
    /// </summary>
    public static RiderColumn Ability(int ability, Func<RiderItem, bool> isKnown) => Sorted(
        Store.Ability.Column(ability), T("txtAbilityHeads").Split(' ')[ability - 1], AbilityWidth,
        rider => isKnown(rider)
            ? Values.Cell(rider.Stats[ability], rider.Stats.Potential(ability)).Wide(AbilityWidth)
            : new Label("?", Styles.Value, Colours.Ink3),
        rider => isKnown(rider) ? rider.Stats[ability] : -1f) with
    { Tooltip = T(Store.Ability.TextKey(ability)) };

    public static RiderColumn Role() =>
        Sorted("Role", T("txtContractRole"), 176,
            rider => new Label(RoleName(rider.Contract.Role)).Squeezed(), rider => RoleName(rider.Contract.Role));

    /// <summary>
    /// A rider with neither club nor contract shows a dash and sorts as 0. One without a club who
    /// has already signed has seasons left, so his salary is shown.
    /// </summary>
    public static RiderColumn Salary() => Sorted("Salary", T("txtSalary"), 76,
        rider => IsUnbound(rider, rider.Contract.Seasons)
            ? new Label("–", Styles.Value, Colours.Ink3)
            : new Label(Salaries.FormatDinero(rider.Contract.Salary), Styles.Value),
        rider => IsUnbound(rider, rider.Contract.Seasons) ? 0 : rider.Contract.Salary) with
    { Align = Align.End, Tooltip = T("txtSalaryTip") };

    /// <param name="left">Counts the season that the list is about.</param>
    public static RiderColumn Seasons(Func<RiderItem, int> left) => Sorted("Seasons", T("txtSeasons"), 68,
        rider => left(rider) > 1 ? new Label(N(left(rider)), Styles.Value)
            : IsUnbound(rider, left(rider)) ? new Label("–", Styles.Value, Colours.Ink3)
            : new Label(T("txtLastSeasonShort"), Styles.Value, Colours.Red).Squeezed(),
        rider => left(rider));

    /// <summary>
    /// Sorts by the abbreviation beside the badge, not by the full name in the tooltip.
    /// </summary>
    public static RiderColumn PresentClub(Wardrobe wardrobe) => Sorted("Club", T("txtPresentClub"), 84,
        rider => TeamCodes.IsFree(rider.TeamCode)
            ? new Label("–", Styles.Value, Colours.Ink3)
            : new Row(8, new JerseyBadge(wardrobe.KitOf(rider.TeamCode), 24), new Label(wardrobe.Club(rider.TeamCode).Abb, Styles.Value))
                .Tip(wardrobe.Club(rider.TeamCode).Name),
        rider => wardrobe.Club(rider.TeamCode).Abb);

    /// <summary>
    /// The order matters: SpecialityFilter puts one entry before these and uses places as codes, so
    /// a speciality's code must equal its place here plus one.
    /// </summary>
    public static IEnumerable<DropDownOption> SpecialityOptions =>
        Store.Speciality.All.Select(spec => new DropDownOption(Signs.SpecialityName(spec), () => Signs.Speciality(spec)));

    /// <summary>The choice above a list: 0 for all specialities, else one's code.</summary>
    public static DropDown SpecialityFilter(int chosen, Action<int> changed) =>
        new DropDown(SpecialityOptions.Prepend(T("txtAllSpecialities")), chosen, changed).Named("Specialities").Sized(188, 30);

    /// <summary>
    /// The keys of one column must share a type, because boxed numbers of different types do not
    /// compare. That is why Ability gives -1f, not -1, for unknown riders.
    /// </summary>
    public static RiderColumn Sorted(
        string name, string head, float width, Func<RiderItem, Widget?> cell, Func<RiderItem, IComparable> key) =>
        new(head, width, cell, key) { Name = "Sort" + name };

    /// <summary>
    /// Roles count from 1 and the array from 0, so role 1 reads the first key. Role 0 or one past
    /// the end finds no key and gives a dash instead of an exception.
    /// </summary>
    public static string RoleName(ContractRole role) => RoleKeys.ElementAtOrDefault((int)role - 1) is { } key ? T(key) : "–";

    /// <summary>Whether he has neither a club nor signed for one.</summary>
    static bool IsUnbound(RiderItem rider, int seasonsLeft) => TeamCodes.IsFree(rider.TeamCode) && seasonsLeft == 0;

    static RiderColumn Meter(string name, string head, Func<RiderItem, float> value, bool muchIsBad = false) =>
        Sorted(name, head, MeterWidth, rider => Values.Cell(value(rider), muchIsBad: muchIsBad), rider => value(rider));
}
