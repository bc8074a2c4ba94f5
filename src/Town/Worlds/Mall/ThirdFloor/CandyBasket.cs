namespace Wuvi.Worlds.Mall.ThirdFloor;

/// <summary>The basket, which can also be pulled along.</summary>
public sealed class CandyBasket : IObject
{
    /// <summary>The stick that carries the basket.</summary>
    [Own] public Node stick = null!;

    public override void Init() => isStatic = true;

    public override void IUpdate()
    {
        if (IsSelected) CandyMinigameController_MTF.SlideTowards(stick, touchPoint.X);
        base.IUpdate();
    }
}
