namespace Wuvi.Kit.Machines;

/// <summary>A button: at a tap it sounds, gives way under the finger and does what its kind is there for.</summary>
public abstract class TapButton : IOTapTarget
{
    /// <summary>Heard at a tap; none where the sound comes from what it sets off.</summary>
    protected virtual string? TapSound => null;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        iSystem.Audio.PlayOneShot(TapSound);
        Squash(-2.5f);
        Press();
        return true;
    }

    protected abstract void Press();
}
