using Wuvi.Kit.Cooking;

namespace Wuvi.Kit.Machines;

/// <summary>
/// A machine that shows one shape at a time and makes it on demand, one after the other: the next only when the last has been taken.
/// Its clips are "anim0", at rest, and "anim1", working.
/// </summary>
public class IOSelector : IOTapTarget
{
    const float MakingSeconds = 4;

    /// <summary>Shows it at work.</summary>
    [Own] public Animator? animator;

    /// <summary>A picture of each shape, of which one is seen.</summary>
    [Own] public List<Node> shapesSprite = [];

    /// <summary>The templates of the shapes, in the same order.</summary>
    public List<Template> shapesObject = [];

    /// <summary>Where the foot of the made shape stands.</summary>
    [Own] public Node slot = null!;

    /// <summary>Without a dough in it nothing is made; left out, it needs none.</summary>
    [Own] public IODoughSlot? doughSlot;

    /// <summary>Another part, such as a lever, that plays the machine's clips with it.</summary>
    [Own] public Animator? anotherAnim;

    /// <summary>Heard when a shape is made.</summary>
    [SoundKey] public string? dingSound;

    Link<IObject> made;

    /// <summary>The shape that it has made, until somebody takes it.</summary>
    public IObject? items
    {
        get => made;
        protected set => made = value;
    }

    /// <summary>The number of the chosen shape.</summary>
    public int states { get; protected set; }

    public bool isintantiating { get; protected set; }

    public override bool IsAtRest => !isintantiating && base.IsAtRest;

    public override void Init()
    {
        base.Init();
        ShowShape(0);
        SettingIsystem();
    }

    /// <summary>For the arrows: after the last shape comes the first.</summary>
    public void OnTap(int step) => ShowShape(states + step);

    /// <summary>A tap on the machine itself shows the next shape, as the arrow does.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        OnTap(1);
        Squash(-1.5f);
        iSystem.Audio.PlayOneShot("button");
        return true;
    }

    /// <summary>Makes the chosen shape, and uses up the dough a while later. What stands in the way shakes.</summary>
    public virtual Steps InstantiateItem()
    {
        if (isintantiating) yield break;
        if ((items ?? (doughSlot is { dough: null } ? doughSlot : null)) is { } missing)
        {
            missing.ShowRefusal();
            yield break;
        }
        Hold(this.Produce(shapesObject[states], slot.Position));
        items!.Squash(-3);
        animator?.Restart("anim1");
        anotherAnim?.Restart("anim1");
        PlayDingSound();
        yield return Wait.For(Finish());
    }

    /// <summary>The shape is there, and the dough not yet gone. After a restart it begins here.</summary>
    protected virtual Steps Finish()
    {
        isintantiating = true;
        try
        {
            yield return Wait.Seconds(MakingSeconds);
        }
        finally
        {
            isintantiating = false;
        }
        doughSlot?.UseUp();
        anotherAnim?.Play("anim0");
    }

    /// <summary>It stays the machine's own until it is carried off, also when a belt takes it along.</summary>
    public virtual void Hold(IObject shape)
    {
        items = shape;
        shape.SetParent(this, slot);
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child != items) return;
        items = null;
        animator?.Play("anim0");
    }

    public void PlayDingSound() => iSystem.Audio.PlayOneShot(dingSound);

    /// <summary>Brings what is among its parts into the scene.</summary>
    public void SettingIsystem()
    {
        foreach (var part in Node.GetAllBelow<IObject>(includeInactive: true)) part.SetISystem(iSystem);
    }

    [Saved("state")]
    int Chosen
    {
        get => states;
        set => ShowShape(value);
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node).WithName(this);
        if (isintantiating) node[nameof(isintantiating)] = true;
        return node.WithChild(items);
    }

    /// <summary>What it was making it finishes, or the dough would be there a second time.</summary>
    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        if (node.Flag(nameof(isintantiating))) Run(Finish());
        if (node.Entry("child") is { } item) this.RestoreItem(item, slot, Hold);
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (shapesObject.Count == 0 || shapesObject.Count != shapesSprite.Count)
            check.Mistake(nameof(shapesObject), "it needs as many shapes as pictures, and at least one");
        check.NeedsClip(nameof(animator), animator, "anim0", "anim1");
        check.NeedsClip(nameof(anotherAnim), anotherAnim, "anim0", "anim1");
    }

    void ShowShape(int shape)
    {
        states = shapesSprite.InRound(shape);
        shapesSprite.ShowOnly(states);
    }
}
