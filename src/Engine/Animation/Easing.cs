/*
 * Turns a progress of 0 to 1 into an eased one, as a bare figure or as a value between two ends.
 * The formulas are in At, and a Curve spreads its result from start to end without clamping, so
 * the back and elastic eases can pass beyond either end on their way. The named properties and
 * GetEasingFunction hand out delegates from one table, built once and indexed by the ease.
 */
namespace Wuvi.Engine.Animation;

/// <summary>The way from <paramref name="start"/> to <paramref name="end"/> at a progress <paramref name="value"/> of 0 to 1.</summary>
public delegate float Curve(float start, float end, float value);

/// <summary>
/// ClipReader parses these names out of clip files, so renaming one makes the files that use it
/// unreadable.
/// </summary>
public enum Ease
{
    Linear, Hold, EaseInQuad, EaseOutQuad, EaseInOutQuad, EaseOutCubic, EaseInOutCubic, EaseInQuart, EaseInOutQuart,
    EaseInSine, EaseInCirc, EaseOutCirc, EaseInBack, EaseOutBack, EaseInOutBack, EaseOutBounce, EaseOutElastic,
}

/// <summary>The classic easing curves, for clips and for moves made by code.</summary>
public static class Easing
{
    /// <summary>The progress at which <see cref="EaseOutBounce"/> first reaches its end.</summary>
    public const float FirstImpact = 1 / 2.75f;

    const float Overshoot = 1.70158f;

    /// <summary>
    /// Enum.GetValues sorts by number, and the numbers run from 0 without gaps; only so is an
    /// ease's number also its place here.
    /// </summary>
    static readonly Curve[] curves =
        [.. Enum.GetValues<Ease>().Select(ease => (Curve)((start, end, v) => start + (end - start) * At(ease, v)))];

    public static Curve Linear => GetEasingFunction(Ease.Linear);
    public static Curve EaseInQuad => GetEasingFunction(Ease.EaseInQuad);
    public static Curve EaseOutQuad => GetEasingFunction(Ease.EaseOutQuad);
    public static Curve EaseInOutQuad => GetEasingFunction(Ease.EaseInOutQuad);
    public static Curve EaseOutCubic => GetEasingFunction(Ease.EaseOutCubic);
    public static Curve EaseInOutCubic => GetEasingFunction(Ease.EaseInOutCubic);
    public static Curve EaseInQuart => GetEasingFunction(Ease.EaseInQuart);
    public static Curve EaseInOutQuart => GetEasingFunction(Ease.EaseInOutQuart);
    public static Curve EaseInSine => GetEasingFunction(Ease.EaseInSine);
    public static Curve EaseInCirc => GetEasingFunction(Ease.EaseInCirc);
    public static Curve EaseOutCirc => GetEasingFunction(Ease.EaseOutCirc);
    public static Curve EaseInBack => GetEasingFunction(Ease.EaseInBack);
    public static Curve EaseOutBack => GetEasingFunction(Ease.EaseOutBack);
    public static Curve EaseInOutBack => GetEasingFunction(Ease.EaseInOutBack);
    public static Curve EaseOutBounce => GetEasingFunction(Ease.EaseOutBounce);
    public static Curve EaseOutElastic => GetEasingFunction(Ease.EaseOutElastic);

    public static Curve GetEasingFunction(Ease ease) => curves[(int)ease];

    /// <summary>
    /// Linear has no arm of its own and falls to the last one. EaseInCirc gives NaN for v above 1
    /// and EaseOutCirc for v below 0. Elastic answers 1 outright because its formula would end near
    /// 1.0005.
    /// </summary>
    public static float At(Ease ease, float v) => ease switch
    {
        Ease.Hold => v < 1 ? 0 : 1,
        Ease.EaseInQuad => v * v,
        Ease.EaseOutQuad => 1 - (1 - v) * (1 - v),
        Ease.EaseInOutQuad => InThenOut(static t => t * t, v),
        Ease.EaseOutCubic => 1 - MathF.Pow(1 - v, 3),
        Ease.EaseInOutCubic => InThenOut(static t => t * t * t, v),
        Ease.EaseInQuart => MathF.Pow(v, 4),
        Ease.EaseInOutQuart => InThenOut(static t => MathF.Pow(t, 4), v),
        Ease.EaseInSine => 1 - float.CosPi(v / 2),
        Ease.EaseInCirc => 1 - MathF.Sqrt(1 - v * v),
        Ease.EaseOutCirc => MathF.Sqrt(1 - (v - 1) * (v - 1)),
        Ease.EaseInBack => Back(v, Overshoot),
        Ease.EaseOutBack => 1 - Back(1 - v, Overshoot),
        Ease.EaseInOutBack => InThenOut(static t => Back(t, Overshoot * 1.525f), v),
        Ease.EaseOutBounce => Bounce(v),
        Ease.EaseOutElastic => v is 0 or 1 ? v : MathF.Pow(2, -10 * v) * float.SinPi((v * 10 - 0.75f) * 2 / 3) + 1,
        _ => v,
    };

    /// <summary>
    /// The second half is the first one turned about the middle: with squares, 0.25 gives 0.125 and
    /// 0.75 gives 0.875.
    /// </summary>
    static float InThenOut(Func<float, float> easeIn, float v) => v < 0.5f ? easeIn(2 * v) / 2 : 1 - easeIn(2 - 2 * v) / 2;

    /// <summary>
    /// Below zero until v reaches s / (s + 1), about 0.63 for Overshoot, and exactly 1 at v = 1.
    /// </summary>
    static float Back(float v, float s) => v * v * ((s + 1) * v - s);

    static float Bounce(float v) => v switch
    {
        < FirstImpact => Hop(v, 0, 0),
        < 2 / 2.75f => Hop(v, 1.5f, 0.75f),
        < 2.5f / 2.75f => Hop(v, 2.25f, 0.9375f),
        _ => Hop(v, 2.625f, 0.984375f),
    };

    /// <summary>
    /// 7.5625 is 2.75 squared, so neighbouring arcs meet at 1: at v = 2 / 2.75 one gives 0.25 +
    /// 0.75, the next 0.0625 + 0.9375.
    /// </summary>
    static float Hop(float v, float apex, float height) => 7.5625f * (v - apex / 2.75f) * (v - apex / 2.75f) + height;
}
