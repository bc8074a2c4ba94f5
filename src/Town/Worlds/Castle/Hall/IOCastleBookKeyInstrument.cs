namespace Wuvi.Worlds.Castle.Hall;

/// <summary>An instrument that also opens something else, such as a hollow book, and has a second thing that moves.</summary>
public sealed class IOCastleBookKeyInstrument : IOInstrument
{
    /// <summary>What moves at the first tap: from its clip "anim0" to "anim1".</summary>
    [Own] public new Animator? animator;

    /// <summary>What the tap opens too. An open one is left alone.</summary>
    public Link<IOSimpleTap> simpleTap;

    public override void Init()
    {
        base.Init();
        animator?.Play("anim0");
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        base.OnTap(point, pointerId);
        if (simpleTap.Value is { CurrentState: not 1 } linked) linked.OnTap(point, pointerId);
        if (animator is { CurrentClip: "anim0" }) animator.Play("anim1");
        return true;
    }
}
