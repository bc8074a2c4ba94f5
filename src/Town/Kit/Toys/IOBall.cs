namespace Wuvi.Kit.Toys;

/// <summary>
/// A ball. Thrown against the wall, it flies on and bounces between floor, ceiling and the room's ends until it lies still.
/// </summary>
public class IOBall : IOSimple, IBounces
{
    const float StillSpeed = 0.002f, QuietSpeed = 0.05f, RollingLoss = 0.03f, LeastThrow = 0.06f;

    /// <summary>Added to its way upwards in every tick.</summary>
    public float gravity = -0.012f;

    /// <summary>The part of its speed that it loses in every tick.</summary>
    public float friction = 0.004f;

    /// <summary>The part of its speed that it keeps in a bounce.</summary>
    public float elasticity = 0.8f;

    /// <summary>The layer that rolls; its pivot is the ball's middle.</summary>
    [Own] public Node body = null!;

    /// <summary>Raised whenever its flight meets the floor.</summary>
    public event Action? OnGroundHit;

    public bool IsThrown => HeldAt != null && dragVector.Length() > LeastThrow;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.BOUNCEAREA);
    }

    public override void OnMoved(Vector2 moveVector)
    {
        body.Flourish.Turn = (body.Flourish.Turn - float.RadiansToDegrees(moveVector.X * 2 / MainCollider.shape.Size.X)) % 360;
        base.OnMoved(moveVector);
    }

    public virtual void BounceOn(float ground, float zOrder, float left, float right) => SetUpSimulation(ground, zOrder, left, right);

    /// <summary>Out of a hand, its last move becomes its speed. Without boundaries it flies as far as the room goes.</summary>
    public void SetUpSimulation(float ground, float zOrder, float? leftBoundary = null, float? rightBoundary = null) =>
        Throw(HeldAt == null ? default : dragVector, ground, zOrder, leftBoundary, rightBoundary);

    /// <summary>Flies off with that way in a tick.</summary>
    protected void Throw(Vector2 velocity, float ground, float zOrder, float? leftBoundary = null, float? rightBoundary = null)
    {
        var (room, box) = (iSystem.scrollingListner, FinalBox);
        var limits = new Bounds(
            new(Math.Max(leftBoundary ?? room.Left, room.Left) - box.Left, ground - box.Bottom),
            new(Math.Min(rightBoundary ?? room.Right, room.Right) - box.Right, iSystem.cameraSize.Y / 2 + room.camPosition.Y - box.Top));
        Node.Position = Position.SetZ(zOrder);
        MoveAlong(Fly(velocity, limits));
    }

    Steps Fly(Vector2 velocity, Bounds limits)
    {
        for (bool rolls = false; !rolls || Math.Abs(velocity.X) > StillSpeed;)
        {
            yield return Wait.Frame;
            velocity = velocity * (1 - (rolls ? RollingLoss : friction)) + Vector2.UnitY * gravity;
            var wanted = Position.AsVector2() + velocity;
            var allowed = limits.Nearest(wanted);
            Position = new(allowed, Position.Z);
            if (allowed.X != wanted.X) velocity.X *= -elasticity;
            if (allowed.Y < wanted.Y) velocity.Y = -Math.Abs(velocity.Y) * elasticity;
            if (allowed.Y <= wanted.Y) continue;
            if (!rolls) OnGroundHit?.Invoke();

            // Without this end, the last tiny hops would go on for ever.
            rolls = velocity.Y > -QuietSpeed;
            velocity.Y = rolls ? 0 : -velocity.Y * elasticity + gravity;
            if (rolls) continue;
            PlayGroundHitSound();
            Squash(velocity.Y * 4);
        }
        moveTask = null;
        if (Parent is IOBounceArea pit) pit.LetRest(this);
        if (Parent == null && OwnFloor.Bears(this)) OwnFloor.BringIntoSight(this);
    }
}
