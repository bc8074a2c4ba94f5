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

    public event Action? Clicked;

    /// <summary>The one that presses it.</summary>
    protected Pointer? Finger { get; private set; }

    public override void OnPointerDown(Pointer pointer)
    {
        if (interactable) Finger ??= pointer;
    }

    public override void OnDrag(Pointer pointer)
    {
        if (Node.GetAbove<ScrollPages>() is not { } pages) return;
        if (Finger == pointer) Finger = null;
        Pointers.HandOver(pointer, pages);
    }

    public override void OnPointerUp(Pointer pointer)
    {
        if (Finger != pointer) return;
        Finger = null;
        if (!pointer.IsCancelled && IsClickedAt(pointer.Position)) Click();
    }

    public virtual void LateUpdate() =>
        Node.Flourish.Stretch = Vector2.Lerp(Node.Flourish.Stretch, new(Finger == null ? 1 : PressedSize), Softness);

    protected override void OnDisable()
    {
        Finger = null;
        Node.Flourish = Pose.Rest;
    }

    /// <summary>Whether it is clicked by a finger that is lifted there.</summary>
    protected virtual bool IsClickedAt(Vector2 view) => IsAt(view);

    protected virtual void Click()
    {
        // The voice is the overlay's, because many a button is gone before its sound is.
        if (sound != null) (Stage.Overlay.Get<AudioSource>() ?? Stage.Overlay.Add<AudioSource>()).Play(sound, 1, endlessly: false);
        Clicked?.Invoke();
        calls?.Invoke();
    }
}
