namespace Wuvi.Kit.HidingPlaces;

/// <summary>A hole in the wall for one thing, behind a door that has it among its "Slots".</summary>
public class IOHiddenCompartment : IOChair
{
    /// <summary>The door in front of it. While it is shut, nothing goes in.</summary>
    [Own] public IOAnimatedDoor door = null!;

    /// <summary>Takes the fingers while it is empty, and rests while there is something to take out.</summary>
    [Own] public Node? touch_Collider;

    public override bool Suits(IObject thing) => thing is not IInhabitant && thing.Height <= Height && thing.Width <= Width;

    /// <summary>Whatever is let go there while the door is shut stands before that.</summary>
    public override float LowestFootOf(IObject thing) => door.CurrentState == 0 ? float.PositiveInfinity : base.LowestFootOf(thing);

    protected override void Receive(IObject thing)
    {
        base.Receive(thing);
        touch_Collider?.SetActive(false);
        // Things have their own points anywhere, and here they stand on the floor of the hole.
        var foot = thing.PositionAfterSettingBottom(Node.ToWorld(restPoint).Y);
        thing.MoveTo(Node.ToLocal(foot).SetX(restPoint.X).SetZ(restPoint.Z), new LerpFunction(Easing.Linear, 0.1f), isLocal: true);
    }

    public override void OnChildRemoved(IEntity leaver)
    {
        base.OnChildRemoved(leaver);
        touch_Collider?.SetActive(true);
    }
}
