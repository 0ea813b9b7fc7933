using Musette.Game.Avatars;
using Musette.Game.Look;
using Musette.Game.Online;

namespace Musette.Game.Lobby;

/// <summary>What the hub's page and the lobby both show of a player.</summary>
static class OnlineBlocks
{
    /// <summary>The answer's value. Where it has none, the player is told.</summary>
    public static TValue? OrNotice<TValue>(this Answer<TValue> answer) where TValue : class
    {
        if (answer.Value is null)
            Notices.Bad(T(answer.Refusal?.TextKey ?? "txtServerFailed"));
        return answer.Value;
    }

    /// <summary>Stands where something would be that the server was asked for in vain.</summary>
    public static Widget Missing(Refusal? refusal, string sentenceKey, Button? button = null) =>
        Blocks.EmptyState(T(refusal?.TextKey ?? "txtNoAnswer"), T(sentenceKey), button);

    /// <summary>A button that locks itself when it is pressed; whoever gets the answer may unlock it.</summary>
    public static Button Sending(string text, ButtonKind kind, Action<Button> send) =>
        new Button(text, () => { }, kind).With(button => button.Pressed = () => send(button.EnabledIf(false)));

    public static Row Waiting(SKColor? colour = null) => new Row(8,
        new Icon("clock", 18, colour ?? Colours.Ink3), new Label(T("txtWaitingForServer"), Styles.Body, colour ?? Colours.Ink3))
    { Justify = Align.Centre, Name = "Waiting" }.High(44);

    /// <summary>The team's photo, with its place in the sky where it is known.</summary>
    /// <param name="players">How many are classified; 0 where that is not known.</param>
    public static Stack Poster(UserData user, int players = 0) => new(
        new TeamPhoto(user),
        user.Position <= 0 ? null : new Column(0,
            new Row(4,
                new Label(N(user.Position), Styles.Display).Named("Position"),
                players > 0 ? new Label($"/{N(players)}", Styles.Number).Named("TotalPlayers") : null)
            { Items = Align.Baseline },
            new Label(T("txtOnlinePosition"), Styles.Strong.Sized(13))).Pinned(Align.Start, Align.Start, 12, 16));

    public static Column Names(UserData user) => new(6,
        new Label(user.UserName, Styles.Title).Squeezed().Named("UserName"),
        new Row(8, new JerseyBadge(user.Kit, 24), new Label($"{user.TeamName} ({user.Abb})", Styles.Strong).Named("Team").Grow()),
        new Row(8, new Icon("users-group", 24).Pad(2), (user.HasClan
            ? new Label(user.ClanName, Styles.Strong)
            : new Label(T("txtNoClan"), Styles.Strong, Colours.Red)).Named("ClanName").Grow()));

    public static Row Figures(UserData user, bool withRaces = true) => new(12,
        Figure("Points", user.Points, "txtTablePoints"),
        Figure("WeeklyPoints", user.WeeklyPoints, "txtThisWeek"),
        withRaces ? Figure("Races", user.Races, "txtRaces") : null,
        withRaces ? Figure("Wins", user.RacesWon, "txtWins") : null);

    public static Column Figure(string name, int value, string captionKey) => new Column(2,
        new Label(N(value), Styles.Title).Squeezed().Named(name), new Label(T(captionKey), Styles.Body, Colours.Ink2).Squeezed()).Grow();
}
