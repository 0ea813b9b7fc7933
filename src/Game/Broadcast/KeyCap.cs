namespace Musette.Game.Broadcast;

/// <summary>The key that presses a control, to lie over it in a stack: on its upper right corner, unless pinned elsewhere.</summary>
sealed class KeyCap : Label
{
    public KeyCap(string key) : base(key, Styles.Axis, Colours.Ink2) =>
        this.Centred().Sized(15, 15).On(Colours.White, 3).Edged(Colours.LineStrong).Pinned(Align.End, Align.Start, 3, -5);

    public override bool IgnoresInput => true;
}
