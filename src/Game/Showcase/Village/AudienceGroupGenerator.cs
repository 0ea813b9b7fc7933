namespace Musette.Game.Showcase;

/// <summary>A row of spectators with gaps in it.</summary>
public static class AudienceGroupGenerator
{
    /// <summary>The slots that are taken, a unit apart. The row ends early when it has as many people as its density.</summary>
    public static List<int> GenerateGroup(int density, bool big, Dice dice)
    {
        var crowd = density switch
        {
            0 => big ? dice.Between(2, 6) : dice.Between(1, 4),
            1 => big ? dice.Between(5, 11) : dice.Between(3, 6),
            _ => big ? dice.Between(14, 21) : dice.Between(8, 16),
        };
        List<int> taken = [];
        for (var slot = 0; slot < crowd; slot++)
        {
            if (dice.Below(3) > 0)
                taken.Add(slot);
            if (taken.Count == density)
                break;
        }
        return taken;
    }
}
