namespace Wuvi.Kit.Food;

/// <summary>A fruit known by its kind.</summary>
public sealed class Banana() : PlainFruit(ID.BANANA);
