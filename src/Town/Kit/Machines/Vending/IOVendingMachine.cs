namespace Wuvi.Kit.Machines.Vending;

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
