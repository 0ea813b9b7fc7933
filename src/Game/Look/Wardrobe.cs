using Musette.Game.Avatars;

namespace Musette.Game.Look;

/// <summary>Dresses the riders of a list that spans many clubs. Each club is read once.</summary>
public sealed class Wardrobe(SQLiteControl store)
{
    readonly Dictionary<int, TeamItem> clubs = [];
    readonly bool women = store.IsWomensWorld(store.Db);

    public int MyTeam { get; } = store.PlayerTeamCode(store.Db);

    public TeamItem Club(int teamCode) =>
        clubs.TryGetValue(teamCode, out var known) ? known : clubs[teamCode] = store.GetClubData(store.Db, teamCode);

    public Kit KitOf(int teamCode) => Kit.Of(Club(teamCode));

    public Portrait Round(string face, int teamCode, float size = 32) => Portrait.Round(new(face, women), KitOf(teamCode), size);

    public Portrait InHelmet(string face, int teamCode) => Portrait.Race(new(face, women), KitOf(teamCode));

    /// <summary>The ground of a row in a list: the player's own stand out.</summary>
    public SKColor GroundOf(int teamCode) => teamCode == MyTeam ? Colours.Select : Colours.None;

    public Label Name(string name, int teamCode) => new(name, teamCode == MyTeam ? Styles.Strong.Bold : Styles.Strong);

    public Row ClubName(int teamCode) =>
        new Row(8, new JerseyBadge(KitOf(teamCode), 24), new Label(Club(teamCode).Name, Styles.Body, Colours.Ink2).Grow()).Grow();
}
