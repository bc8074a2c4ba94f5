namespace Wuvi.Kit.Machines;

/// <summary>Where a machine lays what it gives. Things may be put back into it; somebody would hide the machine there, or be shut in.</summary>
public sealed class MachineTray : IEGroundSurface
{
    public override bool Suits(IObject thing) => thing is not IInhabitant && base.Suits(thing);

    public override bool OnHandleInteractee(IObject interactee) => interactee is not IInhabitant && base.OnHandleInteractee(interactee);
}
