namespace Wuvi.Kit.Paths;

/// <summary>
/// A road on which a machine sends something there and back. Whatever travels turns with the road: its upper side is its front, and on the
/// way back it has turned round.
/// </summary>
public sealed class IOPath_ChangeDirection : IObject
{
    const float SecondsToSetOff = 0.1f, SecondsToStop = 0.01f;

    /// <summary>The way that the traveller's pivot takes.</summary>
    [Own] public BezierPath track = null!;

    /// <summary>The way that the traveller goes in a second.</summary>
    [Span] public float speedLimit = 2;

    /// <summary>Heard on the way.</summary>
    public AudioObject ConveyorBeltSound = new();

    [Own] AudioSource audioS = null!;
    TimedTask? journey;

    /// <summary>A journey there begins, and has ended.</summary>
    public event Action<IObject>? OnPathStarted, OnPathCompleted;

    /// <summary>Somebody is on it, one way or the other. There is one journey at a time.</summary>
    public bool IsBusy => journey is { IsRunning: true };

    public override void Init()
    {
        (id, isStatic) = (ID.PATH_FOLLOWER, true);
        MainCollider.Enabled = TouchCollider.Enabled = false;
        audioS = Node.GetOrAddComponent<AudioSource>();
    }

    public void StartJourney(IObject traveller)
    {
        if (IsBusy) return;
        traveller.SetParent(this);
        journey = Run(FollowPath(traveller));
    }

    public void StartReturnJourney(IObject traveller)
    {
        if (!IsBusy) journey = Run(ReturnPath(traveller));
    }

    public void PlayConveyorBeltSound()
    {
        ConveyorBeltSound.PlayOn(audioS, iSystem.Audio);
        Log.Info("soundplay");
    }

    public Steps FollowPath(Link<IObject> traveller)
    {
        yield return Wait.For(Travel(traveller, forwards: true));
        journey = null;
        if (traveller.Value is { } arrived) OnPathCompleted?.Invoke(arrived);
    }

    public Steps ReturnPath(IObject traveller) => Travel(traveller, forwards: false);

    Steps Travel(Link<IObject> traveller, bool forwards)
    {
        try
        {
            PlayConveyorBeltSound();
            yield return Wait.Seconds(SecondsToSetOff);
            if (traveller.Value is not { } starter) yield break;
            float distance = track.DistanceNearest(starter.Position.AsVector2());
            if (forwards) OnPathStarted?.Invoke(starter);
            while (traveller.Value is { } rider && (forwards ? distance <= track.Length : distance > 0))
            {
                distance += (forwards ? 1 : -1) * speedLimit * Stage.TickSeconds;
                Place(rider, Math.Clamp(distance, 0, track.Length), forwards);
                yield return Wait.Frame;
            }
            yield return Wait.Seconds(SecondsToStop);
        }
        finally
        {
            audioS.Stop();
        }
    }

    void Place(IObject rider, float distance, bool forwards)
    {
        rider.Node.Position = new(track.PointAt(distance), Position.Z - 1);
        var front = track.DirectionAt(distance) * (forwards ? 1 : -1);
        if (front != default) rider.LocalRotation = float.RadiansToDegrees(MathF.Atan2(front.Y, front.X)) - 90;
    }
}
