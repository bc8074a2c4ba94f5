namespace Wuvi.Worlds.FireStation.Garage;

/// <summary>A fire to practise on. A tap chooses it as the next target, and it burns again at the next visit.</summary>
public sealed class IOWaterTarget : IOTapTarget, IStartsAnew
{
    /// <summary>Its flames. Each goes out in its clip "anim1", and only steams in "again".</summary>
    [Own] public List<Animator> targetelements = [];

    /// <summary>Whether they go out one by one.</summary>
    public bool isBigFire;

    /// <summary>Heard when water meets it.</summary>
    [SoundKey] public string? hissSound;

    int targetno;

    /// <summary>The cannon that shoots at it, which says so itself.</summary>
    [SetByCode] public Link<IOWaterPipe> canon;

    /// <summary>The fire is out.</summary>
    public bool istargetHit { get; private set; }

    /// <summary>The child has chosen it.</summary>
    public bool istargetselected { get; set; }

    /// <summary>The flame that is hit next.</summary>
    public Vector2 Spot => Flame is { } flame ? flame.Node.Position.AsVector2() : MainCollider.Bounds.Centre;

    Animator? Flame => isBigFire ? targetelements.ElementAtOrDefault(targetno) : targetelements.FirstOrDefault();

    public override void Init()
    {
        (id, isStatic) = (ID.TARGET_ELEMENT, true);
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        canon.Value?.Choose(this);
        Squash();
        PlaySound("tap");
        return true;
    }

    /// <summary>It hops, if it still burns.</summary>
    public void CallForWater()
    {
        if (istargetHit) return;
        Squash(-5);
        PlaySound("tap");
    }

    /// <summary>The ball has landed on it.</summary>
    public void AfterShoot()
    {
        iSystem.Audio.PlayOneShot(hissSound);
        string clip = istargetHit ? "again" : "anim1";
        if (isBigFire) Flame?.Restart(clip);
        else targetelements.ForEach(flame => flame.Restart(clip));
        if (isBigFire && targetno < targetelements.Count - 1) targetno++;
        else (targetno, istargetHit) = (0, true);
    }
}
