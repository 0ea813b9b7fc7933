namespace Musette.Game.Common;

/// <summary>
/// A stretch of road that is drawn across the screen while the scene changes. It opens by itself, also on a scene that failed.
/// </summary>
public sealed class Curtain : Widget
{
    Timer? moving;

    // -1 out at the right, 0 covering, 1 out at the left.
    float travel = -1;

    public Curtain()
    {
        Name = "LoadingUsed";
        Layer = Layer.Curtain;
        Active = false;
        App.SceneLoaded += OnSceneLoaded;
    }

    /// <summary>Covering the screen, or on its way there.</summary>
    public bool IsShut { get; private set; }

    public override bool IsModal => true;
    public override bool IgnoresInput => !IsShut;

    /// <summary>Covers the screen, then does the work. Asked again meanwhile, it keeps to the first.</summary>
    public void Cover(Action work)
    {
        if (IsShut)
            return;
        IsShut = Active = true;
        Move(-1, 0, Motion.EaseOut, () =>
        {
            App.Guard(Name, work);
            if (!App.IsLoading)
                Uncover();
        });
    }

    protected override void OnDestroy() => App.SceneLoaded -= OnSceneLoaded;

    protected override void Paint(Painter painter)
    {
        var sheet = Bounds.Moved(-travel * Bounds.Width, 0);
        painter.Fill(sheet, Colours.Ink);
        painter.Dashes(sheet.Left + 24, sheet.MidY, sheet.Right, sheet.MidY, Colours.White, dash: 80, gap: 48, width: 8);
    }

    // A frame later, so that the time which the scene took to build is not taken from the movement.
    void OnSceneLoaded(Exception? failure) => After(0, Uncover);

    void Uncover()
    {
        if (!IsShut || App.IsLoading)
            return;
        IsShut = false;
        Move(0, 1, Motion.EaseIn, () => Active = false);
    }

    void Move(float from, float to, Func<float, float> ease, Action done)
    {
        moving?.Cancel();
        moving = Animate(Motion.Opening, share => Change(ref travel, float.Lerp(from, to, ease(share))), done);
    }
}
