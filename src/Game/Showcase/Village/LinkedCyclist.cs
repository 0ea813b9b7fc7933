using Musette.Game.Race;
using Musette.Game.Scenery;

namespace Musette.Game.Showcase;

/// <summary>Who leads goes first; who answers goes a second later and pulls out of the wheel.</summary>
public enum Sequence { Attack, Answer, Victory, RunnerUp }

/// <summary>Hands on the bars, attacking, looking round, both arms up, one fist up.</summary>
public enum RiderAnimation { NORMALMANOS, ATAQUE, NORMALLADOS, VICTORIA1, VICTORIA2 }

/// <summary>A rider who plays a scripted sequence, a step each second.</summary>
public sealed class LinkedCyclist(Dice dice) : FreeRider
{
    (float At, Action Call)? pending;
    Sequence? sequence;
    float time;
    int counter;

    public float leaderOffset { get; set; }

    public RiderAnimation anim { get; private set; }

    public override (FigurePose Pose, Gesture Gesture) Bearing => anim switch
    {
        RiderAnimation.ATAQUE => (FigurePose.Attack, Gesture.None),
        RiderAnimation.NORMALLADOS => (FigurePose.EasingOff, Gesture.LookingRound),
        RiderAnimation.VICTORIA1 => (FigurePose.Salute, Gesture.None),
        RiderAnimation.VICTORIA2 => (FigurePose.EasingOff, Gesture.Fist),
        _ => (FigurePose.Riding, Gesture.None),
    };

    public void Activate(Sequence played)
    {
        Deactivate();
        sequence = played;
        speed = 4;
        time = counter = 0;
    }

    public void Deactivate()
    {
        sequence = null;
        pending = null;
        EndSprint();
    }

    /// <summary>He looks to both sides.</summary>
    public void Caida() => anim = RiderAnimation.NORMALLADOS;

    public void Ride(float seconds)
    {
        if (sequence is null)
            return;
        ReLink();
        Move(float.Lerp(speed, nextSpeed, MathF.Min(1, seconds)), float.Lerp(offset, nextOffset, MathF.Min(1, seconds / 2)), seconds);
        for (time += seconds; counter <= time; counter++)
            Animate();
        if (pending is var (at, call) && at <= time)
        {
            pending = null;
            call();
        }
    }

    void ReLink() => rotationSpeed = nextSpeed / 3;

    void Animate()
    {
        switch (sequence, counter)
        {
            case (Sequence.Attack or Sequence.Victory, 1) or (Sequence.Answer or Sequence.RunnerUp, 2):
                anim = RiderAnimation.ATAQUE;
                break;
            case (Sequence.Answer or Sequence.RunnerUp, 5):
                nextOffset = leaderOffset;
                break;
            case (Sequence.Attack, 10):
                pending = (counter + dice.Between(0.5f, 1.5f), EndSprint);
                break;
            case (Sequence.Victory, 10):
                pending = (counter + 0.1f, Celebrate);
                break;
            case (Sequence.Answer or Sequence.RunnerUp, 12):
                pending = (counter + dice.Between(0.8f, 1.5f), EndSprint);
                break;
            case (_, 14):
                leaderOffset = 0;
                break;
        }
    }

    void EndSprint() => anim = RiderAnimation.NORMALMANOS;

    void Celebrate() => anim = dice.Chance(0.5f) ? RiderAnimation.VICTORIA1 : RiderAnimation.VICTORIA2;
}
