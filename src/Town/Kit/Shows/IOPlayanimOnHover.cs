namespace Wuvi.Kit.Shows;

/// <summary>Plays "anim1" while a tool is held over it. The tool tells it so.</summary>
public sealed class IOPlayanimOnHover : IObject
{
    public override void Init()
    {
        id = ID.PLAYANIMATION;
        Get<AudioSource>()?.loop = false;
    }

    /// <summary>What is fixed lets the room scroll.</summary>
    public override IObject? OnPointerDown(Vector2 point, int pointerId) => isStatic ? null : base.OnPointerDown(point, pointerId);

    public void PlayAnimation() => Get<Animator>()?.Play("anim1");

    public void StopAnimation()
    {
        Get<Animator>()?.Play("anim0");
        StopSound();
    }

    public void StopSound() => Get<AudioSource>()?.Stop();
}
