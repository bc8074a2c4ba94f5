using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Airport.Terminal;

/// <summary>
/// Weighs what is put on it and swallows it; that comes back where it began. What has somebody in it is only weighed.
/// Its clips are "anim0", at rest, and "anim1", at work.
/// </summary>
public sealed class IOConveyorBeltMachine : IOTapTarget
{
    /// <summary>How large a thing still looks at the end, so that no tall one sticks out of the machine.</summary>
    const float Swallowed = 0.4f;

    /// <summary>What is on it has this depth; the rest of the point does not matter.</summary>
    [Own] public Node restPoint = null!;

    /// <summary>Things glide past these, one after the other.</summary>
    [Own] public List<Node> checkPoints = [];

    /// <summary>Where things vanish.</summary>
    [Own] public Node endPos = null!;

    /// <summary>Shows what all on it weigh together.</summary>
    [Own] public Label weightText = null!;

    /// <summary>Heard when it swallows.</summary>
    [SoundKey] public string? sound;

    /// <summary>For how long a thing glides towards each point.</summary>
    public float secondsForEach = 5;

    [Own] readonly List<Rider> riders = [];
    [Own] Animator? animator;

    /// <summary>The weight of all that is on it.</summary>
    public float weight => riders.Sum(rider => rider.Weight);

    public override Aim Aim => Aim.Into;

    public override float CatchHeight => 1;

    public override void Init()
    {
        base.Init();
        id = ID.CONVEYOR_BELT_MACHINE;
        animator = Get<Animator>();
        ShowWeight();
    }

    public override void IUpdate()
    {
        base.IUpdate();
        animator?.PlayIfItHas(riders.Count > 0 ? "anim1" : "anim0");
    }

    /// <summary>What has come back, perhaps to its tongue, is not swallowed again and again.</summary>
    public override bool Accepts(IObject thing) => !thing.IsComingBack;

    protected override void Receive(IObject thing)
    {
        thing.SetParent(this);
        thing.Node.Position = thing.Position.SetZ(restPoint.Position.Z);
        IncreaseWeight(thing);
        thing.MoveAlong(Move(thing));
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (riders.RemoveAll(rider => rider.Thing.Value == null || rider.Thing.Value == child) > 0) ShowWeight();
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChildren(this);

    public override void FromJSON(JsonNode? node) => this.RestoreChildren(node, PutBack);

    /// <summary>Its size, and once more that of every box on it: whatever lies in a suitcase makes it heavier.</summary>
    void IncreaseWeight(IObject thing)
    {
        float size = thing.Width * thing.Height;
        riders.Add(new(thing, size + thing.Node.GetAllBelow<Collider>().Sum(box => box.Bounds.Size.X * box.Bounds.Size.Y)));
        ShowWeight();
    }

    void ShowWeight() => weightText.Number = MathF.Round(weight);

    /// <summary>The thing's own move, so that a finger ends it.</summary>
    Steps Move(IObject thing)
    {
        foreach (var point in checkPoints) yield return Wait.For(GlideTo(point));
        if (thing.Passengers().Count > 0)
        {
            this.LetFallBefore(thing);
            yield break;
        }
        iSystem.Audio.PlayOneShot(sound);
        try
        {
            yield return Wait.For(GlideTo(endPos, Swallowed));
        }
        finally
        {
            thing.Node.Flourish.Stretch = Vector2.One;
        }
        this.Swallow(thing);

        Steps GlideTo(Node point, float size = 1)
        {
            for (float seconds = 0; seconds <= secondsForEach; seconds += Stage.TickSeconds)
            {
                var goal = new Vector3(point.Position.X, point.Position.Y - thing.FinalBox.Bottom, thing.Position.Z);
                float part = Math.Min(1, seconds * Stage.TickSeconds);
                thing.Node.Position = Vector3.Lerp(thing.Position, goal, part);
                if (size != 1) thing.Node.Flourish.Stretch = Vector2.Lerp(thing.Node.Flourish.Stretch, new(size), part);
                yield return Wait.Frame;
            }
        }
    }

    readonly record struct Rider(Link<IObject> Thing, float Weight);
}
