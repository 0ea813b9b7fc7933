/*
 * Opens the windows of the hub in each language and gathers the texts that were cut off. The
 * career is started and the staff hired once. For each language the hub is then started anew, and
 * Look adds what is cut on the screen just opened.
 */
using Musette.Game.Common;
using Musette.Game.Hub;

namespace Musette.Tests.Hub;

public sealed class RoomForWordsTests
{
    [Fact]
    public void No_screen_of_the_hub_cuts_a_text_off_in_any_language()
    {
        using var game = new TestGame().StartCareer();
        game.HireStaff(StaffKind.Scout, StaffKind.Mechanic, StaffKind.Trainer);
        // Gathered over all languages and judged at the end, so that one run names each cut text.
        var cut = new List<string>();
        void Look(string screen)
        {
            game.Settle().App.Display.Arrange();
            cut.AddRange(game.CutTexts.Select(text => $"{game.App.Texts.Lang} {screen}: {text}"));
        }

        foreach (var language in Language.All)
        {
            game.App.Texts.ChangeLang(language.Number);
            // The language is changed before the hub starts, so its windows are built with the new
            // words.
            var hub = game.Start(SceneId.Hub).Find<ManagerControl>();
            // The inbox shows only the beginning of each message.
            foreach (var window in HubWindows.All.Where(window => window.Build is not null && window.Code != Window.Inbox))
            {
                hub.Open(window.Code);
                Look($"{window.Code}");
            }
            // The loop above ends on some other window. The squad's own buttons are then pressed
            // by their translated words.
            hub.Open(Window.Squad);
            foreach (var key in new[] { "txtAbilities", "txtContracts", "txtOpenRiderCard" })
            {
                game.Settle().Press(Words.T(key));
                Look(key);
            }
        }

        Assert.True(cut.Count == 0, string.Join('\n', cut));
    }
}
