namespace Wuvi.Kit.Machines;

/// <summary>A small machine that serves what is tapped behind its window, one thing at a time.</summary>
public sealed class IOVendingMachine : IOTapTarget
{
    const string defaultTapSound = "vendingmachine";

    /// <summary>Where the thing comes out.</summary>
    [Own] public OutputSlot slot = null!;

    /// <summary>Heard when it serves.</summary>
    [SoundKey] public string? tapSound = defaultTapSound;

    /// <summary>Heard when the thing is taken out.</summary>
    public AudioObject sound = new();

    /// <summary>Plays "anim1" when it serves and "anim0" when that is taken.</summary>
    [Own] Animator? animator;

    [Own] AudioSource audioS = null!;

    public override void Init()
    {
        base.Init();
        animator = Get<Animator>();
        audioS = Node.GetOrAddComponent<AudioSource>();
    }

    /// <summary>Nothing, and a shake, while the last thing still lies in the tray.</summary>
    public void spawnObject(Template item) => slot.TryStart(Serve(item));

    public override void OnChildAttached(IEntity child)
    {
        if (iSystem.IsRestoring) animator?.PlayToEnd("anim1");
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        animator?.Play("anim0");
        PlaySound();
        if (child is IObject thing) this.HopOutIfOnlyTapped(thing);
    }

    public void PlaySound()
    {
        audioS.Stop();
        if (iSystem.Audio.GetAudioClip(sound.Key) is { } clip) audioS.Play(clip, sound.volume, sound.loop);
    }

    Steps Serve(Template item)
    {
        animator?.Restart("anim1");
        iSystem.Audio.PlayOneShot(tapSound);
        slot.Give(item);
        yield break;
    }
}

/// <summary>One of the things behind the window.</summary>
public sealed class VendingSlot : IOTapTarget
{
    /// <summary>What it gives.</summary>
    public Template item = null!;

    /// <summary>Who serves it; left out, the machine that it is part of.</summary>
    [Own] public IOVendingMachine? machine;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        (machine ?? Node.GetAbove<IOVendingMachine>())?.spawnObject(item);
        return false;
    }
}

/// <summary>Steps something else through some of its states, and begins again after the last.</summary>
public sealed class IOVendingTap : IOTapTarget
{
    const string defaultTapSound = "vending machine bottle option change";

    /// <summary>The first of the states that it steps through.</summary>
    public int startCount;

    /// <summary>How many states it steps through.</summary>
    public int size = 1;

    /// <summary>What it steps.</summary>
    [Own] public IOSimpleTap? simpleTap;

    /// <summary>Heard at every tap.</summary>
    [SoundKey] public string? tapSound = defaultTapSound;

    int index, currentIndex;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        // At the next visit it goes on from what is shown.
        if (simpleTap != null) index = Math.Max(0, simpleTap.CurrentState + 1 - startCount);
        currentIndex = startCount + index;
        ResetIndex(currentIndex);
        iSystem.Audio.PlayOneShot(tapSound);
        Log.Info($"Current Index is: {currentIndex}");
        simpleTap?.CurrentState = currentIndex;
        simpleTap?.UpdateState();
        index++;
        return false;
    }

    public void ResetIndex(int index)
    {
        if (index >= startCount + size) (currentIndex, this.index) = (startCount, 0);
    }
}
