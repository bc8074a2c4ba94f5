using Wuvi.Kit.Water;

namespace Wuvi.Worlds.Beach;

/// <summary>
/// A boat that a finger drives over the sea, with everybody on its seats. It looks where it goes, never leaves the water, and stays
/// where it is let go.
/// </summary>
public sealed class Jetboat_Beach : DrivenBoat
{
    const float DeadBand = 0.5f, Deepest = -5.5f;
    const string FacingKey = "right";

    /// <summary>What carries its picture and its seats.</summary>
    [Own] public Node boat = null!;

    /// <summary>Heard while it is driven.</summary>
    public AudioObject motorSound = new();

    /// <summary>The spray behind it.</summary>
    [Own] public Particles? spray;

    [Own] List<IOChair> chair = [];
    [Own] AudioSource voice = null!;

    /// <summary>Where it has turned, or gone on in its direction, last.</summary>
    float oldpos;

    Link<IOBeach_Water> waterLink;
    float depth;

    public IOBeach_Water water => waterLink.Value ?? throw new InvalidOperationException("the jet boat needs an IOBeach_Water");

    public bool isPointingRight { get; private set; } = true;

    public override void Init()
    {
        (isStatic, chair, oldpos, depth) = (true, boat.GetAllBelow<IOChair>(), Node.Position.X, Node.Position.Z);
        waterLink = iSystem.Node.GetBelow<IOBeach_Water>();
        voice = Node.Add<AudioSource>();
        spray?.playing = false;
        foreach (var seat in chair) seat.SetGUID(prefabGuid);
    }

    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        if (base.OnPointerUp(point, pointerId) == null) return null;
        spray?.playing = false;
        voice.Stop();
        return this;
    }

    /// <summary>It keeps its place on the sea, and follows the finger from there.</summary>
    public override void OnSelected()
    {
        PlayPickSound();
        motorSound.PlayOn(voice, iSystem.Audio);
        spray?.playing = true;
    }

    public override Vector3 OnPositionUpdate(Vector3 position)
    {
        if (waterLink.Value is not { } sea) return base.OnPositionUpdate(position);
        float highest = PositionAfterSettingTop(Math.Min(iSystem.Ceiling, iSystem.scrollingListner.Top) + _offsetForTopObjects).Y;
        var area = sea.coll.Bounds;
        position = new(Math.Clamp(position.X, area.Left, area.Right), Math.Clamp(position.Y, Deepest, Math.Min(highest, area.Top)), depth);
        if (Math.Abs(position.X - oldpos) > DeadBand)
        {
            Face(position.X > oldpos);
            oldpos = position.X;
        }
        return base.OnPositionUpdate(position);
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node).WithName(this);
        node.SetPosition(Position);
        node[FacingKey] = isPointingRight;
        return node;
    }

    /// <summary>Where and as it was left: whoever sits in it comes back to the nearest seat afterwards.</summary>
    public override void FromJSON(JsonNode? node)
    {
        if (node.Position() is not { } place) return;
        Position = place;
        oldpos = Position.X;
        // Last, for it turns as it comes to its place.
        if (node.Entry(FacingKey) != null) Face(node.Flag(FacingKey));
    }

    void Face(bool right)
    {
        if (right == isPointingRight) return;
        isPointingRight = right;
        Node.LocalScale = Node.LocalScale with { X = -Node.LocalScale.X };
    }
}
