namespace Wuvi.Worlds.Spa.Salon;

/// <summary>A pot of nail polish. The brush takes its colour at a touch, and also when the pot is tapped.</summary>
public sealed class IOColorSelctor : IOTapTarget
{
    /// <summary>The brush that takes the pot's colour at a tap.</summary>
    [Own] public IOBrush_Nailpaint? brush;

    /// <summary>Heard at a tap.</summary>
    [SoundKey] public string? SelectSound;

    public Tint Colour => Get<SpriteRenderer>()!.tint;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (brush == null) return false;
        iSystem.Audio.PlayOneShot(SelectSound);
        Squash();
        brush.PaintColor(this);
        return true;
    }
}
