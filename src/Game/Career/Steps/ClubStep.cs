using Musette.Game.Avatars;
using Musette.Game.Common;
using Musette.Game.Look;

namespace Musette.Game.Career;

/// <summary>The clubs of one division at a time, and the brief of the chosen one.</summary>
sealed class ClubStep : CareerStep
{
    readonly NewCareer career;
    readonly ILookup<int, ClubOffer> offers;
    readonly Grid grid = new(4, 4);
    readonly Stack brief = new Stack().Wide(ClubBrief.CardWidth);

    public ClubStep(NewCareer career) : base(T("txtAskClub"))
    {
        this.career = career;
        offers = ClubOffers.Read(App.Store);
        var open = offers.SelectMany(division => division).Where(offer => !offer.IsLocked).OrderBy(offer => offer.Club.Category).ToList();
        var category = (open.Find(offer => offer.Club.TeamCode == career.Club) ?? open.FirstOrDefault())?.Club.Category
            ?? ClubOffers.SecondDivision;
        var tabs = new Tabs([T("txtFirstDivision"), T("txtSecondDivision")], category - 1, tab => PopulateTeamGrid(tab + 1))
            .Named("Divisions");
        var level = new Label(T("txtManagerLevel", App.Store.ManagerLevel()), Styles.Head, Colours.Ink3).Tip(T("txtManagerLevelHelp"));
        Fill(new TabbedCard(tabs, new Card(0, grid.Grow()).Pad(8), level).Grow(), brief);
        PopulateTeamGrid(category);
    }

    public override string? Missing => career.Club == 0 ? T("txtNoClubOpen") : null;

    static string CellName(int club) => $"Team{N(club)}";

    void PopulateTeamGrid(int category)
    {
        grid.Fill(offers[category].Select(Cell));
        var open = offers[category].Where(offer => !offer.IsLocked).ToList();
        LoadTeamBrief(open.Find(offer => offer.Club.TeamCode == career.Club) ?? open.FirstOrDefault());
    }

    Pressable Cell(ClubOffer offer)
    {
        var club = offer.Club;
        var standing = offer.IsLocked
            ? new Row(4,
                new Icon("lock", 16, Colours.Ink3),
                new Label(T("txtLevelNeeded", offer.LevelNeeded), Styles.Head, Colours.Ink3)).Grow()
            : new Row(8, Values.Banded(club.Level).Grow(), new Label(N(club.Level), Styles.Value)).Grow();
        var words = new Column(4,
            new Label(club.Name, Styles.Heading, offer.IsLocked ? Colours.Ink3 : Colours.Ink).Squeezed(),
            new Row(8, Signs.Flag(club.Country), standing));
        var badge = new JerseyBadge(Kit.Of(club), 48) { Opacity = offer.IsLocked ? 0.45f : 1 };
        return new Pressable(() => LoadTeamBrief(offer), badge, words.Grow())
        { Name = CellName(club.TeamCode), Enabled = !offer.IsLocked, Radius = 6 }.Pad(8, 0, 12, 0);
    }

    void LoadTeamBrief(ClubOffer? offer)
    {
        career.Club = offer?.Club.TeamCode ?? 0;
        foreach (var cell in grid.Shown.OfType<Pressable>())
            cell.IsSelected = cell.Name == CellName(career.Club);
        brief.Fill(offer is null ? new Card(0, Blocks.EmptyState(T("txtEarnYourName"), T("txtManagerLevelHelp"))) : new ClubBrief(offer));
        Refresh();
    }
}
