/*
 * Visits the pages of the gallery scene, then opens a tooltip, a menu and a pop-up over it, taking
 * a picture at each stop.
 */
using Musette.Game.Common;

namespace Musette.Tests.Start;

public sealed class GalleryTests : IDisposable
{
    readonly TestGame game = new TestGame().Start(SceneId.Gallery);

    public void Dispose() => game.Dispose();

    [Fact]
    public void Every_page_is_painted_without_a_missing_font_icon_or_text()
    {
        var pages = game.Find<Choice>().Shown;
        // Index() counts from 0, so the first page's picture is gallery-1.
        foreach (var (index, page) in pages.Index())
            game.Press(page).Picture($"gallery-{index + 1}");
    }

    [Fact]
    public void Pop_ups_menus_notices_and_tooltips_lie_over_the_screen()
    {
        game.Press("Prepare").Key(Key.Tab).Hover("Hold").Picture("gallery-tooltip");
        Assert.True(game.Shows("Hold to count"));
        // Escape closes the menu, which would otherwise lie over the next button.
        game.Press("Speciality").Picture("gallery-menu").Key(Key.Escape);
        game.Press("LetGo").Picture("gallery-popup");
        // The exception is the proof wanted here: the open pop-up keeps presses from the buttons
        // beneath it.
        Assert.Contains("can't be reached", Assert.Throws<InvalidOperationException>(() => game.Press("Standings")).Message);
    }
}
