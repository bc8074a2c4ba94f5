namespace Wuvi.Worlds.Playground;

/// <summary>
/// A ball that a player on a <see cref="PlayArea_MiniGame"/> shoots. It flies and bounces by itself, no finger takes it, and it is never
/// saved: whoever plays gets a new one.
/// </summary>
public abstract class PlayArea_Ball : IOTapTarget
{
    const float StillSquared = 0.001f, SecondsOfRest = 2, GoneSquared = 1e-10f, RightWall = 0.5f;

    /// <summary>Added to its way upwards in every tick.</summary>
    public float gravity = -0.01f;

    /// <summary>The part of its way that it loses in every tick.</summary>
    public float friction = 0.016f;

    /// <summary>The part of its speed that it keeps in a bounce.</summary>
    public float elasticity = 0.65f;

    /// <summary>The layer that rolls; its pivot is the ball's middle.</summary>
    [Own] public Node body = null!;

    /// <summary>Keeps the finger that would take it.</summary>
    [Own] public BallGrip? grip;

    /// <summary>Heard when it hits the ground hard enough.</summary>
    [SoundKey] public string? bounceSound;

    protected Vector3 newPosition, oldPosition, velocity;
    protected bool simulate, goalMade, isStopped;
    protected float groundLevel, ceilingHeight, leftLimit, rightLimit, idleTime;
    protected Vector2 colliderSize;

    Link<PlayArea_MiniGame> area;

    /// <summary>Raised once, when it has scored.</summary>
    public event Action? OnGoalSuccedded;

    /// <summary>Raised when it has lain still for a while and shrunk away. It is gone right afterwards.</summary>
    public event Action? OnStopped;

    /// <summary>The area from which it was shot.</summary>
    protected PlayArea_MiniGame playArea => area.Value!;

    protected Vector2 Middle => newPosition.AsVector2();

    public override void Init()
    {
        isStatic = true;
        colliderSize = MainCollider.Bounds.Size / 2;
        ceilingHeight = iSystem.CameraPosition.Y + iSystem.cameraSize.Y / 2 - colliderSize.Y;
        newPosition = oldPosition = Position;
    }

    public override void OnSelected() { }

    public override void OnReleased() { }

    public override JsonNode? ToJSON(JsonNode? node = null) => null;

    public override void OnMoved(Vector2 moveVector)
    {
        body.Flourish.Turn = (body.Flourish.Turn - float.RadiansToDegrees(moveVector.X / colliderSize.X)) % 360;
        base.OnMoved(moveVector);
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (simulate) Fly();
    }

    public void SetCeilingHeight(float height) => ceilingHeight = height;

    /// <summary>Shoots it: the direction is its way in the first tick. A ball that flies already is left alone.</summary>
    public void SetUpSimulation(PlayArea_MiniGame from, float depth, Vector3 direction)
    {
        if (simulate) return;
        area = from;
        var room = from.bounceAreaCollider.Bounds;
        (groundLevel, leftLimit, rightLimit) = (room.Bottom + colliderSize.Y, room.Left + colliderSize.X, room.Right - colliderSize.X);
        newPosition = Position.SetZ(depth);
        oldPosition = newPosition - direction;
        simulate = true;
    }

    public void StopBounceSimulation() => simulate = false;

    /// <summary>Asked in every tick of its flight.</summary>
    protected virtual void CalculateWinConditions()
    {
        if (!goalMade && HasScored())
        {
            goalMade = true;
            Log.Info(this is PlayArea_BasketBall ? "BASKET MADE" : "GOAL MADE");
            OnGoalSuccedded?.Invoke();
        }
        if (!isStopped) RestFor(Stage.TickSeconds);
        else if (LocalScale.LengthSquared() < GoneSquared) Vanish();
    }

    protected abstract bool HasScored();

    void Fly()
    {
        velocity = (newPosition - oldPosition) * (1 - friction) + Vector3.UnitY * gravity;
        oldPosition = newPosition;
        newPosition += velocity;
        if (newPosition.Y <= groundLevel || newPosition.Y >= ceilingHeight)
        {
            if (newPosition.Y <= groundLevel) HitGroundWith(-velocity.Y);
            newPosition.Y = newPosition.Y <= groundLevel ? groundLevel : ceilingHeight;
            oldPosition.Y = newPosition.Y + velocity.Y * elasticity;
        }
        if (newPosition.X <= leftLimit) BounceOff(leftLimit, elasticity);
        else if (newPosition.X >= rightLimit) BounceOff(rightLimit, elasticity * RightWall);
        Position = newPosition;
        CalculateWinConditions();
    }

    void BounceOff(float wall, float kept) => (newPosition.X, oldPosition.X) = (wall, wall + velocity.X * kept);

    void HitGroundWith(float speed)
    {
        if (speed > -gravity * 6) iSystem.Audio.PlayOneShot(bounceSound);
    }

    /// <summary>Only rest without a break counts, or a long flight would end under the child's eyes.</summary>
    void RestFor(float seconds)
    {
        idleTime = velocity.LengthSquared() < StillSquared ? idleTime + seconds : 0;
        if (idleTime < SecondsOfRest) return;
        isStopped = true;
        LocalScaleLerped = default;
    }

    void Vanish()
    {
        simulate = false;
        OnStopped?.Invoke();
        Node.Destroy();
    }
}
