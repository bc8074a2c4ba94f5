namespace Wuvi.Core.Doors;

/// <summary>
/// A door, lid or drawer in front of a compartment; state 0 is shut, 1 open. Its touch area follows the state at once,
/// the compartment a moment later, when the clip has got that far.
/// </summary>
public class IOAnimatedDoor : IOSimpleTap, IShuts
{
    const float LeastOfALid = 0.2f;

    /// <summary>The compartment: nothing can be put on these or taken from them while the door is shut.</summary>
    [Own] public List<Node> Slots = [];

    /// <summary>The slots that vanish with their contents while the door is shut.</summary>
    [Own] public List<Node> EnableDisableGameobjectSlots = [];

    /// <summary>Where the open door is tapped; left out, where the shut one is.</summary>
    public Shape? openDoorTouchCollider;

    /// <summary>Seconds after which the slots follow the door.</summary>
    public float closeDuration, openDuration;

    /// <summary>Heard when a clip calls "PlayDoorOpenSound" or "PlayDoorCloseSound".</summary>
    [SoundKey] public string? openDoorSound, closeDoorSound;

    /// <summary>Heard when the door opens and shuts, if "openDoorSound" and "closeDoorSound" are left out.</summary>
    [SoundKey] public string DefaultOpen = "wooddooropen", DefaultClose = "wooddoorclose";

    /// <summary>Whether every tap also starts "anim0" of <see cref="anotherAnim"/>.</summary>
    public bool playAnotherAnimation;

    /// <summary>The animator that "playAnotherAnimation" starts, with its clip "anim0".</summary>
    public Link<Animator> anotherAnim;

    /// <summary>Two looks of whoever lives inside: the first while the door is shut, the second while it is open.</summary>
    [Own] public Node? idleAnimObj, stillObj;

    /// <summary>Whether things dropped on the shut door fall to the foot of its box.</summary>
    public bool obstructHandle = true;

    protected Shape closeDoorTouchCollider = null!;

    readonly List<(int DueFrame, bool Opens)> changes = [];
    int? followedState;
    TimedTask? idleTask;

    bool IShuts.CanBeLookedOver => IsLid;

    /// <summary>It opens upwards or downwards and not to the side.</summary>
    public bool IsLid => openDoorTouchCollider is { } open && Math.Abs(open.Bounds.Top - closeDoorTouchCollider.Bounds.Top) > LeastOfALid;

    bool IShuts.IsShut => currentState == 0;

    public override void Init()
    {
        base.Init();
        initCloseDoorTouchCollider();
        foreach (var slot in Slots) slot.GetOrAddComponent<Compartment>().Door = new(this);
    }

    public void initCloseDoorTouchCollider() => closeDoorTouchCollider = TouchCollider.shape;

    public override bool SeemsToTake(IObject thing) => currentState == 0 && Slots.Count > 0 && thing.IsHeldAgainst(this);

    public override bool OnTap(Vector2 point, int pointerId)
    {
        // What sticks out of a chest stands before its raised lid; lower down, a drawer's front hides what is behind it.
        bool isAboveRim = Node.ToLocal(new(point, 0)).Y > closeDoorTouchCollider.Bounds.Top;
        if (isAboveRim && Slots.Exists(slot => slot.HasThingAt(point))) return false;
        base.OnTap(point, pointerId);
        if (playAnotherAnimation) anotherAnim.Value?.Restart("anim0");
        if (idleAnimObj == null || stillObj == null) return true;
        idleTask?.Stop();
        if (currentState == 0) idleTask = Run(ActiveIdleAnimObj(closeDuration));
        else ShowOccupant(idle: false);
        return true;
    }

    public Steps ActiveIdleAnimObj(float seconds)
    {
        yield return Wait.Seconds(seconds);
        ShowOccupant(idle: true);
    }

    /// <summary>Its state may be written from anywhere, so it is compared here. At rest that is all that the door does.</summary>
    public override void IUpdate()
    {
        if (currentState != followedState) FollowState();
        if (changes.Count > 0) ApplyLatestDueChange();
        base.IUpdate();
    }

    public override bool Obstructs(IObject thing) => obstructHandle && currentState != 1 && !thing.ReachesBelow(Bottom);

    /// <summary>Sends things to the foot of a chest, and not onto the air at the lower edge of its lid.</summary>
    protected override float FootOfFront => IsLid && Node.GetAbove<IOWrapper>() is { } chest ? chest.Bottom : Bottom;

    public void PlayDoorOpenSound() => iSystem.Audio.PlayOneShot(openDoorSound ?? DefaultOpen);

    public void PlayDoorCloseSound() => iSystem.Audio.PlayOneShot(closeDoorSound ?? DefaultClose);

    /// <summary>For the idle clip's events, in kinds that have a use for it.</summary>
    public virtual void PlayIdleAnimationSound(string sound) { }

    void FollowState()
    {
        // Whoever lives behind a door that was left open is found as they were.
        if (followedState == null && idleAnimObj != null && stillObj != null) ShowOccupant(idle: currentState == 0);
        followedState = currentState;
        if (currentState is not (0 or 1)) return;
        bool opens = currentState == 1;
        TouchCollider.shape = (opens ? openDoorTouchCollider : null) ?? closeDoorTouchCollider;
        changes.Add((Stage.Frame + Stage.TicksIn(opens ? openDuration : closeDuration), opens));
    }

    /// <summary>
    /// Lets the slots follow the latest change that is due, not earlier ones: a door that is quickly opened and shut ends shut, however
    /// slowly it opens.
    /// </summary>
    void ApplyLatestDueChange()
    {
        int latest = changes.FindLastIndex(change => change.DueFrame <= Stage.Frame);
        if (latest < 0) return;
        foreach (var slot in Slots) SetSlot(slot, changes[latest].Opens);
        changes.RemoveRange(0, latest + 1);
    }

    void SetSlot(Node slot, bool open)
    {
        slot.GetOrAddComponent<Compartment>().SetOpen(open);
        if (EnableDisableGameobjectSlots.Contains(slot)) slot.SetActive(open);
        if (open && !obstructHandle && slot.GetBelow<IObject>(includeInactive: true) != null) MainCollider.Enabled = true;
    }

    void ShowOccupant(bool idle)
    {
        idleAnimObj!.Show(idle);
        stillObj!.Show(!idle);
    }
}
