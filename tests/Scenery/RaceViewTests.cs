/*
 * Runs a real race on a short road and checks what the RaceView shows of it: where the camera
 * stands, who is in the picture and which name plates appear. The constructor lays the road before
 * opening the race, and the view is built on that open race. Tests move the race on with
 * RaceUntil, which does not update the view by itself, or with Frame, which steps the race and
 * then updates the view. Screen positions run from 0 to 1 in both directions.
 */
using System.Numerics;
using Musette.Game.Race;
using Musette.Game.Scenery;

namespace Musette.Tests.Scenery;

public sealed class RaceViewTests : IDisposable
{
    readonly PreparedRace stage = new(clubs: 3);
    readonly RaceControllerV2 race;
    readonly RaceView view;
    /// <summary>
    /// Time that frames have covered but that was too short for another race step; Frame carries it
    /// over.
    /// </summary>
    double unstepped;

    public RaceViewTests()
    {
        stage.LayRoad(km: 8);
        race = stage.Open();
        view = new(race, Type());
    }

    Camera3D Camera => view.View.Camera;

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData(60)]
    [InlineData(144)]
    public void The_camera_moves_evenly_between_the_fixed_steps_and_rests_while_the_race_does(int framesPerSecond)
    {
        race.RaceUntil(() => race.scenario.Followed.Distance > 200, RaceCore.x1);
        var eyes = Enumerable.Range(0, 60).Select(_ => Frame(1f / framesPerSecond).Eye).ToList();
        // Of the 59 strides between 60 frames the first 20 are left out, so that the camera can
        // settle first.
        var strides = eyes.Zip(eyes.Skip(1), Vector3.Distance).Skip(20).ToList();
        Assert.InRange(strides.Max() / strides.Min(), 1, 1.25);

        race.PopUpExit();
        // Ten seconds of frames let the camera come to rest before its last movement is measured.
        for (var frame = 0; frame < 100; frame++)
            Frame(0.1f);
        // The left argument is evaluated first, so it holds the eye from before the frame.
        Assert.True(Vector3.Distance(Camera.Eye, Frame(1f / framesPerSecond).Eye) < 0.002f);
    }

    [Fact]
    public void Every_camera_keeps_the_followed_rider_and_his_name_clear_of_the_panels_up_to_the_home_straight()
    {
        race.StartRace();
        race.ChangeSpeed(RaceCore.x3);
        var (followed, settled, sawHisFace) = (race.rider3D, 0, false);
        for (var frame = 0; race.scenario.OnRoad[0].Distance < race.scenario.LastLine - 40; frame++)
        {
            race.LaunchBest();
            // Changes the camera every four frames, going round all three.
            view.Camera = (RaceCamera)(frame / 4 % 3);
            Frame(0.1f);
            (followed, settled) = (race.rider3D, followed == race.rider3D ? settled + 1 : 0);
            // After a change of the followed rider, ten frames are allowed for the camera to reach
            // him. A change of camera gets no such grace.
            if (settled < 10)
                continue;
            var seen = Camera.OnScreen(race.scenario.PlaceOf(race.scenario.Followed) + Vector3.UnitY, view.View.Aspect)!.Value;
            Assert.True(seen is { X: > 0.2f and < 0.8f, Y: > 0.2f and < 0.8f }, $"{view.Camera} shows him at {seen}");
            Assert.Contains(view.View.Labels, label => Vector2.Distance(label.Foot, seen) < 0.3f && label.Opacity == 1);
            var road = race.scenario.Circuit.At(race.scenario.Followed.Distance);
            sawHisFace |= view.Camera == RaceCamera.Cam && Vector3.Dot(Camera.Forward, road.Forward) < 0;
        }
        // The ordinary camera must have looked back against the direction of the road at least
        // once, or the rider was only seen from behind.
        Assert.True(sawHisFace);
    }

    /// <summary>
    /// With a lead of 2500 a rival wins alone, and the first of the followed rider's group crosses
    /// later, so two finishers are checked. Without a lead both searches find the same man.
    /// </summary>
    [Theory]
    [InlineData(RaceCamera.Cam, 0)]
    [InlineData(RaceCamera.CamMoto, 0)]
    [InlineData(RaceCamera.Cam, 2500)]
    public void The_winner_and_the_first_of_ones_own_group_cross_the_line_in_the_picture_under_their_names(RaceCamera camera, float lead)
    {
        view.Camera = camera;
        race.BotsOnOff();
        race.raceRiders.ForEach(rider => Array.Fill(rider.Multipliers, 0.8f));
        race.RaceUntil(() => race.scenario.Followed.Distance > 100);
        race.raceRiders.First(rider => !rider.isPlayer).Position += lead;
        race.RaceUntil(() => race.scenario.OnRoad[0].Distance > race.scenario.LastLine - 220);
        // Riders who finish together share FinishingWith, so this finds the first man home from
        // the group of the followed rider, or null while none has arrived.
        RaceRiderItem? FirstOfOwnGroup() => race.finishedRiders.Find(rider => rider.FinishingWith == race.rider3D.FinishingWith);

        var crossers = new HashSet<RaceRiderItem>();
        foreach (var crosser in new[] { race.finishedRiders.FirstOrDefault, FirstOfOwnGroup })
        {
            // Stops in the very frame in which the man appears among the finishers, so the picture
            // is judged at the crossing. If he is there already, no frame passes.
            for (; crosser() is null; Frame(0.04f))
            {
                // The player's riders have no legs left for the sprint.
                race.scenario.Choice?.Candidates.ForEach(rider => Array.Fill(rider.Multipliers, 0.4f));
                race.LaunchBest();
            }
            crossers.Add(crosser()!);
            var place = race.scenario.PlaceOf(race.scenario.FigureOf(crosser()!));
            var seen = Camera.OnScreen(place + Vector3.UnitY * 1.7f, view.View.Aspect);
            Assert.True(seen is { X: > 0.2f and < 0.8f, Y: > 0.2f and < 0.8f }, $"He is seen at {seen}");
            Assert.True(Vector3.Dot(Camera.Forward, race.scenario.Circuit.At(race.scenario.LastLine).Forward) < 0);
            Assert.Contains(view.View.Labels, label => Vector2.Distance(label.Foot, seen!.Value) < 0.1f);
        }
        Assert.Equal(lead > 0 ? 2 : 1, crossers.Count);
        Assert.DoesNotContain(crossers, rider => rider.isPlayer);
    }

    [Fact]
    public void After_a_solo_win_the_bunch_is_seen_from_afar_also_on_the_slowest_machine()
    {
        // The last step of detail stands for the slowest machine.
        view.View.Detail = Detail.Steps[^1];
        race.RaceUntil(() => race.scenario.Followed.Distance > 100);
        race.rider3D.Position += 2500;
        race.RaceUntil(() => race.rider3D.Finished);
        var (draws, drawn, farthest) = (new DrawList(), new List<Vector3>(), 0f);
        // Watches from the winner's finish until a second rider is home.
        for (; race.finishedRiders.Count == 1; Frame(0.1f))
        {
            race.LaunchBest();
            draws.Gather(view.View);
            drawn.Clear();
            // Each call covers a run of instances in the shared list, so the slices together give
            // all places drawn.
            foreach (var call in draws.Seen.Calls)
                foreach (var instance in draws.Instances.Slice(call.First, call.Count))
                    drawn.Add(instance.Place.Translation);
            foreach (var place in race.scenario.OnRoad.Select(race.scenario.PlaceOf))
            {
                var distance = Vector3.Distance(place, Camera.Eye);
                // The pattern also passes over a rider for whom OnScreen returns null.
                if (distance > 400 || Camera.OnScreen(place, view.View.Aspect) is not { X: > 0 and < 1, Y: > 0 and < 1 })
                    continue;
                farthest = MathF.Max(farthest, distance);
                Assert.True(drawn.Exists(at => Vector3.Distance(at, place) < 2), $"Nobody is seen at {distance}");
            }
        }
        // Shows that somebody was in view at 150 or more, so the check in the loop did not pass
        // for want of distant riders.
        Assert.InRange(farthest, 150, 400);
    }

    [Fact]
    public void After_a_solo_win_on_the_earlier_screen_the_camera_is_at_once_with_the_next_own_rider()
    {
        var earlier = (RaceController)stage.OpenAs(Simulation.Earlier);
        var picture = new RaceView(earlier, Type());
        var winner = earlier.rider3D;
        earlier.StartRace();
        winner.Position += 5000;
        earlier.Watch(1);
        earlier.scenario.SwitchGroup();
        var sawTheLine = false;
        // The condition is called again and again as the race runs, which makes it the place to
        // update the picture. ShowsTheLine is read before the update and so tells of the previous
        // picture.
        earlier.RaceUntil(() =>
        {
            sawTheLine |= picture.ShowsTheLine;
            picture.Update(RaceCore.StepSeconds);
            return winner.Finished;
        });
        Assert.True(sawTheLine);

        Assert.NotEqual(winner, earlier.rider3D);
        // No further update follows the finish, so the camera has no time to glide there.
        Assert.InRange(Vector3.Distance(picture.View.Camera.Eye, earlier.scenario.PlaceOf(earlier.scenario.Followed)), 0, 10);
    }

    [Fact]
    public void A_rival_carries_his_name_while_he_attacks()
    {
        race.BotsOnOff();
        race.RaceUntil(() => race.scenario.Followed.Distance > 200, RaceCore.x1);
        view.Camera = RaceCamera.CamHeli;
        // Picks the rival whose gap to the followed rider, ahead or behind, is closest to 5: a gap
        // of 6 misses by 1 and beats a gap of 1, which misses by 4.
        var rival = race.scenario.OnRoad.Where(figure => !figure.Rider.isPlayer)
            .MinBy(figure => MathF.Abs(MathF.Abs(figure.Distance - race.scenario.Followed.Distance) - 5))!;
        // The race is not stepped here, so the rival stays in place and only his order differs
        // between the three counts.
        int PlatesAfter(Order order)
        {
            rival.Rider.TakeOn(order);
            view.Update(0.3f);
            view.Update(0.3f);
            var head = Camera.OnScreen(race.scenario.PlaceOf(rival) + Vector3.UnitY * 1.72f, view.View.Aspect)!.Value;
            return view.View.Labels.Count(label => Vector2.Distance(label.Foot, head) < 0.01f);
        }

        Assert.Equal([0, 1, 0], new[] { Order.None, Order.Attacking, Order.None }.Select(PlatesAfter));
    }

    [Fact]
    public void Race_numbers_go_by_clubs_in_tens()
    {
        var numbers = RaceNumber.StartList(race.raceRiders);
        Assert.Equal([.. Enumerable.Range(1, 8), .. Enumerable.Range(11, 8), .. Enumerable.Range(21, 8)], numbers.Values.Order());
        // Whole division by ten gives 0, 1 or 2. Just three pairs of club and tens mean that no
        // club is split over two rows and no row is shared.
        Assert.Equal(3, numbers.DistinctBy(entry => (entry.Key.TeamCode, entry.Value / 10)).Count());
    }

    [Theory]
    [InlineData(RaceCamera.Cam, 0)]
    [InlineData(RaceCamera.CamHeli, 7)]
    public void The_camera_rides_on_with_the_winner_and_then_goes_back_to_the_line(RaceCamera camera, float fartherOff)
    {
        view.Camera = camera;
        race.RaceUntil(() => race.finishedRiders.Contains(race.rider3D), RaceCore.x1);
        race.scenario.Followed.Pose = FigurePose.Salute;
        var line = race.scenario.Circuit.At(race.scenario.Circuit.Waypoints[race.scenario.Circuit.FinishWaypoint].Distance);

        // Measures how far the camera is past the line along the road, over ten seconds; a
        // negative value would lie before it.
        var beyond = Enumerable.Range(0, 100).Select(_ => Vector3.Dot(Frame(0.1f).Eye - line.Position, line.Forward)).ToList();

        Assert.InRange(beyond.Max() - fartherOff, 45, 60);
        Assert.InRange(beyond[^1] - fartherOff, 10, 20);
    }

    [Fact]
    public void The_picture_can_be_narrowed_to_ten_tiles_around_the_head_of_the_race()
    {
        int ThingsShown()
        {
            // A frame of no length refreshes the picture without moving the race on.
            Frame(0);
            return view.View.Batches.Values.Sum(batch => batch.Count);
        }

        race.RaceUntil(() => race.groupData[0].LeaderPos > 3000, RaceCore.x1);
        var all = ThingsShown();
        race.scenario.Test();

        Assert.Equal(new(1, 10), race.scenario.ActiveTiles);
        Assert.InRange(ThingsShown(), 1, all - 1);
    }

    [Fact]
    public void Watching_does_not_change_the_result()
    {
        // A second race from the same stage runs without a view. If updating the view changed
        // anything that the riders depend on, the first ten results would differ.
        var unwatched = stage.Open();
        unwatched.RaceUntil(() => unwatched.finishedRiders.Count >= 10);
        var steps = 0;
        race.RaceUntil(() =>
        {
            if (++steps % 50 == 0)
                view.Update(1);
            return race.finishedRiders.Count >= 10;
        });

        Assert.Equal(unwatched.finishedRiders.Select(rider => rider.Result), race.finishedRiders.Select(rider => rider.Result));
    }

    /// <summary>
    /// After 0.02 seconds a gliding camera is still near 100, while a cut puts it at 270 at once.
    /// The limit lies between gaps of 160 and 170.
    /// </summary>
    [Theory]
    [InlineData(160, true)]
    [InlineData(170, false)]
    public void The_camera_glides_to_a_rider_nearby_and_cuts_to_one_far_off(float gap, bool glides)
    {
        var camera = new CamController(race.scenario.Circuit);
        camera.Follow(view.View, "first", new(100, 0), Shot.Rear, 0.02f);
        camera.Follow(view.View, "second", new(100 + gap, 0), Shot.Rear, 0.02f);
        Assert.Equal(glides, camera.Along < 110);

        camera.Follow(view.View, "second", new(100 + gap, 0), Shot.Rear, 5);
        Assert.Equal(100 + gap, camera.Along, 0.1);
    }

    [Fact]
    public void A_camera_that_does_not_follow_keeps_its_pose()
    {
        // With mugi off, Follow leaves the view's camera alone, even with a full second to move.
        var camera = new CamController(race.scenario.Circuit) { mugi = false };
        var before = Camera;
        camera.Follow(view.View, "rider", new(300, 2), Shot.Front, 1);
        Assert.Equal(before, Camera);
    }

    Typesetter Type() => new(Path.Combine(Folders.Delivered, "fonts"), stage.World.Log);

    Camera3D Frame(float seconds)
    {
        // A short frame may run no step and a long one several. The view is then updated once with
        // the whole frame time, so it moves even when the race did not step.
        for (unstepped += seconds; unstepped >= RaceCore.StepSeconds; unstepped -= RaceCore.StepSeconds)
            race.Step();
        view.Update(seconds);
        return Camera;
    }
}
