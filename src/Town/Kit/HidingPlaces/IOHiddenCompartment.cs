namespace Wuvi.Kit.HidingPlaces;

/// <summary>A hole in the wall for one thing. Its door is open in state 0, and in state 1 it keeps everything out.</summary>
public class IOHiddenCompartment : IOChair
{
    /// <summary>The door in front of it.</summary>
    [Own] public IOAnimatedDoor door = null!;

    /// <summary>Takes the fingers while it is empty, and rests while there is something to take out.</summary>
    [Own] public Node? touch_Collider;

    public override bool IsHolder => door.CurrentState != 1;

    public override bool Suits(IObject thing) => thing is not IInhabitant && thing.Height <= Height && thing.Width <= Width;

    bool IsShut => door.CurrentState == 1;

    /// <summary>Behind the shut door no finger and no drop finds what it keeps.</summary>
    public override void IUpdate()
    {
        base.IUpdate();
        if (child.Value is { } kept && kept.TouchCollider.Enabled == IsShut) kept.ToggleAllColliders(!IsShut);
    }

    public override bool OnHandleInteractee(IObject interactee)
    {
        if ((IsShut && !iSystem.IsRestoring) || !Suits(interactee) || !base.OnHandleInteractee(interactee)) return false;
        touch_Collider?.SetActive(false);
        // Things have their own points anywhere, and here they stand on the floor of the hole.
        var foot = interactee.PositionAfterSettingBottom(Node.ToWorld(restPoint).Y);
        interactee.MoveTo(Node.ToLocal(foot).SetX(restPoint.X).SetZ(restPoint.Z), new LerpFunction(Easing.Linear, 0.1f), isLocal: true);
        return true;
    }

    public override void OnChildRemoved(IEntity leaver)
    {
        base.OnChildRemoved(leaver);
        (leaver as IObject)?.ToggleAllColliders(true);
        touch_Collider?.SetActive(true);
    }
}
