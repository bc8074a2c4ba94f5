using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Jungle;

/// <summary>Shows one thing after the other in its window, and gives whatever is there at the moment of the tap.</summary>
public sealed class IOTapInstantiate : IOSimple
{
    const int Puffs = 8;

    /// <summary>What it shows and gives.</summary>
    public List<Template> items = [];

    /// <summary>The window. What is seen in it are mere pictures.</summary>
    [Own] public Node content = null!;

    /// <summary>Whether the window is hidden, so that nobody knows what comes next.</summary>
    public bool dontShowContent;

    /// <summary>How many things it shows in a second.</summary>
    public float cycleSpeed = 1;

    /// <summary>Where a thing comes out if there is no slot for it.</summary>
    [Place] public Vector3 spawnPoint;

    /// <summary>A puff when a thing comes out.</summary>
    [Own] public Particles? poof;

    /// <summary>The slot that holds it. The next comes only when that has been taken.</summary>
    [Own] public OutputSlot? parentTransform;

    Link<IObject> spawned, taken;

    /// <summary>The pictures, in the order of the things.</summary>
    [field: Own]
    public List<Node> itemList { get; } = [];

    /// <summary>The number of the thing that the window shows, and that a tap gives.</summary>
    public int currentIndex { get; private set; }

    /// <summary>The last thing that it has given, until somebody takes it.</summary>
    public IObject? spawnedItem => spawned;

    public override void Init()
    {
        base.Init();
        isStatic = true;
        // What the window shows is of the moment, and nobody's to keep.
        content.GetOrAddComponent<StartsAnew>();
        foreach (var item in items) itemList.Add(PictureOf(item));
        content.Show(!dontShowContent);
        Run(CycleThroughItems());
    }

    /// <summary>A press goes on to the room, which scrolls.</summary>
    public override IObject? OnPointerDown(Vector2 point, int pointerId) => null;

    /// <summary>
    /// While its slot is full it only points at what lies there. The tap that has just taken that does not call for the next.
    /// </summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (taken.Value?.TouchCollider.Reaches(point) == true) return false;
        if (parentTransform is { IsFree: false })
        {
            parentTransform.Thing?.Node.SayNo();
            return false;
        }
        PlayPickSound();
        poof?.Burst(Puffs);
        Squash(-1.5f);
        spawned = parentTransform?.Give(items[currentIndex]) ?? Give(items[currentIndex]);
        return true;
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child == spawned.Value) spawned = null;
        if (child is not IObject thing) return;
        taken = thing;
        this.HopOutIfOnlyTapped(thing);
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (cycleSpeed <= 0) check.Mistake(nameof(cycleSpeed), "it must show more than none in a second");
        if (items.Count == 0) check.Mistake(nameof(items), "it has nothing to show");
    }

    /// <summary>For as long as it stands there, whatever is taken meanwhile.</summary>
    Steps CycleThroughItems()
    {
        while (true)
        {
            for (int i = 0; i < itemList.Count; i++)
            {
                itemList[(i + itemList.Count - 1) % itemList.Count].Visible = false;
                itemList[i].Visible = true;
                currentIndex = i;
                yield return Wait.Seconds(1 / cycleSpeed);
            }
            yield return Wait.Frame;
        }
    }

    Node PictureOf(Template item)
    {
        var picture = new Node(item.Name, content) { IsGroup = true, Visible = false };
        picture.Portray(item);
        return picture;
    }

    /// <summary>Without a slot every tap gives another. The one before hops out of its way.</summary>
    IObject Give(Template item)
    {
        if (spawned.Value is { } last) this.LetFallBefore(last);
        var copy = this.ProduceFresh(item, Node.ToWorld(spawnPoint), thing => items.Exists(other => other.Guid == thing.PrefabGuid));
        copy.SetParent(this);
        copy.LocalPosition = spawnPoint - new Vector3(copy.Get<RestPoint>()?.restPoint ?? default, 0);
        return copy;
    }
}
