/*
 * Checks how the hub opens, leaves and refreshes its windows, and what its top bar, pop-ups and
 * settings do. A test starts a career in a TestGame, finds the ManagerControl and either calls it
 * directly or presses the named widgets as a player would. Changes to the store set up the figures
 * to be shown. Sheet, at the end, is a screen whose refreshes, unsaved work and failure the tests
 * control.
 */
using Musette.Game.Club;
using Musette.Game.Common;
using Musette.Game.Hub;

namespace Musette.Tests.Hub;

public class HubTests
{
    [Fact]
    public void EveryWindowOpensUnderItsTitleAndLeadsBackHome()
    {
        using var game = new TestGame().StartCareer();
        var hub = game.Find<ManagerControl>();
        // Both sides are sorted, so this fails if a window is missing from the table or listed
        // twice.
        Assert.Equal(Enum.GetValues<Window>().Order(), HubWindows.All.Select(window => window.Code).Order());
        foreach (var window in HubWindows.All.Where(window => window.Code != Window.Home))
        {
            // A window without Build needs a screen from its caller, and one without Entry cannot
            // be reached from the index, so these are opened from code.
            if (window.Build is null)
                hub.Open(window.Code, new Sheet(hub));
            else if (window.Entry is null)
                hub.Open(window.Code);
            else
                game.Press($"Index{window.Code}");
            game.Settle();
            Assert.Equal(window.Code, hub.currentWindow);
            Assert.Equal(hub.Screen.Title ?? Words.T(window.TitleKey), game.Read("Title"));
            game.Key(Key.Escape);
            Assert.Equal(Window.Home, hub.currentWindow);
        }
        // Escape on the home screen has nowhere to lead and must leave it open.
        game.Key(Key.Escape);
        Assert.IsType<HomeControl>(hub.Screen);
    }

    [Fact]
    public void BackRefreshesTheParentAndASiblingReplacesItsSibling()
    {
        using var game = new TestGame().StartCareer();
        var hub = game.Find<ManagerControl>();
        var (staff, card) = (new Sheet(hub), new Sheet(hub));
        hub.Open(Window.Staff, staff);
        hub.Open(Window.StaffCard, card);
        // Hiring takes the place of the card, so a single Back leads to the staff list and the
        // card is destroyed. The list counts 2 refreshes: one on opening and one on the return.
        hub.Open(Window.StaffHiring, new Sheet(hub));
        game.Settle().Press("Back");
        Assert.Equal((Window.Staff, 2, true), (hub.currentWindow, staff.Refreshes, card.IsDestroyed));

        hub.Open(Window.RiderCard, new Sheet(hub));
        game.Settle().Press("Back");
        Assert.Same(staff, hub.Screen);
    }

    [Theory]
    [InlineData("Back", Window.Camps)]
    [InlineData("IndexHome", Window.Home)]
    [InlineData("Settings", Window.Settings)]
    public void UnsavedWorkIsNotThrownAwayUnasked(string wayOut, Window destination)
    {
        using var game = new TestGame().StartCareer();
        var hub = game.Find<ManagerControl>();
        hub.Open(Window.Camps, new Sheet(hub));
        hub.Open(Window.CampRiders, new Sheet(hub) { IsDirty = true });
        // The first Escape asks about the unsaved work and the second dismisses the question, so
        // the screen is still there for the way out under test.
        game.Settle().Key(Key.Escape).Key(Key.Escape).Press(wayOut).Press("Cancel");
        Assert.Equal(Window.CampRiders, hub.currentWindow);
        game.Press(wayOut).Press("Confirm");
        Assert.Equal(destination, hub.currentWindow);
    }

    [Fact]
    public void AFailingScreenNeitherOpensNorHoldsUpTheWayBack()
    {
        using var game = new TestGame().StartCareer().ExpectErrors("key 'Cash'");
        var hub = game.Find<ManagerControl>();
        // The error reaches the caller, and the hub must still be on the window it came from.
        Assert.Throws<InvalidOperationException>(() => hub.Open(Window.Staff, new Sheet(hub) { Fails = true }));
        Assert.Equal(Window.Home, hub.currentWindow);

        game.Press("Settings");
        // Without these rows the home screen cannot collect its figures on the way back. The
        // failure goes to the log, and the window changes all the same.
        game.Store.EjecutarNonQuery(game.Store.Db, "DELETE FROM Finanzas");
        game.Press("Back");
        Assert.Equal(Window.Home, hub.currentWindow);
        Assert.Contains(game.Log.Lines, line => line.StartsWith("Fallo en Recoger datos: ", StringComparison.Ordinal));
    }

    [Fact]
    public void TheTopBarSumsOnlyTheRecurringMoney()
    {
        // Row 1 brings 2,000 and the other rows -3,000 each. The expected -10 k is 2,000 - 4 *
        // 3,000, so only four of those others may count.
        using var game = new TestGame().StartCareer(prepare: store => store.EjecutarNonQuery(store.Db, """
            UPDATE Finanzas SET Dia = iif(Indice = 1, 2000, -3000), Temporada = iif(Indice = 17, 42, 1240000)
            """));
        Assert.Equal(["42", "1.24 M", "-10 k"], new[] { "BarTokens", "BarCash", "BarToday" }.Select(game.Read));
        // 1,240,000 less 1,250,000 leaves -10,000, so the balance may fall below zero. The bar
        // shows it only once it is refreshed.
        game.Store.RestarPanoja(game.Store.Db, 1_250_000, Cause.Camps);
        game.Find<ManagerControl>().ActualizarBarraSuperior();
        Assert.Equal("-10 k", game.Settle().Read("BarCash"));
    }

    [Fact]
    public void ARaceIsHandedOverAndForgottenWhenTheHubStartsAgain()
    {
        using var game = new TestGame().StartCareer();
        var hub = game.Find<ManagerControl>();
        // The choice of race travels to the next scene as a kept RunRace, which would outlast the
        // reload if the hub did not drop it.
        hub.StartSelectedGame(7, 2);
        Assert.Equal((7, 2, true), (game.App.Kept<RunRace>()!.race, game.App.Kept<RunRace>()!.stage, game.App.Curtain.IsShut));
        hub.ReloadRaceScene();
        game.App.Frame(0);
        Assert.Null(game.App.Kept<RunRace>());
    }

    [Fact]
    public void AReloadShowsTheNewDayInTheVeryNextPicture()
    {
        using var game = new TestGame().StartCareer();
        game.Store.ChangeDay(game.User.gameID);
        game.Find<ManagerControl>().ReloadRaceScene();
        // A single frame of no length leaves no time for a fade, so the curtain must be gone and
        // each widget around the home screen fully opaque at once.
        game.App.Frame(0);
        Assert.Contains("Day 2 of 72", game.Read("Date"));
        Assert.False(game.App.Curtain.Active);
        Assert.All(game.Find<HomeControl>().SelfAndAncestors().OfType<Widget>(), widget => Assert.Equal(1, widget.Opacity));
    }

    /// <summary>
    /// The cases fit salary / 70 in whole numbers, times the days left of 72 counting today,
    /// halved: 140,069 gives 2000 * 72 / 2 = 72,000. On the last day 140,070 gives 2001 / 2, cut to
    /// 1,000, and 69 gives 0.
    /// </summary>
    [Theory]
    [InlineData(1, 140_069, 72_000)]
    [InlineData(72, 140_070, 1_000)]
    [InlineData(1, 69, 0)]
    public void SeveranceIsHalfTheWagesLeft(int day, int salary, int severance) =>
        Assert.Equal(severance, HubPopups.Severance(day, salary));

    [Fact]
    public void ADismissalNamesItsPriceAndWaitsForTheAnswer()
    {
        using var game = new TestGame()
            .StartCareer(prepare: store => store.EjecutarNonQuery(store.Db, "UPDATE RiderContract SET Salary = 140000"));
        var hub = game.Find<ManagerControl>();
        int? paid = null;
        hub.OpenDespedir(StaffKind.Rider, hub.squadList[0].RiderCode, "Ana Ruiz", severance => paid = severance);
        game.Settle().Picture("hub-dismiss").Key(Key.Enter);
        // Enter must not confirm a dismissal; the price is on show and nothing has been paid yet.
        Assert.True(paid is null && game.Shows("72 k"));
        game.Press("Confirm");
        Assert.Equal(72_000, paid);
    }

    [Fact]
    public void SettingsActAtOnceAndOutlastARestart()
    {
        using var game = new TestGame().StartCareer();
        // Two presses bring the music back to where it began, so the device follows each press and
        // not just the first.
        game.Press("Settings").Press("Music").Press("Music");
        Assert.True(game.Device.Music);
        game.Press("Music").Press("AutoMerch").Press("LanguageES");
        Assert.Equal(("Ajustes", false), (game.Read("Title"), game.Device.Music));
        game.Press("Back");
        Assert.StartsWith("Plantilla", game.Read("IndexSquad"));
        Assert.True(game.Shows("En curso"));

        // The restart shows that language and toggles come from what was stored and not from
        // memory.
        game.Restart().ContinueCareer().Press("Settings");
        Assert.Equal("Ajustes", game.Read("Title"));
        Assert.Equal([false, false, true], game.All<Toggle>().Select(toggle => toggle.IsOn));
        game.Press("Quit");
        Assert.True(game.App.IsQuitting);
        Assert.Equal(SceneId.Careers, game.Press("Careers").Scene);
    }

    sealed class Sheet(ManagerControl hub) : HubScreen(hub)
    {
        public int Refreshes { get; private set; }
        public bool IsDirty { get; init; }
        public bool Fails { get; init; }
        public override bool HasUnsavedWork => IsDirty;

        /// <summary>
        /// A failing refresh throws before the sum is assigned, so Refreshes counts only those that
        /// succeeded.
        /// </summary>
        public override void Refresh() => Refreshes += Fails ? throw new InvalidOperationException("Unreadable") : 1;
    }
}
