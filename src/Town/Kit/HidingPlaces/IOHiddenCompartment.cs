namespace Wuvi.Kit.HidingPlaces;

/// <summary>A hole in the wall for one thing, behind a door that has it among its "Slots".</summary>
public class IOHiddenCompartment : IOChair
{
    /// <summary>The door in front of it. While it is shut, nothing goes in.</summary>
    [Own] public IOAnimatedDoor door = null!;

    /// <summary>Takes the fingers while it is empty, and rests while there is something to take out.</summary>
    [Own] public Node? touch_Collider;

    public override bool Suits(IObject thing) => thing is not IInhabitant && thing.Height <= Height && thing.Width <= Width;

    public override bool OnHandleInteractee(IObject interactee)
    {
        bool isShut = door.CurrentState == 0 && !iSystem.IsRestoring;
        if (isShut || !Suits(interactee) || !base.OnHandleInteractee(interactee)) return false;
        touch_Collider?.SetActive(false);
        // Things have their own points anywhere, and here they stand on the floor of the hole.
        var foot = interactee.PositionAfterSettingBottom(Node.ToWorld(restPoint).Y);
        interactee.MoveTo(Node.ToLocal(foot).SetX(restPoint.X).SetZ(restPoint.Z), new LerpFunction(Easing.Linear, 0.1f), isLocal: true);
        return true;
    }

    public override void OnChildRemoved(IEntity leaver)
    {
        base.OnChildRemoved(leaver);
        touch_Collider?.SetActive(true);
    }
}
