/*
 * Loads and draws the clan that the player is in, and lets him leave it or, as its admin, kick
 * others. GetClanData fetches the members first and then, if that worked, the basic data with
 * description and admin; each reply redraws the clan's half of the page. Both requests share one
 * timer field, so that ForgetClan can stop whichever is running when the player's clan changes.
 * Leaving and kicking both pass through Confirm and on to Change.
 */
using Musette.Game.Avatars;
using Musette.Game.Look;
using Musette.Game.Online;

namespace Musette.Game.Lobby;

// The clan that the player is in. The server decides every change; the lobby learns of it from the user record.
public sealed partial class LobbyControl
{
    const int MostJerseys = 6;

    /// <summary>
    /// Items is null until the members have come, and again after ForgetClan; UpdateBasicData takes
    /// that null as the sign to ask for them.
    /// </summary>
    Listing<UserData> myClanData = new();
    ClanData? myClanBasicData;
    Timer? loadingClan;

    /// <summary>
    /// FillPlayerData calls this when the new record names a different clan. Without the
    /// cancelling, a late reply could put the old clan's members back.
    /// </summary>
    void ForgetClan()
    {
        loadingClan?.Cancel();
        myClanData = new();
        myClanBasicData = null;
    }

    void GetClanData(int clanCode)
    {
        loadingClan?.Cancel();
        loadingClan = accounts.GetClanStats(clanCode, isOwn: true).Send(this, answer =>
        {
            myClanData = myClanData.After(answer.OrNotice(), answer.Refusal);
            ShowOwnClan();
            if (!myClanData.HasFailed)
                GetClanBasic(clanCode);
            // Reported on failure too, or whoever waits in afterLoading would never be called. The
            // basic data isn't waited for.
            Loaded(!myClanData.HasFailed);
        });
    }

    void GetClanBasic(int clanCode) => loadingClan = accounts.GetClanBasic(clanCode).Send(this, answer =>
    {
        myClanBasicData = answer.OrNotice() ?? myClanBasicData;
        ShowOwnClan();
    });

    Column OwnClan()
    {
        // An edit of the profile doesn't ask for the members again.
        var members = myClanData with { Items = myClanData.Items?.Select(user => user.UserCode == Me.UserCode ? Me : user).ToList() };
        // Stays null until both replies are in, and the row below then has a spacer in place of
        // the admin.
        var admin = members.Items?.FirstOrDefault(user => user.UserCode == myClanBasicData?.Admin);
        // Records compare by all their values. This holds for the player because his row was
        // replaced by Me above; the row as sent could differ after an edit.
        var hint = admin == Me && members.Items?.Count > 1 ? new Label(T("txtKickHint"), Styles.Small, Colours.Ink3) : null;
        return new(0,
            new Column(4,
                new Label(Me.ClanName, Styles.Title).Squeezed().Named("MyClanName"),
                new Row(24, Blocks.Paragraph(myClanBasicData?.Description ?? "").Wrapped(2).Grow(), hint)).Pad(16, 16, 16, 4),
            WithJerseys(Rankings.Players(members, Me.UserCode, Places.InOrder, OnClanMateClick).Named("Members"), members.Items).Grow(),
            new Hairline(),
            new Row(24,
                members.Items is { } all ? Values.Figure(Rankings.Seats(all.Count), T("txtMembers")) : null,
                admin is null ? new Spacer() : Values.Figure(admin.UserName, T("txtClanAdmin")).Named("Admin").Grow(),
                new Button(T("txtLeaveClan"), OpenConfirmleave, ButtonKind.Danger, "door-exit").Named("Leave")).High(68).Pad(16, 0));
    }

    // The room that a small clan's list leaves goes to its jerseys.
    static Widget WithJerseys(Widget list, IReadOnlyList<UserData>? members)
    {
        // A list that is null, empty or longer than MostJerseys is returned as it is.
        if (members is not { Count: > 0 and <= MostJerseys })
            return list;
        // Badges shrink as the clan grows: 140 for one member, 90 for six, which makes 600 across
        // with the five gaps of 12.
        var jerseys = new Row(12, members.Select(member => new JerseyBadge(member.Kit, 150 - 10 * members.Count)));
        var picture = new Panorama(jerseys.Pinned(Align.Centre, Align.End, y: -16));
        return new Column(0, list.High(Rankings.HeightOf(members.Count)), new Stack(picture).Pad(16, 4, 16, 16).Grow());
    }

    void OnClanMateClick(UserData member)
    {
        var card = UserCard(member with { Clan = Me.Clan, ClanName = Me.ClanName });
        if (myClanBasicData?.Admin == Me.UserCode)
            card.WithButton(new Button(T("txtKick"), () => OpenConfirmKick(member, card), ButtonKind.Danger, "user-minus").Named("Kick"));
        card.Open();
    }

    /// <summary>
    /// After a lost answer the kick counts as made if the member is missing from the list loaded
    /// since. If that loading fails, the older list is still there to be asked.
    /// </summary>
    void OpenConfirmKick(UserData member, Popup card) => Confirm(
        T("txtKickQuestion"), member.UserName, T("txtKick"), accounts.KickFromClan(link, member.UserCode, Me.Clan),
        () => myClanData.Items?.Any(user => user.UserCode == member.UserCode) != true, card.Close);

    void OpenConfirmleave()
    {
        if (Me.Clan > 0)
            Confirm(T("txtLeaveClanQuestion"), Me.ClanName, T("txtLeaveClan"), accounts.LeaveClan(link, Me.Clan), () => !Me.HasClan);
    }

    // The question stays, locked, until it is known what came of it: what is on its way can't be called back.
    void Confirm(
        string question, string name, string action, AccountRequest<string> request, Func<bool> isMade, Action? closed = null)
    {
        var popup = new Popup(question, new Label(name, Styles.Strong).Wrapped(2)).Safe(T("txtCancel"));
        popup.WithButton(OnlineBlocks.Sending(action, ButtonKind.Final, _ =>
        {
            // Sending locks only its own button; this locks the whole pop-up, Cancel included.
            popup.Enabled = false;
            Change(request, isMade, () =>
            {
                // Written for leaving as well, since both actions come through here.
                App.Log.Write("KICKED");
                Close();
            }, _ => Close());
        }).Named("Confirm")).Open();

        // Runs on success and failure alike, so another try starts from a new question. Kicking
        // passes the member's card to be closed too; leaving passes nothing.
        void Close()
        {
            popup.Close();
            closed?.Invoke();
        }
    }
}
