namespace Wuvi.Worlds.Monsters.Garden;

/// <summary>Perfume: it sprays whenever it is picked up.</summary>
public sealed class IOSpray : IOSimpleTap
{
    const int Drops = 14;

    /// <summary>Heard when it sprays.</summary>
    [SoundKey] public string? perfume;

    [Own] Particles? spray;

    public override void Init()
    {
        base.Init();
        spray = Node.GetBelow<Particles>();
    }

    public override void PlayPickSound()
    {
        if (spray == null) return;
        spray.Burst(Drops);
        iSystem.Audio.PlayOneShot(perfume);
    }
}
