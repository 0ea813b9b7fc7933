/*
 * Turns raw pointer and key events into calls on widgets. Pointer events and key presses first
 * call Refresh, which finds the widget under the pointer and from it the hovered widget, the drop
 * target and the tooltip. Hovered, Held, Focused and DropTarget change through Hand, which tells
 * the widget that loses the role and the one that gains it. A press runs from PointerDown to
 * PointerUp, and becomes a drag if the pointer strays far enough between them. Calls into widgets
 * go through app.Guard.
 */
namespace Musette.Engine;

/// <summary>
/// Hands the pointer and the keys to the widgets, and knows which is hovered, held and focused. Points are in canvas units.
/// </summary>
public sealed class Input(App app)
{
    const float DoublePressSeconds = 0.4f, DragAfter = 6, TooltipAfter = 0.4f;

    static readonly SKPoint Nowhere = new(-1000, -1000);

    /// <summary>
    /// under is the front-most widget at the pointer, whether enabled or not. draggable is picked
    /// when the button goes down and kept until it comes up, even if no drag starts.
    /// </summary>
    Widget? under, tipped, draggable;
    TooltipBubble? tooltip;
    DragGhost? ghost;
    SKPoint downAt;
    double restingSince;
    (Widget? Widget, double Time, SKPoint Place) lastPress;

    public SKPoint Pointer { get; private set; } = Nowhere;
    public Widget? Hovered { get; private set => Hand(ref field, value); }
    public Widget? Held { get; private set => Hand(ref field, value); }
    public Widget? Focused { get; set => Hand(ref field, value); }

    /// <summary>The widget that would take what is being dragged.</summary>
    public Widget? DropTarget { get; private set => Hand(ref field, value); }

    /// <summary>Focus rings show from the first Tab until the next click.</summary>
    public bool UsesKeyboard { get; private set; }

    public Cursor Cursor => Hovered?.Cursor ?? Cursor.Arrow;

    /// <summary>The front-most modal widget, or everything.</summary>
    public Widget Scope => app.Root.Shown.LastOrDefault(widget => widget.IsModal && !widget.IgnoresInput) ?? app.Root;

    public void MovePointer(SKPoint point)
    {
        if (point == Pointer)
            return;
        Pointer = point;
        Refresh();
        // A press turns into a drag only beyond 6 units, so a shaky click stays a click. Giving up
        // Held means that the release no longer counts as a press.
        if (ghost is null && draggable is not null && SKPoint.Distance(point, downAt) > DragAfter)
        {
            ghost = app.Root.Add(new DragGhost(draggable));
            Held = null;
        }
        ghost?.Follow(point - downAt);
        if (Held is { } held)
            app.Guard(held.Name, () => held.OnPointerDrag(point));
    }

    public void PointerLeft() => MovePointer(Nowhere);

    public void PointerDown()
    {
        Refresh();
        // The focus ring goes with UsesKeyboard. If the click lands on the widget that already has
        // the focus, Hand sees no change there, so the repaint is asked for here.
        Focused?.Repaint();
        UsesKeyboard = false;
        downAt = Pointer;
        // Makes the resting time hugely negative, which keeps the tooltip away after a click until
        // the pointer comes to another widget's tooltip.
        restingSince = double.MaxValue;
        draggable = Nearest(widget => widget.DragData is not null);
        // A click where nothing is interactive makes both null and so takes the focus away.
        Focused = Held = Hovered;
        if (Held is { } held)
            app.Guard(held.Name, () => held.OnPointerDown(Pointer));
    }

    public void PointerUp()
    {
        Refresh();
        // Released somewhere else than it went down, it is no press. This and the next two values
        // are read before the fields are cleared, so that the handlers below already find the drag
        // ended.
        var pressed = Held == Hovered ? Held : null;
        var target = DropTarget;
        var carried = draggable?.DragData;
        ghost?.Destroy();
        Held = null;
        DropTarget = null;
        ghost = null;
        draggable = null;
        if (target is not null && carried is not null)
            app.Guard(target.Name, () => target.Dropped!(carried));
        if (pressed is null)
            return;
        var first = app.Clock.Time - lastPress.Time < DoublePressSeconds ? lastPress.Widget : null;
        // The first click of a double click may bring another button under the pointer, which the player has not even seen yet.
        var isEcho = first is not null && first != pressed && SKPoint.Distance(Pointer, lastPress.Place) < DragAfter
            && pressed is Pressable { CountsEveryClick: false };
        // Forgetting the widget after a double press makes a third quick click a single one again:
        // presses at 1.0, 1.3 and 1.5 seconds give OnPress, OnDoublePress, OnPress.
        lastPress = (first == pressed || isEcho ? null : pressed, app.Clock.Time, Pointer);
        if (!isEcho)
            app.Guard(pressed.Name, first == pressed ? pressed.OnDoublePress : pressed.OnPress);
    }

    /// <param name="notches">Positive away from the player.</param>
    public void Wheel(float notches) => app.Guard("Wheel", () => Nearest(widget => widget.OnWheel(notches)));

    public void Press(KeyPress press) => app.Guard("Key", () =>
    {
        Refresh();
        var reachable = Reachable(Scope).ToList();
        // A focused widget behind a modal one, or in a disabled part, keeps the focus but gets no
        // keys.
        var focused = Focused is not null && reachable.Contains(Focused) ? Focused : null;
        // The focused widget is asked first, then its ancestors outwards, until one uses the key.
        // Only what they leave goes on to Tab, Enter or Space, shortcuts and arrows, in that
        // order.
        if (focused is not null && focused.SelfAndAncestors().OfType<Widget>().Any(widget => widget.OnKey(press)))
            return;
        // The focused widget stays in the list even if it is no tab stop, so that MoveFocus can
        // count on from its place.
        if (press.Key == Key.Tab)
            MoveFocus(reachable.FindAll(widget => widget.IsTabStop || widget == focused), press.Shift ? -1 : 1);
        else if (press is { Key: Key.Enter or Key.Space, IsRepeat: false } && focused is not null && UsesKeyboard)
            focused.OnPress();
        else if (!Enumerable.Reverse(reachable).Any(widget => widget.OnShortcut(press)) && focused is { ShowsFocus: true })
            StepFocus(focused, reachable.Where(widget => widget.IsTabStop), press);
    });

    public void Type(string typed)
    {
        if (Focused is { IsEnabled: true } focused && Reachable(Scope).Contains(focused))
            app.Guard(focused.Name, () => focused.OnText(typed));
    }

    /// <summary>Widgets come, go and move under a pointer that rests, too.</summary>
    internal void Refresh()
    {
        // Has to come first, as Nearest starts its search from under.
        under = app.Root.At(Pointer);
        Hovered = Nearest(widget => widget.IsInteractive);
        DropTarget = ghost is null ? null : Nearest(widget => widget.Dropped is not null);
        // In keyboard use the focus passes to a widget of the same type and name at the same
        // place, if there is one; otherwise it is dropped.
        if (Focused is { IsLive: false } gone)
            Focused = UsesKeyboard ? SuccessorOf(gone) : null;
        if (Held is { IsLive: false })
            Held = null;
        RefreshTooltip();
    }

    // Screens build themselves anew after a change; who goes by the keyboard should not have to begin at the top again.
    Widget? SuccessorOf(Widget gone) => Reachable(Scope).FirstOrDefault(widget =>
        widget.IsTabStop && widget.GetType() == gone.GetType() && widget.Name == gone.Name && widget.Bounds.Contains(gone.Bounds.Middle));

    void RefreshTooltip()
    {
        // Does not go through Nearest, which skips disabled widgets, so a disabled button can
        // still show its tooltip.
        var next = ghost is null ? under?.SelfAndAncestors().OfType<Widget>().FirstOrDefault(widget => widget.Tooltip is not null) : null;
        if (next != tipped)
        {
            tipped = next;
            restingSince = app.Clock.Time;
        }
        if (tipped is not null && app.Clock.Time - restingSince >= TooltipAfter)
        {
            // Builds the bubble anew only if its text differs, not at each refresh while it shows.
            if (tooltip?.Text != tipped.Tooltip)
            {
                tooltip?.Destroy();
                tooltip = app.Root.Add(new TooltipBubble(tipped));
            }
            return;
        }
        tooltip?.Destroy();
        tooltip = null;
    }

    void MoveFocus(List<Widget> stops, int direction)
    {
        if (stops.Count == 0)
            return;
        var index = Focused is null ? -1 : stops.IndexOf(Focused);
        // Set before Focused, because the widget is told of its focus at once and may ask
        // ShowsFocus, as TextField does to select its text.
        UsesKeyboard = true;
        var first = Math.Max(0, stops.FindIndex(stop => stop.SelfAndAncestors().Any(outer => outer is Widget { IsTabbedFirst: true })));
        // Adding the count keeps the remainder from going negative: of 5 stops, back from 0 gives
        // 4, and on from 4 gives 0. Without a place to count from, it starts at first, or at the
        // last stop when going backwards.
        Focused = stops[index < 0 ? (direction > 0 ? first : stops.Count - 1) : (index + direction + stops.Count) % stops.Count];
        Focused.Reveal();
    }

    // An arrow that nobody else wants goes to the nearest stop on that side; being out of line counts more than being far.
    void StepFocus(Widget from, IEnumerable<Widget> stops, KeyPress press)
    {
        const float OutOfLine = 4;
        if (press.Key is not (Key.Left or Key.Right or Key.Up or Key.Down))
            return;
        // Seen so that the arrow points to the right.
        SKRect Turned(SKRect box) => (press.Sideways != 0
            ? new SKRect(press.Sideways * box.Left, box.Top, press.Sideways * box.Right, box.Bottom)
            : new SKRect(press.Rows * box.Top, box.Left, press.Rows * box.Bottom, box.Right)).Standardized;
        // For Up, a box from 100 to 140 becomes -140 to -100, and one above it from 40 to 80
        // becomes -80 to -40, which lies to the right.
        var here = Turned(from.Bounds);
        // A stop 10 ahead but 30 out of line counts 130, so one 100 ahead and in line is
        // preferred.
        float Distance(SKRect box) =>
            box.Left - here.Right + OutOfLine * Math.Max(0, Math.Max(box.Top - here.Bottom, here.Top - box.Bottom));
        var ahead = stops.Where(stop => Turned(stop.Bounds).Left >= here.Right - 1);
        // Equal distances go to the stop whose middle is closer in line. With nothing ahead the
        // focus stays.
        Focused = ahead.MinBy(stop => (Distance(Turned(stop.Bounds)), Math.Abs(Turned(stop.Bounds).MidY - here.MidY))) ?? from;
        Focused.Reveal();
    }

    /// <summary>
    /// Walks outwards from the widget under the pointer, so a label inside a button leads to the
    /// button. Disabled widgets are passed over, not a barrier.
    /// </summary>
    Widget? Nearest(Func<Widget, bool> wanted) =>
        under?.SelfAndAncestors().OfType<Widget>().FirstOrDefault(widget => widget.IsEnabled && wanted(widget));

    /// <summary>
    /// Lists a widget before its children, and children in the order of Shown. Tab follows this
    /// order and shortcuts go through it backwards. A widget that is disabled or ignores input
    /// takes all its children out with it.
    /// </summary>
    static IEnumerable<Widget> Reachable(Widget from) =>
        from.IgnoresInput || !from.Enabled ? [] : from.Shown.SelectMany(Reachable).Prepend(from);

    void Hand(ref Widget? role, Widget? next)
    {
        if (role == next)
            return;
        var previous = role;
        // Stored before anyone is told, so that both widgets already read the new state in
        // OnStateChanged.
        role = next;
        foreach (var widget in new[] { previous, next })
        {
            if (widget is { IsDestroyed: false })
                app.Guard(widget.Name, widget.OnStateChanged);
        }
    }
}
