namespace Wuvi.Kit.Panels;

/// <summary>A button that is down for as long as any finger is on it, whether that came down there or slid onto it.</summary>
public sealed class HoldButton : Widget, ILateUpdates
{
    const float PressedSize = 0.9f, Softness = 0.4f;

    /// <summary>Heard when it goes down.</summary>
    public SoundClip? sound;

    bool wasHeld;

    public bool IsHeld
    {
        get
        {
            var pointers = Stage.Pointers;
            for (int i = 0; i < pointers.Down.Count; i++)
                if (pointers.WidgetAt(pointers.Down[i].Position) == this) return true;
            return false;
        }
    }

    public void LateUpdate()
    {
        bool isHeld = IsHeld;
        if (isHeld && !wasHeld) Node.GetAbove<InteractiveSystem>()?.Audio.PlayOneShot(sound);
        wasHeld = isHeld;
        Node.Flourish.Stretch = Vector2.Lerp(Node.Flourish.Stretch, new(isHeld ? PressedSize : 1), Softness);
    }
}
