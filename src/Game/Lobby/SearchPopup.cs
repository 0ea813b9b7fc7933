/*
 * Lets the player type a query, sends it with the request given by the caller, and shows the
 * answer through the caller's list function. Search locks the buttons, shows an empty Listing for
 * the wait, and unlocks them when the answer comes.
 */
using Musette.Game.Look;
using Musette.Game.Online;
using Musette.Game.Rules;

namespace Musette.Game.Lobby;

/// <summary>A query and what the server finds for it, one search at a time.</summary>
sealed class SearchPopup<TFound> : Popup
{
    readonly TextField query = new(placeholder: T("txtSearch"))
    { Name = "Query", Symbol = "search", Tidy = NameRule.Search.Tidy, MaxLength = NameRule.Search.Longest };

    readonly Column results = new Column().High(420);
    /// <summary>
    /// A field because Search locks the row as a whole, the choice included.
    /// </summary>
    readonly Row buttons;
    readonly Func<string, AccountRequest<List<TFound>>> request;
    readonly Func<Listing<TFound>, Widget> list;

    /// <param name="choice">Stands between the query and its button, and is locked with it.</param>
    public SearchPopup(string title, Func<string, AccountRequest<List<TFound>>> request, Func<Listing<TFound>, Widget> list,
        Widget? choice = null) : base(title)
    {
        this.request = request;
        this.list = list;
        buttons = new(12, choice, new Button(T("txtSearch"), Search).Leading(true).Named("Send"));
        results.Fill(Blocks.EmptyState(T("txtSearchHint"), ""));
        Body.Fill(new Row(12, query.Grow(), buttons), results.Named("Results"));
        Across(720);
    }

    protected override void Start() => query.Focus();

    void Search()
    {
        // Keeps a second search from starting before the first is answered; the query itself can
        // still be edited.
        buttons.Enabled = false;
        results.Fill(list(new()).Grow());
        query.Focus();
        request(query.Text.TrimEnd()).Send(this, answer =>
        {
            buttons.Enabled = true;
            // Starts from a new Listing each time, so a failed search does not leave the finds of
            // the one before it on show.
            results.Fill(list(new Listing<TFound>().After(answer.OrNotice(), answer.Refusal)).Grow());
        });
    }
}
