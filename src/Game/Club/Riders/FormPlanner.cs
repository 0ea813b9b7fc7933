/*
 * Lets the player shape a rider's form with one upright slider per block of the season. Content
 * builds the chart, the save button and, the first time, the plan, then calls ShowPlan. From then
 * on a slider's move goes to SliderChange, which alters the plan and has ShowPlan redraw chart,
 * points and verdict from it. The store is written in SaveNewForm alone.
 */
using Musette.Game.Hub;
using Musette.Game.Look;

namespace Musette.Game.Club;

/// <summary>The form curve with a slider on each of its points.</summary>
public sealed class FormPlanner(ManagerControl hub, int riderCode) : RiderScreen(hub, riderCode)
{
    readonly Stack points = new() { Name = "Points" };
    readonly Stack verdict = new() { Name = "Verdict" };
    FormPlan plan = null!;
    Chart chart = null!;
    Button save = null!;
    bool isChanged;

    public override bool HasUnsavedWork => isChanged;

    protected override Widget Content()
    {
        // Made once, so that what was planned outlasts a look into the shop.
        plan ??= new(currentRider.Status.FormArray, Hub.currentBlock);
        chart = new(Curves(), SliderChange);
        save = new Button(T("txtSavePlan"), SaveNewForm, ButtonKind.Primary).Large().Named("Save").OnKey(Key.Enter);
        // Has to come after chart and save are set, since it fills the one and locks the other.
        ShowPlan();
        return new Card(12,
            new Row(24,
                new Column(4, Blocks.Heading(T("txtSeasonPlan")), Blocks.Paragraph(T("txtFormPlanNote", FormPlan.puntosFatigaMax))).Grow(),
                points),
            chart.Grow(),
            new Row(16, Legend("txtForm", Colours.Green), Legend("txtTiredness", Colours.Orange)).Pad(28, 0),
            new Hairline(),
            new Row(12, verdict.Grow(), new Button(T("txtCancel"), Hub.Back).Large(), save));
    }

    void SliderChange(int block, int step)
    {
        // The plan may push neighbouring blocks along, so the whole chart is redrawn and not just
        // the slider that moved.
        plan.SliderChange(block, step);
        // Compared with the stored form, so a lone block moved there and back counts as unchanged;
        // neighbours pushed along stay where they went and still count.
        isChanged = !plan.Form.SequenceEqual(currentRider.Status.FormArray);
        ShowPlan();
    }

    void ShowPlan()
    {
        // The budget of 50 less the sum of the steps: steps adding up to 53 leave -3, shown in
        // red, and the verdict speaks of 3.
        var left = plan.CalcularPuntosForma();
        chart.Show(plan);
        points.Fill(new Column(2,
            new Label(N(left), Styles.Display, left < 0 ? Colours.Red : Colours.Green).Right(),
            new Label(T("txtFormPointsLeft"), Styles.Small, Colours.Ink2).Right()).Wide(120));
        // A rider may come with a plan that is dearer than the player's own can be.
        verdict.Fill(left >= 0 ? null
            : isChanged ? Blocks.Gate(T("txtFormOverBudget", -left))
            : Blocks.Paragraph(T("txtFormStands", -left)));
        // Spending the budget to the last point is allowed; SaveNewForm goes by this lock.
        save.IsLocked = left < 0;
    }

    void SaveNewForm()
    {
        if (save.IsLocked)
        {
            verdict.Pulse();
            return;
        }
        if (isChanged)
            Store.UpdateForm(Db, EncodeForm(plan.Form), currentRider.Status.Tiredness, RiderCode);
        // Cleared before leaving, so that HasUnsavedWork is already false when the hub goes back.
        isChanged = false;
        Hub.Back();
    }

    sealed class Chart : Widget
    {
        const float SliderWidth = 44;

        readonly DataGraph graph;
        readonly List<Slider> sliders;

        public Chart(DataGraph graph, Action<int, int> moved)
        {
            this.graph = graph;
            // Sliders run in steps from 0 to 5, not in form values, and stay at 0 until Show sets
            // them. Blocks before today can't be moved.
            sliders = [.. Enumerable.Range(0, FormBlock.Count).Select(block =>
                new Slider(0, FormPlan.HighestStep, 0, step => moved(block, step)) { IsUpright = true }
                    .Named($"Block{N(block)}").EnabledIf(block >= graph.Today))];
            Fill([graph, .. sliders]);
        }

        public void Show(FormPlan plan)
        {
            graph.Form = plan.Form;
            foreach (var (slider, step) in sliders.Zip(plan.Steps))
                slider.Value = step;
        }

        protected override void ArrangeContent(SKRect inner)
        {
            graph.Arrange(inner);
            foreach (var (block, slider) in sliders.Index())
            {
                // A slider spans the graph from form 100 (step 5) down to form 50 (step 0), so its
                // knob lies on the curve. The negative inset widens that bare line by 22 to either
                // side and by half a knob at both ends.
                var (top, bottom) = (graph.At(block, FormPlan.FormAt(slider.Max)), graph.At(block, FormPlan.FormAt(slider.Min)));
                slider.Arrange(new SKRect(top.X, top.Y, bottom.X, bottom.Y).Inset(-SliderWidth / 2, -Track.Knob / 2));
            }
        }
    }
}
