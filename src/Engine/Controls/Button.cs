/*
 * A push button made of an icon and a label, either of which can be hidden. Setters and Resize
 * decide what is shown and how large, while colours are worked out afresh at each Paint: Look
 * turns kind, state and hover into ground, edge and ink, and Paint applies them to the face and
 * both children.
 */
namespace Musette.Engine;

public enum ButtonKind
{
    /// <summary>
    /// The default: a card-coloured face with an ink edge.
    /// </summary>
    Secondary,

    /// <summary>Yellow: the one button to press next.</summary>
    Primary,

    /// <summary>
    /// Red only in edge and words until pressed, when the face fills with red.
    /// </summary>
    Danger,

    /// <summary>Red: confirms what can't be undone.</summary>
    Final,

    /// <summary>
    /// Has no edge, and a ground only while hovered or pressed.
    /// </summary>
    Quiet,

    /// <summary>Blue words that lead somewhere.</summary>
    Link,

    /// <summary>Quiet, on the ink of the top bar.</summary>
    OnInk,
}

public class Button : Pressable
{
    /// <summary>
    /// How far a raised button stands above its ink base, and so how far it sinks when pressed.
    /// </summary>
    const float Base = 3;

    readonly Label label;
    readonly Icon icon;

    /// <param name="text">Empty for a square button with only an icon; give that one a tooltip.</param>
    public Button(string text, Action pressed, ButtonKind kind = ButtonKind.Secondary, string? icon = null) : base(pressed)
    {
        // Whether the label is active must be settled before Resize, which reads it to choose
        // padding and icon size.
        label = new(text) { Squeezes = true, Active = text.Length > 0 };
        this.icon = new(icon ?? "lock") { Active = icon is not null };
        Fill(this.icon, label);
        Symbol = icon;
        Kind = kind;
        Radius = 6;
        Justify = Align.Centre;
        if (kind == ButtonKind.Link)
        {
            Height = 24;
            Gap = 4;
            label.Style = Styles.Strong.Sized(13);
            IconAfter = true;
            this.icon.Width = 14;
            this.icon.Height = 14;
        }
        else
            Resize(40, 17, 18);
    }

    public string Text
    {
        get => label.Text;
        set
        {
            // Only the label's visibility follows the text; padding and icon size stay as the last
            // Resize chose them.
            label.Text = value;
            label.Active = value.Length > 0;
        }
    }

    public ButtonKind Kind { get; set => Change(ref field, value); }

    public string? Symbol
    {
        get;
        set
        {
            field = value;
            ShowIcon();
        }
    }

    /// <summary>Behind a gate: it looks disabled and shows a lock, but still hears the press, so that it can say why.</summary>
    public bool IsLocked
    {
        get;
        set
        {
            Change(ref field, value);
            ShowIcon();
        }
    }

    public bool IconAfter
    {
        // The icon and the label are the only children, so index 1 is behind the words and 0
        // before them.
        set => Insert(value ? 1 : 0, icon);
    }

    /// <summary>
    /// Only words can be squeezed; a button with just an icon keeps its width.
    /// </summary>
    protected internal override bool Shrinks => label.Active;

    /// <summary>
    /// A locked button only looks off: IsEnabled is untouched, so presses still arrive.
    /// </summary>
    bool LooksOff => IsLocked || !IsEnabled;

    public Button Large() => Resize(44, 19, 20);

    public Button Small() => Resize(30, 15, 12);

    /// <summary>Makes it the button to press next, yellow and on Enter, or an ordinary one.</summary>
    public Button Leading(bool leads)
    {
        (Kind, Shortcut) = leads ? (ButtonKind.Primary, Key.Enter) : (ButtonKind.Secondary, default(Key?));
        return this;
    }

    /// <summary>Puts the icon after the words, as an arrow that leads on.</summary>
    public Button Onward(string symbol = "arrow-right") => this.With(button => (button.Symbol, button.IconAfter) = (symbol, true));

    protected override void Paint(Painter painter)
    {
        var (ground, edge, edgeWidth, ink) = Look();
        var raised = Kind == ButtonKind.Primary && !LooksOff;
        // With Bounds at top 10, the face rests at 10 over a base at 13; pressed, it moves to 13
        // and covers where the base was.
        var face = raised && IsPressed ? Bounds.Moved(0, Base) : Bounds;
        if (raised && !IsPressed)
            painter.Fill(Bounds.Moved(0, Base), Colours.Ink, Radius);
        painter.Fill(face, ground, Radius);
        painter.Edge(face, edge, edgeWidth, Radius);
        label.Colour = icon.Colour = ink;
        // Moves the words and icon with the face, by 0 or 3, without a new layout.
        label.Shift = icon.Shift = new(0, face.Top - Bounds.Top);
    }

    protected override void PaintFocus(Painter painter) => painter.FocusRing(Bounds, Radius);

    (SKColor Ground, SKColor Edge, float EdgeWidth, SKColor Ink) Look()
    {
        // Hovering blends gradually from the resting colour, while a press switches at once.
        SKColor State(SKColor rest, SKColor hovered, SKColor pressed) => IsPressed ? pressed : rest.Towards(hovered, Hover);
        var none = Colours.None;
        // Grows from 1.5 to 2 as Hover goes from 0 to 1.
        var edge = 1.5f + Hover / 2;
        // The order of the arms matters: looking off beats being selected, and both beat the
        // colours of the kind. In the first arm the condition covers all three kinds, which stay
        // without a ground when off; others fall to the second.
        return Kind switch
        {
            ButtonKind.Quiet or ButtonKind.Link or ButtonKind.OnInk when LooksOff => (none, none, 0, Colours.Faded),
            _ when LooksOff => (Colours.Well, Colours.LineStrong, 1.5f, Colours.Ink3),
            _ when IsSelected => (Colours.Ink, none, 0, Colours.White),
            ButtonKind.Primary => (State(Colours.Yellow, Colours.YellowHover, Colours.YellowPressed), Colours.Ink, 2, Colours.Ink),
            ButtonKind.Danger =>
                (State(Colours.Card, Colours.Miss, Colours.Red), Colours.Red, edge, IsPressed ? Colours.White : Colours.Red),
            ButtonKind.Final => (Colours.Red.Towards(Colours.Ink, IsPressed ? 0.3f : Hover * 0.15f), none, 0, Colours.White),
            ButtonKind.Quiet => (State(none, Colours.Well, Colours.Line), none, 0, Colours.Ink),
            ButtonKind.Link => (none, none, 0, Colours.Blue.Towards(Colours.Ink, Hover)),
            ButtonKind.OnInk => (State(Ground, Colours.White.Faint(0.18f), Colours.White.Faint(0.28f)), none, 0, Colours.Card),
            _ => (State(Colours.Card, Colours.White, Colours.Well), Colours.Ink, edge, Colours.Ink),
        };
    }

    Button Resize(float height, float textSize, float padding)
    {
        Height = height;
        // Makes a button without words square, as it gets no padding either.
        MinWidth = height;
        label.Style = Styles.Button.Sized(textSize);
        // Beside words the icon is one larger than the text, 18 by default. Alone it is 22, or 16
        // on a small button, whose height is under 40.
        icon.Width = icon.Height = label.Active || height < 40 ? textSize + 1 : 22;
        return this.Pad(label.Active ? padding : 0, 0);
    }

    void ShowIcon()
    {
        // The lock hides the button's own symbol, which Symbol still holds for when it is
        // unlocked.
        icon.Symbol = IsLocked ? "lock" : Symbol ?? "";
        icon.Active = IsLocked || Symbol is not null;
    }
}
