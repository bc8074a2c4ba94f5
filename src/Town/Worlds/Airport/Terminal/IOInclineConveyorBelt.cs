using Wuvi.Kit.Machines;
using Wuvi.Palette;

namespace Wuvi.Worlds.Airport.Terminal;

/// <summary>
/// A belt that climbs to a little door. Through the open door luggage vanishes, and comes back where it began; people go home to the
/// drawer. Before the shut door everything falls down again.
/// </summary>
public sealed class IOInclineConveyorBelt : IOTapTarget
{
    const float BoardingStep = 0.1f, LuggageStep = 0.1f;

    /// <summary>The door at its end; in state 1 it is open.</summary>
    [Own] public IOSimpleTap door = null!;

    /// <summary>Where the way begins and ends for the foot of a thing.</summary>
    [Own] public Node startPoint = null!, endPoint = null!;

    /// <summary>The part of the way that is done in a second.</summary>
    public float moveSpeed = 0.3f;

    /// <summary>The depth of the first thing on it; each further one is a little nearer.</summary>
    public float localZ = -0.1f;

    /// <summary>Heard when a thing begins its way, and when one goes through the door.</summary>
    [SoundKey] public string? beltSound, boxSqueakSound;

    /// <summary>What is on its way up.</summary>
    public readonly Links<IObject> objectsList = new();

    [Own] Animator? animator;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        base.Init();
        id = ID.CONVEYOR_BELT;
        animator = Get<Animator>();
    }

    public override void IUpdate()
    {
        base.IUpdate();
        animator?.PlayIfItHas(objectsList.Count > 0 ? "anim1" : "anim0");
    }

    /// <summary>What has come back, perhaps to the belt, does not ride again and again.</summary>
    public override bool Accepts(IObject thing) => !thing.IsComingBack;

    protected override void Receive(IObject thing)
    {
        thing.SetParent(this);
        thing.MoveTo(PlaceAt(thing, 0).SetZ(Position.Z + localZ), new(Easing.Linear, BoardingStep) { OnFinish = MoveToStartPoint });
    }

    /// <summary>Each goes on from where it was.</summary>
    public override void PutBack(IObject thing)
    {
        thing.SetParent(this);
        var (start, way) = (startPoint.Position.AsVector2(), (endPoint.Position - startPoint.Position).AsVector2());
        float part = Math.Clamp(Vector2.Dot(FootOf(thing) - start, way) / way.LengthSquared(), 0, 1);
        Ride(thing, part < 0.5f ? MathF.Sqrt(part / 2) : 1 - MathF.Sqrt((1 - part) / 2));
    }

    /// <summary>It has reached the foot of the belt.</summary>
    public void MoveToStartPoint(IObject thing)
    {
        if (thing.Parent != this) return;
        iSystem.Audio.PlayOneShot(beltSound);
        Ride(thing, 0);
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child is IObject thing) objectsList.Remove(thing);
    }

    /// <summary>People are not written here: they remember what holds them.</summary>
    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChildren(this);

    public override void FromJSON(JsonNode? node) => this.RestoreChildren(node, PutBack);

    static Vector2 FootOf(IObject thing) => thing.Position.AsVector2() + new Vector2(0, thing.FinalBox.Bottom);

    void Ride(IObject thing, float progress)
    {
        objectsList.Add(thing);
        thing.MoveAlong(MoveLuggageOnBelt(thing, progress));
    }

    /// <summary>The thing's own move, so that a finger ends it.</summary>
    Steps MoveLuggageOnBelt(IObject thing, float progress)
    {
        float depth = Position.Z + localZ - LuggageStep * (objectsList.Count - 1);
        while (progress <= 1)
        {
            progress += Stage.TickSeconds * moveSpeed;
            thing.Node.Position = PlaceAt(thing, Math.Clamp(Easing.EaseInOutQuad(0, 1, progress), 0, 1)).SetZ(depth);
            yield return Wait.Frame;
        }
        if (door.CurrentState == 1) ScaleDown(thing);
        else DropLuggageToBottom(thing);
    }

    void ScaleDown(IObject thing)
    {
        iSystem.Audio.PlayOneShot(boxSqueakSound);
        thing.Passengers().SendHome();
        if (thing is not PaletteObject) this.Swallow(thing, endPoint.Position.AsVector2());
    }

    /// <summary>To a free place on the floor, where the belt does not take it again.</summary>
    void DropLuggageToBottom(IObject thing) => this.LetFallBefore(thing);

    Vector3 PlaceAt(IObject thing, float part) =>
        Vector3.Lerp(startPoint.Position, endPoint.Position, part) - new Vector3(0, thing.FinalBox.Bottom, 0);
}
