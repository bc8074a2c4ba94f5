namespace Wuvi.Kit.Codes;

/// <summary>
/// A locker that opens only by a key, or by a puzzle that sets off <see cref="ToggleLocker"/>. A tap shuts it again and gives the key back.
/// </summary>
public class IOLocker : IOAnimatedDoor, IPuzzleLock
{
    const float TurningSeconds = 0.5f, HintSeconds = 5, SecondsOfLettingGo = 1;

    /// <summary>A key with this number opens it by mere touch, if <see cref="lockeropened"/> says so.</summary>
    public int lockernumber;

    /// <summary>Whether it opens as soon as its key comes over it.</summary>
    public bool lockeropened;

    /// <summary>Where the key sits in the lock; left out, at its own place.</summary>
    [Own] public Node? keypos;

    /// <summary>Heard when the lock turns open, and when the locker is shut again.</summary>
    [SoundKey] public string? lockedSound, unlockedSound;

    /// <summary>Shown for a while when the shut locker is tapped, such as the picture of a key.</summary>
    [Own] public Node? hintObject;

    Link<LockerKey> key;
    TimedTask? turning, hinting;

    public override void Init()
    {
        base.Init();
        id = ID.LOCKER;
        hintObject?.Show(false);
    }

    public override bool Suits(IObject thing) => thing is LockerKey;

    public override bool SeemsToTake(IObject thing) => thing is LockerKey || base.SeemsToTake(thing);

    public override bool Accepts(IObject thing) => key.Value == null;

    protected override void Receive(IObject thing)
    {
        Hold((LockerKey)thing);
        turning = Run(ToggleLocker());
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child != key.Value || turning is not { IsRunning: true }) return;
        // Pulled out again before the lock has turned.
        turning.Stop();
        key.Value?.ShowInserted(false);
        key = null;
    }

    /// <summary>Turns the lock and opens the door, with a key or without one. Puzzles run it themselves.</summary>
    public Steps ToggleLocker()
    {
        yield return Wait.Seconds(TurningSeconds);
        key.Value?.Hide(true);
        iSystem.Audio.PlayOneShot(lockedSound);
        ChangeTo(1);
    }

    /// <summary>Open, it wants nothing any more.</summary>
    protected override void ShowState()
    {
        base.ShowState();
        if (currentState != 0) hintObject?.Show(false);
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (currentState == 0)
        {
            if (turning is not { IsRunning: true }) ShowWhatItWants();
            return true;
        }
        if (!base.OnTap(point, pointerId)) return false;
        if (key.Value is { } inserted) Run(GiveBack(inserted));
        iSystem.Audio.PlayOneShot(unlockedSound);
        return false;
    }

    void IPuzzleLock.Solve() => ChangeTo(1);

    /// <summary>A key that has just been given back is no longer here, though the lock still remembers it.</summary>
    public override JsonNode ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChild(key.Value?.Parent == this ? key.Value : null)!;

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        if (node.Entry("child") is not { } item || iSystem.RestoreHeld(item, _ => { }) is not LockerKey inserted) return;
        Hold(inserted);
        inserted.Hide(currentState != 0);
        // Left in the moment in which it turned.
        if (currentState == 0) turning = Run(ToggleLocker());
    }

    void Hold(LockerKey inserted)
    {
        key = inserted;
        inserted.SetParent(this);
        inserted.ShowInserted(true);
        inserted.GlideOnto(keypos == null ? default : Node.ToLocal(keypos.Position), atOnce: true);
    }

    void ShowWhatItWants()
    {
        Node.Rattle();
        if (hintObject == null) return;
        hinting?.Stop();
        hintObject.Show(true);
        hinting = LateExec(() => hintObject.Show(false), Wait.Seconds(HintSeconds));
    }

    /// <summary>For a moment neither the lock nor a basket catches the key, or it would never come out.</summary>
    Steps GiveBack(Link<LockerKey> inserted)
    {
        var released = inserted.Value!;
        // A lock that was still turning would forget it and catch it again.
        turning?.Stop();
        released.onReleaseFilter.RemoveInteractors(ID.BASKET);
        released.Hide(false);
        released.ShowInserted(false);
        released.SetParent(null);
        // A key that has no home comes down before the locker, not into the compartment that is just being shut.
        if (released.AsLoosePart != null) released.OnReleased();
        else SendAway(released);
        try
        {
            yield return Wait.Seconds(SecondsOfLettingGo);
        }
        finally
        {
            inserted.Value?.onReleaseFilter.AddInteractors(ID.BASKET);
            key = null;
        }
    }
}
