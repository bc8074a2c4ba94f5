using Wuvi.Kit.Food;

namespace Wuvi.Kit.Cooking;

/// <summary>How far a food is cooked is the tint of its sprites. The food saves it, and loses it when it comes back after a meal.</summary>
public static class Browning
{
    public static readonly Tint Raw = Tint.White;

    const float Warm = 0.93f;

    /// <summary>Seconds from one step of a colour change to the next.</summary>
    public const float StepSeconds = 0.1f;

    public static Tint GetBrown(this IObject food) => food.Node.GetBelow<SpriteRenderer>(includeInactive: true)?.tint ?? Raw;

    public static void SetBrown(this IObject food, Tint colour)
    {
        foreach (var layer in food.Node.GetAllBelow<SpriteRenderer>(includeInactive: true)) layer.tint = colour;
    }

    /// <summary>Once it is warm, a raw food becomes its cooked form, which browns in its turn: the egg breaks into the pan.</summary>
    public static void TurnWhenWarm(this IObject food)
    {
        if (food is not IOEatableAdvanced { preparedEatablePrefab: not null, IsThere: true } raw || raw.GetBrown().G > Warm) return;
        raw.SetBrown(Raw);
        raw.PrepareEatable(0);
    }

    /// <summary>Goes a hundredth of the way. False when it had arrived.</summary>
    public static bool BrownTowards(this IObject food, Tint goal)
    {
        var colour = food.GetBrown();
        if (IsNear(colour, goal)) return false;
        food.SetBrown(Tint.Lerp(colour, goal, 0.01f));
        return true;
    }

    static bool IsNear(Tint a, Tint b)
    {
        var way = new Vector4(a.R - b.R, a.G - b.G, a.B - b.B, a.A - b.A);
        return way.LengthSquared() < 1e-6f;
    }
}
