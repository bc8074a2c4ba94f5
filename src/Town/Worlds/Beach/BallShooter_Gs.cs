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
