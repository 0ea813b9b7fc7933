using Musette.Game.Avatars;
using Musette.Game.Look;
using Musette.Game.Online;
using Musette.Game.Rules;

namespace Musette.Game.Lobby;

/// <summary>Three riders in an online team's kit. The service knows no faces: they follow from the account's code.</summary>
sealed class TeamPhoto : Panorama
{
    const float Behind = 0.82f, Apart = 0.48f;

    readonly Kit kit;
    readonly Avatar[] riders;

    public TeamPhoto(UserData user)
    {
        var dice = new Dice(user.UserCode);
        var women = dice.Chance(0.5f);
        kit = user.Kit;
        riders = [.. Enumerable.Range(0, 3).Select(_ => new Avatar(FaceString.Draw(dice, dice.Between(1, 5), dice.Between(1, 5)), women))];
    }

    protected override void Paint(Painter painter)
    {
        base.Paint(painter);
        using var clip = painter.Clip(Bounds, Radius);
        var leader = Math.Min(Bounds.Height * 0.9f, Bounds.Width * 0.64f);
        // In a wide place they leave the left to the team's rank.
        var middle = Math.Max(Bounds.MidX, Bounds.Right - leader * 0.9f);
        foreach (var (rider, side) in riders.Zip([-1, 1, 0]))
        {
            var size = side == 0 ? leader : leader * Behind;
            var place = SKRect.Create(middle + side * Apart * leader - size / 2, Bounds.Bottom - size, size, size);
            PortraitArt.DrawCutOut(painter.Canvas, place, rider, kit);
        }
    }
}
