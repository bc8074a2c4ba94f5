namespace Wuvi.Kit.Liquids;

/// <summary>Sits on the left of the rim.</summary>
public sealed class IOMintLeaves : Topping;
