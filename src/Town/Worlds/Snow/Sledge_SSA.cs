using Wuvi.Kit.Paths;

namespace Wuvi.Worlds.Snow;

/// <summary>A sledge on a rope. Whoever pulls the rope tight pulls it along, level over the snow, with everybody on it.</summary>
public sealed class Sledge_SSA : IObject
{
    const float Eagerness = 0.5f, StandsStill = 0.001f;

    /// <summary>The rope, from the sledge to its handle.</summary>
    [Own] public Rope rope = null!;

    /// <summary>How long it is before it pulls.</summary>
    [Span] public float length = 5;

    /// <summary>Heard while it slides.</summary>
    public AudioObject slideSound = new();

    [Own] AudioSource voice = null!;

    /// <summary>From one end to the other, a tick ago.</summary>
    public float Distance { get; private set; }

    public override void Init()
    {
        isStatic = true;
        voice = Node.Add<AudioSource>();
    }

    public override void IUpdate()
    {
        MoveWithDistance();
        base.IUpdate();
    }

    /// <summary>What is let go over it would vanish behind it.</summary>
    public override bool Obstructs(IObject thing) => !thing.ReachesBelow(Bottom);

    public void MoveWithDistance()
    {
        var (fixedEnd, free) = (rope.startpoint.Position.AsVector2(), rope.endpoint.Position.AsVector2());
        Distance = Vector2.Distance(free, fixedEnd);
        // Whoever sits on it with the handle in a hand pulls nothing.
        bool isPulled = Distance > length && !rope.endpoint.IsWithin(Node);
        // Where the handle may be it cannot always follow.
        bool slides = isPulled && Math.Abs(Slide((free.X - Node.Position.X) * Eagerness * Stage.TickSeconds)) > StandsStill;
        if (slides != voice.IsPlaying) Sound(slides);
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node).WithName(this);
        node.SetPosition(Position);
        return node;
    }

    /// <summary>Where it was left: whoever sits on it comes back to the nearest seat afterwards.</summary>
    public override void FromJSON(JsonNode? node)
    {
        if (node.Position() is { } place) Slide(place.X - Node.Position.X);
    }

    /// <summary>How far it has really gone.</summary>
    float Slide(float way)
    {
        var (ground, box) = (OwnFloor, MainCollider.Bounds);
        way = Math.Clamp(way, Math.Min(0, ground.leftLimit - box.Left), Math.Max(0, ground.RightLimitFor(this, Node.Position) - box.Right));
        GroundShadow.Roll(Node, way);
        return way;
    }

    void Sound(bool slides)
    {
        if (slides) slideSound.PlayOn(voice, iSystem.Audio);
        else voice.Stop();
    }
}
