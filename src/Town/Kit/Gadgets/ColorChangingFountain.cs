namespace Wuvi.Kit.Gadgets;

/// <summary>A fountain, or anything else that runs: tapped while it does, it goes on in another colour.</summary>
public sealed class ColorChangingFountain : IOSimpleTap
{
    /// <summary>The colours in which it runs. Every visit shuffles them.</summary>
    public Tint[] waterColor = [];

    /// <summary>The water, or whatever else changes its colour.</summary>
    [Own] public SpriteRenderer spriteRenderer = null!;

    /// <summary>Heard at a tap, when it is picked up, and where a clip calls "PlayEventTriggerSound".</summary>
    [SoundKey] public string? waterSound;

    int count;

    public override void Init()
    {
        base.Init();
        pickSound = waterSound;
        waterColor = Utilities.ShuffleArray([.. waterColor], Stage.Random.Next(10_000));
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (waterColor.Length > 0 && animator?.CurrentClip != "anim0")
        {
            spriteRenderer.tint = waterColor[count];
            count = (count + 1) % waterColor.Length;
        }
        PlayEventTriggerSound();
        return base.OnTap(point, pointerId);
    }

    public void PlayEventTriggerSound() => iSystem.Audio.PlayOneShot(waterSound);

    [Saved("colour")]
    Tint Colour
    {
        get => spriteRenderer.tint;
        set => spriteRenderer.tint = value;
    }
}
