namespace Wuvi.Kit.Tools;

/// <summary>A spoon that stands on tables and in jars, and lies down on the floor: its clips "anim0" and "anim1".</summary>
public sealed class Spoong : IOSimple
{
    [Own] Animator anim = null!;

    public override void Init()
    {
        base.Init();
        anim = Get<Animator>()!;
    }

    public override void OnSelected()
    {
        base.OnSelected();
        anim.Play("anim0");
    }

    public override void OnReleased()
    {
        base.OnReleased();
        anim.Play(Parent == null ? "anim1" : "anim0");
        if (iSystem.IsRestoring) anim.SkipToEnd();
    }
}
