namespace Wuvi.Kit.Bath;

/// <summary>A shower head that runs while somebody stands on the plate below it.</summary>
public sealed class IOCharacterShower : IOTapTarget
{
    /// <summary>The plate to stand on.</summary>
    [Own] public IECounterStandingSurface surface = null!;

    /// <summary>The water that runs while somebody stands below.</summary>
    [Own] public Particles particle = null!;

    /// <summary>Heard while it runs.</summary>
    public AudioObject showersound = new();

    [Own] AudioSource audiosc = null!;

    public override void Init()
    {
        base.Init();
        audiosc = Node.Add<AudioSource>();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        surface.OnCharacterAttached += OnChildAttached;
        surface.OnCharacterRemoved += OnChildRemoved;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        surface.OnCharacterAttached -= OnChildAttached;
        surface.OnCharacterRemoved -= OnChildRemoved;
    }

    /// <summary>The empty plate wiggles, to show where somebody is missing.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (particle.playing) return false;
        surface.ShowRefusal();
        return true;
    }

    void OnChildAttached(IObject arrival)
    {
        Log.Info("Particles on");
        showersound.PlayOn(audiosc, iSystem.Audio);
        particle.playing = true;
    }

    /// <summary>With room for several, it is the last one's leaving that counts.</summary>
    void OnChildRemoved(IObject leaver)
    {
        if (surface.Node.HeldObjects().Count > 0) return;
        Log.Info("Particles off");
        particle.playing = false;
        audiosc.Stop();
    }
}
