/*
 * Shows the chosen option in a pressable field and opens a list of options over the whole screen.
 * Opening adds a Menu to the app's root; a pressed row, a closing key or a click beside the list
 * ends in Close, which removes the menu, stores the choice and reports it if it differs.
 * ShowChoice rebuilds the field's content from Index and from menu, where null means that the list
 * is closed.
 */
namespace Musette.Engine;

/// <param name="Sign">Builds the icon or flag that stands before the words.</param>
public sealed record DropDownOption(string Text, Func<Widget>? Sign = null)
{
    public static implicit operator DropDownOption(string text) => new(text);
}

/// <summary>One of many, from a list that opens. Setting <see cref="Index"/> in code never counts as the player's choice.</summary>
public sealed class DropDown : Pressable
{
    readonly Action<int> changed;
    Menu? menu;

    /// <param name="index">−1 while nothing is chosen.</param>
    public DropDown(IEnumerable<DropDownOption> options, int index, Action<int> changed, string placeholder = "") : base(null)
    {
        Options = [.. options];
        this.changed = changed;
        Placeholder = placeholder;
        Pressed = Open;
        Height = 38;
        Radius = 6;
        Padding = new(12, 0, 10, 0);
        // Comes last, because its setter calls ShowChoice, which reads Options and Placeholder.
        Index = index;
    }

    public IReadOnlyList<DropDownOption> Options { get; }
    public string Placeholder { get; }

    public int Index
    {
        get;
        set
        {
            field = value;
            ShowChoice();
        }
    }

    public void Open()
    {
        // The menu measures the field's Bounds while it is built, so the field must already have
        // its place. ShowChoice follows the assignment because it picks the chevron by whether
        // menu is null.
        menu = App.Root.Add(new Menu(this));
        ShowChoice();
    }

    protected internal override bool OnKey(KeyPress press)
    {
        if (press.Key is Key.Up or Key.Down)
            Open();
        return press.Key is Key.Up or Key.Down;
    }

    /// <summary>
    /// The menu hangs from the root, not from this field, so it has to be destroyed separately.
    /// </summary>
    protected override void OnDestroy() => menu?.Destroy();

    protected override void Paint(Painter painter) => FieldFrame.Paint(painter, this, ShowsFocus);

    /// <summary>
    /// Empty because FieldFrame is already given ShowsFocus; the base would add its own blue edge
    /// on top.
    /// </summary>
    protected override void PaintFocus(Painter painter) { }

    void ShowChoice()
    {
        // An Index of −1 finds no option, so the placeholder stands in, without a sign.
        var chosen = Options.ElementAtOrDefault(Index);
        Fill(
            chosen?.Sign?.Invoke(),
            new Label(chosen?.Text ?? Placeholder, Styles.Text, chosen is null ? Colours.Ink3 : Colours.Ink).Squeezed().Grow(),
            new Icon(menu is null ? "chevron-down" : "chevron-up", 16));
    }

    void Close(int? choice)
    {
        // The menu goes first, so that setting Index redraws the field with the closed chevron. A
        // null choice keeps the old Index. The comparison must precede the assignment, and the
        // callback runs last, when the list is gone and the field has been given the focus.
        menu?.Destroy();
        menu = null;
        var isNew = choice is not null && choice != Index;
        Index = choice ?? Index;
        Focus();
        if (isNew)
            changed(Index);
    }

    // Covers the screen, so that a click beside the list closes it.
    sealed class Menu : Widget
    {
        const float RowHeight = 32, Rim = 6, Distance = 4;

        readonly DropDown owner;
        readonly Column rows;
        int current;

        public Menu(DropDown owner)
        {
            this.owner = owner;
            Layer = Layer.Menu;
            // With nothing chosen the keys start from the first row, so Enter straight away picks
            // option 0.
            current = Math.Max(0, owner.Index);
            rows = new(0, owner.Options.Select(Entry));
            var list = Add(new Card(0, new ScrollView(rows).Grow()).Pad(Rim).On(Colours.White, 6).Edged(Colours.Ink, 1.5f));

            var field = owner.Bounds;
            var canvas = App.Display.Canvas.Inset(8);
            var (below, above) = (canvas.Bottom - field.Bottom - Distance, field.Top - Distance - canvas.Top);
            // At most 13.5 rows show before the list has to scroll: 5 options want 5 × 32 + 12 =
            // 172, while 20 want 13.5 × 32 + 12 = 444.
            var wanted = Math.Min(owner.Options.Count, 13.5f) * RowHeight + 2 * Rim;
            // Opens upwards if the list doesn't fit below and there is more room above. Wanting
            // 444 with 300 below and 400 above, it goes up and is held to 400.
            var opensDown = wanted <= below || below >= above;
            var (width, height) = (Math.Max(field.Width, list.NaturalWidth + 14), Math.Min(wanted, opensDown ? below : above));
            var y = opensDown ? field.Bottom + Distance : field.Top - Distance - height;
            // Starts at the field's left edge, but moves left where it would pass the canvas's
            // right margin.
            list.Sized(width, height).Pinned(Align.Start, Align.Start, Math.Min(field.Left, canvas.Right - width), y);
        }

        public override bool IsModal => true;
        public override bool IsInteractive => true;
        public override Cursor Cursor => Cursor.Arrow;

        protected override void Start() => rows.Shown.ElementAtOrDefault(current)?.Reveal();

        protected internal override void OnPress() => owner.Close(null);

        protected internal override bool OnKey(KeyPress press) => OnShortcut(press);

        /// <summary>
        /// Answers true to every key, so that none counts as unused while the list is open.
        /// </summary>
        protected internal override bool OnShortcut(KeyPress press)
        {
            // The key that opened the list may still be held.
            if (press is { IsRepeat: true, Rows: 0 })
                return true;
            // An empty list closes here, which also keeps Math.Clamp below from throwing on a
            // maximum of −1.
            if (press.Key is Key.Escape or Key.Tab || rows.Shown.Length == 0)
                owner.Close(null);
            else if (press.Key is Key.Enter or Key.Space)
                owner.Close(current);
            else
                Point(Math.Clamp(current + press.Rows, 0, rows.Shown.Length - 1));
            return true;
        }

        void Point(int index)
        {
            // The old row must lose its edge before current moves to the new one.
            rows.Shown[current].EdgeColour = Colours.None;
            rows.Shown[current = index].Edged(Colours.Blue, 2).Reveal();
        }

        Pressable Entry(DropDownOption option, int index)
        {
            // Settled once per row, which is enough because each opening builds a new menu.
            var isChosen = index == owner.Index;
            var words = new Label(option.Text, isChosen ? Styles.Strong : Styles.Text);
            return new Pressable(() => owner.Close(index), option.Sign?.Invoke(), words)
            {
                Name = FormattableString.Invariant($"Option{index}"),
                IsSelected = isChosen,
                HoverGround = Colours.Well,
                Radius = 4,
            }.High(RowHeight).Pad(8, 0);
        }
    }
}
