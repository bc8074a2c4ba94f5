using Wuvi.Kit.Food;

namespace Wuvi.Worlds.Restaurant;

/// <summary>What the juicers of this kitchen make of food, whatever it is.</summary>
static class Juices
{
    /// <summary>Food without a juice of its own gives the colour that it has in a soup, or that of its crumbs: nothing is pressed into air.</summary>
    public static Tint Juice(this IOEatableAdvanced food) =>
        (!IOEatableAdvanced.IsDefaultColor(food.juiceColor) ? food.juiceColor
            : !IOEatableAdvanced.IsDefaultColor(food.eatableColor) ? food.eatableColor : food.crumbs) with { A = 1 };
}
