using System.Numerics;
using Musette.Game.Avatars;

namespace Musette.Game.Showcase;

/// <summary>Whoever stands on one step of the podium. The step is empty until the server has named a rider for it.</summary>
public sealed class Test_Uma : SceneObject
{
    const float PrizeDelay = 2;

    Mesh? head;

    public Test_Uma(int place)
    {
        Place = place;
        Name = place == 1 ? "Winner" : "Loser";
    }

    public int Place { get; }
    public PodiumItem? Rider { get; private set; }
    public Avatar? Avatar { get; private set; }

    /// <summary>What is in the right hand.</summary>
    public Mesh? Prize { get; private set; }

    public void Activate(PodiumItem rider, bool woman)
    {
        App.Log.Write($"Activating {Name} face :{rider.Cara.ReplaceLineEndings(" ")}");
        Rider = rider;
        Avatar = new(rider.Cara, woman);
        head = SculptedHead.Of(Avatar);
        After(PrizeDelay, Generate);
    }

    public void Show(View3D view, float time)
    {
        if (head is null)
            return;
        view.Add(head, new Instance(Matrix4x4.CreateTranslation(PodiumStage.Top(Place) + Vector3.UnitY * 1.5f)));
        if (Prize is not null)
            view.Add(Prize, new Instance(Matrix4x4.CreateTranslation(PodiumStage.Top(Place) + new Vector3(0.4f, 1.8f, 0))));
    }

    void Generate() => Prize = Place == 1 ? Prizes.Cup : Prizes.Flowers;
}
