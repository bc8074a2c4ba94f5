namespace Wuvi.Worlds.Airport.Terminal;

/// <summary>
/// The tunnel of a baggage scanner. It takes also what is let go a little low, but nothing that is higher than the tunnel. Whatever it has
/// seen through makes room for the next.
/// </summary>
public sealed class IEScanner : IEShelf
{
    const float LowAim = 0.5f;

    /// <summary>Plays "anim0" each time something is scanned.</summary>
    [Own] public Animator? scanningAnim;

    public override Aim Aim => Aim.At;

    public override bool Suits(IObject thing) => base.Suits(thing) && thing.FinalBox.Size.Y < Height;

    /// <summary>What has been set down on the floor before it merely touches it.</summary>
    public override float LowestFootOf(IObject thing) => Bottom - LowAim;

    protected override void Receive(IObject thing)
    {
        foreach (var before in Node.HeldObjects()) this.LetFallBefore(before);
        base.Receive(thing);
        scanningAnim?.Restart("anim0");
    }
}
