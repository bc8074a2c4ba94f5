namespace Wuvi.Worlds.Haunted;

/// <summary>A carpet that flies away with whoever is put on it, and comes back alone.</summary>
public sealed class IOKaleen : MagicRide
{
    /// <summary>Its clips are "anim1", the ride, and "anim0"; left out, its own.</summary>
    [Own] public Animator? kaleenanim;

    protected override Animator? Player => kaleenanim ?? Get<Animator>();
}
