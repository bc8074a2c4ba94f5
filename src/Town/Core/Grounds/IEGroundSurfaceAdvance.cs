namespace Wuvi.Core.Grounds;

/// <summary>A doorstep: it takes only characters, and opens its door for them.</summary>
public sealed class IEGroundSurfaceAdvance : IEGroundSurface
{
    /// <summary>The door that opens.</summary>
    public Link<IOAnimatedDoor> houseDoor;

    /// <summary>Nothing is kept here: a visitor only passes.</summary>
    public override bool IsHolder => false;

    public override bool OnHandleInteractee(IObject interactee)
    {
        if (!interactee.IsCharacter || !base.OnHandleInteractee(interactee)) return false;
        // A door that the child has shut on a visitor is still shut tomorrow.
        if (!iSystem.IsRestoring) houseDoor.Value?.ChangeTo(1);
        return true;
    }
}
