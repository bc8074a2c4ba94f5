using Wuvi.Kit.Stacks;

namespace Wuvi.Kit.Cooking;

/// <summary>A ball of dough. Machines that shape or bake take it.</summary>
public sealed class IODough : IOStack
{
    /// <summary>Another one can stand on it.</summary>
    public bool isStackable;

    public override void Init()
    {
        base.Init();
        id = ID.DOUGHSINGLE;
        onReleaseFilter.AddInteractors(ID.DOUGHSLOT);
    }

    public override bool Suits(IObject thing) => isStackable && thing is IODough && base.Suits(thing);

    /// <summary>What stood on it comes down.</summary>
    public override void DestroySceneObject()
    {
        if (childObj is { } next)
        {
            next.SetParent(null);
            next.ReleaseSoon();
        }
        base.DestroySceneObject();
    }
}
