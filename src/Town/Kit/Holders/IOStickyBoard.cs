namespace Wuvi.Kit.Holders;

/// <summary>A letter magnet, which says its letter. It sticks to boards, but not to other magnets.</summary>
public class IOStickyObject : IOSimple
{
    /// <summary>Its letter.</summary>
    public string alphabet = "";

    bool isOverlaping;

    [Own] string? voice;

    /// <summary>It was let go over another magnet, and a board must not take it.</summary>
    public bool IsOverlaping => isOverlaping;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.STICKYBOARD, ID.STICKYOBJECT);
        id = ID.STICKYOBJECT;
        voice = iSystem.Audio.GetAudioKey($"{alphabet} letter", "blank");
    }

    public override void OnReleased()
    {
        isOverlaping = false;
        base.OnReleased();
    }

    public override bool OnHandleInteractee(IObject interactee)
    {
        if (interactee is IOStickyObject magnet && Parent is IOStickyBoard) magnet.isOverlaping = true;
        return false;
    }

    public void Speak() => iSystem.Audio.PlayOneShot(voice);
}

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

    public override bool OnHandleInteractee(IObject interactee)
    {
        if (interactee is not IOStickyObject { IsOverlaping: false } magnet) return false;
        var place = magnet.Position - new Vector3(Overflow(magnet), 0);
        magnet.Speak();
        magnet.SetParent(this, Content);
        magnet.MoveTo(place.SetZ(Content.Position.Z - InFront));
        child.Add(magnet);
        return true;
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

    public override void PutBack(IObject thing)
    {
        if (thing is not IOStickyObject magnet) return;
        magnet.SetParent(this, Content);
        magnet.Node.Position = magnet.Position.SetZ(Content.Position.Z - InFront);
        child.Add(magnet);
    }

    /// <summary>How far it sticks out: to the left and below that is negative.</summary>
    Vector2 Overflow(IObject magnet)
    {
        float x = Left > magnet.Left ? magnet.Left - Left : Right < magnet.Right ? magnet.Right - Right : 0;
        float y = Top < magnet.Top ? magnet.Top - Top : Bottom > magnet.Bottom ? magnet.Bottom - Bottom : 0;
        return new(x, y);
    }
}
