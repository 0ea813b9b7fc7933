/*
 * Shows buttons, inputs and markings side by side, with callbacks that mostly do nothing. Build
 * puts Controls, which takes the spare width, beside Markings at a fixed 480. Both wrap their
 * widgets with Gallery.Sample, imported statically, and Markings ends with the trays of
 * DragAndDrop. State such as the hold counter lives in closures, so it starts afresh with each
 * Build.
 */
using Musette.Game.Common;
using Musette.Game.Look;
using Musette.Game.Rules;
using static Musette.Game.Start.Gallery;

namespace Musette.Game.Start;

static class ControlsPage
{
    public static Widget Build() => new Row(32, Controls().Grow(), Markings().Wide(480)) { Items = Align.Start }.Pad(8, 0);

    static Column Controls()
    {
        // Captured by the hold callback below, which raises it and writes it into counter; no
        // field keeps it.
        var count = 0;
        var counter = new Label("0", Styles.Number).Named("Count").Wide(40);
        var hold = new Button("", () => { }, icon: "plus").Named("Hold").Tip("Hold to count");
        hold.Add(new UI_HoldButton(() => counter.Text = N(++count)));
        // Made ahead of the layout because two places need this one instance: the locked Bonus
        // button takes its Pulse as action, and the sample further down displays it.
        var missing = Blocks.MissingChoice("Trainer", () => { }).Wide(146);
        // The plain text entry takes index 0, so the specialities start at index 1. Their pictures
        // are passed as functions, which make a new widget at each call.
        DropDownOption[] specialities =
        [
            "All specialities",
            .. Speciality.All.Select(spec => new DropDownOption(Signs.SpecialityName(spec), () => Signs.Speciality(spec))),
        ];

        // Starting values fit their ranges and steps: effort runs from 70 to 100 by 10, which
        // leaves four positions, and 960,000 is a multiple of the salary step. The pager counts
        // from 0, hence page + 1 for the speciality: its nine pages ask for 1 to 9.
        return new(16,
            Sample("Buttons", Buttons(enabled: true)),
            Sample("Disabled", [.. Buttons(enabled: false), new Button("Bonus", missing.Pulse) { IsLocked = true }]),
            new Row(28,
                Sample("Tabs", new Tabs(["Form", "Abilities", "Contracts"], 0, _ => { })),
                Sample("Choice", new Choice(["Riders", "Clubs"], 0, _ => { })),
                Sample("Toggle",
                    new Toggle(false, _ => { }),
                    new Toggle(true, _ => { }),
                    new Toggle(true, _ => { }) { OnColour = Colours.Red }),
                Sample("Check", new Check(false, _ => { }), new Check(true, _ => { })))
            { Items = Align.Start },
            new Row(28,
                Values.Slider("Salary", "Salary", 0, 1_500_000, 960_000, value => Salaries.FormatDinero(value), _ => { }, step: 10_000)
                    .Grow(),
                Values.Slider("Effort", "Effort", 70, 100, 80, value => N(value) + "%", _ => { }, step: 10).Grow(),
                Sample("Range", new SliderDouble(18, 38, 22, 30, (_, _) => { }).Grow()).Grow()),
            new Row(12,
                new FormField("Empty", new TextField(placeholder: "Surname") { Symbol = "search" }.Named("Surname")).Grow(),
                new FormField("Filled", new TextField("Łukasz 選手 선수 Ødegård")).Grow(),
                new FormField("Wrong", new TextField("A")) { Problem = "At least 2 letters" }.Grow(),
                new DropDown(specialities, Speciality.Climber, _ => { }).Named("Speciality").Grow()),
            new Row(28,
                Sample("Notice", Notices.Build("Entry requested: Sørmark Rundt", "circle-check", Colours.BarGain)),
                Sample("Missing choice", missing),
                Sample("Hold", hold, counter))
            { Items = Align.Start },
            new Row(28,
                Sample("Pager",
                    new Pager(9, 3, page => Signs.Speciality(page + 1, 34).Pinned(Align.Centre, Align.Centre), _ => { }).Wide(150)),
                Sample("Progress", new Bar(0.62f).Wide(130)),
                Sample("Value bands, potential", Values.Cell(18), Values.Cell(42), Values.Cell(66, 84), Values.Cell(88)))
            { Items = Align.Start });
    }

    /// <summary>
    /// Called once for each state, and makes new widgets each time, since the enabled and the
    /// disabled row both need their own. The two rows share their widget names.
    /// </summary>
    static Widget[] Buttons(bool enabled) =>
    [
        new Button("Prepare", () => Notices.Good("Entry requested: Sørmark Rundt"), ButtonKind.Primary)
            .Named("Prepare").Wide(120).EnabledIf(enabled),
        new Button("Standings", () => { }).Named("Standings").Wide(120).EnabledIf(enabled),
        new Button("Let go", AskToLetGo, ButtonKind.Danger).Named("LetGo").Wide(120).EnabledIf(enabled),
        new Button("Skip", () => { }, ButtonKind.Quiet).EnabledIf(enabled),
        Blocks.Link("All standings", () => { }).EnabledIf(enabled),
    ];

    /// <summary>
    /// Only the popup is on show: neither answer is given an action here. The sum goes through the
    /// same formatter as the salary slider.
    /// </summary>
    static void AskToLetGo() =>
        new Popup(
            "Let Oisín Mac Colgáin go?",
            Blocks.Paragraph("The contract ends today. Severance:"),
            new Label(Salaries.FormatDinero(225_000), Styles.Title))
            .Across(320).Safe("Keep").Deciding("Let go", cannotBeUndone: true).Open();

    /// <summary>
    /// Categories, specialities, jerseys and languages are read from their full lists, so a new one
    /// turns up here by itself. Stage types come from the literal range 1 to 5 and must be extended
    /// by hand.
    /// </summary>
    static Column Markings() => new(16,
        Sample("Badges",
        [
            .. RaceCategories.All.Select(category => Signs.Category(category)),
            Signs.Badge("G3"), Signs.Badge("3 new", Colours.Yellow), Signs.Dot(Colours.Red),
        ]),
        Sample("Kilometre stones",
            new Stone("5", Colours.Yellow, 34), new Stone("4", Colours.Ink), new Stone("", Colours.Ink) { IsTicked = true },
            new Stone("1", Colours.Red), new Stone("6", Colours.LineStrong)),
        Sample("Specialities", Speciality.All.Select(spec => Signs.Speciality(spec, 30))),
        new Row(28,
            Sample("Stage types", Enumerable.Range(1, 5).Select(type => Signs.StageType(type, 32))),
            Sample("Jerseys", Enum.GetValues<Jersey>().Select(jersey => Signs.LeaderJersey(jersey, 32))))
        { Items = Align.Start },
        new Card(4,
            new Row(16, new Label("78", Styles.Display), new Label("Sierras Altas", Styles.Title), new Label("Calendar", Styles.Screen))
            { Items = Align.Baseline },
            new Label("142 +0:48 1,850,000", Styles.Number),
            new Label("Žiga Petrovčan, Søren Brandtkjær, Đặng Văn Thiện", Styles.Strong),
            Blocks.Paragraph(string.Join(" · ", Language.All.Select(language => language.Name)))),
        DragAndDrop());

    static Column DragAndDrop()
    {
        // The handler needs the tray it belongs to, so it is set through With once the row exists.
        // The cast holds because the labels below carry themselves as DragData; a payload that is
        // no Widget would throw on the drop.
        Row Tray(string name) => new Row(8).Named(name).High(52).Pad(8).On(Colours.Well, 6).Grow()
            .With(tray => tray.Dropped = card => tray.Add((Widget)card));
        var bunch = Tray("Bunch");
        // Only the first tray is filled; the second starts empty, as a target.
        foreach (var name in new[] { "Ferrantini", "Kanegawa" })
            bunch.Add(new Label(name, Styles.Strong).Named(name).Pad(10, 8).On(Colours.Card, 6).With(card => card.DragData = card));
        return Sample("Drag and drop", bunch, Tray("Sprint"));
    }
}
