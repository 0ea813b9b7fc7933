/*
 * Lets the player build a stage's road on a CircuitDraft and shows how far it has got. Tiles,
 * section rows and the buttons for laying, discarding, editing and stepping back act on the draft
 * through Do or ChangeRoad, which then copy its state into the widgets. Do refreshes the controls
 * alone; ChangeRoad also redraws the sections, the graph and the points, so a step that alters
 * confirmed sections has to go through it. Scenery draws the same draft in 3D and moves on when
 * its Update is called.
 */
using Musette.Game.Common;
using Musette.Game.Look;
using Musette.Game.Race;
using Musette.Game.Scenery;

namespace Musette.Game.Showcase;

/// <summary>The cards around a draft: the stage and its next points, the sections, and the tiles with their surroundings.</summary>
public sealed class BuildingPanel : Stack
{
    const int PointRows = 6;

    readonly int race;
    readonly ProfileGraph stageGraph = new(ProfileSize.Small);
    readonly Column points = new Column().Named("Points");
    readonly Table<RoadSection> sections;
    readonly TileButton[] tiles;
    readonly DropDown ground, left, right;
    readonly Button confirm, discard, edit, stepBack, save;
    readonly Label progress = new Label("", Styles.Value, Colours.Ink2).Named("Progress");

    public BuildingPanel(CircuitDraft draft, int race, string title)
    {
        // Set before the layout is made, because StageCard reads the profile through Draft.
        Draft = draft;
        Scenery = new(draft, App.Typesetter);
        this.race = race;
        sections = new Table<RoadSection>(
            new("#", 32, section => new Label(N(section.Number), Styles.Value)),
            new(T("txtCircuitTile"), 48, section => TileButton.Sign(section.Kind).Sized(24, 24)),
            new(T("txtCircuitCode"), 0, section => new Label(N(section.Code), Styles.Value, Colours.Ink2)))
        {
            RowHeight = 30,
            FillsRowsInView = true,
            RowName = section => $"Section{section.Number}",
            SelectionChanged = section => Do(() => draft.SeleccionarTramo(section.Number)),
            Empty = () => Blocks.Paragraph(T("txtCircuitHint")).Pad(8),
        };
        // Pressing a second tile replaces the one on trial, since PreInstantiate drops the former
        // preview first.
        tiles = [.. Enum.GetValues<TileKind>().Where(kind => kind != TileKind.Start)
            .Select(kind => new TileButton(kind, () => Do(() => draft.PreInstantiate(kind))))];
        // Each list replaces one part of the setting that is chosen at that moment, so the other
        // two parts are kept.
        ground = List("Ground", chosen => draft.Chosen with { Ground = chosen });
        left = List("Left", chosen => draft.Chosen with { Left = chosen });
        right = List("Right", chosen => draft.Chosen with { Right = chosen });
        // Confirming adds a section or alters one, so the table and the points must be redrawn
        // too. Discarding leaves the confirmed sections alone, and Do is enough for it.
        confirm = new Button(T("txtCircuitConfirm"), () => ChangeRoad(draft.InstantiateTemp), ButtonKind.Primary, "check").Named("Lay");
        discard = new Button(T("txtCircuitDiscard"), () => Do(draft.DiscardLast)).Named("Discard");
        edit = new Button(T("txtCircuitEdit"), () => Do(draft.EditarCarretera), icon: "pencil").Named("Edit");
        stepBack = new Button(T("txtCircuitStepBack"), () => ChangeRoad(draft.PosicionAtras), icon: "arrow-back-up").Named("StepBack");
        save = new Button(T("txtSave"), Save).Named("Save");
        Fill(new Row(12,
            new Column(12, StageCard(title).AlignX(Align.Start), new Spacer(), TileCard()).Grow(),
            new Card(8, Blocks.Heading(T("txtCircuitSections"), progress), sections.Grow(), stepBack, save, edit).Wide(230))
        { Items = Align.Stretch });
        // A first tile on trial, or the stage would open on bare grass.
        draft.PreInstantiate(TileKind.RoadStraight);
        ShowRoad();
        ShowControls();
        // Fills the view before the first frame comes; with zero seconds the rider stays where he
        // is.
        Scenery.Update(0);
    }

    public CircuitDraft Draft { get; }

    public DraftView Scenery { get; }

    IReadOnlyList<RaceItem> Profile => Draft.Road.Profile;

    internal static string NameOf(Surroundings surroundings) => T(surroundings switch
    {
        Surroundings.Farmland => "txtLandFarmland",
        Surroundings.Forest => "txtLandForest",
        Surroundings.Mountain => "txtLandMountain",
        Surroundings.Town => "txtLandTown",
        Surroundings.Coast => "txtLandCoast",
        Surroundings.Dryland => "txtLandDryland",
        _ => "txtLandVineyards",
    });

    /// <summary>
    /// The first three columns are 60 wide and the fourth 104. Called without cells it gives a
    /// blank row of the same height, which ShowRoad uses beyond the end of the stage.
    /// </summary>
    static Row PointRow(TextStyle style, SKColor colour, params string[] cells) => new Row(8,
        cells.Select((cell, column) => new Label(cell, style, colour).Squeezed().Wide(column < 3 ? 60 : 104))).High(21).Pad(4, 0);

    static Column Captioned(string caption, Widget control) => new Column(4, new Label(caption, Styles.Head, Colours.Ink3), control).Grow();

    /// <summary>
    /// Needs at least one point in the profile, for the header names the first and the last.
    /// CircuitEditor opens no stage without points.
    /// </summary>
    Card StageCard(string title) => new Card(6,
        new Column(0,
            new Label(title, Styles.Heading).Squeezed(),
            new Label($"{Profile[0].Name} - {Profile[^1].Name}", Styles.Body, Colours.Ink2)).Named("Header"),
        stageGraph.DrawProfile(Profile).High(64),
        PointRow(Styles.Head, Colours.Ink3, "Km", T("txtCircuitHeight"), T("txtSlope"), T("txtCircuitGround")),
        points).Wide(350);

    Card TileCard() => new(10,
        new Grid(tiles.Length, 6, tiles),
        new Row(10,
            Captioned(T("txtCircuitLeft"), left),
            Captioned(T("txtCircuitGround"), ground),
            Captioned(T("txtCircuitRight"), right),
            discard,
            confirm.OnKey(Key.Enter))
        { Items = Align.End });

    /// <summary>
    /// The options stand in the order of the enum's values, and their index is cast straight to
    /// Surroundings; ShowControls casts the other way. That holds only while the values run from 0
    /// without gaps.
    /// </summary>
    DropDown List(string name, Func<Surroundings, TileSetting> choose) => new DropDown(
        Enum.GetValues<Surroundings>().Select(kind => new DropDownOption(NameOf(kind))), 0,
        index => Draft.Chosen = choose((Surroundings)index)).Named(name);

    void Do(Action step)
    {
        step();
        ShowControls();
    }

    void ChangeRoad(Action step)
    {
        Do(step);
        ShowRoad();
    }

    /// <summary>
    /// When storing fails the draft's saved points stay as they were, so the button remains enabled
    /// for another try. After a success IsUnsaved turns false, and ShowControls disables it.
    /// </summary>
    void Save()
    {
        if (Draft.GuardarCircuito(App.Store, race))
            Notices.Good(T("txtCircuitSaved"));
        else
            Notices.Bad(T("txtCircuitNotSaved"));
        ShowControls();
    }

    void ShowRoad()
    {
        // The newest on top, where the eye is while the road grows.
        sections.Show(Draft.Sections.Reverse());
        progress.Text = $"{N(Draft.currentKM)} / {N(Profile.Count)}";
        // On a finished road currentKM equals the number of points, one beyond the last index:
        // with 12 points, 12 is brought down to 11.
        stageGraph.ShownKm = Profile[Math.Min(Draft.currentKM, Profile.Count - 1)].Km;
        // Starts one point before the next to be laid. With currentKM at 4 the rows show indices 3
        // to 8 and 4 is marked; at 0 they start at 0. Indices beyond the profile give blank rows,
        // so the card keeps its height.
        points.Fill(Enumerable.Range(Math.Max(0, Draft.currentKM - 1), PointRows).Select(index => index < Profile.Count
            ? PointRow(Styles.Value, Colours.Ink2, N(Profile[index].Km, 1),
                $"{N(Profile[index].Height)} m", $"{N(Profile[index].Slope)} %", NameOf(Terrain.SurroundingsOf(Profile[index])))
                .On(index == Draft.currentKM ? Colours.Select : Colours.None, 4)
            : PointRow(Styles.Value, Colours.Ink2)));
    }

    void ShowControls()
    {
        foreach (var tile in tiles)
            tile.EnabledIf(Draft.CanLay).IsSelected = tile.Kind == Draft.Previewed;
        // The draft resets Chosen when a tile is confirmed or discarded and when editing starts or
        // ends, so the lists are set from it after each step.
        ground.Index = (int)Draft.Chosen.Ground;
        left.Index = (int)Draft.Chosen.Left;
        right.Index = (int)Draft.Chosen.Right;
        ground.Enabled = left.Enabled = right.Enabled = Draft.CanLay || Draft.Editar;
        // The same two buttons serve a tile on trial and an open edit, as InstantiateTemp and
        // DiscardLast handle both.
        confirm.Enabled = discard.Enabled = Draft.Previewed is not null || Draft.Editar;
        edit.Enabled = Draft.Tramo > 0;
        edit.Kind = Draft.Editar ? ButtonKind.Final : ButtonKind.Secondary;
        // Stepping back and saving are put away during an edit, which has to be confirmed or
        // discarded first; PosicionAtras would do nothing meanwhile.
        stepBack.Active = save.Active = !Draft.Editar;
        stepBack.Enabled = Draft.CanStepBack;
        save.Enabled = Draft.IsUnsaved;
    }
}
