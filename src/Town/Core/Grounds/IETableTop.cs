namespace Wuvi.Core.Grounds;

/// <summary>A small ground on a piece of furniture: things stay where they are put, the lower the nearer, and are saved with it.</summary>
public class IETableTop : IEGround
{
    public override bool OnHandleInteractee(IObject interactee)
    {
        if (interactee is IOWrapper or { id: ID.CHAIR } or { IsGrownCharacter: true } or IWheeled) return false;
        if (Node.IsWithin(interactee.Node) || !base.OnHandleInteractee(interactee)) return false;
        interactee.SetParent(this);
        // Let go a little above it, it comes down before all that stands there, where it is seen.
        if (interactee.Bottom > Top + Collider.Slack) interactee.MoveTo(interactee.PositionAfterSettingBottom(Bottom).SetZ(GetZOrder(Bottom)));
        return true;
    }
}
