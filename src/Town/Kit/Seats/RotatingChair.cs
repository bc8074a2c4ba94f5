namespace Wuvi.Kit.Seats;

/// <summary>A roundabout for one: what turns it are the clips of its seat, "chair occupied" and "idle".</summary>
public sealed class RotatingChair : IObject
{
    /// <summary>The seat whose clips turn the roundabout.</summary>
    [Own] public IOChair chair = null!;

    /// <summary>The animator of what turns.</summary>
    [Own] public Animator? anim;

    public override void Init() => isStatic = true;
}
