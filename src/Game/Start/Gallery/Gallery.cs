/*
 * Switches between sample pages: the choice at the top passes its index to Pages, whose builder
 * fills the stack below, and the pages wrap their widgets with Sample.
 */
using Musette.Game.Look;
using Musette.Game.Scenery;

namespace Musette.Game.Start;

/// <summary>Every widget in one place, for those who build screens: <c>./play --gallery</c>. Its sample words are not translated.</summary>
public sealed class Gallery : Column
{
    /// <summary>
    /// Holds builders, not widgets, so a page is built anew at each choice. The order gives the
    /// index, and the first entry opens the gallery.
    /// </summary>
    static readonly (string Name, Func<Widget> Build)[] Pages =
    [
        ("Controls", ControlsPage.Build),
        ("Lists", ListsPage.Build),
        ("Charts", ChartsPage.Build),
        ("People", PeoplePage.Build),
        ("Brands", BrandsPage.Build),
        ("Road", () => new Stack().With(page => page.Add(new INTROWP()))),
    ];

    readonly Stack page = new Stack().Grow();

    public Gallery() : base(12)
    {
        var names = new Choice(Pages.Select(page => page.Name), 0, index => page.Fill(Pages[index].Build().FadeIn()));
        page.Fill(Pages[0].Build());
        Fill(new Row(16, Signs.Wordmark(28), new Spacer(), names), page);
        this.Pad(16, 12, 16, 16);
    }

    internal static Column Sample(string caption, params IEnumerable<Widget?> widgets) =>
        new(6, Blocks.GroupLabel(caption), new Row(10, widgets));
}
