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
        var place = Raylib.GetMousePosition() * (app.Display.Canvas.Width / Raylib.GetScreenWidth());
        if (Raylib.IsCursorOnScreen() || Raylib.IsMouseButtonDown(MouseButton.Left) || Raylib.GetMouseDelta() != default)
            input.MovePointer(new SKPoint(place.X, place.Y));
        else
            input.PointerLeft();
        var tapped = WasTapped();
        if (tapped || Raylib.IsMouseButtonPressed(MouseButton.Left))
            input.PointerDown();
        if (tapped || Raylib.IsMouseButtonReleased(MouseButton.Left))
            input.PointerUp();
        if (Raylib.GetMouseWheelMoveV().Y is not 0 and var notches)
            input.Wheel(notches);
    }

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

    static void PassKeys(Input input)
    {
        var shift = IsDown(KeyboardKey.LeftShift, KeyboardKey.RightShift);
        // AltGr arrives as Ctrl with Alt, and types letters such as ą and ć.
        var control = IsDown(KeyboardKey.LeftControl, KeyboardKey.RightControl, KeyboardKey.LeftSuper, KeyboardKey.RightSuper) && !IsDown(KeyboardKey.RightAlt);
        for (var letter = Raylib.GetCharPressed(); letter != 0; letter = Raylib.GetCharPressed())
            input.Type(char.ConvertFromUtf32(letter));
        for (var pressed = (KeyboardKey)Raylib.GetKeyPressed(); pressed != KeyboardKey.Null; pressed = (KeyboardKey)Raylib.GetKeyPressed())
        {
            if (pressed == KeyboardKey.F11)
                Raylib.ToggleBorderlessWindowed();
            else if (Keys.TryGetValue(pressed, out var key))
                input.Press(new(key, shift, control));
        }
        foreach (var (held, key) in Keys)
        {
            if (Raylib.IsKeyPressedRepeat(held))
                input.Press(new(key, shift, control, IsRepeat: true));
        }
    }

    static bool IsDown(params KeyboardKey[] keys) => keys.Any(key => Raylib.IsKeyDown(key));
}
