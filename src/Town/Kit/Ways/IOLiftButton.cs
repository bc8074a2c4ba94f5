namespace Wuvi.Kit.Ways;

/// <summary>Sends a lift to a floor. Without words: it shows a picture of what is there.</summary>
public sealed class IOLiftButton : IOTapTarget
{
    /// <summary>The lift; left out, the one that it is a part of.</summary>
    public Link<IOLift> iOLift;

    /// <summary>The scene of the floor to which it sends the lift.</summary>
    public string sceneName = "";

    /// <summary>It only opens and closes the doors. So does the button of the scene that it is in.</summary>
    public bool isSameFloor;

    public override bool IsWayOut => !isSameFloor;

    public override void Init()
    {
        base.Init();
        id = ID.LIFTBUTTON;
        if (iOLift.Value == null) iOLift = Node.GetAbove<IOLift>();
        isSameFloor |= sceneName == iSystem.Layout?.Name;
        if (isSameFloor) iOLift.Value?.here.Position = Node.Position.SetZ(iOLift.Value.here.Position.Z);
        // A floor that nobody can reach yet has no button.
        else if (iOLift.Value?.LeadsTo(sceneName) == false) Node.Visible = TouchCollider.Enabled = false;
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (iOLift.Value is not { } lift) return false;
        Squash(-2.5f);
        if (lift.teleporting) Node.SayNo();
        else if (isSameFloor) lift.OnSameTap();
        else lift.OnButtonTap(sceneName);
        return true;
    }
}
