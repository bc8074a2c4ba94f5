namespace Wuvi.Kit.Gadgets;

/// <summary>
/// A wrapping that opens once: it is used up, and what was in it stands in its place. The child's own things may be packed into it;
/// then it gives back those and nothing else.
/// </summary>
public abstract class IOWrapping : IOSimple
{
    /// <summary>How close together the things stand that come out of it.</summary>
    const float Closeness = 0.85f;

    /// <summary>Holds what is packed, out of sight.</summary>
    [Own] Node? inside;

    public bool IsOpened { get; private set; }

    /// <summary>What has been packed into it, the first thing first.</summary>
    public IReadOnlyList<IObject> Packed => inside?.HeldObjects() ?? [];

    /// <summary>Once opened it lives on in what was in it: a file with both would give the child a second one.</summary>
    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        if (IsOpened) return null;
        node = base.ToJSON(node);
        if (Packed.Count > 0) node?["children"] = Packed.ToItems();
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        foreach (var item in node.Items("children")) this.RestoreItem(item, Node, Pack);
    }

    /// <summary>Takes a thing of the child's in. It leaves its holder, and is gone from the room until the wrapping is opened.</summary>
    public void Pack(IObject thing)
    {
        if (inside == null)
        {
            inside = new("inside");
            inside.SetParent(Node, keepPlace: false);
            inside.SetActive(false);
        }
        thing.SetParent(this, inside);
        thing.GlideOnto(default, atOnce: true);
    }

    /// <summary>It stays as a picture for so many seconds. What was in a thing from a machine comes back no more than that does.</summary>
    protected IObject? Unwrap(Template? content, float seconds)
    {
        var own = new Links<IObject>(Packed);
        // Before the wrapping is used up with all that is in it.
        foreach (var thing in own)
        {
            thing.SetParent(null);
            // A box that was thrown away is smaller already.
            thing.LocalScale = Vector2.One;
        }
        IsOpened = true;
        iSystem.Ledger.UsedUp(this);
        MakeRoom();
        this.Invoke(DestroySceneObject, seconds);
        SetDown(own);
        return content == null || own.Count > 0 ? null : SetDown(MakeContent(content));
    }

    IObject MakeContent(Template content)
    {
        var thing = iSystem.Make(content.Get<IObject>()!, Position + 3 * Vector3.UnitZ);
        if (!respawnable) (thing as IOSimple)?.MarkAsMade();
        return thing;
    }

    /// <summary>Puts things down side by side, for nothing may hide behind its neighbour.</summary>
    void SetDown(Links<IObject> things)
    {
        float x = Position.X - Closeness * things.Sum(thing => thing.Width) / 2;
        foreach (var thing in things)
        {
            x += Closeness * thing.Width / 2;
            thing.Node.Position = new(x, Position.Y, Position.Z + 3);
            x += Closeness * thing.Width / 2;
            SetDown(thing);
        }
    }

    /// <summary>Puts a thing down foot on foot: a hair above the table, it would miss it.</summary>
    IObject SetDown(IObject thing)
    {
        thing.Position = thing.StartPosition = thing.PositionAfterSettingBottom(Bottom);
        thing.OnReleased();
        thing.Squash(-3);
        return thing;
    }

    /// <summary>Leaves its seat to what was in it, and is only a picture in front of that from now on.</summary>
    void MakeRoom()
    {
        moveTask?.Stop();
        SetParent(null);
        ToggleAllColliders(false);
        Node.Position = Position.SetZ(InteractiveSystem.DRAG_Z_ORDER);
    }
}
