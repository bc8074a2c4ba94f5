namespace Wuvi.Worlds.Spa;

/// <summary>A bottle that drips: its clip "anim1" while it does, "anim0" at rest, and the drops are heard.</summary>
public abstract class DrippingBottle : IOSimple
{
    /// <summary>Heard while it drips.</summary>
    [SoundKey] public string? liquidDropSound = "water drop sound";

    /// <summary>Shows the drops; left out, its own.</summary>
    [Own] public Animator? animator;

    [Own] AudioSource audioS = null!;

    public override void Init()
    {
        base.Init();
        animator ??= Get<Animator>();
        audioS = Node.GetOrAddComponent<AudioSource>();
    }

    protected void Drip() => iSystem.Audio.PlayOn(audioS, liquidDropSound, endlessly: true);

    protected void StopDripping()
    {
        audioS.Stop();
        animator?.Play("anim0");
    }
}
