using Wuvi.Characters.Variants;
using Wuvi.Kit.Water;

namespace Wuvi.Worlds.Hospital;

/// <summary>A bath for newborn babies, who bob in it. Whatever else is let go over it comes down in front.</summary>
public sealed class Bathtube : IOSwimmingPool
{
    protected override float BobShare => 0.125f;

    public override void Init()
    {
        base.Init();
        id = ID.BATHPOOL;
    }

    public override bool Suits(IObject thing) => thing is NewBornBabyBehaviour;

    public override bool OnHandleInteractee(IObject interactee) => Suits(interactee) && base.OnHandleInteractee(interactee);
}
