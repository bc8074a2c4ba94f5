using Wuvi.Kit.Tools;

namespace Wuvi.Worlds.Clinic;

/// <summary>Something in an eye that fades while its tool is held over it, and is gone when only a trace is left.</summary>
public abstract class EyeSpot : IOHoverModify
{
    const float TooFaintToSee = 0.35f;

    float alpha = 1;

    [field: Own]
    SpriteRenderer picture => field ??= Node.GetBelow<SpriteRenderer>(includeInactive: true)!;

    public override bool WantsWork => Node.ActiveSelf;

    protected abstract float FadesPerTick { get; }

    protected abstract float Trace { get; }

    public void Appear()
    {
        picture.tint = Tint.White.Faded(alpha = 1);
        Node.Show(true);
    }

    protected override Steps Change()
    {
        while (alpha > Trace)
        {
            yield return Wait.Frame;
            picture.tint = Tint.White.Faded(alpha -= FadesPerTick);
        }
        Node.Show(false);
    }

    protected override void OnLeftAlone()
    {
        if (alpha < TooFaintToSee && Node.ActiveInTree) Run(Change());
    }
}
