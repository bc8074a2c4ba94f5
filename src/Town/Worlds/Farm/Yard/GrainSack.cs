namespace Wuvi.Worlds.Farm.Yard;

/// <summary>An open sack, out of which a scoop is filled.</summary>
public sealed class GrainSack : IOTapTarget
{
    /// <summary>A full scoop of its grain.</summary>
    public Sprite grainScoop = null!;

    /// <summary>Heard at a tap.</summary>
    [SoundKey] public string? tapSound;

    public override void Init()
    {
        base.Init();
        id = ID.GRAIN_SACK;
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Squash();
        iSystem.Audio.PlayOneShot(tapSound);
        return true;
    }
}
