namespace Wuvi.Worlds.Airport.Hangar;

/// <summary>A tap that fills a spray, wherever that is, by one step each time.</summary>
public abstract class SprayTap : IOTapTarget
{
    /// <summary>Winks while its spray is dry.</summary>
    [Own] public Node? callSign;

    TimedTask? filling;

    protected abstract TankSpray? Spray { get; }

    public override void Init()
    {
        base.Init();
        id = ID.WATERFILL;
    }

    public override void IUpdate()
    {
        base.IUpdate();
        callSign?.Show(Spray is { IsDry: true });
        if (Spray is { IsSelected: true, CanRefill: true } spray && filling is not { IsRunning: true } && IsUnderTap(spray))
            filling = Run(FillUp());
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (Spray == null) return false;
        Pour();
        return true;
    }

    bool IsUnderTap(TankSpray spray) => TouchCollider.Contains(spray.MainCollider.Bounds.Centre)
        || (spray.HeldAt is { } finger && TouchCollider.Contains(finger));

    /// <summary>A spray that is brought here is filled to the top, even if it is let go at once.</summary>
    Steps FillUp()
    {
        while (Spray is { IsFull: false } spray)
        {
            if (spray.CanRefill) Pour();
            yield return Wait.Frame;
        }
    }

    void Pour()
    {
        Get<Animator>()?.Restart("anim1");
        Squash();
        Spray?.Refill();
    }
}
