using Wuvi.Kit.HidingPlaces;
using Wuvi.Kit.Shooting;

namespace Wuvi.Worlds.FireStation;

/// <summary>The water cannon: a tap sends a ball of water at a fire. When all are out, hidden doors open.</summary>
public sealed class IOWaterPipe : ILauncher
{
    const float FlightSeconds = 1.3f, SecondsToLoad = 0.05f, BarrelSlope = 0.7f;

    /// <summary>Where the shot begins, and how near it flies.</summary>
    [Own] public Node cannonfireposition = null!;

    /// <summary>The ball of water.</summary>
    [Own] public Node carriedball = null!;

    /// <summary>Splashes about while a ball of water flies.</summary>
    [Own] public Particles? splash;

    /// <summary>The fires, in the order in which it aims at them. One that is out goes behind those that burn.</summary>
    [SetByScene] public Links<IOWaterTarget> targetposition = new();

    /// <summary>Heard with each shot.</summary>
    [SoundKey] public string? shotsound;

    /// <summary>The doors that open when all fires are out.</summary>
    public Link<IOSewerDoor> rewardDoor1, rewardDoor2;

    bool iscarryball, hasChoice;
    Vector3 waterBallPos;

    public int fireExtinguishedCount => targetposition.Count(fire => fire.istargetHit);

    public bool AreAllOut => fireExtinguishedCount == targetposition.Count;

    protected override Node Muzzle => cannonfireposition;

    protected override IReadOnlyList<IObject> Targets => targetposition;

    protected override bool StaysOnTarget => hasChoice;

    protected override Vector2 SpotOf(IObject target) => ((IOWaterTarget)target).Spot;

    /// <summary>The water leaves along the barrel, and comes down on the fire.</summary>
    protected override float RiseOf(Vector2 way) => Math.Max(0, (way.X * BarrelSlope) - way.Y) / 4;

    public override void Init()
    {
        (id, isStatic) = (ID.SIMPLE, true);
        waterBallPos = carriedball.LocalPosition;
        iscarryball = true;
        foreach (var fire in targetposition) fire.canon = this;
        CreatePath();
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => null;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (AreAllOut) Node.SayNo();
        else CanonTriggerTarget();
        return true;
    }

    /// <summary>Shoots, if it is loaded.</summary>
    public void CanonTriggerTarget()
    {
        if (!iscarryball) return;
        iscarryball = false;
        iSystem.Audio.PlayOneShot(shotsound);
        Get<Animator>()?.RestartIfItHas("anim1");
        Run(Shoot());
    }

    /// <summary>Each shot goes there from now on, until the child chooses another.</summary>
    public void Choose(IOWaterTarget fire)
    {
        foreach (var other in targetposition) other.istargetselected = other == fire;
        hasChoice = true;
        if (iscarryball && !AreAllOut) AimAgain();
    }

    Steps Shoot()
    {
        splash?.playing = true;
        yield return Wait.For(Shoot(carriedball, FlightSeconds));
        StatePathObjects(false);
        var hit = targetposition[pathno];
        // Water on a fire that is out was for nothing: the others ask for it.
        if (hit.istargetHit)
            foreach (var fire in targetposition) fire.CallForWater();
        hit.AfterShoot();
        yield return Wait.For(ResetPipe());
    }

    Steps ResetPipe()
    {
        splash?.playing = false;
        carriedball.LocalPosition = waterBallPos;
        yield return Wait.Seconds(SecondsToLoad);
        iscarryball = true;
        if (!AreAllOut) AimAgain();
        else
        {
            rewardDoor1.Value?.SetTap(true);
            rewardDoor2.Value?.SetTap(true);
        }
    }

    /// <summary>At the chosen fire, or else at the first that burns.</summary>
    void AimAgain()
    {
        targetposition = new(targetposition.OrderBy(fire => fire.istargetHit));
        CreatePath(Math.Max(0, targetposition.ToList().FindIndex(fire => fire.istargetselected)));
    }
}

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

    /// <summary>It is out.</summary>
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
