namespace Wuvi.Kit.Liquids;

/// <summary>Sits on the right of the rim.</summary>
public sealed class IOLemon : Topping;
