/*
 * Leads the player from a bike to a component and on to the mechanic who will work on it.
 * WorkshopScreen draws the bike on one side and leaves the other to Bench, which each subclass
 * fills: ResearchScreen with the state of the components, MechanicSelection with the mechanics who
 * are free. Picking a component opens MechanicSelection, and starting a job there stores it
 * through MaterialDeal.Research and goes back. Refresh reads the maker anew, so bike and bench
 * show the same stored levels and job.
 */
using Musette.Game.Avatars;
using Musette.Game.Hub;
using Musette.Game.Look;

namespace Musette.Game.Club;

/// <summary>A bike on the stand, and beside it what can be done with it.</summary>
public abstract class WorkshopScreen(ManagerControl hub, int bikeCode) : HubScreen(hub)
{
    public override void Refresh()
    {
        var maker = new MaterialDeal(Store).Maker();
        var bike = ClubBike.Of(maker, bikeCode);
        var brand = MaterialDeal.BrandOf(maker);
        var stand = new Card(8,
            new Row(16, new Label(bike.Name, Styles.Title).Squeezed().Grow(), new BrandLogo(brand, 36)),
            new BikePicture(bikeCode, brand, bike.Quality).Grow(),
            BikeBlocks.AbilityRows(bike, 320));
        Fill(new Row(16, stand.Grow(), Bench(bike).Wide(520)).Grow());
    }

    protected abstract Card Bench(ClubBike bike);

    /// <summary>A component's name, its steps and what the next one brings.</summary>
    protected static Column Component(ClubBike bike, int component)
    {
        var level = bike.Level(component);
        var ability = ResearchGain(bike.Code, component);
        // Finished steps are dark and ticked, and the one being worked on is yellow. At level 2
        // with this component under research, steps 1 and 2 are ticked, 3 is yellow, and 4 and 5
        // stay plain.
        var steps = Enumerable.Range(1, ClubBike.HighestLevel).Select(step => new Stone(
            N(step), step <= level ? Colours.Ink : step == level + 1 && bike.Researched == component ? Colours.Yellow : Colours.LineStrong)
        { IsTicked = step <= level });
        var name = T(Ability.TextKey(ability));
        // The value includes the levels of whichever components raise this ability, and one more
        // level adds exactly 1, which is why the line below can promise value + 1.
        var value = bike.Value(ability);
        return new(4,
            new Row(6, [new Label(ClubBike.ComponentName(component), Styles.Screen).Grow(), .. steps]),
            level < ClubBike.HighestLevel ? Costs.Change(name, N(value), N(value + 1)) : Values.Fact(name, N(value)));
    }
}

/// <summary>The research on one bike: frame, gears and wheels, one at a time.</summary>
public sealed class ResearchScreen(ManagerControl hub, int bikeCode) : WorkshopScreen(hub, bikeCode)
{
    protected override Card Bench(ClubBike bike) => new(8,
        Blocks.Paragraph(T("txtResearchNote")),
        new Hairline(),
        Blocks.Ruled(ClubBike.Components.Select(component => new Column(8, Component(bike, component), State(bike, component).High(40))
        { Justify = Align.Centre }.Grow().Named($"Component{component}"))).Grow());

    Widget State(ClubBike bike, int component)
    {
        // The order of the tests matters. A running job also makes CanResearch false, so it must
        // be recognised first, and a fully developed component must be told apart from one that
        // only waits for the bike's other job.
        if (bike.Researched == component)
            return BikeBlocks.Job(bike, T("txtUnderWay"));
        if (bike.Level(component) >= ClubBike.HighestLevel)
            return new Row(8, new Icon("circle-check", 18, Colours.Green), new Label(T("txtFullyDeveloped"), Styles.Strong, Colours.Green));
        if (!bike.CanResearch(component))
            return new Row(8, new Icon("lock", 18, Colours.Ink3), new Label(T("txtOneJobPerBike"), Styles.Body, Colours.Ink3));
        return new Button(T("txtPickMechanic"), () => Hub.Open(Window.ResearchMechanic, new MechanicSelection(Hub, bike.Code, component)))
            .Onward().Named("Research").AlignX(Align.End);
    }
}

/// <summary>Which of the free mechanics takes a job.</summary>
public sealed class MechanicSelection(ManagerControl hub, int bikeCode, int component) : WorkshopScreen(hub, bikeCode)
{
    protected override Card Bench(ClubBike bike) => new(8, Component(bike, component), new Hairline(), RellenarMecanicos(bike).Grow());

    Widget RellenarMecanicos(ClubBike bike)
    {
        var free = Store.GetMechanics(free: true, Db);
        if (free.Count == 0)
            return Blocks.EmptyState(
                T("txtNoFreeMechanic"), T("txtNoFreeMechanicText"), new Button(T("txtStaff"), () => Hub.Open(Window.Staff)));
        // Nobody needs fewer days than the mechanic with the highest average. On a tie MaxBy keeps
        // the first in the list.
        var quickest = free.MaxBy(mechanic => mechanic.Media);
        return new Column(8,
            new ScrollView(Blocks.Ruled(free.Select(mechanic => MechanicRow(bike, mechanic, mechanic == quickest)))).Grow(),
            Blocks.Paragraph(T("txtMechanicIsBusyNote")));
    }

    Column MechanicRow(ClubBike bike, MechanicItem mechanic, bool isQuickest)
    {
        // A mechanic of average 80 has a bonus of 60 and needs 10 - 6 = 4 days, so the last start
        // is four days before the season's last day. Starting on that very day is still allowed.
        var lastStart = MaterialDeal.LastStart(mechanic.Media);
        var isTooLate = Hub.Day > lastStart;
        return new Column(8,
            new Row(8, Signs.Flag(mechanic.Country), Blocks.PersonName(mechanic.Surname, mechanic.Name)),
            new Row(20,
                Values.Figure(N((int)mechanic.Media), T("txtAverage")),
                Values.Banded(mechanic.Media, height: 7).Wide(72),
                Values.Figure(Signed(MaterialDeal.ResearchBonus(mechanic.Media)), T("txtBonus")),
                Values.Figure(N(MaterialDeal.ResearchDays(mechanic.Media)), T("txtDaysOfWork")).Grow(),
                new Button(T("txtStartResearch"), () => InvestigarComponente(bike, mechanic)).Leading(isQuickest)
                    .Named("Start").EnabledIf(!isTooLate)),
            isTooLate ? Blocks.Gate(T("txtResearchTooLate", lastStart)) : null).Pad(0, 20).Named($"Mechanic{mechanic.Code}");
    }

    /// <summary>
    /// Research stores the job and blocks the mechanic for the same number of days, within one
    /// store.Together call, before the screen is left.
    /// </summary>
    void InvestigarComponente(ClubBike bike, MechanicItem mechanic)
    {
        new MaterialDeal(Store).Research(bike.Code, component, mechanic);
        Hub.Back();
    }
}
