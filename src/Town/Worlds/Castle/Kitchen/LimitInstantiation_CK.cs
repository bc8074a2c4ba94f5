using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Castle.Kitchen;

/// <summary>Hands out dough at every press. At the press that reaches its limit what it stands on plays "anim0", and it goes on.</summary>
public sealed class LimitInstantiation_CK : IOInstantiate
{
    /// <summary>Its limit: the number of the press at which what it stands on plays "anim0".</summary>
    public int limit;

    /// <summary>Plays "anim0"; left out, the nearest above it.</summary>
    [Own] public Animator? parentAnim;

    /// <summary>How often it has been pressed during this visit.</summary>
    public int count { get; private set; }

    public override void Init()
    {
        base.Init();
        parentAnim ??= Node.Parent?.GetAbove<Animator>();
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (++count == limit) parentAnim?.Restart("anim0");
        return base.OnPointerDown(point, pointerId);
    }
}
