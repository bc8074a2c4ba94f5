using Wuvi.Kit.Gadgets;

namespace Wuvi.Worlds.Bakery;

/// <summary>A gift box with a cake in it. A tap gives that very cake back.</summary>
public sealed class IOCakeBox : IOWrapping
{
    const int Puffs = 9;
    const float SecondsToGo = 0.3f;

    /// <summary>Puffs when it opens.</summary>
    [Own] public Particles? poof;

    /// <summary>Heard when it opens.</summary>
    [SoundKey] public string? poofSound;

    /// <summary>The box's own picture, which a tap hides.</summary>
    [Own] public Node picture = null!;

    /// <summary>What is in it.</summary>
    public IOCake? cake => Packed.OfType<IOCake>().FirstOrDefault();

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (IsOpened || IsSelected) return false;
        poof?.Burst(Puffs);
        iSystem.Audio.PlayOneShot(poofSound);
        if (cake == null)
        {
            Squash(-4);
            return true;
        }
        picture.Visible = false;
        Unwrap(null, SecondsToGo);
        return true;
    }
}
