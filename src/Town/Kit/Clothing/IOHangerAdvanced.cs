using Wuvi.Kit.Holders;

namespace Wuvi.Kit.Clothing;

/// <summary>A hook on a wheel of clothes: it stays upright while the wheel turns.</summary>
public class IOHangerAdvanced : IOHanger
{
    [Own] IORotatingHanger? rotatingHanger;

    public override void Init()
    {
        base.Init();
        rotatingHanger = Node.GetAbove<IORotatingHanger>();
    }

    public void UpdateRotation() => Node.LocalTurn = -(rotatingHanger?.Node.LocalTurn ?? 0);
}
