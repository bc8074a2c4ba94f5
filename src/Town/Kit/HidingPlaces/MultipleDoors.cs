namespace Wuvi.Kit.HidingPlaces;

/// <summary>An outer door that cannot be shut while one of the doors behind it is open. Those then rattle.</summary>
public sealed class MultipleDoors : IOAnimatedDoor
{
    /// <summary>The doors behind it.</summary>
    [Own] public List<IOAnimatedDoor> insidedoors = [];

    public bool alldoorclosed => insidedoors.TrueForAll(door => door.CurrentState == 0);

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (currentState == 0) return base.OnTap(point, pointerId);
        if (!alldoorclosed)
        {
            foreach (var door in insidedoors.Where(door => door.CurrentState != 0)) door.Node.SayNo();
            return true;
        }
        if (base.OnTap(point, pointerId)) Log.Info("Inner door is closed");
        return false;
    }
}
