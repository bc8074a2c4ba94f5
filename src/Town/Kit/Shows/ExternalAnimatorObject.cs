namespace Wuvi.Kit.Shows;

/// <summary>A prop that plays along with the scene's stage: "anim1" during a show, "anim0" otherwise.</summary>
public sealed class ExternalAnimatorObject : IOSimple
{
    public void PlayAnim() => Get<Animator>()?.Play("anim1");

    public void StopAnim() => Get<Animator>()?.Play("anim0");
}
