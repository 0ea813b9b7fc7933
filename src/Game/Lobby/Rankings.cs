/*
 * Builds the tables of players and clans from a Listing. Players and Clans each choose their
 * columns and the rules for their rows, then hand the table to Shown, which decides whether rows,
 * an empty result, a failure or a waiting sign appears. Rows keep the order of the listing;
 * nothing is sorted here. The player's own row is found by comparing codes, not names.
 */
using Musette.Game.Avatars;
using Musette.Game.Look;
using Musette.Game.Online;

namespace Musette.Game.Lobby;

/// <summary>What stands before the lines of a list of players.</summary>
enum Places { None, InOrder, AsSent }

/// <summary>The lists of players and of clans, in the order in which the server sent them.</summary>
static class Rankings
{
    /// <summary>
    /// HeightOf counts with this height: 3 lines need 40 + 3 * 37 = 151. It does not fit a Players
    /// list that is given another rowHeight, such as the 44 of OnlinePage.
    /// </summary>
    const float RowHeight = 37;

    /// <param name="me">The player's own line stands out, and leads nowhere.</param>
    public static Widget Players(
        Listing<UserData> players, int me, Places places, Action<UserData>? open = null, float rowHeight = RowHeight) =>
        Shown(players, new Table<Line<UserData>>([
            .. places == Places.None ? [] : new[] { Place<UserData>(line => places == Places.AsSent ? line.Item.Position : line.Place) },
            new(T("txtStepManager"), 0, line => new Row(8, new JerseyBadge(line.Item.Kit, 28), Strong(line.Item.UserName))),
            new(T("txtOnlineTeam"), 0, line => new Label(line.Item.TeamName, Styles.Text, Colours.Ink2)),
            Points<UserData>(user => user.Points),
        ])
        {
            // Two kinds of row never open, whatever the caller passes: the player's own and one
            // whose code is 0. Without an open action Opened is null.
            RowHeight = rowHeight,
            FillsRowsInView = true,
            RowName = line => RowOf(line.Item),
            RowGround = line => Ground(line.Item.UserCode == me),
            CanOpen = line => line.Item.UserCode != me && line.Item.UserCode != 0,
            Opened = open is null ? null : line => open(line.Item),
        });

    /// <param name="mine">The code of the player's own clan.</param>
    /// <param name="isRanked">Numbers the lines; otherwise they tell how full each clan is.</param>
    public static Widget Clans(Listing<ClanData> clans, int mine, bool isRanked, Action<ClanData> open) =>
        Shown(clans, new Table<Line<ClanData>>([
            .. isRanked ? new[] { Place<ClanData>(line => line.Place) } : [],
            new(T("txtClan"), 0, line => Strong(line.Item.ClanName)),
            .. isRanked ? [] : new TableColumn<Line<ClanData>>[]
            {
                new(T("txtMembers"), 96, line => new Label(Seats(line.Item.Members), Styles.Value)) { Align = Align.End },
            },
            Points<ClanData>(clan => clan.Points),
        ])
        {
            // Unlike a player's own line, the own clan can be opened; only codes below 1 lead
            // nowhere.
            FillsRowsInView = true,
            RowName = line => $"Clan{N(line.Item.ClanCode)}",
            RowGround = line => Ground(line.Item.ClanCode == mine),
            CanOpen = line => line.Item.ClanCode >= 1,
            Opened = line => open(line.Item),
        });

    public static string RowOf(UserData user) => $"User{N(user.UserCode)}";

    /// <summary>The room that so many lines need, with their head.</summary>
    public static float HeightOf(int lines) => 40 + lines * RowHeight;

    public static string Seats(int members) => $"{N(members)}/{N(ClanData.MostMembers)}";

    /// <summary>
    /// The order of the arms matters. Items already there are shown even if the listing has also
    /// failed, so the failure appears only where there is nothing at all to show. Neither items nor
    /// a failure means that the answer is still awaited.
    /// </summary>
    static Widget Shown<TItem>(Listing<TItem> listing, Table<Line<TItem>> table) => listing switch
    {
        { Items: { Count: > 0 } items } => table.Show(items.Select((item, index) => new Line<TItem>(index + 1, item))),
        { Items: not null } => Blocks.EmptyState(T("txtNoResults"), "").Named("NoResults"),
        { HasFailed: true } => OnlineBlocks.Missing(listing.Refusal, "txtListFailed"),
        _ => new Column(0, OnlineBlocks.Waiting()) { Justify = Align.Centre },
    };

    /// <summary>
    /// The caller picks the number: the line's own count, or for AsSent the position that came with
    /// the player.
    /// </summary>
    static TableColumn<Line<TItem>> Place<TItem>(Func<Line<TItem>, int> place) =>
        new("", 36, line => new Label(N(place(line)), Styles.Heading).Squeezed()) { Align = Align.End };

    static TableColumn<Line<TItem>> Points<TItem>(Func<TItem, int> points) =>
        new(T("txtTablePoints"), 80, line => new Label(N(points(line.Item)), Styles.Number).Squeezed()) { Align = Align.End };

    static Label Strong(string name) => new(name, Styles.Strong);

    static SKColor Ground(bool isOwn) => isOwn ? Colours.Select : Colours.None;

    /// <summary>
    /// Carries the place along with the item, since the columns' functions are given only the line.
    /// Place counts from 1.
    /// </summary>
    sealed record Line<TItem>(int Place, TItem Item);
}
