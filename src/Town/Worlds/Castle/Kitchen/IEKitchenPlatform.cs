namespace Wuvi.Worlds.Castle.Kitchen;

/// <summary>A kitchen floor, which a bag of flour covers in white.</summary>
public sealed class IEKitchenPlatform : IEGroundSurface, IStartsAnew
{
    /// <summary>The flour on it.</summary>
    [Own] public Node floor = null!;

    public override void Init()
    {
        id = ID.KITCHEN_PLATFORM;
        onReleaseFilter.AddInteractors(ID.FLOUR);
        floor.SetActive(false);
    }

    /// <summary>It keeps nothing.</summary>
    public override bool IsHolder => false;

    public override bool Suits(IObject thing) => thing.id == ID.FLOUR;

    public override bool Accepts(IObject thing) => true;

    public override float LowestFootOf(IObject thing) => float.NegativeInfinity;

    /// <summary>The bag comes to rest on the ground where it was let go. One that comes back by itself spills nothing.</summary>
    protected override void Receive(IObject thing)
    {
        if (thing.HeldAt != null && !floor.ActiveSelf) floor.Show(true);
        OwnFloor.OnHandleInteractee(thing);
    }

    public override void PutBack(IObject thing) => OwnFloor.PutBack(thing);

    /// <summary>What is let go before the wall above it comes down at the foot of that wall.</summary>
    public override bool CatchesFromTop(IObject thing) => false;
}
