using Wuvi.Kit.Machines;
using Wuvi.Kit.Tools;

namespace Wuvi.Kit.Stacks;

/// <summary>What piles up: only things of the same sort stand on each other.</summary>
public enum StackObjects { None = -1, Coin, Paper, NoteBudles, Goldbar, Plate, Tiffin, Orange, Book, Bowl, Tyre, Towel }

/// <summary>
/// A thing on which one more of its sort can stand, which carries the next. Whoever lifts one lifts all that is above it.
/// </summary>
public class IOStack : IOSimple, IGoesOff
{
    const float SecondsOfCracking = 0.6f;

    static readonly int[] Machines = [ID.STACKOBJECT, ID.COPIER_MACHINE, ID.COUNTING_MACHINE, ID.WHEEL_INTERACTOR, ID.DOUGHSINGLE];

    /// <summary>Where the foot of the next one stands; a third number is its depth.</summary>
    [Place] public Vector3 stackPoint = new(0, 0, -Units.LayerDepth / 2);

    /// <summary>Its width is that of the widest thing that may stand on it; left out, its own.</summary>
    public Shape? stackArea;

    /// <summary>What it piles up with.</summary>
    public StackObjects stackCategory = StackObjects.None;

    /// <summary>A hammer makes a pet of it.</summary>
    public bool isonhoveranimate;

    /// <summary>The pets, one of which a hammer makes of it.</summary>
    public List<Template> petList = [];

    Link<IOStack> above;

    /// <summary>What stands on it.</summary>
    public IOStack? childObj => above;

    public override Aim Aim => Aim.Into;

    float AreaWidth => (stackArea ?? MainCollider.shape).Size.X;

    /// <summary>How high its own point is above its foot.</summary>
    float Distance => -MainCollider.shape.Bounds.Bottom;

    public override void Init()
    {
        base.Init();
        id = ID.STACKOBJECT;
        onReleaseFilter.AddInteractors(Machines);
    }

    /// <summary>Things that have nothing to do with piles share its number.</summary>
    public override bool Suits(IObject thing) => thing is IOStack stack && Fits(stack);

    public override bool SeemsToTake(IObject thing) => thing is IOStack && thing.onReleaseFilter.IsMatch(id);

    public override bool Accepts(IObject thing) => childObj == null && !Node.IsWithin(thing.Node);

    protected override void Receive(IObject thing) => Bear((IOStack)thing, atOnce: false);

    public override void PutBack(IObject thing) => Bear((IOStack)thing, atOnce: true);

    void Bear(IOStack stack, bool atOnce)
    {
        stack.SetParent(this);
        stack.GlideOnto(stackPoint + stack.Distance * Vector3.UnitY, atOnce);
        above = stack;
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child != childObj) return;
        (childObj!.LocalScaleLerped, childObj.LocalRotationLerped) = (Vector2.One, 0);
        above = null;
    }

    public override JsonNode ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node).WithName(this);
        node["children"] = (childObj is { } next ? new IObject[] { next } : []).ToItems();
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        foreach (var item in node.Items("children")) this.RestoreItem(item, Node, thing => OnHandleInteractee(thing));
    }

    /// <summary>For the hammer: what was hidden in it comes out. Meanwhile it plays "breaks", if it has such a clip.</summary>
    public void StoneBreak()
    {
        if (!isonhoveranimate || petList.Count == 0) return;
        Get<Animator>()?.PlayIfItHas("breaks");
        this.Invoke(LetPetOut, SecondsOfCracking);
    }

    void IGoesOff.GoOff() => StoneBreak();

    bool Fits(IOStack stack) => stack.id is ID.STACKOBJECT or ID.DOUGHSINGLE or ID.TOWEL
        && stack.stackCategory == stackCategory
        // An open book is wider, and a tap that is to shut it must not push it off its pile.
        && (stack.MainCollider.shape.Size.X <= AreaWidth + Collider.Slack || stack.LeftOnlyByTouch == this);

    /// <summary>
    /// What stood on it comes down when it is gone. In a nest the next one lies soon, and would hide a pet that stayed there.
    /// </summary>
    void LetPetOut()
    {
        if (IsDestroyed) return;
        var pet = this.ProduceFresh(petList[Stage.Random.Next(petList.Count)], Position);
        if (Parent is RefillingSpot spot) (spot.Node.GetAbove<IOWrapper>() ?? (IEntity)spot).LetFallBeside(pet);
        else pet.OnReleased();
        pet.Squash(-2);
        if (childObj is { } next)
        {
            next.SetParent(null);
            next.ReleaseSoon();
        }
        DestroySceneObject();
    }
}
