namespace Wuvi.Kit.Shows;

/// <summary>
/// Plays "anim1" while a tool is held over it. Tools that know it tell it so; for any other thing its kind among the thing's
/// "extraDropKinds" will do.
/// </summary>
public sealed class IOPlayanimOnHover : IObject, INoticesHover
{
    public override void Init()
    {
        id = ID.PLAYANIMATION;
        Get<AudioSource>()?.loop = false;
    }

    /// <summary>What is fixed lets the room scroll.</summary>
    public override IObject? OnPointerDown(Vector2 point, int pointerId) => isStatic ? null : base.OnPointerDown(point, pointerId);

    bool INoticesHover.OnHoverInteractee(IObject thing)
    {
        PlayAnimation();
        return true;
    }

    bool INoticesHover.Wants(IObject thing) => true;

    void INoticesHover.OnHoverInteracteeExit() => StopAnimation();

    public void PlayAnimation() => Get<Animator>()?.Play("anim1");

    public void StopAnimation()
    {
        Get<Animator>()?.Play("anim0");
        StopSound();
    }

    public void StopSound() => Get<AudioSource>()?.Stop();
}
