/*
 * Tests the village scene and the pieces it is built from. The first tests work through its pages
 * in a running game: props, cameras, road, and the riders followed by the viewer. The others build
 * houses, merged meshes, audience rows and riders directly, without a window. Random parts are
 * tested with fixed seeds or over many draws, so that ranges and shares can be asserted. Moving
 * riders are advanced in frames of 0.05 seconds, since their behaviour depends on time.
 */
using System.Numerics;
using Musette.Game.Common;
using Musette.Game.Race;
using Musette.Game.Showcase;
using static Musette.Game.Showcase.RiderAnimation;

namespace Musette.Tests.Showcase;

public class VillageTests
{
    const float Lap = 600, Frame = 0.05f;

    static TestGame Open(string language = "EN") =>
        new TestGame(language, options: new() { Scene = SideScene.Village }).StartCareer().Start(SceneId.Showcase).Settle();

    /// <summary>
    /// Targets equal the present lane and pace, so a rider made here changes nothing until a test
    /// or Detect sets new targets.
    /// </summary>
    static MoveWaypoints Rider(float distance, float lane, float pace, int seed = 0) =>
        new(Lap, new(seed)) { Distance = distance, offset = lane, nextOffset = lane, speed = pace, nextSpeed = pace };

    static void RideFor(float seconds, Action<float> ride)
    {
        // Rounding is needed because a quotient such as 0.2 / 0.05 may fall just beside a whole
        // number in floating point, which would add or lose a frame.
        for (var frame = 0; frame < MathF.Round(seconds / Frame); frame++)
            ride(Frame);
    }

    [Theory]
    [InlineData("ES")]
    [InlineData("JP")]
    [InlineData("NE")]
    [InlineData("FR")]
    public void EveryPageFitsAndEscapeLeadsToTheHub(string language)
    {
        using var game = Open(language);
        foreach (var (page, option) in game.Find<Choice>().Children.OfType<Widget>().Index())
            Assert.Empty(game.Press(option).Picture($"village-{page}").CutTexts);
        Assert.Equal(SceneId.Hub, game.Key(Key.Escape).Settle().Scene);
    }

    [Fact]
    public void EachKindIsDrawnAnewAloneAndOnlyPeopleTreesAndTentsLeaveGaps()
    {
        using var game = Open();
        var village = game.Find<VillageScene>().Village;
        var kinds = Enum.GetValues<PropKind>();
        IEnumerable<PropKind> ChangedBy(string button)
        {
            // The lists are copied before the press, so the comparison holds even if a reload
            // refills the same list.
            var before = kinds.ToDictionary(kind => kind, kind => village.Props[kind].ToList());
            game.Press(button);
            return [.. kinds.Where(kind => !before[kind].SequenceEqual(village.Props[kind]))];
        }

        Assert.Equal(kinds, ChangedBy("All"));
        foreach (var kind in kinds)
        {
            // Pressing one kind's button must leave the props of the other kinds untouched.
            Assert.Equal([kind], ChangedBy($"{kind}"));
            // A single reload is too uneven to judge, so the filled places are averaged over 100.
            // People, trees and tents fill about nine in ten spawn points, the other kinds all of
            // them.
            var filled = Enumerable.Range(0, 100).Average(_ =>
            {
                village.Props.Reload(kind);
                return village.Props[kind].Count;
            });
            var share = kind is PropKind.Personas or PropKind.Arboles or PropKind.TiendasCampana ? 0.9 : 1;
            Assert.Equal(share, filled / village.Plan.SpawnPoints(kind).Count(), 0.02);
        }
    }

    [Fact]
    public void TheSceneryObeysItsControlsAndARestartUndoesThem()
    {
        using var game = Open();
        var scene = game.Find<VillageScene>();
        var (village, first) = (scene.Village, scene.View.Camera);
        HashSet<Camera3D> drawn = [];
        // Sixty draws are meant to bring up each camera at least once; the set must then equal the
        // plan's cameras, with none missing and none foreign.
        for (var press = 0; press < 60; press++)
        {
            village.Props.LoadCameras();
            village.Props.RandomCamera();
            drawn.Add(village.Props.Camera);
        }
        Assert.Equal(village.Plan.Cameras.ToHashSet(), drawn);
        // A random draw may pick the opening camera again, so up to eight presses are allowed to
        // find another.
        Assert.Contains(Enumerable.Range(0, 8), _ => game.Press("RandomCamera").Find<VillageScene>().View.Camera != first);
        game.Press("StartCamera");
        Assert.Equal(first, scene.View.Camera);

        var pieces = game.Read("Pieces");
        // Merge is a switch: the first press leaves one piece, the second brings back the former
        // number.
        Assert.Equal("Pieces: 1", game.Press("Merge").Read("Pieces"));
        Assert.Equal(pieces, game.Press("Merge").Read("Pieces"));
        Assert.All(village.FlagMen, man => Assert.NotNull(man.currentFlag));
        game.Press("Flags").Press("Cobbles").Choose("Ground", 2);
        Assert.All(village.FlagMen, man => Assert.Null(man.currentFlag));
        // The distance lies beyond one lap, so this also covers a position on a later round.
        Assert.True(village.Plan.Road.IsCobbled(Lap + 260));
        Assert.Equal(Surroundings.Dryland, village.Plan.SettingOf(5).Ground);

        Assert.Equal(SceneId.Careers, game.Press("Restart").WaitUntil(() => game.Scene != SceneId.StartUp).Scene);
        // Enter leads from the careers back into a new village, where the cobbles chosen before
        // are gone.
        Assert.False(game.Settle().Key(Key.Enter).Settle().Find<VillageScene>().Village.Plan.Road.IsCobbled(0));
    }

    [Fact]
    public void TheSlidersSteerTheFollowedRiderWhileHeldAndNextGlidesRoundTheBunch()
    {
        using var game = Open();
        var riders = game.Find<VillageScene>().Riders;
        // Keeps the pointer down on a notch for seven seconds, long enough for the rider to ease
        // to the value, and then lets go.
        void Hold(string slider, int notch)
        {
            game.App.Input.MovePointer(game.Find<Track>(slider).PointOf(notch));
            game.App.Input.PointerDown();
            game.Wait(7, Frame).App.Input.PointerUp();
        }

        game.Press("Riders").Press("Next");
        // A notch is worth a tenth on both sliders: 24 stands for lane 2.4 and 70 for speed 7.
        Hold("Lane", 24);
        Assert.Equal(2.4f, riders.Bunch[1].offset, 0.1f);
        Hold("Speed", 70);
        Assert.Equal(7, riders.Bunch[1].speed, 0.2f);
        // Once the slider is released the rider decides for himself again, so a target above 7.5
        // must turn up within three seconds.
        game.WaitUntil(() => riders.Bunch[1].nextSpeed > 7.5f, atMost: 3);

        var viewer = riders.Viewer;
        // Next has already moved the viewer to rider 1, so Count - 1 further switches go past the
        // last rider and end at 0.
        for (var turn = 1; turn < riders.Bunch.Count; turn++)
        {
            var from = viewer.Place;
            viewer.Switch();
            // The viewer's place must not jump at the switch itself; it glides, and mugi has to be
            // false again after two seconds.
            Assert.Equal(from.Distance, viewer.Place.Distance, 0.01f);
            RideFor(2, riders.Ride);
            Assert.False(viewer.mugi);
        }
        Assert.Equal(0, viewer.contador);
    }

    [Theory]
    [InlineData(2, 5, "2 3 4")]
    [InlineData(3, 3, "3")]
    public void AHouseHasFourQuartersAStoreyAndOneRoof(int least, int most, string floors)
    {
        var builder = new HouseBuilder(least, most, new(1));
        var houses = Enumerable.Range(0, 40).Select(_ => builder.BuildHouse(Matrix4x4.Identity)).ToList();
        // A house has four pieces a storey and one roof, and the number drawn leaves out the
        // ground storey. Two floors give 4 × 3 + 1 = 13 pieces, and (13 - 5) / 4.0 = 2. Dividing
        // by 4.0 lets an incomplete storey show up as a fraction.
        Assert.Equal(floors, string.Join(' ', houses.Select(house => (house.Count - 5) / 4.0).Distinct().Order()));
        // The roof comes last and stands three units up for each storey: 3 × (13 - 1) / 4 = 9 for
        // that house.
        Assert.All(houses, house => Assert.Equal(3 * (house.Count - 1) / 4, house[^1].Instance.Place.Translation.Y));
    }

    [Fact]
    public void AMergedMeshKeepsPlacesAndColours()
    {
        // The triangle is painted with the second tint, so its colour comes from each instance and
        // must be written into the vertices when they are merged.
        var face = MeshBuilder.Make(mesh => mesh.Triangle(Vector3.Zero, Vector3.UnitX, Vector3.UnitY, Tint.Second));
        var combiner = new MeshCombiner(
            [new(face, new(Matrix4x4.Identity, Second: 0xFF0000)), new(face, new(Matrix4x4.CreateTranslation(0, 0, 7), Second: 0x0000FF))]);
        combiner.Build();
        // Each copy has three vertices with the same height and colour, which Distinct reduces to
        // one pair. Single also requires that one mesh is left.
        Assert.Equal(
            [(0, 0xFF0000), (7, 0x0000FF)],
            Assert.Single(combiner.Shown).Mesh.Vertices.Select(vertex => (vertex.Position.Z, vertex.Tint)).Distinct());
    }

    [Theory]
    [InlineData(0, false, 4, 4)]
    [InlineData(0, true, 6, 6)]
    [InlineData(1, false, 1, 6)]
    [InlineData(2, true, 2, 21)]
    public void ARowEndsAtItsDensityOrItsLastSlot(int density, bool big, int mostPeople, int slots)
    {
        var dice = new Dice(1);
        var rows = Enumerable.Range(0, 500).Select(_ => AudienceGroupGenerator.GenerateGroup(density, big, dice)).ToList();
        // The maximum must be reached in some of the 500 rows, not merely respected: at density 0
        // a row can fill all its slots, at 1 and 2 it stops at that many people.
        Assert.Equal(mostPeople, rows.Max(row => row.Count));
        Assert.All(rows.SelectMany(row => row), slot => Assert.InRange(slot, 0, slots - 1));
        // The pattern asks for a row whose first person stands beyond slot 0. At density 0 no row
        // may start so, while the other densities may leave the first slots free.
        Assert.Equal(density > 0, rows.Exists(row => row is [> 0, ..]));
    }

    /// <summary>
    /// The deciding rider is in lane 0.5 at pace 10. Alone he may choose any lane and a pace from 7
    /// to 12. Behind someone he takes that rider's 7.5 and moves only to a side that has exactly
    /// one neighbour opposite; with a neighbour alone he keeps his lane and does not slow down.
    /// </summary>
    [Theory]
    [InlineData("", -2.4f, 2.4f, 7, 12)]
    [InlineData("ahead left", 0.5f, 2.4f, 7.5f, 7.5f)]
    [InlineData("ahead right", -2.4f, 0.5f, 7.5f, 7.5f)]
    [InlineData("ahead left right", 0.5f, 0.5f, 7.5f, 7.5f)]
    [InlineData("ahead", 0.5f, 0.5f, 7.5f, 7.5f)]
    [InlineData("left", 0.5f, 0.5f, 10, 12)]
    public void ARiderDecidesByWhomHeSensesAlsoAcrossTheLap(string others, float leftmost, float rightmost, float slowest, float fastest)
    {
        // Starting at 599 of 600 puts the rider "ahead", at distance 5, six units in front across
        // the end of the lap.
        var decided = Enumerable.Range(0, 200).Select(seed => Rider(Lap - 1, 0.5f, 10, seed)).ToList();
        // The rider is in the list himself, so Detect must not count him as his own neighbour.
        foreach (var rider in decided)
            rider.Detect([rider, .. others.Split(' ', StringSplitOptions.RemoveEmptyEntries)
                .Select(other => other == "ahead" ? Rider(5, 0.6f, 7.5f) : Rider(0, other == "left" ? -1 : 2, 9))]);
        Assert.Equal(leftmost, decided.Min(rider => rider.nextOffset), 0.15f);
        Assert.Equal(rightmost, decided.Max(rider => rider.nextOffset), 0.15f);
        Assert.Equal(slowest, decided.Min(rider => rider.nextSpeed), 0.15f);
        Assert.Equal(fastest, decided.Max(rider => rider.nextSpeed), 0.15f);
    }

    [Fact]
    public void ARiderEasesAtFixedRatesSprintsFromEightAndTakesTheLaneOfWhomHeTouches()
    {
        MoveWaypoints rider = Rider(0, 0, 7.5f), other = Rider(3, 0.3f, 7);
        (rider.nextSpeed, rider.nextOffset, other.nextOffset) = (12, 2, -1);
        Assert.Equal(FigurePose.Riding, rider.Bearing.Pose);
        rider.Ride(0.25f, [rider, other]);
        // In 0.25 seconds the speed gains 0.5, two a second, and reaches the sprint at 8. The lane
        // moves 0.2 towards the old target 2, and only then does the touched rider's target, -1,
        // replace it.
        Assert.Equal((8, 0.2f, -1, FigurePose.Sprint), (rider.speed, rider.offset, rider.nextOffset, rider.Bearing.Pose));
    }

    [Theory]
    [InlineData(Sequence.Attack, 1, 10.5f, 11.5f, 0)]
    [InlineData(Sequence.Answer, 2, 12.8f, 13.5f, 2)]
    [InlineData(Sequence.Victory, 1, 10.1f, 10.1f, 0)]
    [InlineData(Sequence.RunnerUp, 2, 12.8f, 13.5f, 2)]
    public void ASequenceKeepsItsTimes(Sequence sequence, float attacks, float earliestEnd, float latestEnd, float lane)
    {
        var rider = new LinkedCyclist(new(1));
        HashSet<RiderAnimation> endings = [];
        // One rider repeats the sequence, so Activate also has to clear what the last run left;
        // twelve runs are meant to bring up both victory poses.
        for (var run = 0; run < 12; run++)
        {
            rider.Activate(sequence);
            (rider.leaderOffset, rider.nextOffset) = (2, 0);
            // The attack is checked 0.1 seconds before and after its time, which brackets the
            // change within a few frames.
            RideFor(attacks - 0.1f, rider.Ride);
            Assert.Equal(NORMALMANOS, rider.anim);
            RideFor(0.2f, rider.Ride);
            Assert.Equal((ATAQUE, 0), (rider.anim, rider.nextOffset));
            // Stops 0.1 seconds before the earliest end. An answering rider has taken the leader's
            // lane 2 by now, while the attacker and the winner remain in 0.
            RideFor(earliestEnd - attacks - 0.2f, rider.Ride);
            Assert.Equal((ATAQUE, lane), (rider.anim, rider.nextOffset));
            // Stops 0.1 seconds after the latest end, when the closing pose must be there whatever
            // duration was drawn.
            RideFor(latestEnd - earliestEnd + 0.2f, rider.Ride);
            endings.Add(rider.anim);
            RideFor(14 - latestEnd, rider.Ride);
            Assert.Equal(0, rider.leaderOffset);
        }
        Assert.Equal(sequence == Sequence.Victory ? [VICTORIA1, VICTORIA2] : [NORMALMANOS], endings.Order());
    }

    [Fact]
    public void WhatWasPendingDiesWithItsSequence()
    {
        var rider = new LinkedCyclist(new(1));
        rider.Activate(Sequence.Victory);
        // Victory changes pose at about 10.1 seconds, so at 10.05 that change is still to come
        // when Answer takes over.
        rider.Ride(10.05f);
        rider.Activate(Sequence.Answer);
        // An answer attacks at 2 seconds and ends at 12.8 at the earliest, so after 11 the attack
        // pose is the only right one.
        RideFor(11, rider.Ride);
        Assert.Equal(ATAQUE, rider.anim);
    }
}
