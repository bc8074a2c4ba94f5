namespace Wuvi.Engine.Interface;

/// <summary>Sinks in under a finger and is clicked when the finger is lifted on it, however long that took.</summary>
public class Button : Widget, ILateUpdates
{
    const float PressedSize = 0.9f, Softness = 0.4f;

    /// <summary>A button that is not interactable swallows its presses.</summary>
    public bool interactable = true;

    /// <summary>Heard at a click.</summary>
    public SoundClip? sound;

    /// <summary>What a click sets off, besides those who listen.</summary>
    public Call? calls;

    Pointer? finger;

    public event Action? Clicked;

    public override void OnPointerDown(Pointer pointer)
    {
        if (interactable) finger ??= pointer;
    }

    public override void OnDrag(Pointer pointer)
    {
        if (Node.GetAbove<ScrollPages>() is not { } pages) return;
        if (finger == pointer) finger = null;
        Pointers.HandOver(pointer, pages);
    }

    public override void OnPointerUp(Pointer pointer)
    {
        if (finger != pointer) return;
        finger = null;
        if (!pointer.IsCancelled && IsAt(pointer.Position)) Click();
    }

    public void LateUpdate() =>
        Node.Flourish.Stretch = Vector2.Lerp(Node.Flourish.Stretch, new(finger == null ? 1 : PressedSize), Softness);

    protected override void OnDisable()
    {
        finger = null;
        Node.Flourish = Pose.Rest;
    }

    protected virtual void Click()
    {
        // The voice is the overlay's, because many a button is gone before its sound is.
        if (sound != null) (Stage.Overlay.Get<AudioSource>() ?? Stage.Overlay.Add<AudioSource>()).Play(sound, 1, endlessly: false);
        Clicked?.Invoke();
        calls?.Invoke();
    }
}
