namespace Musette.Game.Rules;

/// <summary>Draws the 27 digits that say what a new rider looks like. The avatars read them.</summary>
public static class FaceString
{
    const int Groups = 5;

    /// <summary>For each digit after the first, its lowest and highest value in the look groups 1 to 5.</summary>
    static readonly (int Lowest, int Highest)[][] Ranges =
    [
        [(0, 2), (0, 2), (0, 2), (0, 2), (0, 2)], // skin
        [(0, 4), (0, 4), (0, 4), (0, 4), (0, 4)], // hair colour
        [(0, 9), (0, 9), (0, 9), (0, 9), (0, 9)], // hair style
        [(0, 5), (0, 5), (0, 5), (0, 5), (0, 5)], // beard
        [(4, 7), (3, 9), (4, 7), (4, 6), (4, 6)], // head width
        [(2, 7), (4, 9), (3, 8), (2, 7), (2, 9)], // mandible size
        [(0, 9), (0, 9), (4, 8), (3, 9), (3, 9)], // chin position
        [(0, 7), (0, 9), (5, 8), (2, 7), (2, 7)], // chin size
        [(0, 7), (0, 9), (3, 7), (4, 6), (4, 6)], // chin prominence
        [(5, 9), (0, 9), (4, 8), (5, 9), (5, 9)], // cheek position
        [(0, 9), (0, 9), (0, 7), (5, 7), (5, 7)], // cheek size
        [(0, 9), (0, 9), (2, 7), (2, 6), (2, 6)], // ears position
        [(2, 6), (2, 6), (3, 6), (3, 6), (3, 6)], // ears rotation
        [(2, 8), (2, 8), (5, 7), (4, 6), (4, 6)], // ears size
        [(3, 6), (0, 9), (5, 6), (0, 5), (0, 5)], // nose curve
        [(2, 6), (2, 8), (5, 7), (2, 6), (2, 6)], // nose flattening
        [(2, 6), (2, 8), (3, 4), (2, 6), (2, 6)], // nose inclination
        [(0, 9), (0, 9), (3, 6), (3, 5), (3, 5)], // nose position
        [(2, 6), (2, 7), (5, 8), (4, 6), (4, 6)], // nose prominence
        [(4, 6), (1, 6), (2, 4), (3, 5), (3, 5)], // nose size
        [(2, 6), (1, 8), (4, 6), (2, 4), (4, 7)], // nose width
        [(0, 4), (0, 9), (3, 8), (1, 5), (1, 5)], // mouth size
        [(6, 9), (0, 9), (2, 6), (3, 7), (3, 7)], // jaws position
        [(2, 8), (2, 7), (5, 8), (5, 8), (5, 8)], // jaws size
        [(3, 4), (3, 4), (0, 6), (6, 9), (8, 9)], // eye rotation
        [(6, 8), (6, 8), (5, 7), (3, 4), (3, 6)], // eye openness
    ];

    /// <summary>
    /// Two faces in ten are of the country's smaller look group (its R2), the others of the larger one (R3).
    /// Where a country names no group, any will do.
    /// </summary>
    public static string Draw(Dice dice, int smallerGroup, int largerGroup)
    {
        var group = dice.Below(10) is 1 or 2 ? smallerGroup : largerGroup;
        if (group is < 1 or > Groups)
            group = dice.Between(1, Groups);
        var digits = Ranges.Select(range => dice.Between(range[group - 1].Lowest, range[group - 1].Highest));
        return string.Concat(digits.Prepend(group));
    }
}
