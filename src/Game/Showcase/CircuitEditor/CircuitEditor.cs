using Musette.Game.Common;
using Musette.Game.Look;

namespace Musette.Game.Showcase;

/// <summary>The scene in which a stage is chosen and its road laid tile by tile.</summary>
public sealed class CircuitEditor : ShowcaseScreen
{
    readonly Label raceToLoad = new Label(T("txtCircuitNoRace"), Styles.Strong).Wrapped(2).Named("Choice");
    readonly Button loadButton;
    readonly Widget panel1;
    BuildingPanel? panel2;
    int race, stage;

    public CircuitEditor() : base(T("txtCircuitEditor"))
    {
        loadButton = new Button(T("txtCircuitLoad"), LoadRace, ButtonKind.Primary).OnKey(Key.Enter).EnabledIf(false).Named("Load");
        panel1 = new Card(14,
            Blocks.Heading(T("txtCircuitChoose")),
            new Grid(2, 12,
                NumberField("Race", T("txtCircuitRaceCode"), number => race = number),
                NumberField("Stage", T("txtCircuitStageNumber"), number => stage = number)),
            raceToLoad,
            loadButton).Wide(460).Pad(24).Pinned(Align.Centre, Align.Centre);
        Panels.Fill(panel1);
        EveryFrame(seconds => panel2?.Scenery.Update(seconds));
    }

    protected override void Back() => AfterAsking(base.Back);

    protected override void OnDestroy()
    {
        if (App.View == panel2?.Scenery.View)
            App.View = null;
    }

    FormField NumberField(string name, string caption, Action<int> take) => new(caption, new TextField(changed: text =>
    {
        if (!int.TryParse(text, out var number))
            return;
        take(number);
        App.Log.Write($"RACE : {text}");
        CheckChoice();
    })
    { MaxLength = 6, Name = name });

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
    }

    void LoadRace()
    {
        var stageData = App.Store.GetStageProfile(App.Store.Db, race, stage);
        if (stageData.Count == 0)
        {
            Notices.Bad(T("txtCircuitStageNotFound"));
            return;
        }
        panel2 = new(new(stageData), race, raceToLoad.Text);
        panel1.Active = false;
        Panels.Fill(panel1, panel2);
        Tools.Fill(new Button(T("txtClose"), () => AfterAsking(Close), ButtonKind.OnInk, "x").Named("CloseStage"));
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

    void AfterAsking(Action leave)
    {
        if (panel2 is { Draft.IsUnsaved: true })
            new Popup(T("txtCircuitUnsaved"), Blocks.Paragraph(T("txtCircuitUnsavedText")))
                .Safe(T("txtBack")).Deciding(T("txtCircuitDiscard"), leave, cannotBeUndone: true).Open();
        else
            leave();
    }
}
