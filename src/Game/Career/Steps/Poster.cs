using Musette.Game.Look;

namespace Musette.Game.Career;

/// <summary>A large card with a picture that is chosen by pressing it.</summary>
sealed class Poster : Pressable
{
    readonly Icon arrow = new Icon("arrow-right", 44) { Radius = 22 }.Pad(10).Edged(Colours.Ink, 2);
    bool hasArrived;

    public Poster(Widget picture, string title, string sentence, Action chosen) : base(chosen)
    {
        var words = new Column(4, new Label(title, Styles.Title).Squeezed(), new Label(sentence, Styles.Text, Colours.Ink2).Wrapped(3));
        Fill(new Column(0,
            new Panorama(picture) { Radius = 4 }.Grow(),
            new Row(24, words.Grow(), arrow).High(116).Pad(16, 8, 16, 0)).Grow());
        Grow = 1;
        HoverGround = Colours.White;
        this.On(Colours.Card, 8).Pad(8);
        After(Motion.Opening, () => hasArrived = true);
    }

    // Else the second click of a double click on the page before would choose it unseen.
    public override bool IgnoresInput => !hasArrived;

    protected override void Paint(Painter painter)
    {
        painter.Shadow(Bounds, Radius);
        base.Paint(painter);
        painter.Edge(Bounds, Colours.Line.Towards(Colours.Ink, Hover), 1 + Hover, Radius);
        arrow.Ground = Colours.Yellow.Faint(Hover);
    }
}
