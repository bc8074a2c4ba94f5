using Wuvi.Characters.Wearables;
using Wuvi.Kit.Bath;
using Wuvi.Kit.Clothing;
using Wuvi.Shell.Travel;

namespace Wuvi.Worlds.Monsters;

/// <summary>A hook for one towel or garment.</summary>
public sealed class IEClothsHolder : IEntity
{
    /// <summary>Where its upper edge hangs, or where it lies folded; a third number is its depth.</summary>
    [Place] public Vector3 holdPoint = new(0, 0, -Units.LayerDepth / 2);

    /// <summary>Whether what it holds hangs down to its full length.</summary>
    public bool hangs = true;

    Link<IObject> held;

    public IObject? Held => held.Value;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    public override void Init() => id = ID.IECLOTHS_HOLDER;

    public override bool Suits(IObject thing) => thing.id is ID.TOWEL or ID.BODY_WEAR;

    /// <summary>A drum looks as if it took anything.</summary>
    public override bool SeemsToTake(IObject thing) => Suits(thing) || (!hangs && this.IsOfferedFromAbove(thing));

    public override bool Accepts(IObject thing) => held.Value == null;

    protected override void Receive(IObject thing) => Hold(thing, atOnce: false);

    public override void PutBack(IObject thing) => Hold(thing, atOnce: true);

    public override void OnChildRemoved(IEntity child)
    {
        if (child == held.Value) held = null;
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = node.WithName(this);
        return node.WithChild(held);
    }

    public override void FromJSON(JsonNode? node) => this.RestoreChild(node);

    void Hold(IObject thing, bool atOnce)
    {
        thing.SetParent(this);
        held = thing;
        thing.GlideOnto(holdPoint - Vector3.UnitY * (hangs ? UpperEdgeOf(thing) : 0), atOnce);
    }

    static float UpperEdgeOf(IObject thing)
    {
        if (thing is BodyWear garment) return garment.Unfold();
        (thing as Kit.Stacks.IOTowel)?.OpenTowel();
        return thing.Top - thing.Position.Y;
    }
}

/// <summary>
/// A washing machine. Shut on something, it washes that, opens again by itself, and what comes out is clean. A wash that was left running
/// begins again.
/// </summary>
public sealed class IOWashingMachine : IOAnimatedDoor
{
    const float UntilTouchable = 0.5f;

    /// <summary>Where the clothes go.</summary>
    [Own] public IEClothsHolder holder = null!;

    /// <summary>Seen while it washes, in its clip "washinMachineAnim".</summary>
    [Own] public Animator animMachine = null!;

    /// <summary>Seen at any other time.</summary>
    [Own] public Node machinStatic = null!;

    TimedTask? washing;

    bool IsWashing => washing is { IsRunning: true };

    public override void Init()
    {
        base.Init();
        id = ID.WASHING_MACHINE;
        SetAllActive(true);
    }

    /// <summary>People are washed elsewhere.</summary>
    public override bool SeemsToTake(IObject thing) => base.SeemsToTake(thing) || thing.IsBeingPutInto(this);

    public override void IUpdate()
    {
        base.IUpdate();
        if (currentState == 0 && holder.Held != null && !IsWashing) washing = Run(Wash());
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (!IsWashing) return base.OnTap(point, pointerId);
        ShowRefusal();
        return true;
    }

    /// <summary>All that is dropped on it comes down before it, also while it is open.</summary>
    public override bool Obstructs(IObject thing) => !thing.ReachesBelow(Bottom);

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        check.NeedsClip(nameof(animMachine), animMachine, "washinMachineAnim");
    }

    Steps Wash()
    {
        try
        {
            // The door has to be shut first. Until then another finger may take the washing out.
            yield return Wait.Seconds(closeDuration);
            if (holder.Held == null) yield break;
            SetAllActive(false);
            animMachine.Restart("washinMachineAnim");
            yield return Wait.Seconds(animMachine.Length);
            (holder.Held as ILaundry)?.GetClean();
        }
        finally
        {
            SetAllActive(true);
        }
        base.OnTap(MainCollider.Bounds.Centre, -1);
        yield return Wait.Seconds(UntilTouchable);
    }

    void SetAllActive(bool still)
    {
        machinStatic.Show(still);
        animMachine.Node.Show(!still);
        holder.Held?.Node.Visible = still;
    }
}

/// <summary>
/// A small washing machine with a towel of its own. Shut on the towel, it washes that and opens again. Whoever comes in finds it shut.
/// </summary>
public sealed class IOWM : IOTapTarget, IStartsAnew
{
    /// <summary>Its looks: shut, then open.</summary>
    [Own] public List<Node> states = [];

    /// <summary>Seen while it washes, in its clip "washinMachineAnim".</summary>
    [Own] public Animator animObject = null!;

    /// <summary>Seen at any other time.</summary>
    [Own] public Node stillObject = null!;

    /// <summary>Where it can be touched while it is open; left out, where it can be while it is shut.</summary>
    public Shape? openCollider;

    /// <summary>Heard when it opens and when it shuts.</summary>
    [SoundKey] public string? openSound, closeSound;

    [Own] IOTowel? ownTowel;
    TimedTask? washing;

    public int currentState { get; private set; }

    /// <summary>Its towel, while that is in it.</summary>
    IOTowel? Towel => ownTowel is { IsSelected: false } && ownTowel.Node.Parent == Node ? ownTowel : null;

    public override void Init()
    {
        ownTowel = Node.Children.Select(child => child.Get<IOTowel>()).FirstOrDefault(towel => towel != null);
        (id, isStatic) = (ID.WASHING_MACHINE, true);
        ShowState();
        SetAllActive(true);
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (washing is { IsRunning: true }) ShowRefusal();
        else TryPlayAnimation();
        return true;
    }

    /// <summary>It looks as if it washed anything, but washes only its own towel.</summary>
    public override bool SeemsToTake(IObject thing) => thing.AsLoosePart == null && this.IsOfferedFromAbove(thing);

    /// <summary>The towel may have come home while it was shut.</summary>
    public override void IUpdate()
    {
        base.IUpdate();
        if (currentState == 0 && Towel is { TouchCollider.Enabled: true } towel) towel.ToggleAllColliders(false);
    }

    public void TryPlayAnimation()
    {
        currentState = (currentState + 1) % states.Count;
        iSystem.Audio.PlayOneShot(OwnSound((currentState == 0 ? closeSound : openSound) ?? ""));
        ShowState();
        if (currentState == 0 && Towel is { } towel) washing = Run(Wash(towel));
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (states.Count < 2) check.Mistake(nameof(states), "it needs a shut look and an open one");
        check.NeedsClip(nameof(animObject), animObject, "washinMachineAnim");
    }

    Steps Wash(IOTowel towel)
    {
        try
        {
            SetAllActive(false);
            animObject.Restart("washinMachineAnim");
            yield return Wait.Seconds(animObject.Length);
            towel.GetClean();
        }
        finally
        {
            SetAllActive(true);
        }
        TryPlayAnimation();
    }

    void ShowState()
    {
        states.ShowOnly(currentState);
        MoveTouchArea(currentState == 0 ? null : openCollider);
        Towel?.ToggleAllColliders(currentState != 0);
    }

    void SetAllActive(bool still)
    {
        stillObject.Show(still);
        animObject.Node.Show(!still);
    }
}

/// <summary>Keeps the place before a machine free: what is dropped there comes down at its foot.</summary>
public sealed class IOwashinMachinObstruct : IOTapTarget
{
    /// <summary>The machine behind it would say no, but is not asked.</summary>
    public override bool SeemsToTake(IObject thing) => thing.AsLoosePart == null && this.IsOfferedFromAbove(thing);

    public override bool Obstructs(IObject thing) => !thing.ReachesBelow(Bottom);

    protected override void SendAway(IObject thing) => this.SendInFront(thing, Bottom);

    /// <summary>For clips' events.</summary>
    public void PlayAnimationSound(string key)
    {
        if (key != "") PlaySound(key);
    }
}

/// <summary>A towel that unfolds in the hand and wherever it hangs. It gets dirty, and a wash gets it clean.</summary>
public sealed class IOTowel : IOSimple, ILaundry, IKeepsItsState
{
    /// <summary>Its two looks, each with its own box.</summary>
    [Own] public Node open = null!, close = null!;

    /// <summary>The dirt on both looks.</summary>
    [Own] public List<Node> stains = [];

    /// <summary>Whether it begins clean.</summary>
    public bool isClean;

    [Own] Shape closedArea = null!;

    public override void Init()
    {
        base.Init();
        id = ID.TOWEL;
        onReleaseFilter.AddInteractors(
            ID.HOLDING_ROD, ID.CHARACTER, ID.CHARACTER_MOUTH, ID.CHARACTER_HAND, ID.WASHING_MACHINE, ID.IECLOTHS_HOLDER,
            SlimePuddle.Kind);
        closedArea = MainCollider.shape;
        Show(unfolded: Parent is IOHoldingRod or IEClothsHolder { hangs: true });
        ShowStains();
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        var taker = base.OnPointerDown(point, pointerId);
        if (taker == this) OpenTowel();
        return taker;
    }

    /// <summary>It lands folded, also where it was only tapped.</summary>
    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        if (pointerId == draggingPointerId) CloseTowel();
        return base.OnPointerUp(point, pointerId);
    }

    /// <summary>Somebody takes it with a hand, and not with the whole body.</summary>
    public override bool GoesTo(IEntity holder) => holder.id != ID.CHARACTER && base.GoesTo(holder);

    /// <summary>It hangs down to its full length, and lies folded anywhere else.</summary>
    public override void SetParent(IEntity? newParent, Node? parentTransform = null)
    {
        base.SetParent(newParent, parentTransform);
        Show(unfolded: newParent is IOHoldingRod or IEClothsHolder { hangs: true });
    }

    public void OpenTowel() => this.ShowLook(open, inPlaceOf: close, closedArea);

    public void CloseTowel() => this.ShowLook(close, inPlaceOf: open, closedArea);

    public void GetClean() => SetClean(true);

    public void GetDirty() => SetClean(false);

    [Saved("clean")]
    bool IsClean
    {
        get => isClean;
        set => SetClean(value);
    }

    void SetClean(bool clean)
    {
        isClean = clean;
        ShowStains();
    }

    void ShowStains()
    {
        foreach (var stain in stains) stain.Show(!isClean);
    }

    void Show(bool unfolded)
    {
        if (unfolded) OpenTowel();
        else CloseTowel();
    }
}

/// <summary>A rail on which any number of towels hang, all of them at the same height.</summary>
public sealed class IOHoldingRod : IOSimple
{
    const float LengthOfTowels = 1.8f;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    public override void Init() => (id, isStatic) = (ID.HOLDING_ROD, true);

    public override bool Suits(IObject thing) => thing.id == ID.TOWEL;

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => null;

    public override bool Accepts(IObject thing) => true;

    protected override void Receive(IObject thing) => Hang(thing, atOnce: false);

    public override void PutBack(IObject thing) => Hang(thing, atOnce: true);

    public override JsonNode ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChildren(this);

    /// <summary>Each at its old place: others may have hung beside it when it came there.</summary>
    public override void FromJSON(JsonNode? node) => this.RestoreChildren(node, thing =>
    {
        var place = thing.Position;
        PutBack(thing);
        thing.Position = place;
    });

    void Hang(IObject towel, bool atOnce)
    {
        towel.SetParent(this);
        float x = towel.FreeX(this, towel.XWithin(Left, Right), Node.HeldObjects(), places: 7);
        var place = towel.PositionAfterSettingBottom(Position.Y - LengthOfTowels).SetX(x);
        towel.GlideOnto(Node.ToLocal(place).SetZ(-Units.LayerDepth / 2), atOnce);
        Node.SpreadHeldObjects(-Units.LayerDepth / 2);
    }
}

/// <summary>A puddle of slime: whatever is wiped over it needs a wash.</summary>
public sealed class SlimePuddle : IOSimpleTap, INoticesHover
{
    public const int Kind = 20_000 + 100 * (int)IslandNames.MonsterHouse;

    public override void Init()
    {
        base.Init();
        id = Kind;
    }

    public bool OnHoverInteractee(IObject thing)
    {
        if (thing is not IOTowel { isClean: true } towel) return false;
        towel.GetDirty();
        OnTap(Position.AsVector2(), -1);
        return true;
    }

    public bool Wants(IObject thing) => thing is IOTowel;

    public void OnHoverInteracteeExit() { }
}
