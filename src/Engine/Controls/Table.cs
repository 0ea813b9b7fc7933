namespace Musette.Engine;

/// <param name="Width">0 takes what the other columns leave.</param>
/// <param name="SortKey">Makes the head pressable. Texts begin with A, numbers with the highest.</param>
public sealed record TableColumn<T>(string Head, float Width, Func<T, Widget?> Cell, Func<T, IComparable>? SortKey = null)
{
    public Align Align { get; init; }

    /// <summary>For numbers of which the lowest is the best, such as a rank.</summary>
    public bool LowestFirst { get; init; }

    /// <summary>Spells out a head that had to be short.</summary>
    public string? Tooltip { get; init; }

    /// <summary>The name that tests press the head by.</summary>
    public string? Name { get; init; }
}

/// <summary>A sortable, scrolling list with a head. It lies in a card without padding. Set it up, then call <see cref="Show"/>.</summary>
public sealed class Table<T> : Column where T : class
{
    const float Between = 12, Rim = 16;

    readonly Row head = new Row(Between).High(34).Pad(Rim, 0);
    readonly Column rows = new();
    readonly ScrollView scroll;
    readonly Stack nothing = new Stack().Grow();
    List<T> items = [];

    public Table(params IEnumerable<TableColumn<T>> columns)
    {
        scroll = new ScrollView(rows) { Gutter = 0 }.Grow();
        Fill(head, new Widget().High(1).On(Colours.Ink), scroll, nothing);
        Padding = new(1, 0, 1, 4);
        Columns = [.. columns];
    }

    public IReadOnlyList<TableColumn<T>> Columns
    {
        get;
        set
        {
            field = value;
            Rebuild();
        }
    }

    public float RowHeight { get; init; } = 37;

    /// <summary>For lists of hundreds: a row gets its cells only when it is scrolled into view.</summary>
    public bool FillsRowsInView { get; init; }

    /// <summary>Has the first press on a head sort downwards in columns of text too.</summary>
    public bool TextsBeginWithZ { get; init; }

    /// <summary>Names a row, for tests, and tells which row is the same one after <see cref="Show"/>.</summary>
    public Func<T, string>? RowName { get; init; }

    /// <summary>Rows that fail this are faded and can't be pressed.</summary>
    public Func<T, bool>? IsAvailable { get; init; }

    /// <summary>A ground of its own for some rows, such as one's own entries in a list of everybody's.</summary>
    public Func<T, SKColor>? RowGround { get; init; }

    /// <summary>Makes rows selectable, by a click or the arrow keys.</summary>
    public Action<T>? SelectionChanged { get; init; }

    /// <summary>A double click or Enter; a single click where rows are not selectable.</summary>
    public Action<T>? Opened { get; init; }

    /// <summary>Where rows are not selectable: those that fail this look as the others do, but lead nowhere.</summary>
    public Func<T, bool> CanOpen { get; init; } = _ => true;

    /// <summary>What shows instead of rows when there are none.</summary>
    public Func<Widget>? Empty { get; init; }

    /// <summary>The items in the order shown.</summary>
    public IReadOnlyList<T> Ordered => [.. Lines.Select(line => line.Item)];

    public int? SortColumn { get; private set; }
    public bool Descending { get; private set; }

    /// <summary>Setting it in code never counts as the player's choice.</summary>
    public T? Selected
    {
        get;
        set
        {
            field = value;
            foreach (var line in Lines)
                line.IsSelected = line.Item == value;
        }
    }

    public override bool IsInteractive => (SelectionChanged ?? Opened) is not null && items.Count > 0;
    public override Cursor Cursor => Cursor.Arrow;

    IEnumerable<Line> Lines => rows.Shown.Cast<Line>();

    /// <summary>Shows these items, keeping the order chosen, the scroll position and, by its name, the selected row.</summary>
    public Table<T> Show(IEnumerable<T> shown)
    {
        items = [.. shown];
        var before = Selected;
        Rebuild();
        Selected = before is null ? null : items.Find(item => item == before || (RowName is not null && RowName(item) == RowName(before)));
        return this;
    }

    /// <param name="column">Null for the order in which the items were given.</param>
    public Table<T> SortBy(int? column, bool descending = true)
    {
        SortColumn = column;
        Descending = descending;
        var lines = Lines.ToDictionary(line => line.Item, (IEqualityComparer<T>)ReferenceEqualityComparer.Instance);
        var from = Lines.Index().ToDictionary(entry => entry.Item, entry => entry.Index);
        rows.Fill(Sorted().Select(item => lines[item]));
        foreach (var (index, line) in Lines.Index().Where(_ => IsArranged))
            line.Animate(Motion.Glide, share => line.Shift = new(0, (from[line] - index) * RowHeight * (1 - Motion.EaseOut(share))));
        head.Repaint();
        return this;
    }

    /// <summary>Shows other columns. The rows keep their order, and the sorted column its mark if one of its name is among them.</summary>
    public void ChangeColumns(List<TableColumn<T>> columns)
    {
        if (Columns.ElementAtOrDefault(SortColumn ?? -1) is { } sorted)
        {
            items = [.. Sorted()];
            SortColumn = columns.FindIndex(column => column.Name == sorted.Name) is >= 0 and var index ? index : null;
        }
        Columns = columns;
    }

    public void ScrollToTop() => scroll.Offset = 0;

    protected internal override void OnPress()
    {
        if (ShowsFocus && Selected is not null && CanOpen(Selected))
            Opened?.Invoke(Selected);
    }

    protected internal override bool OnKey(KeyPress press) => IsFocused && OnShortcut(press);

    protected internal override bool OnShortcut(KeyPress press)
    {
        var lines = Lines.Where(line => line.Enabled).ToList();
        if (press.Rows == 0 || lines.Count == 0)
            return false;
        if (SelectionChanged is null && !ShowsFocus)
            return scroll.OnWheel(-press.Rows);
        var index = lines.FindIndex(line => line.IsSelected);
        var next = lines[index < 0 ? 0 : Math.Clamp(index + press.Rows, 0, lines.Count - 1)];
        next.Reveal();
        Select(next.Item);
        return true;
    }

    protected override void PaintOver(Painter painter)
    {
        if (ShowsFocus && Selected is null)
            painter.Edge(scroll.Bounds, Colours.Blue, 3);
    }

    void Select(T item)
    {
        Selected = item;
        SelectionChanged?.Invoke(item);
    }

    IEnumerable<T> Sorted()
    {
        if (Columns.ElementAtOrDefault(SortColumn ?? -1)?.SortKey is not { } key)
            return items;
        var order = Comparer<IComparable>.Create((a, b) =>
            a is string text ? StringComparer.InvariantCultureIgnoreCase.Compare(text, (string)b) : a.CompareTo(b));
        return Descending ? items.OrderByDescending(key, order) : items.OrderBy(key, order);
    }

    void Rebuild()
    {
        head.Fill(Columns.Select((column, index) => Cell(column, new Head(this, index))));
        rows.Fill(Sorted().Select(item => new Line(this, item)));
        nothing.Fill(items.Count == 0 ? Empty?.Invoke() : null);
        nothing.Active = nothing.Children.Count > 0;
        scroll.Active = !nothing.Active;
    }

    static Row Cell(TableColumn<T> column, Widget? content) =>
        new(0, content)
        {
            Justify = column.Align,
            Width = column.Width > 0 ? column.Width : null,
            Grow = column.Width > 0 ? 0 : 1,
            AlignY = Align.Stretch,
        };

    sealed class Head : Pressable
    {
        const float Arrow = 13;

        readonly Table<T> table;
        readonly int index;
        readonly Label caption;

        public Head(Table<T> table, int index) : base(null)
        {
            var column = table.Columns[index];
            this.table = table;
            this.index = index;
            Name = column.Name ?? "Sort" + column.Head;
            Tooltip = column.Tooltip;
            AlignY = Align.Stretch;
            CountsEveryClick = true;
            caption = Add(new Label(column.Head, Styles.Head.Bold).Squeezed());
            if (column.SortKey is { } key)
                Pressed = () => table.SortBy(index, IsSorted ? !table.Descending : !column.LowestFirst && !BeginsWithA(key));
        }

        bool BeginsWithA(Func<T, IComparable> key) => !table.TextsBeginWithZ && table.items.Select(key).FirstOrDefault() is string;

        bool IsSorted => table.SortColumn == index && IsInteractive;

        protected override void Paint(Painter painter)
        {
            caption.Colour = IsSorted || IsHovered ? Colours.Ink : Colours.Ink3;
            var before = table.Columns[index].Align == Align.End;
            var mark = !IsSorted ? Bounds
                : before ? Bounds with { Left = Bounds.Left - Arrow }
                : Bounds with { Right = Bounds.Right + Arrow };
            painter.Fill(mark.BottomPart(3), IsSorted ? Colours.Yellow : Colours.LineStrong.Faint(Hover));
            if (!IsSorted)
                return;
            var x = before ? mark.Left + 4 : mark.Right - 5;
            var y = Bounds.MidY;
            var tip = table.Descending ? 2.5f : -2.5f;
            painter.Polygon(Colours.Ink, new(x - 4, y - tip), new(x + 4, y - tip), new(x, y + tip));
        }
    }

    sealed class Line : Pressable
    {
        readonly Table<T> table;

        public Line(Table<T> table, T item) : base(null)
        {
            this.table = table;
            Item = item;
            Gap = Between;
            Height = table.RowHeight;
            Padding = new(Rim, 0, Rim, 0);
            Name = table.RowName?.Invoke(item) ?? "Row";
            Ground = table.RowGround?.Invoke(item) ?? Colours.None;
            IsSelected = item == table.Selected;
            Enabled = table.IsAvailable?.Invoke(item) ?? true;
            if (!table.FillsRowsInView)
                FillCells();
            if (table.SelectionChanged is not null)
                Pressed = () => table.With(table => table.Focus()).Select(item);
            else if (table.Opened is not null && table.CanOpen(item))
                Pressed = () => table.Opened(item);
        }

        public T Item { get; }

        public override bool IsTabStop => false;

        protected internal override void OnDoublePress()
        {
            if (table.SelectionChanged is not null)
                (table.Opened ?? table.Select)(Item);
        }

        protected override void ArrangeContent(SKRect inner)
        {
            if (table.FillsRowsInView && Children.Count == 0 && Bounds.IntersectsWith(table.scroll.Bounds))
                FillCells();
            base.ArrangeContent(inner);
        }

        void FillCells() =>
            Fill(table.Columns.Select(column => Cell(column, column.Cell(Item)).With(cell => cell.Opacity = Enabled ? 1 : 0.5f)));

        protected override void Paint(Painter painter)
        {
            base.Paint(painter);
            if (table.rows.Shown[0] != this)
                painter.Fill(Bounds.TopPart(1), Colours.Line);
            if (IsSelected)
                painter.Fill(Bounds.LeftPart(4), Colours.Yellow);
            if (IsSelected && table.ShowsFocus)
                PaintFocus(painter);
        }
    }
}
