using Wuvi.Kit.Gadgets;

namespace Wuvi.Kit.Machines;

/// <summary>A box from a <see cref="BoxPacking"/>. A tap gives back the very things that were packed.</summary>
public sealed class PackedBox : IOWrapping
{
    const int Puffs = 7;
    const float SecondsToGo = 0.5f;

    /// <summary>Puffs when it opens.</summary>
    [Own] public Particles? poof;

    /// <summary>Heard when it opens.</summary>
    [SoundKey] public string? destroysound;

    /// <summary>The box's own picture, which a tap hides.</summary>
    [Own] public SpriteRenderer sprite = null!;

    public override void Init()
    {
        base.Init();
        id = ID.PACKING_BOX;
    }

    /// <summary>The tap is used up: the table behind it would pack the same things again.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (IsOpened || IsSelected) return false;
        poof?.Burst(Puffs);
        iSystem.Audio.PlayOneShot(destroysound);
        sprite.Node.Visible = false;
        Unwrap(null, SecondsToGo);
        return true;
    }
}
