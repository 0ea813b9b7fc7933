/*
 * Lets the player edit one line of text and paints it, with a caption and a reason for mistakes
 * where a form needs them. Clicks, drags and arrow keys move the caret and its anchor, two indexes
 * into the text with the selection between them. Typing, pasting, cutting and deleting end in
 * Replace, which limits, tidies and stores the text before it tells the callback. Paint works out
 * the scroll that keeps the caret in sight, and StopAt uses that scroll to turn the next click
 * into an index.
 */
using System.Globalization;
using System.Text;

namespace Musette.Engine;

/// <summary>One line to type in. Setting <see cref="Text"/> in code never counts as typing.</summary>
public sealed class TextField : Widget
{
    static readonly TextStyle Style = Styles.Text;

    readonly Action<string>? changed;
    string text = "";
    /// <summary>
    /// Both lie between 0 and the length of the text. Equal means nothing is selected; otherwise
    /// caret is the end that moves and anchor the end that stays.
    /// </summary>
    int caret, anchor;
    float scroll;

    public TextField(string text = "", string placeholder = "", Action<string>? changed = null)
    {
        Text = text;
        Placeholder = placeholder;
        this.changed = changed;
        Height = 38;
        MinWidth = 80;
        Radius = 6;
    }

    public string Text
    {
        get => text;
        set
        {
            // Text set here skips Tidy, MaxLength and the callback. On a change both indexes have
            // to move, as the old ones may lie past the end of the new text.
            if (Change(ref text, value))
                caret = anchor = value.Length;
        }
    }

    public string Placeholder { get; set => Change(ref field, value); }

    /// <summary>The most letters it takes.</summary>
    public int MaxLength { get; set; } = 60;

    /// <summary>Puts what is typed into shape, such as a name into capitals, while the caret keeps its place.</summary>
    public Func<string, string> Tidy { get; set; } = typed => typed;

    public string? Symbol { get; set => Change(ref field, value); }
    public bool IsWrong { get; set => Change(ref field, value); }

    public override bool IsInteractive => true;
    public override Cursor Cursor => Cursor.Text;
    public override string ShownText => text.Length > 0 ? text : Placeholder;

    (int From, int To) Selection => (Math.Min(caret, anchor), Math.Max(caret, anchor));
    string Selected => text[Selection.From..Selection.To];
    SKRect Line => Bounds.Inset(new Insets(Symbol is null ? 12 : 32, 2, IsWrong ? 36 : 12, 2));

    // A letter with its accents, or an emoji, is one step for the caret.
    int[] Stops => [.. StringInfo.ParseCombiningCharacters(text), text.Length];

    protected override float ContentWidth() => 170;

    protected internal override void OnStateChanged()
    {
        // Tabbing into the field selects all of it, so that typing replaces it. A click clears
        // UsesKeyboard before it gives the focus, so the caret stays where the pointer puts it.
        if (ShowsFocus && !IsHovered && caret == anchor)
            OnDoublePress();
        Repaint();
    }

    protected internal override void OnPointerDown(SKPoint point) => MoveCaret(StopAt(point), extend: false);

    protected internal override void OnPointerDrag(SKPoint point) => MoveCaret(StopAt(point), extend: true);

    protected internal override void OnDoublePress()
    {
        anchor = 0;
        MoveCaret(text.Length, extend: true);
    }

    protected internal override void OnText(string typed)
    {
        // Pasted text comes through here too. Line breaks are control characters, so two pasted
        // lines run together into one. If nothing is left, the selection is not replaced.
        var letters = string.Concat(typed.EnumerateRunes().Where(letter => !Rune.IsControl(letter) && App.Typesetter.CanShow(letter)));
        if (letters.Length > 0)
            Replace(letters.Normalize());
    }

    protected internal override bool OnKey(KeyPress press)
    {
        switch (press)
        {
            // Has to come before the plain arrow case: with a selection, an arrow without Shift
            // goes to that end of it instead of one step on.
            case { Key: Key.Left or Key.Right, Shift: false } when caret != anchor:
                MoveCaret(press.Key == Key.Left ? Selection.From : Selection.To, extend: false);
                break;
            case { Key: Key.Left or Key.Right }:
                MoveCaret(Neighbour(press.Sideways, press.Control), press.Shift);
                break;
            case { Key: Key.Home or Key.End }:
                MoveCaret(press.Key == Key.Home ? 0 : text.Length, press.Shift);
                break;
            case { Key: Key.Backspace or Key.Delete }:
                // With nothing selected, moving the caret alone turns the letter or word beside it
                // into the selection, which Replace then removes.
                if (caret == anchor)
                    caret = Neighbour(press.Key == Key.Delete ? 1 : -1, press.Control);
                Replace("");
                break;
            case { Key: Key.A, Control: true }:
                OnDoublePress();
                break;
            case { Key: Key.C or Key.X, Control: true } when caret != anchor:
                App.Device.Clipboard = Selected;
                if (press.Key == Key.X)
                    Replace("");
                break;
            case { Key: Key.V, Control: true }:
                OnText(App.Device.Clipboard);
                break;
            case { Key: Key.Escape }:
                App.Input.Focused = null;
                break;
            case { Key: Key.Enter }:
                // The focus has to go first, or Press would hand Enter straight back to this
                // field. Without it the key gets through to the shortcuts.
                App.Input.Focused = null;
                App.Input.Press(press);
                break;
            default:
                // Keys it has no use for count as used too, so that typing a letter does not set
                // off a shortcut. Tab is let through to move the focus.
                return press.Key != Key.Tab;
        }
        return true;
    }

    protected override void Paint(Painter painter)
    {
        FieldFrame.Paint(painter, this, IsFocused, IsWrong);
        if (Symbol is not null)
            painter.Icon(Symbol, new(Bounds.Left + 17, Bounds.MidY), 16, Colours.Ink3);
        if (IsWrong)
            painter.Icon("alert-circle", new(Bounds.Right - 21, Bounds.MidY), 18, Colours.Red);

        var line = Line;
        // A little wider than the line, because the caret is drawn to the right of its place and
        // would be cut off at the right end.
        using var clip = painter.Clip(line.Inset(-2, 0));
        scroll = IsFocused ? Math.Max(0, Math.Clamp(scroll, Before(caret) - line.Width, Before(caret))) : 0;
        SKRect Span(int from, int to) =>
            new(line.Left - scroll + Before(from), line.MidY - 9, line.Left - scroll + Before(to), line.MidY + 9);
        if (IsFocused)
            painter.Fill(Span(Selection.From, Selection.To), Colours.Blue.Faint(0.25f));
        painter.Text(ShownText, Style, text.Length > 0 && IsEnabled ? Colours.Ink : Colours.Ink3, line.Left - scroll, line.MidY);
        if (IsFocused)
            painter.Fill(Span(caret, caret).LeftPart(1), Colours.Ink);
    }

    float Before(int index) => App.Typesetter.Width(text[..index], Style);

    // By halves: to measure up to every stop of a pasted page would hold the game up for minutes.
    int StopAt(SKPoint point)
    {
        // x counts from the start of the text, so the part scrolled out at the left is added.
        // Empty text has the single stop 0, and the loop is skipped.
        var (stops, x) = (Stops, point.X - Line.Left + scroll);
        var (left, right) = (0, stops.Length - 1);
        while (right - left > 1)
        {
            var middle = (left + right) / 2;
            (left, right) = Before(stops[middle]) <= x ? (middle, right) : (left, middle);
        }
        // The nearer of two neighbouring stops wins: with stops at 10 and 20, an x of 14 gives the
        // first and 17 the second.
        return x - Before(stops[left]) <= Before(stops[right]) - x ? stops[left] : stops[right];
    }

    int Neighbour(int direction, bool byWord)
    {
        // By word, the start, the end and places after a space count: in "one two", Control and
        // Left go from 7 to 4, then to 0. The test for 0 has to come before text[stop - 1].
        var stops = Stops.Where(stop => !byWord || stop == 0 || stop == text.Length || text[stop - 1] == ' ');
        return direction < 0 ? stops.LastOrDefault(stop => stop < caret, 0) : stops.FirstOrDefault(stop => stop > caret, text.Length);
    }

    void MoveCaret(int to, bool extend)
    {
        caret = to;
        anchor = extend ? anchor : to;
        Repaint();
    }

    void Replace(string typed)
    {
        var (before, after) = (text[..Selection.From], text[Selection.To..]);
        var letters = new StringInfo(typed);
        // Counted without the selection, so a full field can still be typed over. Of 5 letters
        // pasted beside 58 with a limit of 60, the first 2 go in.
        var room = Math.Max(0, MaxLength - new StringInfo(before + after).LengthInTextElements);
        if (letters.LengthInTextElements > room)
            typed = room == 0 ? "" : letters.SubstringByTextElements(0, room);
        var isNew = Change(ref text, Tidy(before + typed + after));
        // Tidying only the part before the caret tells where it belongs: if Tidy drops leading
        // spaces, two spaces and "ab" give 2. The caret moves before the callback runs, so the
        // callback finds the field in order.
        MoveCaret(Math.Min(Tidy(before + typed).Length, text.Length), extend: false);
        if (isNew)
            changed?.Invoke(text);
    }
}

/// <summary>A text field under its caption, with room below for the reason why it is wrong.</summary>
public sealed class FormField : Column
{
    readonly Label reason = new("", Styles.Small, Colours.Red);

    public FormField(string caption, TextField field) : base(4) =>
        Fill(new Label(caption, Styles.Head, Colours.Ink3), Field = field, reason);

    public TextField Field { get; }

    public string? Problem
    {
        get => Field.IsWrong ? reason.Text : null;
        set
        {
            // Null clears the reason and the mark together. An empty string still marks the field
            // as wrong, only without words.
            reason.Text = value ?? "";
            Field.IsWrong = value is not null;
        }
    }
}

static class FieldFrame
{
    public static void Paint(Painter painter, Widget field, bool isActive, bool isWrong = false)
    {
        // Painted first, so that the field lies over it and a rim of 3 is left showing around it.
        if (isActive)
            painter.Fill(field.Bounds.Inset(-3), (isWrong ? Colours.Red : Colours.Blue).Faint(0.25f), field.Radius + 3);
        painter.Fill(field.Bounds, field.IsEnabled ? Colours.White : Colours.Well, field.Radius);
        // The first that applies wins: wrong before active, active before hovered.
        var edge = isWrong ? Colours.Red : isActive ? Colours.Blue : field.IsHovered ? Colours.Ink3 : Colours.LineStrong;
        painter.Edge(field.Bounds, edge, isWrong || isActive ? 2 : 1.5f, field.Radius);
    }
}
