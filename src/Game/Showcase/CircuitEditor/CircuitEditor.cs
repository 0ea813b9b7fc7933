/*
 * Switches between panel1, where a race and stage are chosen, and panel2, where that stage's road
 * is built. Typed numbers and table rows both end up in the fields race and stage, and CheckChoice
 * then brings the message, the load button, the table's selection and the preview into line with
 * them. LoadRace makes panel2 and gives its 3D view to App; Close takes both away again. While no
 * stage is open panel2 is null, and Back, the frame update and QuestionBefore all go by that.
 */
using Musette.Game.Common;
using Musette.Game.Look;

namespace Musette.Game.Showcase;

/// <summary>The scene in which a stage is chosen and its road laid tile by tile.</summary>
public sealed class CircuitEditor : ShowcaseScreen, IHoldsWork
{
    readonly Label raceToLoad = new Label(T("txtCircuitNoRace"), Styles.Strong).Wrapped(2).Named("Choice");
    readonly FormField raceField, stageField;
    readonly Table<FullRaceItem> races;
    readonly Stack preview = new();
    readonly Button loadButton;
    readonly Widget panel1;
    BuildingPanel? panel2;
    /// <summary>
    /// Both are 0 until a number is typed or a row is chosen, and CheckChoice takes a value below 1
    /// as no choice.
    /// </summary>
    int race, stage;

    public CircuitEditor() : base(T("txtCircuitEditor"))
    {
        raceField = NumberField("Race", T("txtCircuitRaceCode"), number => race = number);
        stageField = NumberField("Stage", T("txtCircuitStageNumber"), number => stage = number);
        races = RaceList().Show(App.Store.GetRaces(App.Store.Db));
        loadButton = new Button(T("txtCircuitLoad"), LoadRace, ButtonKind.Primary) { Name = "Load", Shortcut = Key.Enter, MinWidth = 172 };
        var choice = new Card(12,
            new Row(16, raceField.Wide(180), stageField.Wide(180)),
            preview.Grow(),
            new Hairline(),
            new Row(16, raceToLoad.Grow(), loadButton.Onward()));
        panel1 = new Row(16, new Card(0, races.Grow()).Pad(0).Wide(480), choice.Grow()) { Items = Align.Stretch }.Pad(4, 0, 4, 4);
        Panels.Fill(panel1);
        // Comes after the widgets are made, since it writes to the button, the table and the
        // preview. With race and stage still at 0 it shows the hint.
        CheckChoice();
        // Reads panel2 afresh in each frame, so one registration serves each stage that is opened
        // and does nothing between them.
        EveryFrame(seconds => panel2?.Scenery.Update(seconds));
    }

    /// <summary>
    /// Null means that nothing would be lost and the caller may leave at once; otherwise the leave
    /// action runs only from the popup's discard button.
    /// </summary>
    public Popup? QuestionBefore(Action leave) => panel2 is { Draft.IsUnsaved: true }
        ? new Popup(T("txtCircuitUnsaved"), Blocks.Paragraph(T("txtCircuitUnsavedText")))
            .Safe(T("txtCancel")).Deciding(T("txtCircuitDiscard"), leave, cannotBeUndone: true)
        : null;

    protected override void Back()
    {
        if (panel2 is null)
            base.Back();
        else
            AskToClose();
    }

    protected override void OnDestroy()
    {
        // The view is let go only if it is still this scene's own, so that one set by somebody
        // else survives.
        if (App.View == panel2?.Scenery.View)
            App.View = null;
    }

    FormField NumberField(string name, string caption, Action<int> take) => new(caption, new TextField(changed: text =>
    {
        // Text that is no whole number, an empty field included, leaves the last number and the
        // preview as they are.
        if (!int.TryParse(text, out var number))
            return;
        take(number);
        App.Log.Write($"RACE : {text}");
        CheckChoice();
    })
    { MaxLength = 6, Name = name });

    // The game shows a race's code nowhere else.
    Table<FullRaceItem> RaceList() => new(
        new(T("txtCircuitCode"), 52, entry => new Label(N(entry.RaceCode), Styles.Value), entry => entry.RaceCode) { LowestFirst = true },
        new(T("txtRaces"), 0,
            entry => new Row(8, Signs.Category(entry.Category), Signs.Flag(entry.Country), new Label(entry.Name, Styles.Strong)),
            entry => entry.Name),
        new(T("txtStages"), 64, entry => new Label(N(entry.Stages), Styles.Value), entry => entry.Stages) { Align = Align.End })
    {
        RowName = entry => $"Race{N(entry.RaceCode)}",
        SelectionChanged = Choose,
        Opened = _ => LoadRace(),
    };

    void Choose(FullRaceItem entry)
    {
        // A row stands for the race's first stage. Both numbers are set before CheckChoice looks
        // them up as a pair.
        race = entry.RaceCode;
        stage = 1;
        raceField.Field.Text = N(race);
        stageField.Field.Text = N(stage);
        CheckChoice();
    }

    void CheckChoice()
    {
        var answer = race < 1 || stage < 1 ? null : App.Store.CircuitData(App.Store.Db, race, stage);
        loadButton.Enabled = answer is not (null or CircuitRaceNotFound or CircuitStageNotFound);
        raceToLoad.Text = answer switch
        {
            null => T("txtCircuitNoRace"),
            CircuitRaceNotFound => T("txtCircuitRaceNotFound"),
            CircuitStageNotFound => T("txtCircuitStageNotFound"),
            _ => T("txtCircuitFound", race, answer, stage),
        };
        // A typed code selects its row too; a code that is not in the table gives null.
        races.Selected = races.Ordered.FirstOrDefault(entry => entry.RaceCode == race);
        // The profile is read only for a choice that can be loaded. A stage without points gets
        // the hint instead of a graph.
        preview.Fill(loadButton.Enabled && App.Store.GetStageProfile(App.Store.Db, race, stage) is { Count: > 0 } profile
            ? new Column(0,
                new Label($"{profile[0].Name} – {profile[^1].Name}", Styles.Title).Squeezed(),
                new ProfileGraph().DrawProfile(profile).Grow())
            : Blocks.EmptyState(T("txtCircuitChoose"), T("txtCircuitChooseHint")));
    }

    void LoadRace()
    {
        var stageData = App.Store.GetStageProfile(App.Store.Db, race, stage);
        // Opening a table row leads here without the load button, so the profile is checked again:
        // BuildingPanel and CircuitDraft both index into it and would fail on an empty one.
        if (stageData.Count == 0)
        {
            Notices.Bad(T("txtCircuitStageNotFound"));
            return;
        }
        panel2 = new(new(stageData), race, raceToLoad.Text);
        panel1.Active = false;
        // panel1 stays among the panels but inactive, and Close can bring it back with the choice
        // unchanged.
        Panels.Fill(panel1, panel2);
        Tools.Fill(new Button(T("txtClose"), AskToClose, ButtonKind.OnInk, "x").Named("CloseStage"));
        App.View = panel2.Scenery.View;
    }

    void Close()
    {
        panel2 = null;
        App.View = null;
        Tools.Fill();
        Panels.Fill(panel1);
        panel1.Active = true;
    }

    void AskToClose()
    {
        if (QuestionBefore(Close) is { } question)
            question.Open();
        else
            Close();
    }
}
