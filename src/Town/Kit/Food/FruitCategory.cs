namespace Wuvi.Kit.Food;

/// <summary>The kinds of fruit, by which a machine finds the bottle for a juice and a plant knows what it was given.</summary>
public enum FruitCategory
{
    None, Apple, Bannas, Grape, Orange, Peach, Pear, Strawberry, Raspberry, Lemon, WaterMelon, Cherry, Pineapple, Blueberry, Papaya,
    Pomogranate, Carrot,
}
