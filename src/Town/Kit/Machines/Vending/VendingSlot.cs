namespace Wuvi.Kit.Machines.Vending;

/// <summary>One of the things behind the window.</summary>
public sealed class VendingSlot : IOTapTarget
{
    /// <summary>The thing that the machine gives for a tap on it.</summary>
    public Template item = null!;

    /// <summary>Who serves it; left out, the machine that it is part of.</summary>
    [Own] public IOVendingMachine? machine;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        (machine ?? Node.GetAbove<IOVendingMachine>())?.spawnObject(item);
        return false;
    }
}
