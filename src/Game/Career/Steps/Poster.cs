using Musette.Game.Look;

namespace Musette.Game.Career;

/// <summary>A large card with a picture that is chosen by pressing it.</summary>
sealed class Poster : Pressable
{
    readonly Icon arrow = new Icon("arrow-right", 44) { Radius = 22 }.Pad(10).Edged(Colours.Ink, 2);
    bool hasArrived;

    /// <param name="isNarrow">For three or four side by side: the words take the room of the arrow.</param>
    public Poster(Widget picture, string title, string sentence, Action chosen, bool isNarrow = false) : base(chosen)
    {
        var words = isNarrow ? NarrowWords(title, sentence) : new Row(24,
            new Column(4, new Label(title, Styles.Title).Squeezed(), new Label(sentence, Styles.Text, Colours.Ink2).Wrapped(3)).Grow(),
            arrow).High(116).Pad(16, 8, 16, 0);
        Fill(new Column(0, new Panorama(picture) { Radius = 4 }.Grow(), words).Grow());
        Grow = 1;
        HoverGround = Colours.White;
        this.On(Colours.Card, 8).Pad(8);
        After(Motion.Opening, () => hasArrived = true);
    }

    // Else the second click of a double click on the page before would choose it unseen.
    public override bool IgnoresInput => !hasArrived;

    public static Widget NarrowWords(string title, string sentence) =>
        new Column(4, new Label(title, Styles.Screen).Squeezed(), Blocks.Paragraph(sentence).Wrapped(5)).High(144).Pad(8, 12, 8, 0);

    protected override void Paint(Painter painter)
    {
        painter.Shadow(Bounds, Radius);
        base.Paint(painter);
        painter.Edge(Bounds, Colours.Line.Towards(Colours.Ink, Hover), 1 + Hover, Radius);
        arrow.Ground = Colours.Yellow.Faint(Hover);
    }
}
