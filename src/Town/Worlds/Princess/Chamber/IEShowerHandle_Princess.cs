using Wuvi.Worlds.Princess.Kitchen;

namespace Wuvi.Worlds.Princess.Chamber;

/// <summary>What a hand shower hangs on, anywhere along its whole width.</summary>
public class IEShowerHandle_Princess : IETableShelf_Princess
{
    /// <summary>Only its own shower knows it, which is a part of the same wall.</summary>
    public override bool IsHolder => false;

    public override void Init()
    {
        base.Init();
        (id, placementRange) = (ID.SHOWERHANDLE, 1);
    }
}
