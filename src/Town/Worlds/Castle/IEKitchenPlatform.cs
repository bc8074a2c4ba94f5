namespace Wuvi.Worlds.Castle;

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

    public override bool Suits(IObject thing) => thing is IOFloorBag;

    /// <summary>The bag comes to rest on the ground where it was let go.</summary>
    public override bool OnHandleInteractee(IObject interactee)
    {
        if (interactee.id != ID.FLOUR) return false;
        // A scene that opens lets everything fall once, and that spills nothing.
        if (interactee.HeldAt != null && !floor.ActiveSelf) floor.Show(true);
        return iSystem.mainGround.OnHandleInteractee(interactee);
    }
}

/// <summary>A bag of flour, which only a kitchen floor takes.</summary>
public sealed class IOFloorBag : IOSimple
{
    public override void Init()
    {
        id = ID.FLOUR;
        onReleaseFilter.Reset();
        onReleaseFilter.AddInteractors(ID.KITCHEN_PLATFORM);
    }
}
