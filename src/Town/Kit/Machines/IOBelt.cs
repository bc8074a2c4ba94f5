using Wuvi.Kit.Gadgets;
using Wuvi.Kit.Paths;

namespace Wuvi.Kit.Machines;

/// <summary>
/// A belt that wraps whatever reaches its end into a gift box, which then comes out at the far side. A tap on the box gives that very thing
/// back. Its clips are "anim0", at rest, and "anim1", running.
/// </summary>
public sealed class IOBelt : IOTapTarget
{
    const float WrappingStep = 0.05f, SecondsBeforeLeaving = 0.5f, SecondsOfLeaving = 5;

    /// <summary>The path along which things ride.</summary>
    [Own] public IOPath belt = null!;

    /// <summary>The gift box into which it wraps them.</summary>
    public Template box = null!;

    /// <summary>Where a thing is wrapped, best out of sight.</summary>
    [Place] public Vector2 lerpPos;

    /// <summary>Where the foot of the finished box comes to stand.</summary>
    [Own] public Node endPos = null!;

    /// <summary>What <see cref="MinigameSound"/> plays.</summary>
    public AudioObject gamesound = new();

    /// <summary>What is on its way, wrapped or not. While there is something, it runs.</summary>
    readonly Links<IObject> child = new();

    [Own] Animator? animator;
    [Own] AudioSource audioSc = null!;

    public override void Init()
    {
        base.Init();
        id = ID.CONVEYOR_BELT_MACHINE;
        animator = Get<Animator>();
        audioSc = Node.Add<AudioSource>();
        belt.OnPathStarted += child.Add;
        belt.OnPathCompleted += PackObject;
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (child.Count > 0)
            foreach (var thing in child)
                if (thing.Parent != belt && thing.Parent != this) child.Remove(thing);
        animator?.Play(child.Count > 0 ? "anim1" : "anim0");
        if (child.Count == 0 && audioSc.IsPlaying) audioSc.Stop();
    }

    /// <summary>For whatever has reached the end of the belt.</summary>
    public void PackObject(IObject arrived) =>
        arrived.MoveTo(Node.ToWorld(new(lerpPos, 0)).SetZ(arrived.Position.Z), new(Easing.Linear, WrappingStep) { OnFinish = Wrap });

    /// <summary>For the running clip's events.</summary>
    public void MinigameSound() => gamesound.PlayOn(audioSc, iSystem.Audio);

    /// <summary>Lets a thing glide to the end, ever faster at first.</summary>
    public Steps Move(IObject thing)
    {
        yield return Wait.Seconds(SecondsBeforeLeaving);
        for (float seconds = 0; seconds <= SecondsOfLeaving; seconds += Stage.TickSeconds)
        {
            var goal = endPos.Position.SetZ(thing.Position.Z);
            thing.Node.Position = Vector3.Lerp(thing.Position, goal, Math.Min(1, seconds * Stage.TickSeconds));
            yield return Wait.Frame;
        }
        child.Remove(thing);
    }

    public override void OnChildRemoved(IEntity leaver)
    {
        base.OnChildRemoved(leaver);
        if (leaver is IObject thing) child.Remove(thing);
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChildren(this);

    public override void FromJSON(JsonNode? node) => this.RestoreChildren(node, thing =>
    {
        Hold(thing);
        thing.Node.Position = endPos.Position;
    });

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (box.Get<NewGift>() == null) check.Mistake(nameof(box), "it has to be a NewGift");
        check.NeedsClip(nameof(belt), Get<Animator>(), "anim0", "anim1");
    }

    /// <summary>Box and thing change places in one tick, so that no file has half of it.</summary>
    void Wrap(IObject thing)
    {
        if (thing.Parent != belt) return;
        // Not marked as made: thrown into a bin, it comes back with what is in it.
        var gift = iSystem.Make(box.Get<NewGift>()!, thing.Position);
        gift.Pack(thing);
        Hold(gift);
        child.Add(gift);
        gift.MoveAlong(Move(gift));
    }

    /// <summary>There is room for one box at the end: the one before it hops to the floor.</summary>
    void Hold(IObject gift)
    {
        foreach (var before in Node.HeldObjects()) this.LetFallBefore(before);
        gift.SetParent(this);
    }
}
