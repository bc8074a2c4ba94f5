namespace Wuvi.Kit.Plants;

/// <summary>
/// Waters whatever grows in its area, as soon as the pipe that feeds it has been mended. A tap turns it off and on; "anim1" is its clip at
/// work, and "anim0" at rest.
/// </summary>
public sealed class GroundSprinkler : IOTapTarget
{
    /// <summary>The water that it sprays.</summary>
    [Own] public Particles sprinkleEffect = null!;

    /// <summary>Turns it on in state 1, and off.</summary>
    [Own] public IOSimpleTap tap = null!;

    /// <summary>The area in which it waters whatever grows.</summary>
    [Own] public Collider areaCollider = null!;

    readonly Sprinkler sprinkler = new();
    [Own] readonly List<Collider> results = [];

    public bool IsOn { get; private set; }

    /// <summary>There is water in the pipe.</summary>
    public bool IsFixed { get; private set; }

    public override void Init()
    {
        isStatic = true;
        sprinkleEffect.playing = false;
        tap.OnTapped += OnTap;
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (IsOn) sprinkler.Watering();
    }

    /// <summary>The pipe has been mended, or has burst. With water it comes on at once.</summary>
    public void Startsprinkler(bool isPipeFixed)
    {
        IsFixed = isPipeFixed;
        tap.CurrentState = 1;
        tap.UpdateState();
    }

    /// <summary>What grows there is looked up only when it comes on.</summary>
    void OnTap()
    {
        if (!IsFixed)
        {
            if (iSystem.IsReady) Node.SayNo();
            return;
        }
        IsOn = sprinkleEffect.playing = tap.CurrentState == 1;
        Get<Animator>()?.Play(IsOn ? "anim1" : "anim0");
        sprinkler.ClearFieldList();
        foreach (var field in IsOn ? areaCollider.Find<IGrowingField>(iSystem, results) : []) sprinkler.AddField(field);
    }
}
