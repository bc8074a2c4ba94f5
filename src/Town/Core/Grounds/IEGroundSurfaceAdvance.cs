namespace Wuvi.Core.Grounds;

/// <summary>A doorstep: it takes only characters, and opens its door for them.</summary>
public sealed class IEGroundSurfaceAdvance : IEGroundSurface
{
    /// <summary>The door that opens.</summary>
    public Link<IOAnimatedDoor> houseDoor;

    public override bool OnHandleInteractee(IObject interactee)
    {
        if (!interactee.IsCharacter || !base.OnHandleInteractee(interactee)) return false;
        if (houseDoor.Value is not { currentState: 0 } door) return true;
        door.currentState = 1;
        door.UpdateState();
        return true;
    }
}
