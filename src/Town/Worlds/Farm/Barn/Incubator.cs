using Wuvi.Kit.Food;
using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Farm.Barn;

/// <summary>An egg under its lid turns into a chick.</summary>
public sealed class Incubator : IObject
{
    const float SecondsToCrack = 0.5f, SecondsToShow = 1, InFront = 0.01f;
    const string Closed = "closed";

    /// <summary>How far from the middle several eggs lie, and what hatches from them.</summary>
    static readonly float[] Hollows = [0, 0.45f, -0.45f];

    /// <summary>Where the lid and the egg stand, and where the chick appears. A third number is the depth.</summary>
    [Place] public Vector3 lidPlacementLine, eggPlacementLine, chickenPlacementLine;

    /// <summary>The chick that hatches.</summary>
    public Template chicken = null!;

    /// <summary>Seen when a chick hatches.</summary>
    [Own] public Particles? poof;

    /// <summary>Plays "anim1" while something hatches, and "anim0" at rest.</summary>
    [Own] public Animator? animator;

    /// <summary>Heard when the egg cracks, and when the chick is there.</summary>
    [SoundKey] public string? eggCrackSound, poofSound;

    readonly Link<IObject>[] inside = new Link<IObject>[Hollows.Length];
    TimedTask? hatching;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    /// <summary>The lid is on.</summary>
    public bool isClosed => Node.HeldObjects().Exists(thing => thing is IncubatorLid);

    /// <summary>An egg waits inside.</summary>
    public bool isEggplaced => eggInstance != null;

    /// <summary>The one that hatches next: the last that was put in.</summary>
    public IObject? eggInstance => Node.HeldObjects().FindLast(thing => thing is Eggs);

    public override void Init() => id = ID.INCUBATOR;

    public override bool Suits(IObject thing) => thing is Eggs or IncubatorLid;

    public override bool Accepts(IObject thing) => !isClosed;

    protected override void Receive(IObject thing)
    {
        Hold(thing, atOnce: false);
        if (thing is IncubatorLid) StartHatching();
    }

    public override void PutBack(IObject thing) => Hold(thing, atOnce: true);

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        int hollow = Array.FindIndex(inside, lodger => lodger.Value == child);
        if (hollow >= 0) inside[hollow] = default;
        if (child is IObject thing) thing.LocalRotationLerped = 0;
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node).WithChildren(this);
        if (isClosed) node[Closed] = true;
        return node;
    }

    /// <summary>An egg that was left under the lid goes on hatching.</summary>
    public override void FromJSON(JsonNode? node)
    {
        this.RestoreChildren(node, PutBack);
        if (!node.Flag(Closed) || Node.Parent?.GetBelow<IncubatorLid>() is not { } lid) return;
        PutBack(lid);
        StartHatching();
    }

    void Hold(IObject thing, bool atOnce)
    {
        thing.SetParent(this, Node);
        var line = thing switch { IncubatorLid => lidPlacementLine, Eggs => eggPlacementLine, _ => chickenPlacementLine };
        if (thing is not IncubatorLid)
        {
            int hollow = FreeHollow(atOnce ? thing.LocalPosition.X - line.X : null);
            inside[hollow] = thing;
            line.X += Hollows[hollow];
        }
        thing.GlideOnto(new(line.X, line.Y - thing.MainCollider.shape.Bounds.Bottom, line.Z - InFront), atOnce);
    }

    /// <summary>The first free one, or the nearest to where it was left. When none is free, the first makes room.</summary>
    int FreeHollow(float? left)
    {
        var free = Enumerable.Range(0, Hollows.Length).Where(place => inside[place].Value == null).ToList();
        if (free.Count > 0) return left is { } x ? free.MinBy(place => Math.Abs(Hollows[place] - x)) : free[0];
        this.LetFallBefore(inside[0].Value!);
        return 0;
    }

    void StartHatching()
    {
        if (isEggplaced && hatching is not { IsRunning: true }) hatching = Run(Hatch());
    }

    Steps Hatch()
    {
        animator?.Restart("anim1");
        iSystem.Audio.PlayOneShot(eggCrackSound);
        yield return Wait.Seconds(SecondsToCrack);
        if (eggInstance is { } egg)
        {
            poof?.Burst(12);
            var place = Node.ToWorld(chickenPlacementLine + (egg.LocalPosition.X - eggPlacementLine.X) * Vector3.UnitX);
            egg.DestroySceneObject();
            egg.SetParent(null);
            iSystem.Audio.PlayOneShot(poofSound);
            var chick = this.Produce(chicken, place);
            Hold(chick, atOnce: true);
            chick.Squash(-2);
        }
        yield return Wait.Seconds(SecondsToShow);
        animator?.Play("anim0");
    }
}
