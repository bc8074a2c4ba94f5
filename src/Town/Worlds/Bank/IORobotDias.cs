namespace Wuvi.Worlds.Bank;

/// <summary>A pad on the robot's way: a tap sends the robot there.</summary>
public sealed class IORobotDias : IOTapTarget
{
    /// <summary>Whether it answers taps.</summary>
    public bool touchEnabled = true;

    /// <summary>Its glow: "anim1" on, "anim0" off.</summary>
    [Own] public Animator? glowAnim;

    /// <summary>The robot on whose way it lies, which says so itself.</summary>
    [SetByCode] public Link<IEPathFollowRobot> controller;

    public override void Init()
    {
        base.Init();
        id = ID.ROBOT_DIAS;
        Position = Position.SetZ(OwnFloor.GetZOrder(Bottom));
        if (!touchEnabled) TouchCollider.Enabled = false;
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Squash();
        PlaySound("playbuttonclick");
        controller.Value?.OnDiasTapped(this);
        return true;
    }

    public void PlayAnim() => glowAnim?.Play("anim1");

    public void StopAnim() => glowAnim?.Play("anim0");
}
