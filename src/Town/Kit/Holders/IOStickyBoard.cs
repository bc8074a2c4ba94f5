/*
 * Keeps a list of the letter magnets on a board and saves and restores them from it. A drop comes
 * in through Receive and a saved magnet through PutBack; both call Stick, which parents it, lists
 * it and works out its place. Only a drop speaks and goes there by MoveTo. OnChildRemoved takes a
 * leaver off the list, so that ToJSON no longer writes it.
 */
namespace Wuvi.Kit.Holders;

/// <summary>Magnets stay on it where they are put, pulled inside its edges.</summary>
public class IOStickyBoard : IObject
{
    const float InFront = 1;

    /// <summary>What the magnets hang under; left out, the board itself.</summary>
    [Own] public Node? content;

    readonly Links<IOStickyObject> child = new();

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    Node Content => content ??= Node;

    public override void Init() => (isStatic, id) = (true, ID.STICKYBOARD);

    public override bool Suits(IObject thing) => thing is IOStickyObject;

    /// <summary>
    /// The cast throws for anything but a magnet, so Suits has to be asked first.
    /// </summary>
    public override bool Accepts(IObject thing) => !((IOStickyObject)thing).IsOverlaping;

    protected override void Receive(IObject thing)
    {
        var magnet = (IOStickyObject)thing;
        magnet.Speak();
        magnet.MoveTo(Stick(magnet));
    }

    public override void PutBack(IObject thing)
    {
        if (thing is IOStickyObject magnet) magnet.Node.Position = Stick(magnet);
    }

    public override void OnChildRemoved(IEntity leaver)
    {
        if (leaver is IOStickyObject magnet) child.Remove(magnet);
        base.OnChildRemoved(leaver);
    }

    public override JsonNode ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node).WithName(this);
        node["children"] = child.ToItems();
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        foreach (var item in node.Items("children")) this.RestoreItem(item, Content, PutBack);
    }

    /// <summary>Answers its place there.</summary>
    Vector3 Stick(IOStickyObject magnet)
    {
        magnet.SetParent(this, Content);
        child.Add(magnet);
        return (magnet.Position - new Vector3(Overflow(magnet), 0)).SetZ(Content.Position.Z - InFront);
    }

    /// <summary>How far it sticks out: to the left and below that is negative.</summary>
    Vector2 Overflow(IObject magnet)
    {
        // With the board's left edge at 2 and the magnet's at 1.7 this is -0.3, which Stick
        // subtracts, moving the magnet 0.3 to the right. If it sticks out on both sides, the left
        // edge decides, as the top does below.
        float x = Left > magnet.Left ? magnet.Left - Left : Right < magnet.Right ? magnet.Right - Right : 0;
        float y = Top < magnet.Top ? magnet.Top - Top : Bottom > magnet.Bottom ? magnet.Bottom - Bottom : 0;
        return new(x, y);
    }
}
