/*
 * Five careers are started once, and each benchmark then loads a scene, steps one frame and paints
 * it. The two career benchmarks go through Begin, which starts a career in slot 6 and shows the
 * hub. The title benchmark adds no career of its own.
 */
using Musette.Game.Career;
using Musette.Game.Common;

namespace Musette.Bench;

/// <summary>From the press on the last button to the hub's first picture; and the title, which examines every career's file.</summary>
public class CareerFigures
{
    const int FreeSlot = 6;

    TestGame game = null!;

    [GlobalSetup]
    public void Open()
    {
        game = new();
        for (var slot = 1; slot < FreeSlot; slot++)
            game.StartCareer();
    }

    [GlobalCleanup]
    public void Close() => game.Dispose();

    [Benchmark, AtMost(150)]
    public void NewCareerWithAClub() => Begin(new() { Club = 25 });

    [Benchmark, AtMost(150)]
    public void NewCareerWithAFoundedClub() => Begin(new() { CreatesClub = true, Country = 1 });

    [Benchmark, AtMost(300)]
    public void TitleWithFiveCareers() => Show(SceneId.Careers);

    void Begin(NewCareer career)
    {
        career.GameSlot = FreeSlot;
        career.ManagerName.Text = career.ManagerSurname.Text = career.RiderName.Text = career.RiderSurname.Text = "Moreau";
        (career.TeamName.Text, career.Abbreviation.Text) = ("Tarvenna", "TAR");
        game.App.Keep(TempUserData.Of(career.Start(game.Store)));
        Show(SceneId.Hub);
        // Empties slot 6 again within the measured time, so that the next run can start a career
        // there and the title keeps meeting five.
        game.Store.BorrarPartida(FreeSlot);
    }

    void Show(SceneId scene)
    {
        game.App.LoadScene((int)scene);
        game.App.Frame(0);
        game.App.Display.Paint();
    }
}
