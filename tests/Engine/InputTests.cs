/*
 * Checks keyboard and pointer input by driving real controls inside a TestGame. A test shows some
 * widgets or the gallery scene, sends keys, clicks, drags or wheel turns through the chained calls
 * of `game`, and compares the outcome. Most callbacks append to `heard`, so that list tells both
 * which of them ran and in what order. xUnit creates a new instance of the class for each test
 * case, so `game` and `heard` start fresh and Dispose ends the game afterwards.
 */
using Musette.Game.Common;
using SkiaSharp;

namespace Musette.Tests.Engine;

public sealed class InputTests : IDisposable
{
    readonly TestGame game = new();
    readonly List<string> heard = [];

    public void Dispose() => game.Dispose();

    /// <summary>
    /// One word serves as the button's text, its lookup name and its entry in `heard`, so a press
    /// can be told from the list alone.
    /// </summary>
    Button Heard(string name) => new Button(name, () => heard.Add(name)).Named(name);

    [Fact]
    public void Tab_skips_what_is_disabled_and_stays_inside_a_pop_up()
    {
        game.Show(new Column(8, Heard("A"), Heard("B").EnabledIf(false), Heard("C"), Heard("Back").OnKey(Key.Escape)));
        // B is disabled, so the second Tab lands on C and Enter logs "C".
        game.Key(Key.Tab).Key(Key.Tab).Key(Key.Enter);

        new Popup("Sure?") { Dismissed = () => heard.Add("no") }.Safe("No").Deciding("Yes", () => heard.Add("yes")).Open();
        game.Settle().Key(Key.Tab, shift: true).Key(Key.Tab).Key(Key.Tab);
        Assert.True(game.Find("Cancel").IsFocused);
        // The first Escape dismisses the pop-up and logs "no". Space then logs "C", which proves
        // that the focus returned to the button it had before the pop-up opened. Only the last
        // Escape reaches Back.
        game.Key(Key.Escape).Key(Key.Space).Key(Key.Escape);

        Assert.Equal(["C", "no", "C", "Back"], heard);
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void Enter_confirms_once_and_never_what_cannot_be_undone(bool cannotBeUndone, int times)
    {
        new Popup("Sure?").Deciding("Yes", () => heard.Add("yes"), cannotBeUndone).Open();
        // The second Enter follows without a Settle in between, so a pop-up that took both would
        // log "yes" twice. A decision marked as final must ignore both.
        game.Settle().App.Input.Press(new(Key.Enter));
        game.Key(Key.Enter);
        Assert.Equal(times, heard.Count);
    }

    [Fact]
    public void The_keyboard_keeps_its_place_on_a_screen_that_builds_itself_anew()
    {
        var screen = game.Show(new Column(8));
        // Pressing "Again" replaces the very button that has the focus. If the place were lost,
        // the next Tab would start from the top and the last Enter would log "Above" instead of
        // "Below".
        void Build() => screen.Fill(Heard("Above"), new Button("Again", Build), Heard("Below"));
        Build();
        game.Key(Key.Tab).Key(Key.Tab).Key(Key.Enter).Key(Key.Tab).Key(Key.Enter);
        Assert.Equal(["Below"], heard);
    }

    [Fact]
    public void Arrows_take_the_focus_to_the_neighbour_once_it_shows()
    {
        game.Show(new Column(8, new Row(8, Heard("A"), Heard("B")), new Row(8, Heard("C"), Heard("D"))));
        // Nothing shows the focus yet, so this Right and Enter must press nothing; Tab then puts
        // it on A. From there Down gives C, Right gives D, a second Right finds no neighbour and
        // stays on D, Up gives B and Left gives A.
        game.Key(Key.Right).Key(Key.Enter).Key(Key.Tab);
        foreach (var arrow in new[] { Key.Down, Key.Right, Key.Right, Key.Up, Key.Left })
            game.Key(arrow).Key(Key.Enter);
        Assert.Equal(["C", "D", "D", "B", "A"], heard);
    }

    [Fact]
    public void A_list_stays_open_while_the_key_that_opened_it_is_held()
    {
        game.Show(new Column(0, new DropDown(["One", "Two"], 0, _ => { })));
        // The repeated press stands for a key still held down. Taken as a fresh Enter, it would
        // choose an option and close the list, and Option1 would be gone.
        game.Key(Key.Tab).Key(Key.Enter).App.Input.Press(new(Key.Enter, IsRepeat: true));
        Assert.True(game.Settle().Has("Option1"));
    }

    [Fact]
    public void A_double_click_or_a_release_elsewhere_is_no_second_press()
    {
        game.Show(new Column(8, Heard("Buy"), Heard("Other")));
        // The wait separates the two attempts, so the drag cannot be swallowed as a late part of
        // the double press. The drag starts on one button and ends on the other, and neither may
        // fire.
        game.DoublePress("Buy").Wait(1).Drag("Buy", "Other");
        Assert.Equal(["Buy"], heard);
    }

    [Fact]
    public void A_text_field_edits_by_whole_letters_and_takes_only_what_it_can_show()
    {
        var field = game.Show(new TextField(changed: heard.Add) { Name = "Field", MaxLength = 8 });
        // The input mixes an accent typed as a separate character, an emoji and a line break; the
        // last two are dropped.
        game.Type("Field", "Że\u0301 🚴選수\n");
        Assert.Equal("Żé 選수", field.Text);

        // Left puts the caret before the last letter, Backspace removes the one ahead of it, and
        // shift with Home selects the remaining three characters, which the cut moves to the
        // clipboard.
        game.Key(Key.Left).Key(Key.Backspace).Key(Key.Home, shift: true).Key(Key.X, control: true);
        Assert.Equal(("수", "Żé "), (field.Text, game.Device.Clipboard));

        // One letter is left and a paste adds three, so two pastes make seven. MaxLength is 8, so
        // the third paste can add only its first letter.
        game.Key(Key.End).Key(Key.V, control: true).Key(Key.V, control: true).Key(Key.V, control: true);
        Assert.Equal("수Żé Żé Ż", field.Text);

        heard.Clear();
        // Setting Text from code must not run the `changed` callback.
        field.Text = "set";
        Assert.Empty(heard);
    }

    [Theory]
    [InlineData(-5, "|abcdefgh")]
    [InlineData(2, "abc|defgh")]
    [InlineData(-2, "abc|defgh")]
    public void A_click_finds_the_nearest_gap_in_a_pasted_page_without_measuring_all_of_them(float offset, string start)
    {
        var field = game.Show(new TextField("abcdefgh" + new string('x', 10_000)) { MaxLength = int.MaxValue });
        // The mark in `start` shows where the caret should land, and the gap's position follows
        // from the width of the text before it. For "abc|defgh" that is the width of "abc", and
        // clicks 2 to either side must both find it.
        var gap = field.Bounds.Left + 12 + game.App.Typesetter.Width(start[..start.IndexOf('|')], Styles.Text);
        // Read after the field is built and the gap measured, so that only the click and the
        // typing count. Copying each prefix of the 10,008 characters would take about 50 million
        // characters, or 100 MB, twice the limit.
        var allocated = GC.GetAllocatedBytesForCurrentThread();

        game.ClickAt(new(gap + offset, field.Bounds.MidY)).App.Input.Type("|");

        Assert.StartsWith(start, field.Text);
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - allocated, 0, 50_000_000);
    }

    [Theory]
    [InlineData(Key.Down, Key.Right, 26, 27)]
    [InlineData(Key.Up, Key.Left, 24, 25)]
    [InlineData(Key.Down, Key.End, 37, 38)]
    [InlineData(Key.Up, Key.Home, 18, 19)]
    public void The_knobs_of_a_range_push_each_other(Key knob, Key move, int lower, int upper)
    {
        game.Show(new SliderDouble(18, 38, 25, 26, (from, to) => heard.Add($"{from}-{to}")));
        // Down picks the lower knob and Up the upper one. From 25-26, moving the lower to 26
        // pushes the upper to 27; End takes the lower only to 37, because the two stay at least 1
        // apart within 18 to 38. One callback reports both values.
        game.Key(Key.Tab).Key(knob).Key(move);
        Assert.Equal([$"{lower}-{upper}"], heard);
    }

    [Fact]
    public void Controls_tell_of_the_players_choices_and_not_of_the_programs()
    {
        var slider = new Slider(0, 1000, 0, value => heard.Add($"slider {value}")) { Name = "Slider", Step = 100 };
        var toggle = new Toggle(false, on => heard.Add($"toggle {on}")).Named("Toggle");
        var list = new DropDown(Enumerable.Range(0, 60).Select(i => new DropDownOption($"{i}")), 0, i => heard.Add($"list {i}"))
            .Named("List");
        var tabs = new Tabs(["One", "Two"], 0, i => heard.Add($"tab {i}"));
        game.Show(new Column(8, slider, toggle, list, tabs));
        (slider.Value, toggle.IsOn, list.Index, tabs.Index) = (500, true, 3, 1);

        // The values set from code just above log nothing. The slider rounds 730 to its step of
        // 100, and "Two" is silent because that tab is already chosen.
        game.Slide("Slider", 730).Press("Toggle").Choose("List", 55).Press("Two").Press("One");
        // Enter takes the option below 55; Escape leaves the second move without effect.
        game.Press("List").Key(Key.Down).Key(Key.Enter).Press("List").Key(Key.Down).Key(Key.Escape);

        Assert.Equal(["slider 700", "toggle False", "list 55", "tab 0", "list 56"], heard);
    }

    [Fact]
    public void A_table_sorts_scrolls_and_keeps_its_selection()
    {
        var rows = Enumerable.Range(1, 60).Select(i => Tuple.Create(i)).ToList();
        var table = game.Show(new Table<Tuple<int>>(
            new TableColumn<Tuple<int>>("No", 0, row => new Label($"{row.Item1}"), row => row.Item1))
        {
            RowName = row => $"Row{row.Item1}",
            IsAvailable = row => row.Item1 != 59,
            SelectionChanged = _ => { },
            Opened = row => heard.Add($"{row.Item1}"),
        }.Show(rows));

        // The first sort press puts 60 on top. Down from 60 passes over 59, which is not
        // available, and selects 58.
        game.Press("SortNo").Press("Row60").Key(Key.Down);
        Assert.Equal((60, 58), (table.Ordered[0].Item1, table.Selected!.Item1));

        // These are new tuples with equal values, so a selection kept by reference would be lost
        // here.
        table.Show(rows.Select(row => Tuple.Create(row.Item1)));
        // A turn far beyond the table's length must stop at its end, where Row1 is last in this
        // order.
        game.Hover("Row50").App.Input.Wheel(-1000);
        game.Settle();
        Assert.Equal(58, table.Selected!.Item1);
        Assert.InRange(game.Find("Row1").Bounds.Bottom, 700, 720);

        game.Press("SortNo").DoublePress("Row7");
        Assert.Equal(["7"], heard);
        Assert.Equal(1, table.Ordered[0].Item1);
    }

    [Fact]
    public void A_card_can_be_dragged_to_a_tray_and_nowhere_else()
    {
        // "Standings" is no tray, so the second card stays in the bunch.
        game.Start(SceneId.Gallery).Drag("Kanegawa", "Sprint").Drag("Ferrantini", "Standings");
        Assert.Equal(("Ferrantini", "Kanegawa"), (game.Read("Bunch"), game.Read("Sprint")));
    }

    [Fact]
    public void A_held_button_fires_ten_times_a_second()
    {
        game.Start(SceneId.Gallery).Hover("Hold").App.Input.PointerDown();
        // The second wait, after the release, must add nothing to the ten.
        game.Wait(1, 0.02f).App.Input.PointerUp();
        Assert.Equal("10", game.Wait(1).Read("Count"));
    }

    /// <summary>
    /// The scale is the smaller of width / 1280 and height / 720, and the canvas grows along the
    /// other side. For 2560 by 1080 that is min(2, 1.5) = 1.5, and 2560 / 1.5 gives 1707 across.
    /// </summary>
    [Theory]
    [InlineData(2560, 1440, 2, 1280, 720)]
    [InlineData(2560, 1080, 1.5f, 1707, 720)]
    [InlineData(960, 900, 0.75f, 1280, 1200)]
    public void The_canvas_scales_with_the_window_and_runs_on_to_its_edges(int width, int height, float scale, int across, int down)
    {
        var corner = Heard("Corner").Pinned(Align.End, Align.End);
        game.Show(new Stack(corner).On(Colours.Blue));
        game.App.Display.Resize(width, height);
        game.Press("Corner").App.Display.Paint();

        Assert.Equal((scale, new SKPoint(across, down)), (game.App.Display.Scale, new SKPoint(corner.Bounds.Right, corner.Bounds.Bottom)));
        // The corners at the far ends of both sides would stay unpainted if the canvas kept its
        // 1280 by 720.
        Assert.Equal(Colours.Blue, game.App.Display.Bitmap.GetPixel(width - 1, 0));
        Assert.Equal(Colours.Blue, game.App.Display.Bitmap.GetPixel(0, height - 1));
    }
}
