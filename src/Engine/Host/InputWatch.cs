namespace Wuvi.Engine.Host;

/// <summary>Passes on every mouse, finger and key event in order. Polling once a tick would lose a quick click.</summary>
sealed class InputWatch : IDisposable
{
    const uint MouseMadeFromFinger = uint.MaxValue;
    const byte LeftButton = 1;

    readonly Sdl.Watch watch;
    readonly Func<Pointers> pointers;
    readonly Func<Letterbox> letterbox;
    readonly long?[] fingers = new long?[10];

    public InputWatch(Func<Pointers> pointers, Func<Letterbox> letterbox)
    {
        this.pointers = pointers;
        this.letterbox = letterbox;
        Sdl.AddEventWatch(watch = OnEvent, 0);
    }

    public Queue<Key> Keys { get; } = new();

    public void Dispose() => Sdl.RemoveEventWatch(watch, 0);

    int OnEvent(nint userData, in Sdl.Event happened)
    {
        switch (happened.Type)
        {
            case Sdl.EventType.KeyDown when happened.KeyRepeat == 0:
                Keys.Enqueue(happened.Key);
                break;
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

    void OnMouse(in Sdl.Event mouse)
    {
        var at = letterbox().ToView(new(mouse.MouseX, mouse.MouseY));
        if (mouse.Type == Sdl.EventType.MouseMotion) pointers().Move(Pointer.Mouse, at);
        else if (mouse.MouseButton != LeftButton) return;
        else if (mouse.Type == Sdl.EventType.MouseDown) pointers().Press(Pointer.Mouse, at);
        else pointers().Release(Pointer.Mouse, at);
    }

    /// <summary>A new finger gets the lowest number that is free.</summary>
    void OnFinger(in Sdl.Event finger)
    {
        int id = Array.IndexOf(fingers, finger.Finger);
        if (id < 0 && finger.Type == Sdl.EventType.FingerDown) id = Array.IndexOf(fingers, null);
        if (id < 0) return;
        fingers[id] = finger.Type == Sdl.EventType.FingerUp ? null : finger.Finger;

        var at = letterbox().ToView(new Vector2(finger.FingerX, finger.FingerY) * letterbox().Window);
        if (finger.Type == Sdl.EventType.FingerDown) pointers().Press(id, at, finger.FingerPressure);
        else if (finger.Type == Sdl.EventType.FingerUp) pointers().Release(id, at);
        else pointers().Move(id, at);
    }
}
