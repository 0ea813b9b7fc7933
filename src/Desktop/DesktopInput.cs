using System.Numerics;
using Raylib_cs;
using SkiaSharp;

namespace Musette.Desktop;

/// <summary>Passes what the window heard since the last frame to the game.</summary>
sealed class DesktopInput(App app)
{
    static readonly Dictionary<KeyboardKey, Key> Keys = new()
    {
        [KeyboardKey.Escape] = Key.Escape,
        [KeyboardKey.Enter] = Key.Enter,
        [KeyboardKey.KpEnter] = Key.Enter,
        [KeyboardKey.Tab] = Key.Tab,
        [KeyboardKey.Space] = Key.Space,
        [KeyboardKey.Backspace] = Key.Backspace,
        [KeyboardKey.Delete] = Key.Delete,
        [KeyboardKey.Left] = Key.Left,
        [KeyboardKey.Right] = Key.Right,
        [KeyboardKey.Up] = Key.Up,
        [KeyboardKey.Down] = Key.Down,
        [KeyboardKey.Home] = Key.Home,
        [KeyboardKey.End] = Key.End,
        [KeyboardKey.PageUp] = Key.PageUp,
        [KeyboardKey.PageDown] = Key.PageDown,
        // Keys are known by their place on an American keyboard, and a French one has its A here.
        [KeyboardKey.Q] = Key.A,
    };

    bool awaitsTap;

    static DesktopInput()
    {
        for (var digit = 0; digit <= Key.Digit8 - Key.Digit1; digit++)
            Keys[KeyboardKey.One + digit] = Key.Digit1 + digit;
        for (var letter = Key.A; letter <= Key.X; letter++)
            Keys[Enum.Parse<KeyboardKey>(letter.ToString())] = letter;
    }

    public void Pass()
    {
        PassPointer();
        PassKeys(app.Input);
    }

    void PassPointer()
    {
        var input = app.Input;
        var released = Raylib.IsMouseButtonReleased(MouseButton.Left);
        // In a slow frame the hand lets go and is off to the next thing: the click belongs where the pointer was seen last.
        if (!released || !MovedSinceRelease())
            PassPlace();
        var tapped = WasTapped();
        if (tapped || Raylib.IsMouseButtonPressed(MouseButton.Left))
            input.PointerDown();
        if (tapped || released)
            input.PointerUp();
        if (Raylib.GetMouseWheelMoveV().Y is not 0 and var notches)
            input.Wheel(notches);
    }

    void PassPlace()
    {
        var place = Raylib.GetMousePosition() * (app.Display.Canvas.Width / Raylib.GetScreenWidth());
        if (Raylib.IsCursorOnScreen() || Raylib.IsMouseButtonDown(MouseButton.Left) || Raylib.GetMouseDelta() != default)
            app.Input.MovePointer(new SKPoint(place.X, place.Y));
        else
            app.Input.PointerLeft();
    }

    // Raylib measures a drag from where the button went down, and any move after the release from the window's corner.
    static bool MovedSinceRelease() => Vector2.Distance(
        Raylib.GetGestureDragVector() * new Vector2(Raylib.GetScreenWidth(), Raylib.GetScreenHeight()), Raylib.GetMousePosition()) < 1;

    // A tap on a touchpad can go down and up between two frames, which the button's state never shows. But every click
    // replaces the current gesture: so one that no mouse can make is set each frame, and a tap is known by its being gone.
    unsafe bool WasTapped()
    {
        const uint setGesture = 17;
        var clicked = awaitsTap && Raylib.GetGestureDetected() != Gesture.PinchOut;
        var mark = new AutomationEvent { Type = setGesture };
        mark.Params[0] = (int)Gesture.PinchOut;
        Raylib.PlayAutomationEvent(mark);
        awaitsTap = Raylib.GetGestureDetected() == Gesture.PinchOut;
        return clicked
            && !Enum.GetValues<MouseButton>().Any(button => Raylib.IsMouseButtonDown(button) || Raylib.IsMouseButtonReleased(button));
    }

    // Keys and letters arrive in a queue each. After a long frame both hold several, and are put back into the order of typing.
    static void PassKeys(Input input)
    {
        var pressed = Drain(Raylib.GetKeyPressed).Select(key => (KeyboardKey)key).ToList();
        var letters = new Queue<string>(Drain(Raylib.GetCharPressed).Select(char.ConvertFromUtf32));
        // Those without a key of their own come from a held key or an input method.
        while (letters.Count > pressed.Count(Writes))
            input.Type(letters.Dequeue());
        foreach (var (index, struck) in pressed.Index())
        {
            if (Writes(struck) && letters.TryDequeue(out var letter))
                input.Type(letter);
            KeyboardKey? before = index > 0 ? pressed[index - 1] : null;
            if (SwitchesScreen(struck, before))
                Raylib.ToggleBorderlessWindowed();
            else if (Keys.TryGetValue(struck, out var key))
                input.Press(WithModifiers(key, before));
        }
        foreach (var (held, key) in Keys)
        {
            if (Raylib.IsKeyPressedRepeat(held) && !SwitchesScreen(held, null))
                input.Press(WithModifiers(key, null) with { IsRepeat = true });
        }
    }

    static bool SwitchesScreen(KeyboardKey key, KeyboardKey? before) => key == KeyboardKey.F11
        || (key is KeyboardKey.Enter or KeyboardKey.KpEnter && IsDown(before, KeyboardKey.LeftAlt, KeyboardKey.RightAlt));

    static KeyPress WithModifiers(Key key, KeyboardKey? before)
    {
        var control = IsDown(before, KeyboardKey.LeftControl, KeyboardKey.RightControl, KeyboardKey.LeftSuper, KeyboardKey.RightSuper);
        // AltGr arrives as Ctrl with Alt, and types letters such as ą and ć.
        return new(key, IsDown(before, KeyboardKey.LeftShift, KeyboardKey.RightShift), control && !IsDown(before, KeyboardKey.RightAlt));
    }

    /// <param name="before">The key that went down just before the one in question: a modifier may be up again by now.</param>
    static bool IsDown(KeyboardKey? before, params KeyboardKey[] modifiers) =>
        modifiers.Any(modifier => modifier == before || Raylib.IsKeyDown(modifier) || Raylib.IsKeyReleased(modifier));

    static bool Writes(KeyboardKey key) => key is < KeyboardKey.Escape or (>= KeyboardKey.Kp0 and <= KeyboardKey.KpAdd);

    static IEnumerable<int> Drain(Func<int> next)
    {
        while (next() is not 0 and var code)
            yield return code;
    }
}
