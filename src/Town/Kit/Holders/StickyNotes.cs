namespace Wuvi.Kit.Holders;

/// <summary>A note that sticks to boards.</summary>
public class StickyNotes : IOSimple
{
    /// <summary>Where it came into the scene.</summary>
    public Vector3 pos { get; private set; }

    public override void Init()
    {
        base.Init();
        (id, pos) = (ID.STICKYNOTES, Position);
        onReleaseFilter.AddInteractors(ID.STICKYNOTES_HANDLER, ID.CAR);
    }
}

/// <summary>A board with a place for each note: the first free one takes it. On a full board it sticks where it was let go.</summary>
public class StickyNotes_Handler : IOTapTarget
{
    const float InFront = 0.02f;

    /// <summary>The places, in the order in which they fill.</summary>
    [Own] public List<Node> notes_slots = [];

    public readonly Links<IObject> Child = new();

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    /// <summary>The kind of note that it takes.</summary>
    protected virtual int NoteKind => ID.STICKYNOTES;

    public override void Init()
    {
        base.Init();
        id = ID.STICKYNOTES_HANDLER;
    }

    public override bool Suits(IObject thing) => thing.id == NoteKind;

    public override bool OnHandleInteractee(IObject interactee)
    {
        if (!Suits(interactee)) return false;
        Stick(interactee, notes_slots.Find(IsFree), atOnce: false);
        return true;
    }

    public override void OnChildRemoved(IEntity child)
    {
        if (child is not IObject note) return;
        Child.Remove(note);
        note.LocalScaleLerped = Vector2.One;
    }

    public override JsonNode ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node) ?? new JsonObject();
        node["name"] = Name;
        node["children"] = Child.OrderBy(note => notes_slots.IndexOf(note.Node.Parent!)).ToItems();
        return node;
    }

    /// <summary>Each to the place where it hung, for a note before it may have been taken.</summary>
    public override void FromJSON(JsonNode? node)
    {
        foreach (var item in node.Items("children"))
            this.RestoreItem(item, Node, note => Stick(note, notes_slots.Find(slot => IsFree(slot) && IsAt(slot, note)), atOnce: true));
    }

    static bool IsFree(Node slot) => slot.HeldObjects().Count == 0;

    static bool IsAt(Node slot, IObject note) => Vector2.Distance(slot.Position.AsVector2(), note.Position.AsVector2()) < 0.1f;

    void Stick(IObject note, Node? slot, bool atOnce)
    {
        note.SetParent(this, slot ?? Node);
        Child.Add(note);
        if (slot != null) note.GlideOnto(new(0, 0, -InFront), atOnce);
        // Before those in the places, and no longer in front of the whole room.
        else note.Node.Position = note.Position.SetZ(Position.Z - 1 - InFront * Child.Count);
    }
}
