using Musette.Game.Look;

namespace Musette.Game.Club;

/// <summary>The picture over a message: a road sign for its topic, and a kilometre stone for its day.</summary>
sealed class Postcard(MessageTopic topic, string day) : Backdrop
{
    protected override Land Scenery => topic.Colour == Colours.Red ? Land.Peaks : Land.Hills;

    protected override SKRect View => new(0, 0, 240, 210);

    protected override void PaintSubject(Painter painter)
    {
        var sign = SKRect.Create(30, 10, 108, 108);
        painter.Fill(SKRect.Create(sign.MidX - 4, sign.Bottom - 4, 8, 82), Colours.Ink2);
        painter.Fill(sign, topic.Colour, 12);
        painter.Edge(sign.Inset(5), Colours.White, 3, 8);
        painter.Icon(topic.Icon, sign.Middle, 68, Colours.White);
        Stone.Draw(painter, SKRect.Create(160, 132, 52, 64), Colours.Ink, day);
    }
}
