namespace Wuvi.Shell.Credits;

/// <summary>Lets the first finger on the credits' window pull them up and down.</summary>
public sealed class CreditsScroller : Widget
{
    /// <summary>The credits that the finger pulls.</summary>
    [Own] public Credits credits = null!;

    Pointer? finger;

    public override void OnPointerDown(Pointer pointer) => finger ??= pointer;

    public override void OnDrag(Pointer pointer)
    {
        if (pointer == finger) credits.OnDrag(Units.ToWorld(pointer.Delta).Y);
    }

    public override void OnPointerUp(Pointer pointer)
    {
        if (pointer == finger) finger = null;
    }
}
