namespace Wuvi.Kit.Seats;

/// <summary>A roundabout for one: what turns it are the clips of its seat, "chair occupied" and "idle".</summary>
public sealed class RotatingChair : IObject
{
    /// <summary>Where one sits.</summary>
    [Own] public IOChair chair = null!;

    /// <summary>What turns.</summary>
    [Own] public Animator? anim;

    public override void Init() => isStatic = true;
}
