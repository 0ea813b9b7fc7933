/*
 * Tests the showroom, where a camera moves between a main view, three whole exhibits and their
 * parts, and a KitDesigner dresses the figure with sponsors. Buttons, clicks on the scene and
 * Escape all change the camera's target, which the tests read from nextPos. One test runs
 * CamPositionController alone, without a game, to measure its glide. Sponsors have to be signed
 * before the showcase starts, as Open does.
 */
using System.Numerics;
using Musette.Game.Common;
using Musette.Game.Showcase;
using static Musette.Game.Showcase.CamPositionController;

namespace Musette.Tests.Showcase;

public class ShowroomTests
{
    static TestGame Open(string language = "EN", int sponsors = 0)
    {
        var game = new TestGame(language, options: new() { Scene = SideScene.Showroom }).StartCareer();
        for (var slot = 1; slot <= sponsors; slot++)
            game.SignSponsor(slot);
        return game.Start(SceneId.Showcase).Settle();
    }

    [Theory]
    [InlineData("ES", "carG", "aletaD aletaT capo puertas maletero")]
    [InlineData("JP", "manG", "mallot cullote guantes zapatos")]
    [InlineData("DE", "propG", "casco gorra botella")]
    public void ButtonsLeadToEveryPartAndBackClimbsOneLevel(string language, string whole, string parts)
    {
        using var game = Open(language);
        var camera = game.Find<ShowroomScene>().Camera;
        game.Press(whole);
        foreach (var part in parts.Split(' '))
        {
            game.Press(part).Picture($"showroom-{part}");
            Assert.Equal(part, $"{camera.nextPos}");
            Assert.Empty(game.CutTexts);
            // Escape goes up one level at a time: from part to whole here, from whole to main
            // after the loop, and then to the hub.
            game.Key(Key.Escape);
            Assert.Equal(whole, $"{camera.nextPos}");
        }
        game.Key(Key.Escape);
        Assert.Equal(whereFrom.main, camera.lastLevel);
        Assert.Equal(SceneId.Hub, game.Key(Key.Escape).Settle().Scene);
    }

    [Fact]
    public void TheCameraClosesThreeTimesTheFrameTimeOfItsGapAndIsResetAtOnce()
    {
        // Two controllers share a start and a target; one glides for 10 seconds and so supplies
        // the end position for the other.
        CamPositionController gliding = new() { nextPos = whereTo.carG }, arrived = new() { nextPos = whereTo.carG };
        var start = gliding.cam;
        arrived.Glide(10);
        gliding.Glide(0.05f);
        // A frame of 0.05 seconds closes 3 × 0.05 = 0.15 of the gap, so the eye must lie 15
        // percent of the way.
        Assert.Equal(0, Vector3.Distance(Vector3.Lerp(start.Eye, arrived.cam.Eye, 0.15f), gliding.cam.Eye), 0.001f);
        gliding.ResetCameraMode();
        Assert.Equal(start, gliding.cam);
    }

    [Fact]
    public void AClickOpensTheObjectUnderItButNotThroughAPanel()
    {
        using var game = Open();
        var camera = game.Find<ShowroomScene>().Camera;
        foreach (var exhibit in Exhibit.All)
        {
            game.Press("Reset");
            // The point aimed at is 0.7 above the exhibit's base. OnScreen gives fractions of the
            // picture, scaled below to 1280 by 720.
            var seen = camera.cam.OnScreen(exhibit.Place.Translation + Vector3.UnitY * 0.7f, 16f / 9)!.Value;
            game.ClickAt(new(seen.X * 1280, seen.Y * 720)).Settle();
            Assert.Equal(exhibit.Opens, camera.nextPos);
        }
        game.Press("Reset").Press("carG").Press("puertas").Wait(3);
        var heading = game.Find("Heading").Bounds;
        // The car does lie behind the heading, so the unchanged view after the next click shows
        // that the panel took it.
        Assert.Equal(whereTo.carG, camera.ObjectAt(new(heading.MidX / 1280, heading.MidY / 720), 16f / 9));
        game.ClickAt(new(heading.MidX, heading.MidY));
        Assert.Equal(whereTo.puertas, camera.nextPos);
        // Away from the panel the same car is hit, and the view goes from the doors back to the
        // whole car.
        game.ClickAt(new(700, 400)).Settle();
        Assert.Equal("Team car", game.Read("Heading"));
    }

    [Fact]
    public void EveryAreaIsSwitchedOffAndItsLogoComesBack()
    {
        using var game = Open(sponsors: 2);
        var designer = game.Find<ShowroomScene>().Designer;
        var dressed = designer.Figure.Picture.Pixels;
        var sponsors = KitDesigner.Areas.Select(designer.SponsorOf).ToList();
        // With two sponsors, neighbouring areas differ and the third area has the first one's
        // sponsor again.
        Assert.NotEqual(sponsors[0], sponsors[1]);
        Assert.Equal(sponsors[0], sponsors[2]);
        game.Press("manG");
        foreach (var garment in KitDesigner.Areas.GroupBy(area => area.Garment))
        {
            game.Press($"{garment.Key}");
            foreach (var area in garment)
            {
                game.Press(area.Name);
                // Pressing an area once must change the pixels and pressing it again must restore
                // them exactly. Each area is switched back before the next, so all are compared
                // with the same fully dressed figure.
                Assert.False(dressed.SequenceEqual(designer.Figure.Picture.Pixels), area.Name);
                game.Press(area.Name);
                Assert.True(dressed.SequenceEqual(designer.Figure.Picture.Pixels), area.Name);
            }
            game.Key(Key.Escape).Settle();
        }
    }
}
