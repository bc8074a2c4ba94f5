using Wuvi.Kit.HidingPlaces;
using Wuvi.Kit.Shooting;

namespace Wuvi.Worlds.FireStation.Garage;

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
