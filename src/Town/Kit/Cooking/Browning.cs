using Wuvi.Kit.Food;

namespace Wuvi.Kit.Cooking;

/// <summary>What fire does to food, whatever it lies in.</summary>
static class Browning
{
    /// <summary>Seconds from one step of a colour change to the next.</summary>
    public const float StepSeconds = 0.1f;

    const float Warm = 0.93f, Way = 0.01f;

    /// <summary>
    /// Raw food comes back by itself to where it lay when the room was opened, which may be over a fire. No fire takes it then,
    /// or there would be one more cooked every few seconds.
    /// </summary>
    public static bool ComesBackRaw(this IObject thing) =>
        thing is IOEatableAdvanced { IsComingBack: true, preparedEatablePrefab: not null };

    /// <summary>Goes a hundredth of the way that is left.</summary>
    public static void BrownTowards(this IOEatable food, Tint goal)
    {
        food.Brown = Tint.Lerp(food.Brown, goal, Way);
        food.TurnWhenWarm();
    }

    /// <summary>All its colours darken alike, so that what was fried before stays brown.</summary>
    public static void DarkenTo(this IOEatable food, float brightness)
    {
        float darker = brightness / food.Brown.R;
        food.Brown *= new Tint(darker, darker, darker);
        food.TurnWhenWarm();
    }

    /// <summary>Once it is warm, a raw food becomes its cooked form, which browns in its turn: the egg breaks into the pan.</summary>
    static void TurnWhenWarm(this IOEatable food)
    {
        if (food.Brown.G > Warm || food is not IOEatableAdvanced { preparedEatablePrefab: not null, IsThere: true } raw) return;
        raw.Brown = Tint.White;
        raw.PrepareEatable(0);
    }
}
