using Musette.Game.Look;
using Musette.Game.Rules;

namespace Musette.Game.Career;

/// <summary>One step to a new career: cards side by side under a question.</summary>
abstract class CareerStep(string question) : Row(16)
{
    /// <summary>Something was chosen or typed.</summary>
    public event Action? Changed;

    public string Question => question;

    /// <summary>False where choosing leads on by itself.</summary>
    public virtual bool HasNext => true;

    /// <summary>Why the player can't go on yet; null when they can.</summary>
    public virtual string? Missing => Descendants().OfType<NameField>().All(name => name.IsAccepted) ? null : T("txtFillInNames");

    /// <summary>The player tried to go on all the same.</summary>
    public virtual void MarkMissing() => NameField.MarkRefused(this);

    protected override void Start() => Find<NameField>()?.Field.Focus();

    protected virtual void Refresh() => Changed?.Invoke();

    protected NameField Field(string name, string caption, TypedName typed) => new(name, caption, typed, Refresh);
}
