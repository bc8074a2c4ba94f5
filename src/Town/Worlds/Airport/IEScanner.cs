namespace Wuvi.Worlds.Airport;

/// <summary>The tunnel of a baggage scanner. It takes also what is let go a little low, but nothing that is higher than the tunnel.</summary>
public sealed class IEScanner : IEShelf
{
    const float LowAim = 0.5f;

    /// <summary>Plays "anim0" each time something is scanned.</summary>
    [Own] public Animator? scanningAnim;

    public override Aim Aim => Aim.At;

    public override bool Suits(IObject thing) => base.Suits(thing) && Fits(thing);

    /// <summary>What has been set down on the floor before it merely touches it.</summary>
    public override bool OnHandleInteractee(IObject interactee)
    {
        if (!Fits(interactee) || interactee.ReachesBelow(Bottom - LowAim)) return false;
        HandleInteractee(interactee);
        if (!iSystem.IsRestoring) scanningAnim?.Restart("anim0");
        return true;
    }

    bool Fits(IObject thing) => thing.FinalBox.Size.Y < Height;
}
