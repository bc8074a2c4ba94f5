using Wuvi.Kit.Machines;

namespace Wuvi.Kit.Plants;

/// <summary>
/// Loose earth with something buried in it. Its clip "anim1" digs it up, stays as it ends, and calls <see cref="InstantiateObject"/>.
/// Each visit finds it filled in again, unless something still lies in it: that one is "open".
/// </summary>
public sealed class IOPit : IObject, IStartsAnew
{
    /// <summary>What is buried here.</summary>
    public Template item = null!;

    /// <summary>Where it comes out, and lies until it is taken.</summary>
    [Own] public OutputSlot parent = null!;

    [field: Own]
    Animator animator => field ??= Get<Animator>()!;

    public override void Init()
    {
        id = ID.PIT;
        animator.Play("anim0");
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (animator.CurrentClip == "anim0" && parent.Thing != null) animator.Play("open");
    }

    /// <summary>A tool says this for as long as it is held here.</summary>
    public void StartDigging()
    {
        if (animator.CurrentClip != "open") animator.Play("anim1");
    }

    /// <summary>Nothing new comes while the last is still there.</summary>
    public void InstantiateObject()
    {
        if (parent.IsFree) parent.Give(item);
    }
}
