using System.Numerics;
using Musette.Game.Common;
using Musette.Game.Look;
using Musette.Game.Scenery;

namespace Musette.Game.Showcase;

/// <summary>A village round a closed loop. Each page of its card has a camera of its own: fixed, behind a rider, before a pair.</summary>
public sealed class VillageScene : ShowcaseScreen
{
    // The sliders count in tenths.
    const float Notches = 10;

    const float KmhPerMs = 3.6f;

    static readonly Surroundings[] Grounds = [Surroundings.Farmland, Surroundings.Forest, Surroundings.Dryland];
    static readonly Shot Behind = Shot.Rear with { Right = 0, Tracking = 1, Aiming = 1 };
    static readonly Shot Before = new(Ahead: 5.5f, Right: 1.6f, Height: 1.8f, LookAhead: -0.5f, LookHeight: 1.3f, Aiming: 1, Zoom: 1.35f);

    readonly CamController camera;
    readonly Widget[] pages;
    readonly Slider sl, slSpeed;
    readonly Label followed = new Label("", Styles.Heading).Named("Followed"), lane = Figure(), pace = Figure();
    readonly Label pieces = Figure().Named("Pieces");
    readonly Button[] sequences;
    Page page;
    float time;

    public VillageScene() : base(T("txtVillage"))
    {
        Village = new(App.Typesetter, App.Dice);
        Riders = new(Village.Plan.Road, App.Dice);
        camera = new(Village.Plan.Road);
        sl = Steering(-MoveWaypoints.Lanes, MoveWaypoints.Lanes, Riders.Viewer.ChangeOffset).Named("Lane");
        slSpeed = Steering(MoveWaypoints.Slowest, MoveWaypoints.Fastest, Riders.Viewer.ChangeSpeed).Named("Speed");
        sequences = [.. Enum.GetValues<Sequence>().Select(kind => new Button(NameOf(kind), () => Play(kind)).Named($"{kind}"))];
        pages = [SceneryPage(), RidersPage(), SequencesPage()];
        var choice = new Choice([T("txtVillageScenery"), T("txtRiders"), T("txtVillageScenes")], 0, index => Open((Page)index));
        Tools.Fill(new Button(T("txtStartAgain"), ReloadScene, ButtonKind.OnInk, "refresh").Named("Restart"));
        Panels.Fill(new Stack(new Card(12, [choice.Evenly(), .. pages]).Wide(330)).Pinned(Align.Start, Align.Start));
        App.View = View;
        Merge(false);
        Open(Page.Scenery);
        Update(0);
        EveryFrame(Update);
        Every(0.25f, ShowRider);
    }

    enum Page { Scenery, Riders, Sequences }

    public View3D View { get; } = new();

    public Village Village { get; }

    public VillageRiders Riders { get; }

    static Label Figure() => new("", Styles.Value, Colours.Ink2);

    static int Notch(float value) => (int)MathF.Round(value * Notches);

    static Button Small(string text, Action pressed, string name) => new Button(text, pressed).Small().Named(name);

    static Row Line(string caption, params IEnumerable<Widget> rest) => new(8, [new Label(caption).Squeezed().Grow(), .. rest]);

    static string NameOf(PropKind kind) => T(kind switch
    {
        PropKind.CasasCampo => "txtVillageCottages",
        PropKind.VallasPubli => "txtVillageBillboards",
        PropKind.Coches => "txtVillageCars",
        PropKind.Personas => "txtVillagePeople",
        PropKind.Arboles => "txtVillageTrees",
        PropKind.Bungalows => "txtVillageBungalows",
        _ => "txtVillageTents",
    });

    static string NameOf(Sequence sequence) => T(sequence switch
    {
        Sequence.Attack => "txtVillageAttack",
        Sequence.Answer => "txtVillageAnswer",
        Sequence.Victory => "txtVillageVictory",
        _ => "txtVillageRunnerUp",
    });

    Column SceneryPage() => new(8,
        Blocks.GroupLabel(T("txtVillageCamera")),
        new Grid(2, 6,
            Small(T("txtVillageStartCamera"), Village.Props.LoadCameras, "StartCamera"),
            Small(T("txtVillageRandomCamera"), Village.Props.RandomCamera, "RandomCamera")),
        new Hairline(),
        Blocks.GroupLabel(T("txtVillageRedraw")),
        new Grid(2, 6,
        [
            .. Enum.GetValues<PropKind>().Select(kind => Small(NameOf(kind), () => Village.Props.Reload(kind), $"{kind}")),
            Small(T("txtVillageSpectators"), Village.ReloadRows, "Rows"),
        ]),
        Small(T("txtVillageAll"), ReloadAll, "All"),
        new Hairline(),
        Line(T("txtCircuitGround"), new DropDown(
            Grounds.Select(ground => new DropDownOption(BuildingPanel.NameOf(ground))), 0,
            index => Village.ChooseGround(Grounds[index])).Wide(180).Named("Ground")),
        Line(T("txtPaves"),
            new Toggle(false, isOn => Village.Plan.Pave(isOn ? RoadSurface.Cobbles : RoadSurface.Asphalt)).Named("Cobbles")),
        Line(T("txtVillageFlags"), new Toggle(true, Village.ShowFlags).Named("Flags")),
        Line(T("txtVillageMerge"), pieces, new Toggle(false, Merge).Named("Merge")));

    Column RidersPage() => new(8,
        new Row(8, followed.Grow(), new Button(T("txtVillageNextRider"), Next, ButtonKind.Primary).Onward().OnKey(Key.Enter).Named("Next")),
        Line(T("txtVillageLane"), lane), sl,
        Line(T("txtVillageSpeed"), pace), slSpeed,
        Blocks.Paragraph(T("txtVillageSteering")));

    Column SequencesPage() =>
        new(8, [.. sequences, new Hairline(), Small(T("txtVillageLookRound"), () => Riders.Star?.Caida(), "LookRound")]);

    static Slider Steering(float lowest, float highest, Action<float> steer) =>
        new(Notch(lowest), Notch(highest), 0, notch => steer(notch / Notches));

    /// <summary>He thinks again twice a second, so a knob that is held keeps telling him.</summary>
    void KeepSteering()
    {
        if (App.Input.Held == sl)
            Riders.Viewer.ChangeOffset(sl.Value / Notches);
        if (App.Input.Held == slSpeed)
            Riders.Viewer.ChangeSpeed(slSpeed.Value / Notches);
    }

    void Open(Page wanted)
    {
        page = wanted;
        foreach (var (index, content) in pages.Index())
            content.Active = index == (int)page;
        camera.Cut();
        ShowRider();
        if (page == Page.Sequences)
            Play(Sequence.Attack);
        else
            Riders.EndSequence();
    }

    /// <summary>The game starts over as it was called, so the village opens again for the career that is chosen.</summary>
    void ReloadScene()
    {
        App.Options = App.Options with { Scene = SideScene.Village };
        App.GoTo(SceneId.StartUp);
    }

    void ReloadAll()
    {
        Village.Props.ReloadAll();
        Village.ReloadRows();
    }

    void Merge(bool merged)
    {
        if (merged)
            Village.Houses.Build();
        else
            Village.Houses.ResetMesh();
        pieces.Text = T("txtVillagePiecesN", Village.Houses.Shown.Count);
    }

    void Play(Sequence sequence)
    {
        Riders.Play(sequence);
        camera.Cut();
        foreach (var (index, button) in sequences.Index())
            button.Kind = index == (int)sequence ? ButtonKind.Primary : ButtonKind.Secondary;
    }

    void Next()
    {
        Riders.Viewer.Switch();
        ShowRider();
    }

    /// <summary>What he does; a knob that is held stays where the player has it.</summary>
    void ShowRider()
    {
        var rider = Riders.Viewer.Followed;
        followed.Text = $"{N(Riders.Viewer.contador + 1)} / {N(Riders.Bunch.Count)}";
        if (App.Input.Held != sl)
            sl.Value = Notch(rider.offset);
        if (App.Input.Held != slSpeed)
            slSpeed.Value = Notch(rider.speed);
        lane.Text = $"{N(sl.Value / Notches, 1)} m";
        pace.Text = $"{N(slSpeed.Value / Notches * KmhPerMs, 1)} km/h";
    }

    void Update(float seconds)
    {
        time += seconds;
        KeepSteering();
        Riders.Ride(seconds);
        View.Clear();
        if (Riders.Star is { } star)
            camera.Follow(View, star, star.Place, Before, seconds);
        else if (page == Page.Riders)
            camera.Follow(View, Riders.Viewer, Riders.Viewer.Place, Behind, seconds);
        else
        {
            View.Camera = Village.Props.Camera;
            View.Focus = View.Camera.Target;
            View.FocusRadius = Vector3.Distance(View.Camera.Eye, View.Focus);
        }
        Village.Show(View, time);
        Riders.Show(View);
    }
}
