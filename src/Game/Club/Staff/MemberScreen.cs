using Musette.Game.Hub;
using Musette.Game.Look;

namespace Musette.Game.Club;

/// <summary>A screen about one member of staff, who stands at its left.</summary>
public abstract class MemberScreen(ManagerControl hub, StaffItem person) : HubScreen(hub)
{
    /// <summary>As stored now.</summary>
    protected StaffItem Member { get; private set; } = person;

    protected StaffSkills Skills => StaffSkills.Of(Member);
    protected StaffContracts Contracts => new(Store);

    /// <summary>Stands at the foot of the person's card.</summary>
    protected virtual Widget? PersonAction => null;

    public sealed override void Refresh()
    {
        Member = Store.GetStaff(Db, Member.Kind).Find(member => member.Code == Member.Code) ?? Member;
        Fill(new Row(16, Person().Wide(320), Content().Grow()) { Items = Align.Stretch }.Grow());
    }

    protected abstract Widget Content();

    /// <summary>The season with which a term of so many seasons ends; the running one counts.</summary>
    protected string LastSeason(int seasons) => T("txtSeasonNumber", Hub.Season + Math.Max(1, seasons) - 1);

    Card Person()
    {
        var (icon, whereabouts) = StaffBlocks.Whereabouts(Member);
        var daysLeft = Member.Status == StaffStatus.Free ? null : new Label(T("txtDaysToGo", Member.StatusDays), Styles.Value);
        return new(12,
            Hub.Poster(Member, 244),
            StaffBlocks.NamePlate(Member),
            Blocks.Ruled(
                new Row(8, StaffBlocks.KindIcon(Member.Kind), new Label(StaffBlocks.KindName(Member.Kind), Styles.Strong)).High(40),
                StaffBlocks.SpecialityLine(Skills)?.High(40),
                Values.Fact(T("txtAge"), N(Member.Age)).High(40),
                new Row(8, new Icon(icon), new Label(whereabouts).Squeezed().Grow(), daysLeft).High(40)).Grow(),
            PersonAction);
    }
}
