/*
 * Checks what gets painted and how text is fitted into its space. Display.Paint draws what has
 * changed and returns the areas it touched, so the first tests judge it by those areas and by
 * comparing pixels with a full repaint. The others call the typesetter directly or read the
 * widgets that `game` finds after layout. Each test case has its own game.
 */
using Musette.Game.Common;

namespace Musette.Tests.Engine;

public sealed class PaintingTests : IDisposable
{
    readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    Display Display => game.App.Display;

    [Fact]
    public void A_screen_at_rest_is_not_painted_and_a_hover_paints_only_its_surroundings()
    {
        game.Start(SceneId.Gallery);
        // Clears what the start of the scene left to paint; otherwise the next Paint would return
        // those areas.
        Display.Paint();
        game.Wait(5);
        Assert.Empty(Display.Paint());

        game.Hover("Standings");
        // The bound is a twentieth of the canvas, 46,080 units; the lower bound demands that the
        // hover paints something.
        Assert.InRange(Display.Paint().Sum(area => area.Width * area.Height), 1, 1280 * 720 / 20);
    }

    [Fact]
    public void Painting_only_the_changes_gives_the_picture_that_painting_everything_gives()
    {
        // Painting on each frame builds the picture from many small patches, animations included,
        // as happens in play.
        game.Start(SceneId.Gallery).App.Root.EveryFrame(_ => Display.Paint());
        Action[] moves =
        [
            () => game.Press("Prepare").Wait(4), () => game.Choose("Speciality", 2), () => game.Press("Bonus").Wait(2),
            () => game.Type("Surname", "Aldecoa").Key(Key.Tab).Key(Key.Tab), () => game.Drag("Kanegawa", "Sprint"),
            () => game.Press("LetGo").Key(Key.Escape), () => game.Hover("Hold").Press("Lists"),
            () => game.Press("SortForm").Press("Stordalsvik"), () => game.Press("Contracts").Type("Name", "ch"),
        ];
        // The moves depend on their order, since each starts from the screen the previous one
        // left. The full repaint at the end of a round also keeps one move's errors out of the
        // next.
        foreach (var move in moves)
        {
            move();
            Display.Paint();
            // Must be taken before Repaint, which overwrites the patched picture.
            var patched = Display.Bitmap.Bytes;
            Display.Repaint(Display.Canvas);
            Display.Paint();
            // Smoothed edges may differ a little where a clip cuts them.
            Assert.InRange(patched.Zip(Display.Bitmap.Bytes, (a, b) => Math.Abs(a - b)).Count(difference => difference > 48), 0, 8);
        }
    }

    /// <summary>
    /// A line may break after a hyphen, and a line feed forces a break and disappears. A full stop
    /// may not begin a line, so the character before it moves down too; an opening quotation mark
    /// may not end one.
    /// </summary>
    [Theory]
    [InlineData("Two staff posts are empty", 110, "Two staff posts|are empty")]
    [InlineData("Haut-Verlon\nSierras", 50, "Haut-|Verlon|Sierras")]
    [InlineData("選手がいません。契約", 100, "選手がいませ|ん。契約")]
    [InlineData("选择车手并按“跟进”即可", 100, "选择车手并按|“跟进”即可")]
    public void Lines_break_where_the_language_allows(string text, float width, string lines) =>
        Assert.Equal(lines, string.Join('|', game.App.Typesetter.Wrap(text, Styles.Body, width)));

    [Fact]
    public void A_row_that_is_too_narrow_shortens_its_longest_text_which_shows_whole_in_a_tooltip()
    {
        const string Long = "Maximiliano Etxebarrieta-Goikoetxeaundia";
        var row = new Row(8, new Label(Long).Named("Name"), new Label("412"), new Button("Go", () => { })).Wide(220);
        game.Show(new Column(0, row)).Pad(16);

        Assert.Equal([Long], game.Settle().CutTexts);
        // The last widget ends exactly at the row's edge, so the name alone gave up the missing
        // width.
        Assert.Equal(row.Bounds.Right, row.Shown[^1].Bounds.Right);
        Assert.Equal([Long], game.Hover("Name").All<TooltipBubble>().Select(bubble => bubble.Find<Label>()!.Text));
    }

    [Fact]
    public void An_open_tooltip_follows_its_text()
    {
        var label = game.Show(new Label("Gap").Tip("Km 27"));
        game.Hover("Gap");
        label.Tooltip = "Km 28";

        Assert.Equal(["Km 28"], game.Wait(0.1f).All<TooltipBubble>().Select(bubble => bubble.Text));
    }
}
