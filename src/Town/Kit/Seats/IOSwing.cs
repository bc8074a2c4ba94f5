namespace Wuvi.Kit.Seats;

/// <summary>Swings and creaks as long as somebody sits on its seat: "anim1", and "anim0" when that is free.</summary>
public sealed class IOSwing : IObject
{
    /// <summary>The seat that must be taken for it to swing.</summary>
    [Own] public IOChair chair = null!;

    /// <summary>What swings; left out, the whole.</summary>
    [Own] public Animator? anim;

    /// <summary>Heard while it swings.</summary>
    public AudioObject VibrationSound = new() { volume = SoundManager.BelowTheTune };

    /// <summary>What the rider swings with; may be left out.</summary>
    [Own] public Node? parent_Transform;

    [Own] AudioSource audioS = null!;

    public override void Init()
    {
        id = ID.SWING_CHAIR;
        anim ??= Get<Animator>();
        audioS = Node.Add<AudioSource>();
        parent_Transform?.GetOrAddComponent<GoesWithItsClip>();
        chair.OnObjectAdded += SwingWith;
        chair.OnObjectRemoved += ComeToRest;
    }

    void SwingWith(IObject rider)
    {
        if (!rider.IsCharacter) return;
        rider.TakeAlong(chair, parent_Transform);
        anim?.Play("anim1");
        VibrationSound.PlayOn(audioS, iSystem.Audio);
    }

    void ComeToRest()
    {
        anim?.Play("anim0");
        audioS.Stop();
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        check.NeedsClip(nameof(anim), anim ?? Get<Animator>(), "anim0", "anim1");
    }
}
