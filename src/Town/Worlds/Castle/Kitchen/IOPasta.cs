using Wuvi.Characters.Parts;
using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Castle.Kitchen;

/// <summary>The pasta maker. It swallows dough, and its clip "anim1" shows what becomes of that.</summary>
public sealed class IOPasta : IEGroundSurface
{
    [Own] Animator? anim;

    /// <summary>It keeps nothing.</summary>
    public override bool IsHolder => false;

    public override Aim Aim => Aim.Into;

    public override void Init()
    {
        id = ID.PASTA_MAKER;
        onReleaseFilter.AddInteractors(ID.DOUGH);
        anim = Get<Animator>();
    }

    public override bool Suits(IObject thing) => thing.id == ID.DOUGH;

    public override bool SeemsToTake(IObject thing) => thing is IFood or { id: ID.DOUGH or ID.BAKING_ITEM };

    /// <summary>What falls by itself while its scene opens was not put in.</summary>
    public override bool Accepts(IObject thing) => thing.HeldAt != null;

    public override float LowestFootOf(IObject thing) => float.NegativeInfinity;

    protected override void Receive(IObject thing)
    {
        anim?.Restart("anim1");
        this.Swallow(thing, MainCollider.Bounds.Centre);
    }

    /// <summary>Nothing comes to lie on it.</summary>
    public override bool CatchesFromTop(IObject thing) => false;
}
