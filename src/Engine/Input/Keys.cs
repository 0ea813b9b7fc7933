namespace Musette.Engine;

public enum Key
{
    Escape, Enter, Tab, Space, Backspace, Delete,
    Left, Right, Up, Down, Home, End, PageUp, PageDown,
    A, B, C, D, E, F, I, K, R, S, V, X,
    Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8,
}

/// <param name="Control">Ctrl, or Command on a Mac.</param>
/// <param name="IsRepeat">The key is being held down.</param>
public readonly record struct KeyPress(Key Key, bool Shift = false, bool Control = false, bool IsRepeat = false)
{
    /// <summary>−1 for left, 1 for right, otherwise 0.</summary>
    public int Sideways => Key switch { Key.Left => -1, Key.Right => 1, _ => 0 };

    /// <summary>How many rows of a list the key moves; Home and End move farther than any list is long.</summary>
    public int Rows => Key switch
    {
        Key.Up => -1,
        Key.Down => 1,
        Key.PageUp => -10,
        Key.PageDown => 10,
        Key.Home => -100_000,
        Key.End => 100_000,
        _ => 0,
    };
}

public enum Cursor
{
    Arrow,
    Hand,
    Text,
}
