namespace Wuvi.Kit.Tools;

/// <summary>A salt or pepper pot, which shakes while it is carried: its clip "anim1". "anim0" is rest.</summary>
public sealed class IOSaltPepper : IOSimple
{
    [Own] Animator animator = null!;

    public override void Init()
    {
        base.Init();
        animator = Get<Animator>()!;
    }

    public override IObject? OnPointerDrag(Vector2 point, int pointerId)
    {
        if (IsCarried) animator.Play("anim1");
        return base.OnPointerDrag(point, pointerId);
    }

    public override void OnReleased()
    {
        animator.Play("anim0");
        base.OnReleased();
    }
}
