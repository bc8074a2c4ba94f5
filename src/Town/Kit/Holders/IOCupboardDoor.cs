namespace Wuvi.Kit.Holders;

/// <summary>A cupboard's door: shut (0) or open (1). It opens at once and shuts after a moment, and is touched where it is seen.</summary>
public class IOCupboardDoor : IOSimpleTap, IShuts
{
    /// <summary>Where the open door is touched; left out, where the shut one is.</summary>
    public Shape? openDoorTouchCollider;

    /// <summary>Shown while it is open, and while it is shut. Shelves under the first are shut away with their things.</summary>
    [Own] public Node? openDoor, closeDoor;

    /// <summary>Seconds that it takes to begin shutting.</summary>
    public float delay;

    protected bool isDoorOpen;

    Shape closeDoorTouchCollider = null!;
    TimedTask? changing;

    bool IShuts.IsShut => !isDoorOpen;

    bool IsOpenState => currentState % 2 == 1;

    public override void Init()
    {
        initCloseDoorTouchCollider();
        base.Init();
        if (totalStates != 2)
            Complain($"Total States only 2 supported for this object but {totalStates} states are supplied.", nameof(totalStates));
        ShowDoor();
    }

    /// <summary>Whoever holds a thing against its shut door is told no.</summary>
    public override bool SeemsToTake(IObject thing) => !isDoorOpen && thing.IsHeldAgainst(this);

    public void initCloseDoorTouchCollider() => closeDoorTouchCollider = TouchCollider.shape;

    /// <summary>Waits while it is still open. Whatever was due before is not.</summary>
    protected override void ShowState() => RunAnew(ref changing, Change(isDoorOpen ? delay : 0));

    /// <summary>Shows the current state.</summary>
    public void UpdateStateExt()
    {
        if (States.Count == 0)
        {
            if (tapTriggers.ElementAtOrDefault(currentState) is { Length: > 0 } trigger) animator?.SetTrigger(trigger);
            else animator?.Play($"anim{currentState}");
            return;
        }
        States.ShowOnly(currentState);
        if (tapSounds.ElementAtOrDefault(currentState) is { } sound) iSystem.Audio.PlayOneShot(sound.Key);
    }

    /// <summary>It uses up every tap, also one on a thing on it, which changes nothing.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        base.OnTap(point, pointerId);
        ShowDoor();
        return true;
    }

    public override void FromJSON(JsonNode? node)
    {
        if (node.Number("state") is not { } state) return;
        currentState = Math.Abs((int)state) % 2;
        ArriveAsLeft();
    }

    /// <summary>At the next visit it is simply there, open or shut.</summary>
    protected virtual void ArriveAsLeft()
    {
        changing?.Stop();
        ShowDoor();
        UpdateStateExt();
        FollowLook();
        animator?.SkipToEnd();
    }

    protected void ShowDoor()
    {
        isDoorOpen = IsOpenState;
        openDoor?.Show(isDoorOpen);
        closeDoor?.Show(!isDoorOpen);
    }

    /// <summary>While the door is shut, no finger and no drop finds that slot or what is in it.</summary>
    protected void ShutIn(Node slot) => slot.GetOrAddComponent<Compartment>().Door = new(this);

    protected static void SetCompartment(Node slot, bool open) => slot.GetOrAddComponent<Compartment>().SetOpen(open);

    Steps Change(float seconds)
    {
        yield return seconds > 0 ? Wait.Seconds(seconds) : Wait.Frame;
        UpdateStateExt();
        FollowLook();
    }

    void FollowLook() => TouchCollider.shape = (IsOpenState ? openDoorTouchCollider : null) ?? closeDoorTouchCollider;
}
