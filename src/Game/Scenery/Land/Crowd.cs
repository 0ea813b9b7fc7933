/*
 * Draws the spectators of one piece of scenery, more simply the farther they are from the eye.
 * Looks, model and rhythm are settled by the dice when a person is added; each frame then works
 * out the movement from time and distance, leaving the stored people unchanged.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Musette.Game.Scenery;

/// <summary>The spectators of a tile. They cheer and jump as the race comes by.</summary>
sealed class Crowd
{
    const float InDetail = 48, InSight = 330, Cheering = 30;

    static readonly Tint[] Shirts = [0xC9242E, 0xF2C230, 0x2F6FA8, 0xF4F0E4, 0x2E7D4F, 0xE8762C, 0x7B3F8C, 0x3A3D4A, 0x8FB7D6, 0xF4F0E4];
    static readonly Tint[] Trousers = [0x2C3A55, 0x3A3D4A, 0x4F6C93, 0xC9B78F, 0xEDE6D4, 0x2F6FA8, 0x9B3B34];
    static readonly Tint[] Skins = [0xF0C4A0, 0xE0AB82, 0xC98F64, 0x8A5A3C, 0xEBC39A];

    readonly List<(Instance Body, SpectatorModel Model, float Beat)> people = [];

    /// <summary>How many stand together at a density from 0 to 2.</summary>
    public static int Knot(int density, bool big, Dice dice) => density switch
    {
        0 => big ? dice.Between(2, 5) : dice.Between(1, 3),
        1 => big ? dice.Between(5, 9) : dice.Between(3, 5),
        _ => big ? dice.Between(14, 23) : dice.Between(8, 12),
    };

    public static Instance Dress(Matrix4x4 place, Dice dice) => new(place, dice.Pick(Shirts), dice.Pick(Trousers), dice.Pick(Skins));

    public void Add(Vector3 foot, float heading, Dice dice)
    {
        var height = dice.Chance(0.08f) ? 0.68f : dice.Between(0.9f, 1.06f);
        var body = Dress(Piece.Standing(foot, heading, height), dice);
        people.Add((body, dice.Pick(SpectatorModel.All), dice.Between(5.5f, 9f)));
    }

    public void Show(View3D view, float time)
    {
        var eye = view.Camera.Eye;
        // The first person stands for the whole crowd, so its people must be near each other
        // compared with InSight. An empty list has no first and is left before the lookup.
        if (people.Count == 0 || Vector3.Distance(people[0].Body.Place.Translation, eye) > InSight)
            return;
        foreach (ref readonly var person in CollectionsMarshal.AsSpan(people))
        {
            var place = person.Body.Place;
            if (Vector3.Distance(place.Translation, eye) > InDetail)
            {
                view.Add(person.Model.Far, person.Body);
                continue;
            }
            // Grows from 0 at 30 + 2 × beat units from the focus, which is 41 to 48, up to 1 at
            // 15.
            var excitement = Noise.Ramp(Cheering + person.Beat * 2, Cheering / 2, Vector3.Distance(place.Translation, view.Focus));
            var swing = MathF.Sin(time * person.Beat + person.Beat * 40);
            place.M42 += excitement * person.Model.Jump * MathF.Max(0, swing);
            // Adding a little of the sideways axis to the upright one leans the body while the
            // feet stay put.
            place.Y += place.X * (0.05f * excitement * MathF.Sin(time * person.Beat / 2));
            view.Add(excitement > 0.3f ? person.Model.Cheering : person.Model.Waiting, person.Body with { Place = place });
        }
    }
}
