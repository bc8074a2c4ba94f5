namespace Wuvi.Worlds.Farm.Yard;

/// <summary>An open bag. Lifted off the scale with grain in it, it is a sealed packet.</summary>
public sealed class IOPaperBag : IOSimple
{
    /// <summary>Its look once it is sealed.</summary>
    public Sprite sealedPacketSprite = null!;

    /// <summary>Shows the sealed packet.</summary>
    [Own] public SpriteRenderer packetRenderer = null!;

    /// <summary>Seen once some has been poured in.</summary>
    [Own] public Node grain = null!;

    [Saved("sealed", OnlyIfSet = true)]
    public bool IsSealed
    {
        get => packetRenderer.sprite == sealedPacketSprite;
        private set
        {
            if (value) ChangepacketSprite();
        }
    }

    [Saved("grain", OnlyIfSet = true)]
    public bool HasGrain
    {
        get => grain.Visible;
        private set => grain.Visible = value && !IsSealed;
    }

    public void ChangepacketSprite()
    {
        packetRenderer.sprite = sealedPacketSprite;
        grain.Visible = false;
    }

    public void Fill() => HasGrain = true;
}
