using Wuvi.Kit.Food;
using Wuvi.Kit.Machines;

namespace Wuvi.Kit.Cooking;

/// <summary>
/// The frying oven. A tap opens it; raw food that is put in shuts it, is fried, and is served on a fresh plate when it opens again.
/// What it is doing follows from what lies in it, so nothing can jam it.
/// </summary>
public sealed class IOOven : IOTapTarget
{
    const string Frying = "Fryingmachine";

    /// <summary>Where the food and the plate stand; a third number is their depth.</summary>
    [Place] public Vector3 holdPoint = new(0, 0, -Units.LayerDepth / 2);

    /// <summary>Its looks: the first is shut, all others are open.</summary>
    [Own] public List<Node> states = [];

    /// <summary>The look that it begins with.</summary>
    public int currentState;

    /// <summary>Shown while it fries. Its clip "Fryingmachine" says for how long.</summary>
    [Own] public Animator animObject = null!;

    /// <summary>Shown while it rests.</summary>
    [Own] public Node? stillObject;

    /// <summary>What cooked food is served on; left out, it stays as it lies.</summary>
    public Template? platePrefab;

    /// <summary>Where the open oven is tapped; left out, where the shut one is.</summary>
    public Shape? openCollider;

    /// <summary>Heard when it opens and shuts.</summary>
    [SoundKey] public string openSound = "lid open", closeSound = "lid close";

    TimedTask? frying;

    public bool IsOpen => currentState != 0;

    public bool IsFrying => frying is { IsRunning: true };

    public override Aim Aim => Aim.At;

    IObject? Inside => Node.HeldObjects().FirstOrDefault();

    public override void Init()
    {
        base.Init();
        id = ID.OVEN;
        SetAllActive(true);
        ShowState();
    }

    /// <summary>It stays open until the food that it has served is taken.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (IsFrying || (IsOpen && Inside is IOPlateSimple { Child: [{ prepared: true }, ..] })) ShowRefusal();
        else TryPlayAnimation();
        return true;
    }

    /// <summary>Opens or shuts it. Shut on raw food it fries, and opens again by itself.</summary>
    public void TryPlayAnimation()
    {
        currentState = (currentState + 1) % states.Count;
        PlaySound(IsOpen ? openSound : closeSound);
        ShowState();
        if (!IsOpen && Inside is IOEatableAdvanced { prepared: false } food) frying = Run(Fry(food));
    }

    /// <summary>One raw food, or a plate with one.</summary>
    public override bool Suits(IObject thing) => RawFoodOf(thing) != null;

    /// <summary>It takes food while it is open and empty. The empty plate of the last food is no hindrance.</summary>
    public override bool Accepts(IObject thing) =>
        IsOpen && Inside is (null or IOPlateSimple { IsEatablePresent: false }) && !thing.ComesBackRaw();

    /// <summary>It says no to what is cooked already, and to an empty plate.</summary>
    public override bool SeemsToTake(IObject thing) => thing.onReleaseFilter.IsMatch(id);

    /// <summary>The plate goes, and the room's own comes back.</summary>
    protected override void Receive(IObject thing)
    {
        var food = RawFoodOf(thing)!;
        if (Inside is { } formerPlate) iSystem.Trash.Dump(formerPlate);
        food.SetParent(this);
        food.LocalRotationLerped = 0;
        food.MoveTo(SeatOf(food), isLocal: true);
        if (thing != food) iSystem.Trash.Dump(thing);
        TryPlayAnimation();
    }

    /// <summary>What has been cooked in it is served.</summary>
    public override void OnChildAttached(IEntity child)
    {
        bool isRaw = child is IOEatableAdvanced { prepared: false };
        if (platePrefab == null || iSystem.IsRestoring || isRaw || child is not IOEatable food) return;
        var plate = (IOPlateSimple)this.Produce(platePrefab, Node.ToWorld(holdPoint));
        plate.SetParent(this);
        plate.LocalPosition = SeatOf(plate);
        plate.PlaceEatable(food);
    }

    public override JsonNode ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node).WithName(this);
        node["state"] = currentState;
        node["children"] = Node.HeldObjects().ToItems();
        return node;
    }

    /// <summary>What was frying goes on.</summary>
    public override void FromJSON(JsonNode? node)
    {
        currentState = Math.Clamp((int)(node.Number("state") ?? 0), 0, states.Count - 1);
        foreach (var item in node.Items("children")) this.RestoreItem(item, Node, PutBack);
        ShowState();
        if (!IsOpen && Inside is IOEatableAdvanced food) frying = Run(Fry(food));
    }

    Steps Fry(Link<IOEatableAdvanced> food)
    {
        while (food.Value is { IsMoving: true }) yield return Wait.Frame;
        try
        {
            SetAllActive(false);
            animObject.Restart(Frying);
            animObject.Get<AudioSource>()?.Play();
            // It begins to wait first, and so is ready when the oven opens.
            if (food.Value is { } raw && raw.Parent == this) raw.PrepareEatable(animObject.Length);
            yield return Wait.Seconds(animObject.Length);
        }
        finally
        {
            if (!IsDestroyed) SetAllActive(true);
        }
        TryPlayAnimation();
    }

    void ShowState()
    {
        states.ShowOnly(currentState);
        MoveTouchArea(IsOpen ? openCollider : null);
    }

    void SetAllActive(bool resting)
    {
        stillObject?.Show(resting);
        animObject.Node.Show(!resting);
    }

    public override void PutBack(IObject thing)
    {
        thing.SetParent(this);
        (thing.LocalPosition, thing.LocalRotation) = (SeatOf(thing), 0);
    }

    static IOEatableAdvanced? RawFoodOf(IObject thing)
    {
        var food = thing is not IOPlateSimple plate ? thing as IOEatableAdvanced : plate.Child is [var only] ? only : null;
        return food is { prepared: false } ? food : null;
    }

    Vector3 SeatOf(IObject thing) => holdPoint - new Vector3(0, thing.MainCollider.shape.Bounds.Bottom, 0);
}
