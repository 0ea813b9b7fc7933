namespace Musette.Engine;

/// <summary>A question or a piece of news over the dimmed screen. Made for one showing: it is destroyed once it has closed.</summary>
public class Popup : Panel
{
    readonly Card sheet;
    readonly Row buttons = new Row(12).Pad(0, 8, 0, 0);
    readonly Button cross;
    readonly Widget warning = new Drawing((painter, box) =>
    {
        using var clip = painter.Clip(box.TopPart(6));
        painter.Fill(box, Colours.Red, 10);
    })
    { Active = false };
    Widget? focusedBefore;

    public Popup(string title, params IEnumerable<Widget?> content)
    {
        Layer = Layer.Popup;
        Body = new(12, content);
        buttons.Active = false;
        cross = new Button("", Dismiss, ButtonKind.Quiet, "x").Small().Named("ClosePopup").AlignY(Align.Start);
        var head = new Row(8, new Label(title, Styles.Screen.Sized(24)).Wrapped(3).Grow(), cross);
        sheet = new Card(12, head, Body.Grow(), buttons).Pad(20).On(Colours.Card, 10).Edged(Colours.None);
        Frame = Add(new Stack(sheet, warning) { MaxHeight = Display.CanvasHeight - 32 }.Wide(420).Pinned(Align.Centre, Align.Centre));
        Closed += Destroy;
    }

    public Column Body { get; }

    /// <summary>The sheet; set its width here.</summary>
    public Widget Frame { get; }

    /// <summary>Called when the player leaves by the cross, Esc or the safe button.</summary>
    public Action? Dismissed { get; set; }

    /// <summary>False takes the cross and Esc away: one of the buttons must be pressed.</summary>
    public bool CanDismiss { get => cross.Active; set => cross.Active = value; }

    public override bool IsModal => true;

    public Popup Across(float width) => this.With(popup => popup.Frame.Width = width);

    /// <summary>The button that changes nothing, named "Cancel". Add it first: it stands on the left.</summary>
    public Popup Safe(string text) => WithButton(new Button(text, Dismiss).Named("Cancel"));

    /// <summary>
    /// The deciding button, named "Confirm". It closes the pop-up, then acts. Enter presses it, unless it can't be undone.
    /// </summary>
    public Popup Deciding(string text, Action? action = null, bool cannotBeUndone = false) =>
        WithButton(new Button(text, () =>
        {
            Close();
            action?.Invoke();
        }, cannotBeUndone ? ButtonKind.Final : ButtonKind.Primary)
        { Name = "Confirm", Shortcut = cannotBeUndone ? null : Key.Enter });

    /// <summary>Any other button; it closes the pop-up only if it says so.</summary>
    public Popup WithButton(Button button, int place = int.MaxValue)
    {
        buttons.Active = true;
        warning.Active |= button.Kind == ButtonKind.Final;
        buttons.Insert(place, button.Grow());
        return this;
    }

    public override void Open()
    {
        if (Parent is null)
            App.Root.Add(this);
        focusedBefore ??= App.Input.Focused;
        base.Open();
    }

    public override void Close()
    {
        if (!IsOpen)
            return;
        base.Close();
        App.Input.Focused = focusedBefore;
    }

    protected internal override bool OnShortcut(KeyPress press)
    {
        if (press is not { Key: Key.Escape, IsRepeat: false } || !CanDismiss)
            return false;
        Dismiss();
        return true;
    }

    protected override void Show(float presence)
    {
        Ground = Colours.Ink.Faint(0.55f * presence);
        Frame.Opacity = presence;
        Frame.Shift = new(0, MathF.Round(24 * (1 - presence)));
    }

    void Dismiss()
    {
        Close();
        Dismissed?.Invoke();
    }
}

/// <summary>Short news at the bottom of the screen, three at most. They outlast a change of scene.</summary>
public sealed class Notices : Column
{
    const int AtMost = 3;
    const float Seconds = 3;

    Notices() : base(8)
    {
        Layer = Layer.Notice;
        Items = Align.Centre;
        AlignX = Align.Centre;
        AlignY = Align.End;
        Position = new(0, -16);
    }

    public override bool IgnoresInput => true;

    public static void Good(string text) => Show(text, "circle-check", Colours.BarGain, Seconds);

    public static void Plain(string text) => Show(text, "info-circle", Colours.BarText, Seconds);

    public static void Bad(string text) => Show(text, "alert-triangle", Colours.BarLoss, 2 * Seconds);

    public static Widget Build(string text, string icon, SKColor colour) =>
        new Row(12, new Icon(icon, 20, colour), new Label(text, Styles.Strong.Sized(14), Colours.White).Wrapped(3)) { MaxWidth = 720 }
            .Pad(14, 12, 18, 12).On(Colours.Ink, 6);

    static void Show(string text, string icon, SKColor colour, float seconds)
    {
        var all = App.Current.Kept<Notices>() ?? App.Current.Keep(new Notices());
        all.Children.FirstOrDefault(other => other.Name == text)?.Destroy();
        if (all.Children.Count >= AtMost)
            all.Children[0].Destroy();
        var notice = all.Add(new Panel(Build(text, icon, colour)).Named(text));
        notice.Closed += notice.Destroy;
        notice.Open();
        notice.After(seconds, notice.Close);
    }
}
