namespace Wuvi.Kit.Shows;

/// <summary>
/// A prop that plays along with the scene's stage: "anim1" during a show, "anim0" otherwise. A tap starts and stops it, too.
/// </summary>
public sealed class ExternalAnimatorObject : IOSimple, IStartsAnew
{
    /// <summary>What plays; left out, its own.</summary>
    public Link<Animator> animator;

    public override void Init()
    {
        base.Init();
        animator = animator.Value ?? Get<Animator>();
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (animator.Value is { } player && player.CurrentClip == "anim1") StopAnim();
        else PlayAnim();
        PlayPickSound();
        return true;
    }

    public void PlayAnim() => Play("anim1");

    public void StopAnim() => Play("anim0");

    void Play(string clip)
    {
        if (animator.Value is { } player) player.Play(clip);
        else Log.Info("No Animator Found on the Object to animate");
    }
}
