using Musette.Game.Common;
using Musette.Game.Look;

namespace Musette.Game.Showcase;

/// <summary>The frame of a 3D scene that stands beside the career: a bar with its title and the way to the hub, over its panels.</summary>
public abstract class ShowcaseScreen : Column
{
    protected ShowcaseScreen(string title) => Fill(
        new Row(16,
            Blocks.BackOnInk(Back).OnKey(Key.Escape),
            new Label(title, Styles.Screen, Colours.Card).Squeezed().Named("Title"),
            new Spacer(),
            Tools).High(56).Pad(8, 0, 16, 0).On(Colours.Ink),
        new Widget().High(3).On(Colours.Yellow),
        Panels.Grow());

    /// <summary>The right end of the bar.</summary>
    protected Row Tools { get; } = new(8);

    /// <summary>The room over the 3D view, for panels that are pinned to its edges.</summary>
    protected Stack Panels { get; } = new Stack().Pad(12);

    /// <summary>The Back button and Esc.</summary>
    protected virtual void Back() => App.GoTo(SceneId.Hub);
}
