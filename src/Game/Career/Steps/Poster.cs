namespace Musette.Game.Career;

/// <summary>A large card with a picture that is chosen by pressing it.</summary>
sealed class Poster : Pressable
{
    readonly Icon arrow = new Icon("arrow-right", 44) { Radius = 22 }.Pad(10).Edged(Colours.Ink, 2);

    public Poster(Widget picture, string title, string sentence, Action chosen) : base(chosen)
    {
        var words = new Column(4, new Label(title, Styles.Title).Squeezed(), new Label(sentence, Styles.Text, Colours.Ink2).Wrapped(3));
        Fill(new Column(0, new Backdrop(picture) { Radius = 4 }.Grow(), new Row(24, words.Grow(), arrow).High(116).Pad(16, 8, 16, 0)).Grow());
        (Grow, HoverGround) = (1, Colours.White);
        this.On(Colours.Card, 8).Pad(8);
    }

    protected override void Paint(Painter painter)
    {
        painter.Shadow(Bounds, Radius);
        base.Paint(painter);
        painter.Edge(Bounds, Colours.Line.Towards(Colours.Ink, Hover), 1 + Hover, Radius);
        arrow.Ground = Colours.Yellow.Faint(Hover);
    }
}
