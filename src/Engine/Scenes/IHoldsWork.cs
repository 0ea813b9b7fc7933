namespace Musette.Engine;

/// <summary>An object of a scene that may hold work which the player has not saved.</summary>
public interface IHoldsWork
{
    /// <summary>What to ask before <paramref name="leave"/> throws the work away; null where nothing would be lost.</summary>
    Popup? QuestionBefore(Action leave);
}
