using Wuvi.Kit.Machines.Vending;

namespace Wuvi.Worlds.Arcade;

/// <summary>A swing that moves by itself for 15 seconds as soon as it has a coin and somebody sits on it, whichever comes first.</summary>
public sealed class IOSwingGame : IOTapTarget
{
    const float RideSeconds = 15;

    /// <summary>The seat that must be taken for a ride.</summary>
    [Own] public IOChair chair = null!;

    /// <summary>Plays "anim1" during a ride and "anim0" otherwise; left out, the one on its own node.</summary>
    [Own] public Animator? anim;

    /// <summary>Heard during a ride.</summary>
    public AudioObject swingSound = new();

    /// <summary>What pays for a ride.</summary>
    [Own] public IOCoinSlot slot = null!;

    [Own] AudioSource audioS = null!;
    TimedTask? ride;

    public override void Init()
    {
        base.Init();
        id = ID.SWING_CHAIR;
        anim ??= Get<Animator>();
        audioS = Node.Add<AudioSource>();
        chair.OnObjectRemoved += OnCharacterRemoved;
    }

    public override void IUpdate()
    {
        if (slot.coin != null && chair.ISChild() && ride is not { IsRunning: true }) ride = Run(OnCharacterEntered());
        base.IUpdate();
    }

    /// <summary>A tap shows what it waits for: the coin, or else somebody on its seat.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (ride is { IsRunning: true }) return false;
        if (slot.coin == null) slot.ShowRefusal();
        else chair.ShowRefusal();
        return true;
    }

    public Steps OnCharacterEntered()
    {
        anim?.Play("anim1");
        VibratingSound();
        yield return Wait.Seconds(RideSeconds);
        OnCharacterRemoved();
    }

    public void VibratingSound() => swingSound.PlayOn(audioS, iSystem.Audio);

    /// <summary>The ride is over, because its time is up or the rider has left. Its coin is spent either way.</summary>
    public void OnCharacterRemoved()
    {
        anim?.Play("anim0");
        audioS.Stop();
        ride?.Stop();
        ride = null;
        slot.GameOver();
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        check.NeedsClip(nameof(anim), anim ?? Get<Animator>(), "anim0", "anim1");
    }
}
