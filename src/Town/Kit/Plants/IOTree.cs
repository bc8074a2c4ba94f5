namespace Wuvi.Kit.Plants;

/// <summary>
/// A tree that keeps fruit and flowers which are put into its crown. A tap shakes it, and its clip "anim1" lets them fall.
/// </summary>
public sealed class IOTree : IOTapTarget
{
    /// <summary>The crown, into which fruit and flowers can be put.</summary>
    public Shape interactCollider = null!;

    /// <summary>What is kept hangs below this node.</summary>
    [Own] public Node content = null!;

    /// <summary>How deep in the crown all that is kept hangs.</summary>
    public float localZ = -0.2f;

    /// <summary>Heard at a tap, and when things fall.</summary>
    [SoundKey] public string? tapSound, fallSound;

    readonly Links<IObject> children = new();

    public override bool IsHolder => true;

    [field: Own]
    Animator animator => field ??= Get<Animator>()!;

    public override void Init()
    {
        base.Init();
        id = ID.TREE;
        InteracteeCollider.shape = interactCollider;
    }

    public override bool Accepts(IObject thing) => InteracteeCollider.Contains(thing.Position.AsVector2());

    protected override void Receive(IObject thing)
    {
        PutBack(thing);
        thing.MoveTo(thing.LocalPosition.SetZ(localZ), isLocal: true);
    }

    public override void PutBack(IObject thing)
    {
        thing.SetParent(this, content);
        children.Add(thing);
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child is IObject thing) children.Remove(thing);
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        animator.Restart("anim1");
        iSystem.Audio.PlayOneShot(tapSound);
        return true;
    }

    public void FlowersFall()
    {
        iSystem.Audio.PlayOneShot(fallSound);
        Run(LetFall());
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node).WithName(this);
        node["children"] = children.ToItems();
        return node;
    }

    public override void FromJSON(JsonNode? node) => this.RestoreChildren(node, PutBack);

    Steps LetFall()
    {
        var wall = iSystem.Node.GetImmediateIEntities<IEWall>().First();
        foreach (var hanging in children.Select(thing => new Link<IObject>(thing)).ToList())
        {
            yield return Wait.Frame;
            if (hanging.Value is not { IsSelected: false } thing || thing.Parent != this) continue;
            thing.SetParent(null);
            wall.OnHandleInteractee(thing);
        }
    }
}
