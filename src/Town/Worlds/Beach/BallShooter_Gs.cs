using Wuvi.Kit.Toys;

namespace Wuvi.Worlds.Beach;

/// <summary>Flings a ball high over the beach, where it bounces off both ends of the field, comes down and lies still.</summary>
public sealed class BallShooter_Gs : IObject
{
    const float SecondsUntilFree = 0.7f;

    /// <summary>From where the ball flies.</summary>
    [Place] public Vector3 shootPos;

    /// <summary>The field that it never leaves: its upper edge ends the rise, and on its lower one it lands.</summary>
    [Own] public Collider field = null!;

    /// <summary>Heard at the kick.</summary>
    [SoundKey] public string? kickSound;

    /// <summary>Plays "anim1" at the kick.</summary>
    [Own] Animator? animator;

    Link<Ball_GS> held;

    /// <summary>The ball that it holds, or that is on its way.</summary>
    public Ball_GS? Ball => held;

    public override Aim Aim => Aim.Into;

    public override void Init() => (id, isStatic, animator) = (ID.BOUNCEAREA, true, Get<Animator>());

    public override bool Suits(IObject thing) => thing is Ball_GS;

    /// <summary>It says no to any other ball.</summary>
    public override bool SeemsToTake(IObject thing) => thing is IOBall;

    /// <summary>A second ball waits until the first has landed.</summary>
    public override bool Accepts(IObject thing) => Ball == null;

    protected override void Receive(IObject thing)
    {
        var ball = (Ball_GS)thing;
        held = ball;
        ball.ballShooter = this;
        // In the air it is nobody's: whoever leaves meanwhile finds it on the sand.
        ball.SetParent(null);
        ball.Node.Position = Node.ToWorld(shootPos);
        iSystem.Audio.PlayOneShot(kickSound);
        animator?.Restart("anim1");
        ball.Move();
    }

    /// <summary>The next one may come in a moment.</summary>
    public void Shoot() => Run(BallMOve());

    public Steps BallMOve()
    {
        yield return Wait.Seconds(SecondsUntilFree);
        held = null;
    }
}

/// <summary>A ball for the shooter. Thrown by hand it bounces like any other.</summary>
public sealed class Ball_GS : IOBall
{
    const int FastestAside = 17, FastestUp = 9, FastestDown = -40;
    const float Falling = 0.2f;

    /// <summary>The one whose ball it is while it flies.</summary>
    public Link<BallShooter_Gs> ballShooter;

    /// <summary>Its way in a second.</summary>
    float maxX, maxY;

    /// <summary>Begins its flight.</summary>
    public void Move() => MoveAlong(Movement());

    public override void OnSelected()
    {
        LeaveShooter();
        base.OnSelected();
    }

    /// <summary>Up at an even speed, and down ever faster: a light ball in warm air.</summary>
    public Steps Movement()
    {
        var field = ballShooter.Value!.field.Bounds;
        (maxX, maxY) = (Stage.Random.Next(0, FastestAside + 1), FastestUp);
        while (Position.Y < field.Top) yield return Fly(1, field);
        do
        {
            maxY = Math.Max(maxY - 1, FastestDown);
            yield return Fly(Falling, field);
        }
        while (Bottom > field.Bottom);
        PlayGroundHitSound();
        Squash();
        LeaveShooter();
        OnReleased();
        if (Parent == null) OwnFloor.StepOutOfHiding(this);
    }

    Wait Fly(float share, Bounds field)
    {
        var next = Position.AsVector2() + new Vector2(maxX, maxY) * share * Stage.TickSeconds;
        if (next.X < field.Left || next.X > field.Right) maxX = -maxX;
        Position = new(Math.Clamp(next.X, field.Left, field.Right), next.Y, Position.Z);
        return Wait.Frame;
    }

    void LeaveShooter()
    {
        ballShooter.Value?.Shoot();
        ballShooter = default;
    }
}
