namespace Wuvi.Kit.Holders;

/// <summary>A note that sticks to boards.</summary>
public class StickyNotes : IOSimple
{
    /// <summary>Where it came into the scene.</summary>
    public Vector3 pos => StartPosition;

    public override void Init()
    {
        base.Init();
        id = ID.STICKYNOTES;
        onReleaseFilter.AddInteractors(ID.STICKYNOTES_HANDLER, ID.CAR);
    }
}

/// <summary>A flower that sticks to a car.</summary>
public sealed class Flower : StickyNotes
{
    public override void Init()
    {
        base.Init();
        id = ID.FLOWER;
        onReleaseFilter.RemoveInteractors(ID.STICKYNOTES_HANDLER);
    }
}

/// <summary>A balloon that sticks to a car or to a stand for balloons.</summary>
public sealed class Ballon : StickyNotes
{
    const float SinkingSpeed = 2.2f, Sway = 0.3f;

    /// <summary>Painted on it, for puzzles that ask for it.</summary>
    public int ballNumber;

    public override void Init()
    {
        base.Init();
        id = ID.BALLOON;
        onReleaseFilter.AddInteractors(ID.BALLON_STAND);
        onReleaseFilter.RemoveInteractors(ID.STICKYNOTES_HANDLER);
    }

    /// <summary>It sinks slowly, from side to side.</summary>
    public override Steps FallFromAbove(Vector3 target)
    {
        var start = Position;
        float height = Math.Abs(start.Y - target.Y);
        return Tween(Stage.TickSeconds * SinkingSpeed / height, part =>
            Position = Vector3.Lerp(start, target, part).SetZ(target.Z)
                + Vector3.UnitX * Sway * (1 - part) * MathF.Sin(part * height * 1.5f));
    }
}

/// <summary>Something with places to which things stick. They are saved with it, each in its place.</summary>
public abstract class StickyPlaces : IOTapTarget
{
    protected const float InFront = 0.02f;

    public readonly Links<IObject> Child = new();

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    /// <summary>In the order in which they fill.</summary>
    protected abstract List<Node> Places { get; }

    protected Node? FreePlace => Places.Find(IsFree);

    public override void OnChildRemoved(IEntity child)
    {
        if (child is not IObject thing) return;
        Child.Remove(thing);
        thing.LocalScaleLerped = Vector2.One;
    }

    public override JsonNode ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node).WithName(this);
        node["children"] = Child.OrderBy(thing => Places.IndexOf(thing.Node.Parent!)).ToItems();
        return node;
    }

    /// <summary>Each to the place where it stuck, for one before it may have been taken.</summary>
    public override void FromJSON(JsonNode? node)
    {
        foreach (var item in node.Items("children"))
            this.RestoreItem(item, Node, thing => Stick(thing, Places.Find(place => IsFree(place) && IsAt(place, thing)), atOnce: true));
    }

    /// <summary>Without a place it sticks where it was let go.</summary>
    protected void Stick(IObject thing, Node? place, bool atOnce = false)
    {
        thing.SetParent(this, place ?? Node);
        Child.Add(thing);
        if (place != null) thing.GlideOnto(new(0, 0, -InFront), atOnce);
        // Before those in the places, and no longer in front of the whole room.
        else thing.Node.Position = thing.Position.SetZ(Position.Z - 1 - InFront * Child.Count);
    }

    static bool IsFree(Node place) => place.HeldObjects().Count == 0;

    static bool IsAt(Node place, IObject thing) => Vector2.Distance(place.Position.AsVector2(), thing.Position.AsVector2()) < 0.1f;
}

/// <summary>A board with a place for each note: the first free one takes it. On a full board it sticks where it was let go.</summary>
public class StickyNotes_Handler : StickyPlaces
{
    /// <summary>The places, in the order in which they fill.</summary>
    [Own] public List<Node> notes_slots = [];

    protected sealed override List<Node> Places => notes_slots;

    /// <summary>The kind of note that it takes.</summary>
    protected virtual int NoteKind => ID.STICKYNOTES;

    public override void Init()
    {
        base.Init();
        id = ID.STICKYNOTES_HANDLER;
    }

    public override bool Suits(IObject thing) => thing.id == NoteKind;

    public override bool Accepts(IObject thing) => true;

    protected override void Receive(IObject thing) => Stick(thing, FreePlace);
}

/// <summary>A stand with a place for each balloon: the first free one takes it. On a full stand it sticks where it was let go.</summary>
public sealed class BallonStand : StickyNotes_Handler
{
    protected override int NoteKind => ID.BALLOON;

    public override void Init()
    {
        base.Init();
        id = ID.BALLON_STAND;
    }
}
