/*
 * Starts the program in a real window and a twin game without one, brings both to the same scene,
 * gives both the same input and waits until the window shows what the twin paints. Input reaches
 * the two separately, so a step is a pair of calls, one on window and one on twin, and the twin's
 * pointer is left where the window's came to rest. AwaitTwin between steps makes sure that the
 * window has caught up before the next input. The tests of a start in vain and of the kept log use
 * the window alone.
 */
using Musette.Game.Common;
using SkiaSharp;
using static Musette.Tests.Support.RealWindow;

namespace Musette.Tests.Start;

/// <summary>The real program is played beside a game without a window, and must show what that one paints.</summary>
public sealed class RealWindowTests : IDisposable
{
    readonly RealWindow window = new();
    readonly TestGame twin = new(language: null);

    public void Dispose()
    {
        window.Dispose();
        twin.Dispose();
    }

    [Fact]
    public void The_window_shows_widgets_over_a_moving_road_and_obeys_the_mouse()
    {
        window.Start();
        twin.Start();
        AwaitTwin("the choice of language").Dispose();
        // Kept as the picture that later ones are compared with. The top strip has 1280 * 60 =
        // 76,800 pixels, so more than 15,360 of them must look like sky.
        using var first = window.Await("sky at the top and a road at the bottom", picture =>
            Share(picture, SKRectI.Create(0, 0, 1280, 60), IsSky) > 0.2f
            && Share(picture, SKRectI.Create(200, 620, 500, 100), IsAsphalt) > 0.4f);
        // Compares 600 pixels of row 360 with the first picture. More than 100 different ones mean
        // that the land has moved, not that a few edges flicker.
        int Changed(SKBitmap next) => Enumerable.Range(0, 600).Count(x => !Alike(next.GetPixel(x, 360), first.GetPixel(x, 360)));
        window.Await("the land going by", next => Changed(next) > 100).Dispose();

        var spanish = twin.Find("LanguageES").Bounds.Middle;
        window.Click(spanish);
        twin.Press("LanguageES");
        // The window's pointer stays on the button after the click, so the twin's is put there
        // too; a button lit under one pointer only would spoil the match.
        twin.App.Input.MovePointer(spanish);
        AwaitTwin("the title screen in Spanish").Dispose();
    }

    [Fact]
    public void Every_tap_on_a_touchpad_is_one_click_however_short_it_is()
    {
        window.Start("--gallery");
        twin.Start(SceneId.Gallery);
        AwaitTwin("the gallery").Dispose();

        var toggle = twin.Find<Toggle>();
        PointAt(toggle.Bounds.Middle);
        // The toggle changes with each tap, so a tap that is lost, or counted twice, leaves it in
        // the wrong position for the next comparison.
        for (var tap = 1; tap <= 3; tap++)
        {
            window.Tap();
            twin.Press(toggle).App.Input.MovePointer(toggle.Bounds.Middle);
            AwaitTwin($"the toggle after tap {tap}").Dispose();
        }
    }

    [Fact]
    public void A_release_and_a_move_that_fall_into_one_frame_keep_their_order()
    {
        window.Start("--gallery");
        twin.Start(SceneId.Gallery);
        AwaitTwin("the gallery").Dispose();
        var input = twin.App.Input;
        var (toggle, away) = (twin.Find<Toggle>().Bounds.Middle, twin.Find("Lists").Bounds.Middle);
        var moveAway = $"mousemove {(int)away.X} {(int)away.Y}";

        HoldTheToggle();
        // The button is released while the pointer is still on the toggle, and only then moves
        // off, so the toggle must switch. Read in the other order, it would stay as it was.
        window.ActInOneFrame($"mouseup 1 {moveAway}");
        input.PointerUp();
        input.MovePointer(away);
        AwaitTwin("the toggle switched").Dispose();

        HoldTheToggle();
        // The same two events the other way round: the release happens away from the toggle, so
        // the press comes to nothing.
        window.ActInOneFrame($"{moveAway} mouseup 1");
        input.MovePointer(away);
        input.PointerUp();
        AwaitTwin("the toggle left alone").Dispose();

        void HoldTheToggle()
        {
            PointAt(toggle);
            AwaitTwin("the pointer on the toggle").Dispose();
            // The pause lets the press be taken in on its own, so that only the release and the
            // move share the frame under test.
            window.Act("mousedown 1 sleep 0.3");
            input.PointerDown();
        }
    }

    [Fact]
    public void Keys_that_fall_into_one_frame_keep_their_order_and_their_Ctrl()
    {
        window.Start("--gallery");
        twin.Start(SceneId.Gallery);
        AwaitTwin("the gallery").Dispose();
        var field = twin.Find("Surname").Bounds.Middle;
        window.Click(field);
        twin.Press("Surname").App.Input.MovePointer(field);
        AwaitTwin("the caret").Dispose();

        // If Ctrl were lost, this would type a letter instead of selecting the word, and the twin
        // would show something else.
        window.Act("key --delay 0 ctrl+a");
        twin.Key(Key.A, control: true);
        AwaitTwin("the selection").Dispose();
        // The first letter replaces the selection, then the text goes a, ab, a, ac. The twin types
        // just the result; a BackSpace taken out of turn would give another word, such as ab when
        // it comes last.
        window.Act("key --delay 0 a b BackSpace c");
        twin.App.Input.Type("ac");
        AwaitTwin("the corrected word").Dispose();
    }

    [Fact]
    public void Time_stands_still_while_the_window_is_minimised()
    {
        const int longerThanANotice = 4000;
        window.Start("--gallery");
        twin.Start(SceneId.Gallery);
        AwaitTwin("the gallery").Dispose();
        var (notice, toggle) = (twin.Find("Prepare"), twin.Find<Toggle>());
        window.Click(notice.Bounds.Middle);
        window.Minimise(true);
        Thread.Sleep(longerThanANotice);
        window.Click(toggle.Bounds.Middle);
        window.Minimise(false);

        // The twin makes both presses without the four seconds between them. The pictures agree
        // only if that time did not use up the notice, and if the click sent to the minimised
        // window still switched the toggle.
        twin.Press(notice).Press(toggle).App.Input.MovePointer(toggle.Bounds.Middle);
        AwaitTwin("the notice, and the toggle switched").Dispose();
    }

    [Fact]
    public void F11_and_Alt_Enter_switch_to_the_full_screen_and_back()
    {
        window.Start("--gallery");
        twin.Start(SceneId.Gallery);
        AwaitTwin("the gallery").Dispose();
        // The point (1200, 700) lies outside 960 by 540, so it is black only while the picture
        // does not fill the screen.
        void AwaitSmallWindow() => window.Await("a small window", picture => picture.GetPixel(1200, 700) == SKColors.Black).Dispose();
        window.Act($"mousemove 2 2 search --name {Words.GameTitle} windowsize 960 540");
        AwaitSmallWindow();

        window.Act("key F11");
        AwaitTwin("the full screen").Dispose();
        window.Act("key alt+Return");
        AwaitSmallWindow();
        window.Act("key alt+Return");
        AwaitTwin("the full screen again").Dispose();
    }

    [Fact]
    public void The_full_screen_follows_a_monitor_that_changes_its_size()
    {
        window.Start("--gallery");
        twin.Start(SceneId.Gallery);
        AwaitTwin("the gallery").Dispose();
        var button = twin.Find("Prepare").Bounds;
        // A point just inside the button's left edge, halfway down, gives the colour to look for
        // once the picture has shrunk.
        var yellow = twin.App.Display.Bitmap.GetPixel((int)button.Left + 8, (int)button.MidY);
        // The same point at three quarters of the size. The cast comes before the sum, so the
        // arithmetic is in whole pixels: a left edge at 100 gives 108 * 3 / 4 = 81.
        void AwaitSmallScreen() => window.Await("a picture of three quarters", picture =>
            Alike(picture.GetPixel((int)(button.Left + 8) * 3 / 4, (int)button.MidY * 3 / 4), yellow)).Dispose();
        window.Act("key F11");
        // The second round shows that the window still follows the monitor after it has shrunk and
        // grown once.
        for (var time = 1; time <= 2; time++)
        {
            window.ResizeMonitor(small: true);
            AwaitSmallScreen();
            Assert.Equal((860, 440), window.SmallestSize());
            window.ResizeMonitor(small: false);
            AwaitTwin($"the whole screen, time {time}").Dispose();
        }
    }

    /// <summary>
    /// One case takes the display away, the other makes the driver report OpenGL 2.1, which is
    /// below the 3.3 that the log must mention. Both have to end in exit code 1 and the same
    /// complaint.
    /// </summary>
    [Theory]
    [InlineData("DISPLAY", "nowhere")]
    [InlineData("MESA_GL_VERSION_OVERRIDE", "2.1")]
    public void Without_a_display_or_a_fit_driver_the_program_says_so_instead_of_crashing(string variable, string value)
    {
        var (exitCode, complaint) = window.StartInVain(variable, value);
        Assert.Equal(1, exitCode);
        Assert.Contains("needs a display", complaint);
        Assert.Contains("OpenGL 3.3", File.ReadAllText(Path.Combine(window.Home, "log.txt")));
    }

    [Fact]
    public void The_log_of_the_run_before_is_kept()
    {
        // The program has not run yet, so its folder is made here to hold a log from an earlier
        // run.
        var log = Path.Combine(Directory.CreateDirectory(window.Home).FullName, "log.txt");
        File.WriteAllText(log, "What went wrong yesterday");

        // A start that fails is enough, since the old log must be moved aside before the new one
        // is written.
        window.StartInVain("DISPLAY", "nowhere");

        Assert.Equal("What went wrong yesterday", File.ReadAllText(Path.Combine(window.Home, "log.previous.txt")));
        Assert.DoesNotContain("yesterday", File.ReadAllText(log));
    }

    /// <summary>
    /// Blue must be strong and also exceed red by more than 20, which keeps white and pale grey
    /// out.
    /// </summary>
    static bool IsSky(SKColor colour) => colour.Blue > 190 && colour.Blue > colour.Red + 20;

    /// <summary>
    /// A middling grey: red from 61 to 159, and blue less than 24 away from it. Green is not looked
    /// at.
    /// </summary>
    static bool IsAsphalt(SKColor colour) => colour.Red is > 60 and < 160 && Math.Abs(colour.Red - colour.Blue) < 24;

    /// <summary>
    /// Pixels come row by row, so the index gives the place: in a picture 1280 wide, index 1300 is
    /// x = 20, y = 1. The count is divided by the whole area, so any part of it beyond the
    /// picture's edge lowers the share.
    /// </summary>
    static float Share(SKBitmap picture, SKRectI area, Func<SKColor, bool> counts) =>
        (float)picture.Pixels.Where((colour, at) => area.Contains(at % picture.Width, at / picture.Width) && counts(colour)).Count()
        / (area.Width * area.Height);

    void PointAt(SKPoint point)
    {
        window.Act($"mousemove {(int)point.X} {(int)point.Y}");
        twin.App.Input.MovePointer(point);
    }

    /// <summary>Only where the widgets hide the road: that is drawn by the window alone.</summary>
    SKBitmap AwaitTwin(string what)
    {
        // The twin is settled first, so that it is compared at rest. The picture returned belongs
        // to the caller, who must dispose of it.
        var picture = window.AwaitLikeness(what, twin.Settle(), [SKRect.Create(Display.CanvasWidth, Display.CanvasHeight)]);
        // Guards against an empty success: only opaque parts of the twin are compared, so a twin
        // that painted next to nothing would match any window.
        Assert.True(twin.App.Display.Bitmap.Pixels.Count(pixel => pixel.Alpha == byte.MaxValue) > 100_000);
        return picture;
    }
}
