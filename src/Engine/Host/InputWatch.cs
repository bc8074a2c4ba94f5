/*
 * Turns SDL events into input for the current stage as they arrive, between ticks too. First
 * presses of keys wait in a queue, while text and editing keys go straight to the stage's
 * keyboard. Mouse and finger places pass through the letterbox to become places in the view. This
 * goes on from construction until Dispose.
 */
namespace Wuvi.Engine.Host;

/// <summary>Passes on every mouse, finger and key event in order. Polling once a tick would lose a quick click.</summary>
sealed class InputWatch : IDisposable
{
    const uint MouseMadeFromFinger = uint.MaxValue;
    const byte LeftButton = 1;

    static readonly Dictionary<Key, EditKey> editKeys = new()
    {
        [Key.Left] = EditKey.Left, [Key.Right] = EditKey.Right, [Key.Up] = EditKey.Up, [Key.Down] = EditKey.Down,
        [Key.Home] = EditKey.Home, [Key.End] = EditKey.End, [Key.Backspace] = EditKey.Backspace, [Key.Delete] = EditKey.Delete,
    };

    /// <summary>
    /// Kept in a field because native code goes on calling it: the collector must not take the
    /// delegate, and Dispose has to name the same one.
    /// </summary>
    readonly Sdl.Watch watch;
    readonly Func<Stage> stage;
    readonly Func<Letterbox> letterbox;
    /// <summary>
    /// The index is the pointer's number, the value SDL's id for the finger, and null a free place.
    /// With all ten taken, a further finger is ignored.
    /// </summary>
    readonly long?[] fingers = new long?[10];

    public InputWatch(Func<Stage> stage, Func<Letterbox> letterbox)
    {
        this.stage = stage;
        this.letterbox = letterbox;
        Sdl.AddEventWatch(watch = OnEvent, 0);
    }

    public Queue<Key> Keys { get; } = new();

    public void Dispose() => Sdl.RemoveEventWatch(watch, 0);

    int OnEvent(nint userData, in Sdl.Event happened)
    {
        switch (happened.Type)
        {
            case Sdl.EventType.KeyDown:
                // A held key enters the queue once, while its repeats still reach the text being
                // edited.
                if (happened.KeyRepeat == 0) Keys.Enqueue(happened.Key);
                OnEditKey(happened);
                break;
            case Sdl.EventType.TextInput:
                stage().Keyboard.Type(happened.Text.ToString());
                break;
            // SDL can report a touch as a mouse as well, and passing on both would press twice.
            case Sdl.EventType.MouseMotion or Sdl.EventType.MouseDown or Sdl.EventType.MouseUp
                when happened.MouseDevice != MouseMadeFromFinger:
                OnMouse(happened);
                break;
            case Sdl.EventType.FingerMotion or Sdl.EventType.FingerDown or Sdl.EventType.FingerUp:
                OnFinger(happened);
                break;
        }
        return 1;
    }

    /// <summary>Letters come as text, after the system has made them of its keys. A key that is held repeats.</summary>
    void OnEditKey(in Sdl.Event key)
    {
        var keyboard = stage().Keyboard;
        // Alt rules a command out, because AltGr may arrive as Control with Alt and should not
        // paste.
        bool isCommand = (key.Modifiers & (Sdl.Modifiers.Control | Sdl.Modifiers.Command)) != 0 && (key.Modifiers & Sdl.Modifiers.Alt) == 0;
        if (isCommand && key.KeySign == 'v') keyboard.Type(Sdl.Clipboard());
        else if (key.Key is Key.Enter or Key.PadEnter) keyboard.Type("\n");
        else if (editKeys.TryGetValue(key.Key, out var edit)) keyboard.Press(edit);
    }

    void OnMouse(in Sdl.Event mouse)
    {
        var at = letterbox().ToView(new(mouse.MouseX, mouse.MouseY));
        if (mouse.Type == Sdl.EventType.MouseMotion) stage().Pointers.Move(Pointer.Mouse, at);
        else if (mouse.MouseButton != LeftButton) return;
        else if (mouse.Type == Sdl.EventType.MouseDown) stage().Pointers.Press(Pointer.Mouse, at);
        else stage().Pointers.Release(Pointer.Mouse, at);
    }

    /// <summary>A new finger gets the lowest number that is free.</summary>
    void OnFinger(in Sdl.Event finger)
    {
        int id = Array.IndexOf(fingers, finger.Finger);
        if (id < 0 && finger.Type == Sdl.EventType.FingerDown) id = Array.IndexOf(fingers, null);
        if (id < 0) return;
        // The place is freed here, but the local id still tells the release below which pointer it
        // ends.
        fingers[id] = finger.Type == Sdl.EventType.FingerUp ? null : finger.Finger;

        // SDL gives a finger's place as a fraction of the window: 0.5 across 1280 pixels is 640.
        var at = letterbox().ToView(new Vector2(finger.FingerX, finger.FingerY) * letterbox().Window);
        if (finger.Type == Sdl.EventType.FingerDown) stage().Pointers.Press(id, at, finger.FingerPressure);
        else if (finger.Type == Sdl.EventType.FingerUp) stage().Pointers.Release(id, at);
        else stage().Pointers.Move(id, at);
    }
}
