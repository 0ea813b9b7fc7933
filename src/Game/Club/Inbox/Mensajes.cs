/*
 * Lists the stored messages on the left and shows the selected one as a letter on the right.
 * Refresh loads the messages, fills the table and opens the current selection, or the first
 * message if there is none. Opening a message shows it and then, if it was unread, marks it as
 * read in the store, in the item and in its row. Rows and opening are tied together by showAsRead,
 * which Subject fills while it builds a row and MarkAsRead calls later.
 */
using Musette.Game.Hub;
using Musette.Game.Look;

namespace Musette.Game.Club;

/// <summary>The season's messages, the newest first, and the chosen one in full.</summary>
public sealed class Mensajes : HubScreen
{
    const float ListWidth = 560;

    readonly Table<MessageItem> list;
    readonly Card letter = new Card(0).Named("Letter");
    /// <summary>
    /// By message code, the action that turns a built row into its read look, without rebuilding
    /// the table.
    /// </summary>
    readonly Dictionary<int, Action> showAsRead = [];

    public Mensajes(ManagerControl hub) : base(hub) => list = new(
        new(T("txtSubject"), 0, Subject),
        new(T("txtSender"), 104, message => new Label(MessageText.Sender(message), Styles.Body, Colours.Ink2).Squeezed()),
        new(T("txtDate"), 44, message => new Label(message.Date, Styles.Value)) { Tooltip = T("txtDateTip") })
    {
        RowHeight = 57,
        RowName = message => FormattableString.Invariant($"Message{message.MessageCode}"),
        SelectionChanged = ObtenerCuerpoMensaje,
    };

    public override void Refresh() => ObtenerMensajes();

    void ObtenerMensajes()
    {
        var messages = Store.ObtenerMensajes(Db);
        // With no messages there is nothing to select, so the method must leave before messages[0]
        // is reached.
        if (messages.Count == 0)
        {
            Fill(new Card(0, Blocks.EmptyState(T("txtNoMessages"), T("txtNoMessagesText"))).Grow());
            return;
        }
        Fill(new Row(16, new Card(0, list.Show(messages).Grow()).Pad(0).Wide(ListWidth), letter.Grow()).Grow());
        // Keeps an earlier selection if the table has one. The letter is filled here explicitly,
        // so that it is drawn anew on each refresh.
        ObtenerCuerpoMensaje(list.Selected ??= messages[0]);
    }

    /// <summary>
    /// The letter is shown first and the marking is guarded, so a failed write does not keep the
    /// text from the player. A message already read causes no write.
    /// </summary>
    void ObtenerCuerpoMensaje(MessageItem message)
    {
        ShowLetter(message);
        // On a full disk the message stays unread, but can still be read.
        if (message.Leido == 0)
            App.Guard(nameof(Store.LeerMensaje), () => MarkAsRead(message));
    }

    /// <summary>
    /// The store comes first: if it throws, the item stays unread and the next opening tries again.
    /// The row must have been built through Subject by now, as the lookup throws for an unknown
    /// code. The top bar is refreshed last, after the new state is stored.
    /// </summary>
    void MarkAsRead(MessageItem message)
    {
        Store.LeerMensaje(Db, message.MessageCode);
        message.Leido = 1;
        showAsRead[message.MessageCode]();
        Hub.ActualizarBarraSuperior();
    }

    Row Subject(MessageItem message)
    {
        var topic = MessageTopic.Of(message);
        var dot = Signs.Dot(Colours.Yellow, 10).Edged(Colours.Ink).Named("Unread");
        var title = new Label(T(message.Title), Styles.Strong.Bold);
        // Captures this row's own dot and title. Building the row again replaces the entry, so the
        // action reaches the newest widgets.
        showAsRead[message.MessageCode] = () =>
        {
            dot.Active = false;
            title.Style = Styles.Text;
        };
        // A message read earlier gets its look from the same action, so both ways to the read
        // state stay alike.
        if (message.Leido != 0)
            showAsRead[message.MessageCode]();
        // Empty lines are dropped before joining, so that "A", a blank line and "B" read as "A ·
        // B" in the row.
        var lines = MessageText.Body(message).Split('\n', StringSplitOptions.RemoveEmptyEntries);
        var opening = new Label(string.Join(" · ", lines), Styles.Small, Colours.Ink2);
        return new Row(12, new Icon(topic.Icon, 22, topic.Colour), new Column(2, new Row(8, title, dot), opening).Grow()).Grow();
    }

    void ShowLetter(MessageItem message)
    {
        // The first part serves as the day and the last as the season: "12/3" gives day 12 of
        // season 3.
        var date = message.Date.Split('/');
        // Each button below depends on the kind of message and is null otherwise. The camp's
        // results also need a Valor2 that is not empty, since that screen cannot be built from a
        // report without riders.
        letter.Fill(
            new Postcard(MessageTopic.Of(message), date[0]).High(280),
            new Column(8,
                new Label(T(message.Title), Styles.Title).Squeezed().Named("Subject"),
                new Row(8,
                    new Label(MessageText.Sender(message), Styles.Strong).Named("Sender").Grow(),
                    new Label($"{T("txtDayNumber", date[0])} · {T("txtSeasonNumber", date[^1])}", Styles.Text, Colours.Ink2)),
                new Hairline(),
                new ScrollView(new Column(0, new Label(MessageText.Body(message), Styles.Text with { Size = 18, LineHeight = 27 })
                    .Wrapped().Named("Body")).Pad(0, 8)).Grow(),
                message is { Title: MessageTopic.CampEnded, Valor2.Length: > 0 } ? CampResults(message) : null,
                message.Title == MessageTopic.MissionEnded ? JuniorsFound() : null,
                message.Description == "txtCiclistasEnReserva" ? ReserveList() : null).Pad(8, 20, 8, 4).Grow().FadeIn());
    }

    Button JuniorsFound() =>
        new Button(T("txtJuniorsFound"), () => Hub.Open(Window.Scouting)).Onward().Named("JuniorsFound").AlignX(Align.End);

    Button ReserveList() =>
        new Button(T("txtReserveList"), () => Hub.Open(Window.Reserve)).Onward().Named("ReserveList").AlignX(Align.End);

    /// <summary>
    /// Hands the message itself to the new screen, which reads the gains out of it.
    /// </summary>
    Button CampResults(MessageItem message) =>
        new Button(T("txtSeeResult"), () => Hub.Open(Window.CampResults, new CampResults(Hub, message)))
            .Onward().Named("CampResults").AlignX(Align.End);
}
