namespace Wuvi.Core.Grounds;

/// <summary>A small ground on a piece of furniture: things stay where they are put, the lower the nearer, and are saved with it.</summary>
public class IETableTop : IEGround
{
    public override bool OnHandleInteractee(IObject interactee)
    {
        if (interactee.id is ID.CHAIR or ID.CHARACTER or ID.SIMPLETROLLEY or ID.HOSPITALBED or ID.WHEELCHAIR) return false;
        if (Node.IsWithin(interactee.Node) || !base.OnHandleInteractee(interactee)) return false;
        interactee.SetParent(this);
        return true;
    }
}
