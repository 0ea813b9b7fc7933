/*
 * Checks the way from a stored message to the letter on screen. MessageText.Compose puts values in
 * the place of a template's marks, MessageText.Sender decides whose name is shown, and the inbox
 * window lists the letters and counts the unread. Kinds pairs the values of each sort of message
 * with the text its letter must contain; PostEveryKind stores them in that order, and the test
 * over all languages reads them back in reverse. Hub and Listed work only after a test has called
 * StartCareer. The last test lets an IdleCareer post its own messages instead.
 */
using Musette.Game.Club;
using Musette.Game.Common;
using Musette.Game.Hub;

namespace Musette.Tests.Club;

public sealed class InboxTests : IDisposable
{
    // What each writer stores, and what of it must be read in the body.
    static readonly (string Title, string Body, object[] Values, string[] Expected)[] Kinds =
    [
        ("msgTRechazadoEnCarrera", "msgCRechazadoEnCarrera", ["Tour of the High Plains"], ["Tour of the High Plains"]),
        ("msgTComienzoFichajes", "msgCComienzoFichajes", [], ["30"]),
        ("msgTDiasNegativo", "msgCDiasNegativo", [9], ["9"]),
        ("msgTEntrenado", "msgCEntrenado", ["Žiga Petrovčan", "txtHighMountain"], ["Žiga Petrovčan", "txtHighMountain"]),
        ("msgTFichajesImportantes", "msgCFichajesImportantes", ["Ana Ruiz, Eva Holm"], ["Ana Ruiz, Eva Holm"]),
        ("msgTFichajesImportantes", "txtCiclistasEnReserva", [": Ana Ruiz"], [": Ana Ruiz"]),
        ("msgTFinContratoPatrocinador", "msgCFinContratoPatrocinador", ["Velmora"], ["Velmora"]),
        ("msgTFinOjeo", "msgCFinOjeo", ["sub 21", "txtEscalador"], ["sub 21", "txtEscalador"]),
        ("msgTFinStage", "msgCFinStage",
            [" Ruiz;  Holm", "7! 8", "1:65.4;2:60;3:70!1:5;2:6;3:7", "8;9;9!8;9;9", "1;1;1!1;1;1"], ["\nRuiz; Holm"]),
        ("msgTMaterialInvestigado", "msgCMaterialInvestigado", ["txtBiciEstandar", "txtSprint"], ["txtBiciEstandar", "txtSprint"]),
        ("msgTSubesNivel", "msgCSubesNivel", ["Tour of the High Plains", 2], ["Tour of the High Plains", "2"]),
        ("msgTMovimientosCiclistas", "msgCMovimientosCiclistas",
            [" ", "Ana Ruiz, Eva Holm,", " ", "Ida Berg,"], ["Eva Holm\n", "Ida Berg\n"]),
        ("msgTAceptadoEnCarrera", "msgCAceptadoEnCarrera", ["Tour of the High Plains", 12500], ["Tour of the High Plains", "12.500"]),
    ];

    /// <summary>
    /// The test framework builds a new instance of the class for each case, so no inbox is shared.
    /// The tests of MessageText alone leave the career unstarted.
    /// </summary>
    readonly TestGame game = new();

    ManagerControl Hub => game.Find<ManagerControl>();
    IReadOnlyList<MessageItem> Listed => game.Find<Table<MessageItem>>().Ordered;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The marks |, @, #, ~ and € stand for the first to fifth value, wherever they are in the
    /// template, and four empty strings fill up a short list. A blank value drops the words before
    /// its mark: with "Ana" and a blank, "Rider | joins @." loses " joins " and gives "Rider Ana."
    /// The last case shows that marks inside a value are left alone, while ¬ becomes a line break.
    /// </summary>
    [Theory]
    [InlineData("Rider | joins @.", "Ana; ", "Rider Ana.")]
    [InlineData("Congratulations | now", " ", "  now")]
    [InlineData("| first, @ second", " ;b", "  first, b second")]
    [InlineData("A | B @ C # D ~ E €.", "a; ; ;d; ", "A a D d.")]
    [InlineData("A | B @ C # D ~.", " ; ; ; ", " .")]
    [InlineData("@ before |, and no third", "a; ; ", "  before a, and no third")]
    [InlineData("| and | cost @", "Tour #1 @ home;5¬6;x", "Tour #1 @ home and Tour #1 @ home cost 5\n6")]
    public void A_blank_value_takes_its_words_along_and_others_stand_as_they_are(string template, string values, string expected) =>
        Assert.Equal(expected, MessageText.Compose(template, [.. values.Split(';'), "", "", "", ""]));

    /// <summary>
    /// The first three titles are signed by the board whatever name is stored. The others keep the
    /// stored sender, and a key such as txtTrainer is translated.
    /// </summary>
    [Theory]
    [InlineData("msgTAceptadoEnCarrera", "Ines", "The board")]
    [InlineData("msgTEntrenado", "Manager", "The board")]
    [InlineData("msgTDiasNegativo", "txtDirectiva", "The board")]
    [InlineData("msgTFinOjeo", "Ines", "Ines")]
    [InlineData("msgTFinStage", "txtTrainer", "Trainer")]
    public void Nobody_gets_letters_from_himself(string title, string stored, string shown) =>
        Assert.Equal(shown, MessageText.Sender(new() { Title = title, Sender = stored }));

    [Fact]
    public void Every_kind_of_message_has_its_values_in_place_in_every_language()
    {
        game.StartCareer(prepare: PostEveryKind);
        foreach (var language in Language.All)
        {
            game.App.Texts.ChangeLang(language.Number);
            Hub.Redraw();
            Hub.Open(Window.Inbox);
            game.Settle();
            if (language.Tag is "EN" or "ES" or "JP")
                game.Picture("inbox");
            // The list has the newest letter first, so the table is reversed to match it. Zip
            // stops at the shorter side and thereby leaves out the letter a career begins with.
            foreach (var (kind, message) in Kinds.Reverse().Zip(Listed))
            {
                game.Press($"Message{message.MessageCode}");
                var body = game.Read("Letter/Body");
                // Values that start with txt are stored as keys and must appear as words of the
                // current language; the rest must appear as written.
                Assert.All(kind.Expected,
                    part => Assert.Contains(part.StartsWith("txt", StringComparison.Ordinal) ? Words.T(part) : part, body));
                // A leftover mark or key would mean that a template and its values do not fit
                // together in this language.
                Assert.DoesNotMatch("[|@#~€¬!]|txt|msg", body + game.Read("Letter/Subject"));
                Assert.False(game.Find<Label>("Letter/Subject").IsCut);
                Assert.Equal(kind.Title == "msgTFinStage", game.Has("CampResults"));
            }
        }
    }

    [Fact]
    public void Reading_counts_the_unread_down_and_reaches_the_oldest_message()
    {
        game.StartCareer(prepare: store =>
        {
            // These 59 messages join the one a new career already has, which makes 60.
            for (var days = 1; days < 60; days++)
                store.PostMessage(store.Db, "msgTDiasNegativo", "msgCDiasNegativo", "Manager", days);
        });
        Assert.Contains("60", game.Read("IndexInbox"));

        game.Press("IndexInbox");
        Assert.EndsWith("59", game.Read("Letter/Body"));
        Assert.Equal("The board", game.Read("Letter/Sender"));
        var oldest = $"Message{Listed[59].MessageCode}";
        Assert.True(game.Has(oldest + "/Unread"));

        // Opening the inbox read the newest, Down reads the second and the press reads the oldest,
        // so 60 - 3 = 57 stay unread. The second press on the same letter must not count again.
        game.Key(Key.Down).Press(oldest).Press(oldest);
        Assert.Equal("The board", game.Read("Letter/Sender"));
        Assert.False(game.Has(oldest + "/Unread"));
        Assert.Equal(57, Hub.Survey.Unread);
        Assert.Contains("57", game.Press("Back").Read("IndexInbox"));
    }

    [Fact]
    public void Back_from_a_camps_results_the_same_message_is_open()
    {
        // The camp's letter is not the newest one, so finding it open after Back shows that the
        // choice was kept, not that the inbox opened afresh.
        game.StartCareer(prepare: PostEveryKind).Press("IndexInbox")
            .Press("The training camp is over").Picture("inbox-camp").Press("CampResults");
        Assert.Equal(Window.CampResults, Hub.currentWindow);
        Assert.Equal("The training camp is over", game.Press("Back").Read("Letter/Subject"));
    }

    [Fact]
    public void An_empty_inbox_says_so()
    {
        // The letter of a new career has to be deleted too, or the list would not be empty.
        game.StartCareer(prepare: store => store.EjecutarNonQuery(store.Db, "DELETE FROM Mensajes")).Press("IndexInbox");
        Assert.True(game.Has("No messages"));
    }

    [Fact]
    public void What_a_season_and_its_change_really_post_reads_well()
    {
        using var career = new IdleCareer();
        career.Run("UPDATE Rider SET Training = 3 WHERE TeamCode = @OwnClub", new { IdleCareer.OwnClub });
        career.JumpTo(25);
        career.PassDays(8);
        // Read once before the jump to day 72 and once after the season has changed, so letters of
        // both are checked. One that is still stored the second time is merely checked twice.
        var messages = career.Store.ObtenerMensajes(career.Db);
        career.JumpTo(72);
        career.PassDays();
        messages.AddRange(career.Store.ObtenerMensajes(career.Db));

        Assert.Contains(messages, message => message.Title == "msgTMovimientosCiclistas");
        // With (?m) the anchors hold for each line: no line may end in a comma or colon or begin
        // with a space, which is what a value left out badly would leave behind.
        Assert.All(messages.Select(MessageText.Body), body => Assert.DoesNotMatch(@"(?m)[|@#~€¬]|txt|msg|[,:] *$|  |^ ", body));
    }

    static void PostEveryKind(SQLiteControl store)
    {
        // Five days between messages, from day 2 to day 62 for the 13 kinds, give the list a clear
        // order to sort by.
        foreach (var (day, kind) in Kinds.Index())
            store.InsertarMensaje(store.Db, kind.Title, kind.Body, "Okafor", 2 + 5 * day, 1, kind.Values);
    }
}
