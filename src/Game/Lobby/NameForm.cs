using Musette.Game.Hub;
using Musette.Game.Look;
using Musette.Game.Rules;

namespace Musette.Game.Lobby;

sealed record FormLine(string Name, string Caption, NameRule Rule, string? Text = null);

/// <summary>Fields for names, and a button that can only be pressed while all of them are accepted.</summary>
sealed class NameForm : Column
{
    readonly TypedName[] typed;
    Button? button;

    public NameForm(params FormLine[] lines) : base(4)
    {
        typed = Array.ConvertAll(lines, line => new TypedName(line.Rule) { Text = line.Rule.Tidy(line.Text ?? "") });
        foreach (var (index, line) in lines.Index())
        {
            var field = Add(new NameField(line.Name, line.Caption, typed[index], () => Typed(index)));
            if (line.Text is not null)
                field.Mark();
        }
    }

    public bool IsChanged { get; private set; }

    /// <summary>What is to be sent of that line.</summary>
    public string this[int line] => typed[line].Value;

    public void Guard(Button sending) => button = sending.EnabledIf(typed.All(name => name.IsAccepted));

    protected override void Start() => Find<TextField>()!.Focus();

    void Typed(int line)
    {
        IsChanged = true;
        ((NameField)Children[line]).Mark();
        Guard(button!);
    }
}

/// <summary>A form over the lobby. It is locked from sending until whoever sent it closes or releases it.</summary>
sealed class FormPopup : Popup
{
    readonly NameForm form;
    readonly Button confirm;

    public FormPopup(string title, string action, NameForm form, Action<FormPopup> send) : base(title, form)
    {
        this.form = form;
        confirm = OnlineBlocks.Sending(action, ButtonKind.Primary, _ =>
        {
            Enabled = false;
            send(this);
        }).OnKey(Key.Enter).Named("Confirm");
        Safe(T("txtCancel")).WithButton(confirm).Across(460);
        Release();
    }

    public string this[int line] => form[line];

    public void Release() => this.EnabledIf(true).form.Guard(confirm);

    protected override bool OnShortcut(KeyPress press)
    {
        if (press is not { Key: Key.Escape, IsRepeat: false } || !form.IsChanged)
            return base.OnShortcut(press);
        HubPopups.AskToDiscard(Close);
        return true;
    }
}
