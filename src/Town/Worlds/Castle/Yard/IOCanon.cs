using Wuvi.Kit.Machines;
using Wuvi.Kit.Shooting;
using Wuvi.Kit.Tools;

namespace Wuvi.Worlds.Castle.Yard;

/// <summary>
/// The cannon. A ball is put into it, a burning candle fires it, and dots show where it would hit. Its clips are "anim1" for loading and
/// "anim3" for the shot.
/// </summary>
public sealed class IOCanon : ILauncher, IGoesOff
{
    const float FlightSeconds = 1.2f, LidSeconds = 0.15f, StraightOn = 3;

    /// <summary>The muzzle, where the ball lies and the shot begins.</summary>
    [Own] public Node cannonfireposition = null!;

    /// <summary>The targets, in the order in which it aims at them.</summary>
    [SetByScene] public Links<IOCanonBallTarget> targetposition = new();

    /// <summary>Heard when a ball is put in, when the lid shuts and opens, and when it fires.</summary>
    [SoundKey] public string? ballpalcesound, lidclosesound, lidopensound, shotsound;

    /// <summary>Heard when fruit, a sword or a door is hit.</summary>
    [SoundKey] public string? hitfruitsound, hitswardsound, hitpaintingsound;

    Link<IOCanonBall> carriedball;
    [Own] Animator? canonanim;

    /// <summary>The cannon is loaded.</summary>
    public bool iscarryball { get; private set; }

    public override Aim Aim => Aim.At;

    protected override Node Muzzle => cannonfireposition;

    protected override IReadOnlyList<IObject> Targets => targetposition;

    protected override bool StaysOnTarget => Selected >= 0;

    /// <summary>The last that was chosen, or -1.</summary>
    int Selected => targetposition.ToList().FindLastIndex(target => target.istargetselected);

    public override void Init()
    {
        (id, isStatic, canonanim) = (ID.CANON, true, Get<Animator>());
        onReleaseFilter.AddInteractors(ID.CANON_BALL, ID.CANDLE);
        foreach (var target in targetposition) target.canon = this;
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => null;

    /// <summary>It answers with what it wants: a ball, or else a candle.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        Node.Rattle();
        foreach (var thing in iSystem.Node.All<IObject>())
            if (iscarryball ? thing is IOCandle : thing is IOCanonBall) thing.Squash(-4);
        return true;
    }

    public override bool Suits(IObject thing) => thing is IOCanonBall;

    /// <summary>A second ball takes the place of the first, which falls out.</summary>
    public override bool Accepts(IObject thing) => true;

    protected override void Receive(IObject thing)
    {
        var ball = (IOCanonBall)thing;
        var former = carriedball.Value;
        bool wasLoaded = iscarryball;
        (carriedball, iscarryball) = (ball, true);
        ball.SetParent(this);
        ball.LocalRotation = 0;
        ball.MoveTo(Node.ToLocal(cannonfireposition.Position), isLocal: true);
        if (wasLoaded && former != null && former != ball) this.LetFallBefore(former);
        canonanim?.Restart("anim1");
        iSystem.Audio.PlayOneShot(ballpalcesound);
        CreatePath(Math.Max(Selected, 0));
        iSystem.Audio.PlayOneShot(lidclosesound);
    }

    /// <summary>The child takes the ball out again.</summary>
    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (!iscarryball || child != carriedball.Value) return;
        (carriedball, iscarryball) = (null, false);
        StopAiming();
    }

    public override bool OnHoverEnter(IEntity interactor) => true;

    /// <summary>Fires, if it is loaded.</summary>
    public void CanonTriggerTarget()
    {
        if (!iscarryball) return;
        canonanim?.Restart("anim3");
        iSystem.Audio.PlayOneShot(shotsound);
        ShootCanonBall();
    }

    void IGoesOff.GoOff() => CanonTriggerTarget();

    /// <summary>The shot alone.</summary>
    public void ShootCanonBall()
    {
        if (carriedball.Value is not { } ball) return;
        iscarryball = false;
        Run(Shoot(ball));
    }

    /// <summary>For clips' events, a moment after the lid has begun to move: 1 opens it, 0 shuts it.</summary>
    public void canonopenclosesoundplay(int opens) =>
        LateExec(() => iSystem.Audio.PlayOneShot(opens == 1 ? lidopensound : lidclosesound), Wait.Seconds(LidSeconds));

    /// <summary>The ball is used up. Some seconds later it lies where it began.</summary>
    public void BallHitTarget()
    {
        if (carriedball.Value is { } ball) UseUp(ball);
    }

    /// <summary>A sword or a door that is hit is no target any more.</summary>
    public void Forget(IOCanonBallTarget target)
    {
        targetposition.Remove(target);
        if (!iscarryball) return;
        if (targetposition.Count > 0) CreatePath(Math.Max(Selected, pathno % targetposition.Count));
        else StopAiming();
    }

    Steps Shoot(Link<IOCanonBall> fired)
    {
        var ball = fired.Value!;
        Link<IOCanonBallTarget> aim = targetposition.ElementAtOrDefault(Selected >= 0 ? Selected : pathno);
        ball.ToggleAllColliders(false);
        ball.MoveTask?.Stop();
        try
        {
            if (aim.Value != null) yield return Wait.For(Shoot(ball.Node, FlightSeconds));
            else
            {
                var muzzle = ball.Position;
                yield return Wait.For(Tween(Stage.TickSeconds * 2, progress =>
                    fired.Value?.Position = muzzle + progress * StraightOn * Vector3.UnitX));
            }
        }
        finally
        {
            fired.Value?.ToggleAllColliders(true);
        }
        if (!iscarryball) StatePathObjects(false);
        if (fired.Value is not { } landed) yield break;
        if (aim.Value is not { } target) this.LetFallBefore(landed);
        else
        {
            landed.Position = new(target.MainCollider.Bounds.Centre, landed.Position.Z);
            UseUp(landed);
            target.AfterShoot();
        }
    }

    void UseUp(IOCanonBall ball)
    {
        if (carriedball.Value == ball && !iscarryball) carriedball = null;
        this.Swallow(ball, ball.MainCollider.Bounds.Centre);
    }
}
