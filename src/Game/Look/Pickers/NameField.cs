using Musette.Game.Rules;

namespace Musette.Game.Look;

/// <summary>A field that tidies a name as it is typed. It turns red only once the player has been stopped by it.</summary>
sealed class NameField : Stack
{
    readonly TypedName typed;
    readonly FormField form;
    bool isMarked;

    public NameField(string name, string caption, TypedName typed, Action changed)
    {
        this.typed = typed;
        var field = new TextField(typed.Text, changed: text =>
        {
            typed.Text = text;
            ShowProblem();
            changed();
        })
        { Name = name, MaxLength = typed.Rule?.Longest ?? NameRule.AbbreviationLength, Tidy = text => typed.Rule?.Tidy(text) ?? text };
        form = Add(new FormField(caption, field));
    }

    public TextField Field => form.Field;
    public bool IsAccepted => typed.IsAccepted;

    public static Label Hint() => new Label(T("txtNameHint"), Styles.Small, Colours.Ink3).Wrapped();

    /// <summary>Marks a form's refused names and puts the caret into the first. False where there is none.</summary>
    public static bool MarkRefused(Widget form)
    {
        var refused = form.Descendants().OfType<NameField>().Where(name => !name.IsAccepted).ToList();
        refused.ForEach(name => name.Mark());
        refused.FirstOrDefault()?.Field.Focus();
        return refused.Count > 0;
    }

    public void Mark()
    {
        isMarked = true;
        ShowProblem();
    }

    void ShowProblem() => form.Problem = IsAccepted || !isMarked ? null
        : typed.Rule is { Shortest: 1 } ? T("txtFillInNames")
        : typed.Rule is { HasOneLength: false } rule ? T("txtAtLeastLetters", rule.Shortest) : T("txtThreeLetters");
}
