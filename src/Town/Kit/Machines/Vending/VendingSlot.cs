namespace Wuvi.Kit.Machines.Vending;

/// <summary>One of the things behind the window.</summary>
public sealed class VendingSlot : IOTapTarget
{
    /// <summary>What it gives.</summary>
    public Template item = null!;

    /// <summary>Who serves it; left out, the machine that it is part of.</summary>
    [Own] public IOVendingMachine? machine;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        (machine ?? Node.GetAbove<IOVendingMachine>())?.spawnObject(item);
        return false;
    }
}
