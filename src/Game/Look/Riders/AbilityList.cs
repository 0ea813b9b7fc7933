/*
 * Builds a column with a heading, a pressable line for each ability and, if a training callback is
 * given, a foot with a note and an info button. The constructor fills the column before it calls
 * MarkTraining, because that method finds the lines among the column's contents. A press runs
 * ChangeTraining, which tells the callback, stores the choice in the rider's status and marks the
 * lines anew.
 */
using Musette.Game.Rules;

namespace Musette.Game.Look;

/// <summary>The ten abilities, each with its potential and the way to its next point. Rows share spare height.</summary>
public sealed class AbilityList : Column
{
    const float CaptionWidth = 140, PotentialWidth = 52, ProgressWidth = 60;

    readonly RiderItem rider;
    /// <summary>
    /// Null makes the list read-only: lines get no action, the foot is left out and MarkTraining
    /// returns at once.
    /// </summary>
    readonly Action<int>? train;
    readonly Label note = new Label("", Styles.Small, Colours.Ink3).Named("Training");

    /// <param name="train">Makes the rows pressable. It stores the ability to train, or <see cref="Ability.None"/>.</param>
    public AbilityList(RiderItem rider, Action<int>? train = null)
    {
        this.rider = rider;
        this.train = train;
        Name = "Abilities";
        Fill([
            Blocks.Heading(T("txtAbilities"), Head("txtPotential", PotentialWidth), Head("txtNextPoint", ProgressWidth)).Pad(8, 0, 8, 2),
            .. Ability.All.Select(Line),
            train is null ? null : new Row(4, note.Grow(), TrainingInfo()).Pad(8, 2, 4, 0),
        ]);
        MarkTraining();
    }

    /// <summary>The list on a card of its own.</summary>
    public Card OnCard() => new Card(0, this.Grow()).Pad(8, 12, 8, 10);

    static Label Head(string key, float width) => new Label(T(key), Styles.Head, Colours.Ink3).Squeezed().Right().Wide(width);

    static Pressable TrainingInfo() => new Pressable(OpenTrainingInfo, new Icon("info-circle", 18, Colours.Ink2)) { Radius = 6 }
        .Pad(4, 1).Named("TrainingInfo").Tip(T("txtRiderTraining"));

    static void OpenTrainingInfo() =>
        new Popup(T("txtRiderTraining"), Blocks.Paragraph(T("txtTrainingInfo"))).Deciding(T("txtClose")).Open();

    Pressable Line(int ability)
    {
        var (value, potential) = (rider.Stats[ability], rider.Stats.Potential(ability));
        // The percentage is cut, not rounded: a progress of 0.257 shows as 25%, while the bar gets
        // the uncut number.
        var progress = Training.Progress(value);
        return new Pressable(train is null ? null : () => ChangeTraining(ability),
            new Row(4, new Label(T(Ability.TextKey(ability))).Squeezed(), new Icon("barbell", 16) { Active = false }).Wide(CaptionWidth),
            Values.Banded(value, potential, height: 9).Grow(),
            new Label(N((int)value), Styles.Number.Sized(20)).Right().Wide(32),
            new Label(N((int)potential), Styles.Value, Colours.Ink3).Right().Wide(28),
            new Column(1, new Label($"{N((int)(100 * progress))}%", Styles.Head, Colours.Ink3).Right(), new Bar((float)progress, height: 3))
                .Wide(ProgressWidth).Pad(16, 0, 0, 0))
        { Name = $"Ability{N(ability)}", Radius = 6 }.Pad(8, 0).Grow();
    }

    void ChangeTraining(int ability)
    {
        // Pressing the ability already in training switches training off.
        var next = ability == rider.Status.CurrentTraining ? Ability.None : ability;
        // The callback runs first, so if it throws, the status and the marks stay as they were.
        train?.Invoke(next);
        rider.Status.CurrentTraining = next;
        MarkTraining();
    }

    void MarkTraining()
    {
        if (train is null)
            return;
        var trained = rider.Status.CurrentTraining;
        note.Text = Ability.Exists(trained) ? T("txtTrainsAbility", T(Ability.TextKey(trained))) : T("txtTrainsNothing");
        // Pairs lines with abilities by position alone, so the lines must stay in the order of
        // Ability.All, with no other Pressable directly in the column before them.
        foreach (var (line, ability) in Shown.OfType<Pressable>().Zip(Ability.All))
            line.Find<Icon>()!.Active = line.IsSelected = ability == trained;
    }
}
