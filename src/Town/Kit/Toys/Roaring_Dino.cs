namespace Wuvi.Kit.Toys;

/// <summary>A toy beast that roars at a tap, and again only when it has calmed down. The tap goes on to what lies behind.</summary>
public sealed class Roaring_Dino : IOSimpleTap
{
    /// <summary>For how many seconds it roars.</summary>
    public float timer = 1.5f;

    /// <summary>Heard while it roars.</summary>
    [SoundKey] public string? roaringsound;

    public override void Init()
    {
        stopsAfter = timer;
        base.Init();
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (currentState != 0) return false;
        base.OnTap(point, pointerId);
        iSystem.Audio.PlayOneShot(roaringsound);
        return false;
    }
}
