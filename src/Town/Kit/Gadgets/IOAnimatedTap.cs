namespace Wuvi.Kit.Gadgets;

/// <summary>
/// A box with a lid that is carried about: state 0 is shut, 1 open. What is in it can be touched, taken and added to only while it is open,
/// a moment after the tap.
/// </summary>
public class IOAnimatedTap : IOSimple, IShuts
{
    /// <summary>The state that it begins in.</summary>
    [Saved("state", AsText = true)] public int currentState;

    /// <summary>How many states there are, unless "States" tells.</summary>
    public int totalStates;

    /// <summary>One node for each state, shown instead of playing clips.</summary>
    [Own] public List<Node> States = [];

    /// <summary>Where it is touched while it is open; left out, as while it is shut.</summary>
    public Shape? openStateCollider;

    /// <summary>What holds its contents: nodes with a holder.</summary>
    [Own] public List<Node> Slots = [];

    /// <summary>Seconds after which the contents follow the lid.</summary>
    public float closeDuration, openDuration;

    /// <summary>The height at which a hand takes it, and at which everything else does.</summary>
    [Place] public float? holdPosition, placePosition;

    /// <summary>Heard when it shuts, and when it opens.</summary>
    public AudioObject? tap1, tap2;

    [Own] Animator? animator;
    [Own] AudioSource audioS = null!;
    bool? slotsAreOpen;
    bool slotsShallBeOpen;
    int dueFrame;

    public int CurrentState
    {
        get => currentState;
        set => currentState = value;
    }

    bool IShuts.IsShut => currentState == 0;

    public override void Init()
    {
        SetHeight(placePosition);
        base.Init();
        (audioS, animator) = (Node.Add<AudioSource>(), Get<Animator>());
        if (States.Count > 0) totalStates = States.Count;
        foreach (var slot in Slots) slot.GetOrAddComponent<Compartment>().Door = new(this);
        ShowAtOnce();
        if (iSystem.IsReady) PlayTapSound();
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (slotsAreOpen == slotsShallBeOpen || Stage.Frame < dueFrame) return;
        slotsAreOpen = slotsShallBeOpen;
        foreach (var slot in Slots) slot.Get<Compartment>()!.SetOpen(slotsShallBeOpen);
    }

    /// <summary>In a basket it stays shut.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (Parent is { id: ID.BASKET }) return true;
        currentState++;
        UpdateState();
        PlayTapSound();
        return true;
    }

    /// <summary>Shows the current state, without a sound. The latest one counts, however quickly it is opened and shut.</summary>
    public virtual void UpdateState()
    {
        if (totalStates > 0) currentState = currentState.InRound(totalStates);
        if (currentState is 0 or 1)
        {
            slotsShallBeOpen = currentState == 1;
            dueFrame = Stage.Frame + Stage.TicksIn(slotsShallBeOpen ? openDuration : closeDuration);
            MoveTouchArea(slotsShallBeOpen ? openStateCollider : null);
        }
        if (States.Count == 0) animator?.Play($"anim{currentState}");
        else States.ShowOnly(currentState);
    }

    public void PlayTapSound()
    {
        if (currentState switch { 0 => tap1, 1 => tap2, _ => null } is { } sound) sound.PlayOn(audioS, iSystem.Audio);
    }

    public override bool SeemsToTake(IObject thing) => currentState == 0 && Slots.Count > 0 && thing is not IInhabitant
        && thing.HeldAt is { } finger && IsOverlapPoint(finger) && IsOverlapPoint(thing.InteracteeCollider.Bounds.Centre);

    /// <summary>
    /// Goes to another holder, with the height that a hand or a table needs, before that looks where to take it. Under a finger it is asked
    /// whether it would be seen in a hand.
    /// </summary>
    public override void SetParent(IEntity? newParent, Node? parentTransform = null)
    {
        SetHeight(newParent is null or { id: ID.CHARACTER_HAND } ? holdPosition : placePosition);
        base.SetParent(newParent, parentTransform);
    }

    protected override void OnTakenBy(IEntity holder)
    {
        if (holder.id != ID.BASKET || currentState != 1) return;
        currentState = 0;
        UpdateState();
    }

    /// <summary>A slot without anything to save keeps its place in the list.</summary>
    public override JsonNode ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node).WithName(this);
        node["children"] = new JsonArray([.. Slots.Select(slot => slot.Get<IEntity>()?.ToJSONSafely())]);
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        ShowAtOnce();
        var saved = node.Entry("children") as JsonArray ?? [];
        foreach (var (slot, item) in Slots.Zip(saved))
        {
            slot.Get<IEntity>()?.SetISystem(iSystem);
            if (item != null) slot.Get<IEntity>()?.FromJSON(item);
        }
    }

    protected override void Check(SettingsCheck check)
    {
        if (Slots.Exists(slot => slot.Get<IEntity>() == null)) check.Mistake(nameof(Slots), "each needs a holder, such as an IOBasket");
        if (States.Count > 0 || Get<Animator>() is not { } player) return;
        for (int state = 0; state < totalStates; state++) check.NeedsClip(nameof(totalStates), player, $"anim{state}");
    }

    void ShowAtOnce()
    {
        UpdateState();
        dueFrame = Stage.Frame;
        animator?.SkipToEnd();
    }

    void SetHeight(float? height)
    {
        if (height is { } y && Get<RestPoint>() is { } rest) rest.restPoint.Y = y;
    }
}
