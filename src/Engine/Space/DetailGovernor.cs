namespace Musette.Engine;

/// <summary>Chooses the detail by how long frames take: coarser while they are slow, finer again when there is time to spare.</summary>
public sealed class DetailGovernor
{
    // Seconds a frame. A display of 30 Hz lies between the two.
    const float Slow = 0.045f, Quick = 0.026f;

    // Frames are judged by the middle one of so many seconds and at least so many frames: a single stall means nothing.
    const float Spell = 0.5f;
    const int FewestFrames = 3;

    // Seconds of quick frames before a finer step is tried. Each try that fails doubles them, or the picture would flicker.
    const float LeastPatience = 2, MostPatience = 120;

    /// <summary>A finer step that has lasted so many seconds was no failure.</summary>
    const float Trial = 10;

    readonly List<float> frames = [];
    float quickFor, patience = LeastPatience, sinceTry = Trial;

    /// <summary>Into <see cref="Detail.Steps"/>.</summary>
    public int Step { get; private set; }

    public void Count(float frameSeconds)
    {
        frames.Add(frameSeconds);
        var spell = frames.Sum();
        if (spell < Spell || frames.Count < FewestFrames)
            return;
        frames.Sort();
        var usual = frames[frames.Count / 2];
        frames.Clear();
        sinceTry += spell;
        quickFor = usual < Quick ? quickFor + spell : 0;
        if (usual > Slow && Step < Detail.Steps.Count - 1)
        {
            Step++;
            patience = sinceTry < Trial ? Math.Min(2 * patience, MostPatience) : LeastPatience;
        }
        else if (quickFor >= patience && Step > 0)
        {
            Step--;
            quickFor = sinceTry = 0;
        }
    }
}
