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

    /// <summary>It keeps nothing.</summary>
    public override bool IsHolder => false;

    /// <summary>The bag comes to rest on the ground where it was let go.</summary>
    public override bool OnHandleInteractee(IObject interactee)
    {
        if (interactee.id != ID.FLOUR) return false;
        // A scene that opens lets everything fall once, and that spills nothing.
        if (interactee.HeldAt != null && !floor.ActiveSelf) floor.Show(true);
        return iSystem.mainGround.OnHandleInteractee(interactee);
    }

    /// <summary>What is let go before the wall above it comes down at the foot of that wall.</summary>
    public override bool OnHandleInteracteeFromTop(IObject interactee, Vector2 raycastPoint) => false;
}

/// <summary>A bag of flour, which only a kitchen floor takes. Let go before a wall it falls.</summary>
public sealed class IOFloorBag : IOSimple
{
    public override void Init()
    {
        id = ID.FLOUR;
        onReleaseFilter.Reset();
        onReleaseFilter.AddInteractors(ID.KITCHEN_PLATFORM, ID.WALL);
    }
}
