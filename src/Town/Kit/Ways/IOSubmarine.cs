using Wuvi.Palette;
using Wuvi.Shell.Travel;

namespace Wuvi.Kit.Ways;

/// <summary>
/// A submarine with one seat. It sinks into sight when the curtain has opened; a tap shuts its hatch, and it rises and is off to one other
/// scene, with its passenger. There such a submarine has her in its seat.
/// </summary>
/// <remarks>Its own clips: "anim0" rests, "anim1" has arrived. Those of its hatch: "anim0" shuts, "anim1" opens.</remarks>
public sealed class IOSubmarine : Portal, IComesHome
{
    const string DoorSound = "lift sound";
    const float UnitsPerSecond = 7.5f, ClosingSeconds = 1, OpeningSeconds = 0.5f, Elbowroom = 0.3f;

    /// <summary>The seats of those who are to travel.</summary>
    [Own] public IObject? chairs;

    /// <summary>What sinks and rises; left out, all of it.</summary>
    [Own] public IEntity? objToCheck;

    /// <summary>The heights between which it goes: out of sight, and where it stands.</summary>
    [Place] public Vector3 up = new(0, 12, 0), down;

    /// <summary>The hatch's; left out, it has none that moves.</summary>
    [Own] public Animator? otherAnimator;

    /// <summary>Heard when the hatch moves.</summary>
    [SoundKey] public string? openSound = DoorSound;

    /// <summary>Who has just come, until she sits or is taken out.</summary>
    Link<IEntity> childs;

    [Own] Animator? animator;
    float surface, ground;
    bool teleporting, isHandling;
    TimedTask? dive;

    public override string TabKey => "SubmarinePortal";

    public override bool IsWayOut => true;

    public override bool IsAtRest => base.IsAtRest && dive is not { IsRunning: true };

    /// <summary>Whoever sits in it is found where it will have come to rest.</summary>
    Vector3 IComesHome.WayHome => new(0, ground - Hull.Position.Y, 0);

    Node Hull => (objToCheck ?? this).Node;

    public override void Init()
    {
        base.Init();
        animator = Get<Animator>();
        (surface, ground) = (Node.ToWorld(up).Y, Node.ToWorld(down).Y);
        animator?.Play("anim0");
    }

    /// <summary>Until now it stood there for who sits in it.</summary>
    public override void OnRoomReady() => Dive(SubmarineDown());

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (teleporting) return false;
        teleporting = true;
        PlayLiftSound(openSound);
        Run(Depart());
        return true;
    }

    public override void OpenRandomScene()
    {
        objToJSon();
        LeadToNeighbour();
        base.OpenRandomScene();
    }

    /// <summary>Whoever has come belongs to this scene at once, for she sits in its seat.</summary>
    public override bool IsTaking(PaletteObject someone) => IsLeaving && base.IsTaking(someone);

    /// <summary>They come in it, and not out of nowhere.</summary>
    public override void PortalOut(PaletteObject someone, JsonNode? state)
    {
        childs = someone;
        base.PortalOut(someone, state);
        someone.LocalPosition = default;
        someone.Node.SetActive(true);
        isHandling = true;
        if (chairs != null) someone.OnHandleInteractor(chairs);
        isHandling = false;
    }

    /// <summary>The view goes there, and when the curtain is open its hatch opens.</summary>
    public override Steps OnSceneLoad(PaletteObject someone)
    {
        iSystem.scrollingListner.ChangeCameraPosition(Position.AsVector2());
        while (SceneBuilder.Instance.IsTravelling) yield return Wait.Frame;
        yield return Wait.Seconds(OpeningSeconds);
        if (!teleporting)
        {
            animator?.Play("anim1");
            otherAnimator?.Play("anim1");
            PlayLiftSound(openSound);
        }
        yield return Wait.For(LetAllOut());
    }

    /// <summary>The hatch shuts behind whoever sits down or gets out.</summary>
    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (childs.Value != child) return;
        if (!isHandling) BelongToScene((IObject)child);
        childs = null;
        otherAnimator?.Play("anim0");
    }

    /// <summary>A lift's, too: nothing else may sound just then.</summary>
    public void PlayLiftSound(string? key)
    {
        if (!string.IsNullOrEmpty(key) && !iSystem.Audio.IsPlaying) iSystem.Audio.PlayOneShot(key);
    }

    /// <summary>Glides to the middle of the submarine.</summary>
    public void CharacterInPortal(IObject someone) =>
        someone.MoveTo(default, new LerpFunction(Easing.Linear, 5 * Stage.TickSeconds), isLocal: true);

    /// <summary>From out of sight down to its place, once there is somebody to see it.</summary>
    public Steps SubmarineDown()
    {
        SetHeight(surface);
        while (Stage.IsCovered) yield return Wait.Frame;
        while (Hull.Position.Y > ground)
        {
            SetHeight(Math.Max(ground, Hull.Position.Y - UnitsPerSecond * Stage.TickSeconds));
            yield return Wait.Frame;
        }
    }

    /// <summary>From where it is, for a child may tap it while it still sinks.</summary>
    public Steps SubmarineUp()
    {
        while (Hull.Position.Y < surface)
        {
            SetHeight(Math.Min(surface, Hull.Position.Y + UnitsPerSecond * Stage.TickSeconds));
            yield return Wait.Frame;
        }
    }

    /// <summary>It admits nobody itself: its seat does.</summary>
    protected override bool Admits(IObject thing) => false;

    /// <summary>A second friend would stand before the first, take the taps that are meant for the hull, and be left behind.</summary>
    public override bool Obstructs(IObject thing) => thing is PaletteObject { IsCarried: true } && !thing.ReachesBelow(Bottom);

    /// <summary>Beside it, on the nearer side unless others are there.</summary>
    protected override void SendAway(IObject thing)
    {
        float middle = MainCollider.Bounds.Centre.X, way = (Width + thing.Width) / 2 + Elbowroom, next = thing.Width + Elbowroom;
        int side = thing.Position.X < middle ? -1 : 1;
        OwnFloor.LetFall(thing,
            ((float[])[way, -way, way + next, -way - next]).Select(aside => new Vector2(middle + side * aside, Bottom)));
    }

    /// <summary>It sinks again, with whoever sits in it.</summary>
    protected override void OnLeftBehind()
    {
        teleporting = false;
        Dive(SubmarineDown());
    }

    /// <summary>Who sits there stays there; for whom there was no seat gets out.</summary>
    protected override Steps ComeOut(PaletteObject someone)
    {
        if (someone.Parent == this) Release(someone);
        else BelongToScene(someone);
        yield break;
    }

    Steps Depart()
    {
        otherAnimator?.Play("anim0");
        Dive(SubmarineUp());
        yield return Wait.Seconds(ClosingSeconds);
        OpenRandomScene();
    }

    void Dive(Steps way) => RunAnew(ref dive, way);

    void SetHeight(float height) => Hull.Position = Hull.Position with { Y = height };
}
