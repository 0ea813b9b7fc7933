using System.Numerics;
using Musette.Game.Avatars;
using Musette.Game.Scenery;

namespace Musette.Game.Showcase;

/// <summary>Whoever stands on one step of the podium. The step is empty until the server has named a rider for it.</summary>
public sealed class Test_Uma : SceneObject
{
    const float PrizeDelay = 2, LiftSeconds = 0.8f, ReachSeconds = 0.4f, Reaching = 0.3f;

    StandingFigure? figure;
    Mesh? head;

    /// <summary>From 0 for hanging arms to 1 with the prize held high.</summary>
    float cheer;

    public Test_Uma(int place)
    {
        Place = place;
        Name = IsWinner ? "Winner" : "Loser";
    }

    public int Place { get; }
    public PodiumItem? Rider { get; private set; }
    public Avatar? Avatar { get; private set; }

    /// <summary>What is in the right hand.</summary>
    public Mesh? Prize { get; private set; }

    bool IsWinner => Place == 1;

    public void Activate(PodiumItem rider, bool woman)
    {
        App.Log.Write($"Activating {Name} face :{rider.Cara.ReplaceLineEndings(" ")}");
        Rider = rider;
        Avatar = new(rider.Cara, woman);
        head = SculptedHead.Of(Avatar);
        figure = new(rider.ToKit(), woman);
        After(PrizeDelay - ReachSeconds, () => Animate(ReachSeconds, share => cheer = Reaching * Noise.Ramp(0, 1, share)));
        After(PrizeDelay, Generate);
    }

    public void Show(View3D view, float time)
    {
        if (figure is null)
            return;
        var sway = MathF.Sin(time * 1.3f + 2 * Place);
        var top = PodiumStage.Top(Place);
        var stand = Piece.Standing(top, heading: -0.12f * top.X + 0.07f * sway);
        var right = cheer * ((IsWinner ? 0.86f : 0.74f) + 0.025f * sway);
        figure.Show(view, stand, (uint)Avatar!.SkinColor, head, leftRaised: IsWinner ? right : 0, right);
        if (Prize is not null)
            view.Add(Prize, new Instance(Matrix4x4.CreateTranslation(StandingFigure.Hand(side: 1, right)) * stand));
    }

    /// <summary>Hands over the cup or the flowers, and up they go.</summary>
    void Generate()
    {
        Prize = IsWinner ? Prizes.Cup : Prizes.Flowers;
        Animate(LiftSeconds, share => cheer = float.Lerp(Reaching, 1, Noise.Ramp(0, 1, share)));
    }
}
