namespace Wuvi.Kit.Liquids;

/// <summary>Swims in the drink until that has sunk below it.</summary>
public sealed class IOIceCube : Topping;
