namespace Wuvi.Kit.Flying;

/// <summary>
/// A drone. No finger drags it: a tap starts it, the scene's joystick flies it, and stopped it drops onto whatever is below.
/// </summary>
public class IODrone : IObject
{
    const float FlightDepth = -40, SecondsBeforeDrop = 0.2f;

    /// <summary>In the air the picture is as much higher than its box.</summary>
    const float Bobbing = 0.34f;

    /// <summary>Heard as long as it flies.</summary>
    [SoundKey] public string? tapSound;

    /// <summary>Heard when it is stopped.</summary>
    [SoundKey] public string? onStopSFX = "lights tap on off 1";

    /// <summary>It is drawn facing left, and is mirrored to fly to the right.</summary>
    public bool isPointing;

    /// <summary>It is drawn facing up, and turns the way it flies.</summary>
    public bool isMoving;

    /// <summary>Where a rider sits, if it takes one.</summary>
    [Own] public IOChair? seat;

    [Own] Animator? flyingAnim;

    public bool isFlying { get; private set; }

    public override bool IsLoose => true;

    /// <summary>How far whoever sits on it reaches above it with hair, hat and all, so that no head leaves the picture.</summary>
    public float HeightWithRider => seat?.IsOccupied() == true ? seat.Node.All<IEntity>().Max(part => part.Top) + Bobbing - Position.Y : 0;

    protected override bool Stands => !isFlying && base.Stands;

    public override void Init()
    {
        (id, isStatic) = (ID.SIMPLE, true);
        onReleaseFilter.AddInteractors(
            ID.GROUND, ID.WALL, ID.GROUNDSURFACE, ID.BOUNDARIES, ID.BASKET, ID.CHAIR, ID.CONVEYOR_BELT, ID.GIFTPAPER, ID.GAP);
        flyingAnim = Node.GetBelow<Animator>();
        flyingAnim?.PlayToEnd("anim0");
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        StartDrone();
        return true;
    }

    /// <summary>Without a joystick it stays down, for nothing could land it again.</summary>
    public void StartDrone()
    {
        if (isFlying || iSystem.Node.GetBelow<IOFly>() is not { } fly) return;
        fly.StartFlying(this);
        isFlying = true;
        moveTask?.Stop();
        SetParent(null);
        Node.Position = Position.SetZ(FlightDepth);
        flyingAnim?.Play("anim1");
        iSystem.Audio.PlayInLoop(tapSound, SoundManager.BelowTheTune);
    }

    /// <summary>One step of the flight; <paramref name="way"/> is -1, 0 or 1 in each direction.</summary>
    public void Steer(Vector2 way, Vector2 to)
    {
        if (isPointing && way.X != 0) LocalScale = new(-way.X, 1);
        if (isMoving) LocalRotationLerped = float.RadiansToDegrees(MathF.Atan2(-way.X, way.Y));
        Position = new(to, Position.Z);
    }

    /// <summary>The landing. A rider stays in the seat and comes down with it.</summary>
    public Steps OnStop()
    {
        isFlying = false;
        flyingAnim?.Play("anim0");
        iSystem.Audio.StopInLoopSound();
        iSystem.Audio.PlayOneShot(onStopSFX);
        (LocalRotationLerped, LocalScale) = (0, Vector2.One);
        yield return Wait.Seconds(SecondsBeforeDrop);
        OnReleased();
    }

    public override JsonNode ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node) ?? new JsonObject();
        if (flyingAnim != null) node["state"] = isFlying ? 1 : 0;
        return node.WithChild(seat?.Node.HeldObjects().FirstOrDefault())!;
    }

    /// <summary>However it was left, it comes back at rest.</summary>
    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        seat?.RestoreChild(node);
    }

    protected override void Awake()
    {
        base.Awake();
        // A flight that was saved in the middle of a turn must not come down on its side.
        LocalRotation = 0;
    }
}
