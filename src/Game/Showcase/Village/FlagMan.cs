using System.Numerics;
using Musette.Game.Scenery;

namespace Musette.Game.Showcase;

/// <summary>A spectator with a hand raised for a flag.</summary>
public sealed class FlagMan(Matrix4x4 place, Dice dice)
{
    readonly Instance body = Crowd.Dress(place, dice);
    readonly Matrix4x4 flagPos = Matrix4x4.CreateRotationY(-1) * Matrix4x4.CreateTranslation(SpectatorModel.Raised) * place;

    public Prop? currentFlag { get; private set; }

    public void GenerateFlag() => currentFlag = new(dice.Pick(VillageProps.Flags), new(flagPos, dice.Pick(Prop.Paints), Tint.White));

    public void RemoveFlag() => currentFlag = null;

    public void Show(View3D view)
    {
        view.Add(SpectatorModel.All[0].Cheering, body);
        if (currentFlag is { } flag)
            view.Add(flag.Mesh, flag.Instance);
    }
}
