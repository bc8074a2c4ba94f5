namespace Wuvi.Kit.Holders;

/// <summary>A patch of ground, such as a sandpit, that adopts what lands on it without moving it.</summary>
public class IEGroundForAll : IEGround
{
    public override bool OnHandleInteractee(IObject interactee)
    {
        if (interactee.ReachesBelow(Bottom)) return false;
        PutBack(interactee);
        return true;
    }
}
