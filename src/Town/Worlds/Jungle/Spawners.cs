using Wuvi.Kit.Machines;
using Wuvi.Kit.Plants;

namespace Wuvi.Worlds.Jungle;

/// <summary>
/// Offers one thing at a tap, and the next only when that has been taken. Until then the thing is a part of it, and gone at the next visit.
/// </summary>
public abstract class OneAtATime : IOTapTarget, IStartsAnew
{
    const float Nearer = -0.1f;

    /// <summary>Plays "anim1" at work, and "anim0" when its thing has been taken; left out, the one on its own node.</summary>
    [Own] public Animator? animator;

    /// <summary>Heard when it sets to work.</summary>
    [SoundKey] public string? sound;

    readonly Crop crop;
    Link<IObject> taken;

    protected OneAtATime() => crop = new(this);

    /// <summary>What waits to be taken.</summary>
    protected IObject? Waiting => crop.Pieces.FirstOrDefault();

    protected virtual bool IsBusy => Waiting != null;

    /// <summary>How far before it a thing comes down that has only been tapped.</summary>
    protected virtual float StepOut => Holding.FirstRow;

    public override void Init()
    {
        base.Init();
        id = ID.SIMPLE;
        animator ??= Get<Animator>();
    }

    /// <summary>
    /// Before it has given away what it has, it only points at that. The tap that has just taken one does not call for the next.
    /// </summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (taken.Value?.TouchCollider.Reaches(point) == true) return false;
        if (IsBusy)
        {
            Waiting?.Node.SayNo();
            return true;
        }
        animator?.Restart("anim1");
        iSystem.Audio.PlayOneShot(sound);
        Begin();
        return true;
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (!crop.Release(child)) return;
        animator?.Play("anim0");
        taken = (IObject)child;
        this.HopOutIfOnlyTapped((IObject)child, StepOut);
    }

    protected abstract void Begin();

    protected IObject Offer(List<Template> templates, Node place) => crop.Hang(templates.GetRandomElement(), place, Nearer);

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        check.NeedsClip(nameof(animator), animator ?? Get<Animator>(), "anim0", "anim1");
    }
}

/// <summary>A patch of soil: a tap, and some plant or other comes up, half as large as it will be in the hand.</summary>
public sealed class IOPlantSpawner : OneAtATime
{
    const float SizeInSoil = 0.5f, SecondsToGrow = 0.5f;

    /// <summary>What may come up.</summary>
    public List<Template> plantPrefabs = [];

    /// <summary>Where it grows.</summary>
    [Own] public Node restPoint = null!;

    /// <summary>A plant waits to be picked.</summary>
    public bool isPlantCreated => IsBusy;

    /// <summary>A grown plant must not hide the next.</summary>
    protected override float StepOut => 1.9f;

    /// <summary>Makes a plant, unless one waits.</summary>
    public void InstantiateObject()
    {
        if (!isPlantCreated) Run(Grow(Offer(plantPrefabs, restPoint)));
    }

    protected override void Begin() => InstantiateObject();

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (plantPrefabs.Count == 0) check.Mistake(nameof(plantPrefabs), "nothing can grow there");
    }

    /// <summary>Whoever is quicker has it at its full size at once.</summary>
    Steps Grow(Link<IObject> sprout) => IObject.Tween(Stage.TickSeconds / SecondsToGrow, progress =>
    {
        if (sprout.Value is { } plant && plant.Parent == this) plant.LocalScale = new(Easing.EaseOutBack(0, SizeInSoil, progress));
    });
}

/// <summary>A rod over the water: a tap casts it, and soon a fish hangs there. It wriggles for a while before a hand can take it.</summary>
public sealed class IOFishCatcher : OneAtATime
{
    const float SecondsToBite = 0.5f;

    /// <summary>What may bite.</summary>
    public List<Template> fishes = [];

    /// <summary>Where the fish hangs.</summary>
    [Own] public Node fishHolder = null!;

    /// <summary>For how many seconds it wriggles.</summary>
    public float waitForSec = 1;

    TimedTask? casting;

    /// <summary>A fish hangs there.</summary>
    public bool isFish => Waiting != null;

    protected override bool IsBusy => isFish || casting is { IsRunning: true };

    public Steps InstantiateObject()
    {
        yield return Wait.Seconds(SecondsToBite);
        if (isFish) yield break;
        var fish = Offer(fishes, fishHolder);
        fish.LocalScale = Vector2.One;
        try
        {
            fish.TouchCollider.Enabled = false;
            yield return Wait.Seconds(waitForSec);
        }
        finally
        {
            if (!fish.IsDestroyed) fish.TouchCollider.Enabled = true;
        }
    }

    protected override void Begin() => casting = Run(InstantiateObject());

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (fishes.Count == 0) check.Mistake(nameof(fishes), "no fish can bite");
    }
}

/// <summary>Shows one thing after the other in its window, and gives whatever is there at the moment of the tap.</summary>
public sealed class IOTapInstantiate : IOSimple
{
    const int Puffs = 8;

    /// <summary>What it shows and gives.</summary>
    public List<Template> items = [];

    /// <summary>The window. What is seen in it are mere pictures.</summary>
    [Own] public Node content = null!;

    /// <summary>Hides the window.</summary>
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

    /// <summary>Which one is seen.</summary>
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
