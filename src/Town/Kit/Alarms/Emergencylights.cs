namespace Wuvi.Kit.Alarms;

/// <summary>A warning lamp: "anim1" while the alarm is on, else "anim0".</summary>
public sealed class Emergencylights : IOTapTarget, IStartsAnew
{
    [field: Own]
    public Animator anim => field ??= Get<Animator>()!;

    public override void Init()
    {
        base.Init();
        id = ID.EMERGENCY_LIGHTS;
        anim.Play("anim0");
    }

    /// <summary>It only winks.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        Squash(2);
        PlaySound("number-click");
        return true;
    }
}
