using Wuvi.Characters;
using Wuvi.Palette;

namespace Wuvi.Kit.Paths;

/// <summary>
/// Carries what is dropped on it along a curved way: a belt, a tub, a pole. What has arrived stays parked at the end, until a listener,
/// a <see cref="PathExit"/> or the child takes it. What was on it when the scene was left rides on from there.
/// </summary>
public class IOPath : IOTapTarget
{
    const float SecondsToBoard = 0.1f, GlideStep = 0.1f, OnTheWay = 0.05f;

    /// <summary>The way that the riders' pivots take.</summary>
    [Own] public BezierPath track = null!;

    /// <summary>The way that a rider goes in a second.</summary>
    [Span] public float speedLimit = 2;

    /// <summary>Plays "MovingBelt" when a ride begins ("anim1" for one from the start), and its "anim0", if any, after the last.</summary>
    [Own] public Animator? animator;

    /// <summary>Riders glide to the start and go the whole way, at the floor's depth. Only such rides tell their progress.</summary>
    public bool followFromStart;

    /// <summary>It takes people and nothing else; otherwise everything but people and animals.</summary>
    public bool onlyCharacters;

    /// <summary>
    /// A slide: people go down it on the seat of their trousers, and babies may too. It needs "followFromStart" and "onlyCharacters".
    /// </summary>
    public bool isSlide;

    /// <summary>Heard from a drop until nothing rides any more; not on rides from the start.</summary>
    public AudioObject ConveyorBeltSound = new();

    /// <summary>What rides or is parked; not what still glides to the start.</summary>
    public readonly Links<IObject> child = new();

    [Own] AudioSource voice = null!;
    readonly Links<IObject> parked = new();
    Link<IObject> arriving;
    int rides;
    bool wasHidden;

    public event Action<IObject>? OnPathStarted;

    /// <summary>
    /// A listener takes the rider off (<see cref="IEntity.SetParent"/>) in the tick in which it gives something for it or lets it fall:
    /// what is still the path's when the scene is saved arrives once more at the next visit, behind the curtain.
    /// </summary>
    public event Action<IObject>? OnPathCompleted;

    /// <summary>Every tick, with the part of the way that is done; the last may be a little over 1.</summary>
    public event Action<float, IObject>? OnPathFollowing;

    public override Aim Aim => Aim.At;

    IObject Machine => Node.GetAbove<IOWrapper>() ?? (IObject)this;

    public override void Init()
    {
        base.Init();
        id = isSlide ? ID.SLIDE : ID.PATH_FOLLOWER;
        voice = Node.Add<AudioSource>();
    }

    public override void OnUnRegistered()
    {
        base.OnUnRegistered();
        wasHidden = true;
    }

    /// <summary>Hiding it has ended every ride; shown again, they go on from where they were.</summary>
    public override void IUpdate()
    {
        base.IUpdate();
        if (!wasHidden) return;
        wasHidden = false;
        foreach (var rider in Node.HeldObjects())
        {
            if (rider.IsMoving || parked.Contains(rider)) continue;
            float distance = track.DistanceNearest(PointOf(rider));
            bool isNew = !child.Contains(rider);
            child.Remove(rider);
            Ride(rider, followFromStart ? FollowPathFromStart(rider, distance, isNew) : FollowPath(rider, distance, isNew));
        }
    }

    /// <summary>A child tries anything on it.</summary>
    public override bool SeemsToTake(IObject thing) => thing is not IOWrapper;

    /// <summary>What may not ride lands in front, and does not fall through the machine.</summary>
    public override bool Obstructs(IObject thing) => IsLetGoByListener(thing) || (thing.IsCarried && !Suits(thing)
        && IsOverlapPoint(thing.InteracteeCollider.Bounds.Centre) && !thing.ReachesBelow(Machine.Bottom));

    protected override void SendAway(IObject thing)
    {
        if (IsLetGoByListener(thing))
        {
            thing.SetParent(null);
            thing.OnReleased();
        }
        else Machine.LetFallBefore(thing);
    }

    public override bool Suits(IObject thing) => onlyCharacters ? thing is CharacterBehaviour : thing is not PaletteObject;

    /// <summary>What has just arrived still touches the path, and must not be taken for another ride.</summary>
    public override bool Accepts(IObject thing) => thing != arriving.Value;

    protected override void Receive(IObject thing)
    {
        thing.SetParent(this);
        if (!followFromStart) Ride(thing, FollowPath(thing, track.DistanceNearest(PointOf(thing))));
        else thing.MoveTo(new(track.FirstVertex - Seat(thing), thing.Position.Z), new(Easing.Linear, GlideStep) { OnFinish = OnFinish });
    }

    /// <summary>It rides on from where it was.</summary>
    public override void PutBack(IObject thing)
    {
        var place = PointOf(thing);
        float nearest = track.DistanceNearest(place);
        if (!followFromStart || Vector2.Distance(place, track.PointAt(nearest)) >= OnTheWay)
        {
            Receive(thing);
            return;
        }
        thing.SetParent(this);
        Ride(thing, FollowPathFromStart(thing, nearest));
    }

    /// <summary>It has glided to the start.</summary>
    public void OnFinish(IObject rider)
    {
        if (rider.Parent == this) Ride(rider, FollowPathFromStart(rider, 0));
    }

    public override void OnChildRemoved(IEntity leaver)
    {
        base.OnChildRemoved(leaver);
        if (leaver is not IObject rider) return;
        child.Remove(rider);
        parked.Remove(rider);
    }

    public void PlayConveyorBeltSound()
    {
        voice.Stop();
        if (iSystem.Audio.GetAudioClip(ConveyorBeltSound.Key) is { } clip)
            voice.Play(clip, ConveyorBeltSound.volume, ConveyorBeltSound.loop);
        Log.Info("soundplay");
    }

    /// <summary>People are not written here: they remember what holds them.</summary>
    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        node?["children"] = Node.HeldObjects().ToItems();
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        foreach (var item in node.Items("children")) this.RestoreItem(item, Node, PutBack);
    }

    /// <summary>From the rider's pivot to the point that follows the way.</summary>
    Vector2 Seat(IObject rider) => isSlide && rider.Get<RestPoint>() is { } seat ? seat.restPoint : default;

    /// <summary>It lies on the path still, though it is to find another place.</summary>
    bool IsLetGoByListener(IObject thing) => thing == arriving.Value && thing.Parent == this;

    /// <summary>The point of the rider that follows the way.</summary>
    Vector2 PointOf(IObject rider) => rider.Position.AsVector2() + Seat(rider);

    /// <summary>The ride is the rider's own move, so a finger ends it, and the scene is not at rest meanwhile.</summary>
    void Ride(IObject rider, Steps way)
    {
        child.Add(rider);
        rider.MoveAlong(WhileAboard());

        Steps WhileAboard()
        {
            rides++;
            try
            {
                while (rider.Parent == this && way.MoveNext()) yield return way.Current;
            }
            finally
            {
                if (--rides == 0) Rest();
            }
        }
    }

    Steps FollowPath(IObject rider, float distance, bool isNew = true)
    {
        PlayConveyorBeltSound();
        for (int left = Stage.TicksIn(SecondsToBoard); left > 0; left--)
        {
            rider.Node.Position = new(Vector2.Lerp(rider.Position.AsVector2(), PointAt(distance), 1f / left), Position.Z - 1);
            yield return Wait.Frame;
        }
        animator?.Restart("MovingBelt");
        if (isNew) OnPathStarted?.Invoke(rider);
        while (distance <= track.Length)
        {
            distance += speedLimit * Stage.TickSeconds;
            rider.Node.Position = new(PointAt(distance), Position.Z - 1);
            yield return Wait.Frame;
        }
        yield return Wait.Seconds(0.01f);
        Arrive(rider);
    }

    Steps FollowPathFromStart(IObject rider, float distance, bool isNew = true)
    {
        animator?.Restart("anim1");
        if (isNew) OnPathStarted?.Invoke(rider);
        while (distance <= track.Length)
        {
            PutAtFloorDepth(rider, distance);
            distance += speedLimit * Stage.TickSeconds;
            OnPathFollowing?.Invoke(track.Length > 0 ? distance / track.Length : 1, rider);
            yield return Wait.Frame;
        }
        PutAtFloorDepth(rider, distance);
        Arrive(rider);
    }

    /// <summary>What a listener lets go of still touches the path, and must not be taken for another ride.</summary>
    void Arrive(IObject rider)
    {
        arriving = rider;
        parked.Add(rider);
        try
        {
            OnPathCompleted?.Invoke(rider);
        }
        finally
        {
            arriving = default;
        }
    }

    /// <summary>Above the floor it is as far away as the floor's far edge, but never behind the wall or the slide.</summary>
    void PutAtFloorDepth(IObject rider, float distance)
    {
        rider.Node.Position = new(PointAt(distance) - Seat(rider), 0);
        rider.Node.Position = rider.Position.SetZ(Math.Min(OwnFloor.GetZOrder(Math.Min(rider.Bottom, OwnFloor.Top)), Position.Z - 0.5f));
    }

    /// <summary>A ring is ridden once, too.</summary>
    Vector2 PointAt(float distance) => track.PointAt(Math.Min(distance, track.Length));

    void Rest()
    {
        voice.Stop();
        if (animator?.Has("anim0") == true) animator.Play("anim0");
    }
}
