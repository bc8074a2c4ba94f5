namespace Wuvi.Core.Entities;

public delegate void IObjectDelegate(IObject moved);

/// <summary>How a timed move goes: along which curve, how far in each step, and what happens at its end.</summary>
public sealed class LerpFunction(Curve function, float step, Wait wait = default)
{
    public Curve function = function;

    /// <summary>The progress of each step; must be above 0.</summary>
    public float step = step;

    /// <summary>What each step waits for; by default the next tick.</summary>
    public Wait wait = wait;

    public IObjectDelegate? OnFinish;

    /// <summary>Whether the object is heard at the first impact.</summary>
    public bool playGroundHitSound;

    public static LerpFunction GetLerpFunction(Curve curve, float step, Wait wait = default) => new(curve, step, wait);

    /// <summary>A landing with bounces and a thud.</summary>
    public static LerpFunction GetGroundHitFunction() => new(Easing.EaseOutBounce, 0.03f) { playGroundHitSound = true };

    /// <summary>Straight there in 0.2 s, without a sound.</summary>
    public static LerpFunction GetSlideFunction() => new(Easing.Linear, IObject.LerpSpeed * Stage.TickSeconds);

    /// <summary>The progress after so many steps. It is not summed up, so that rounding cannot add a step.</summary>
    public static float Progress(int steps, float step) => steps * step > 0.9999f ? 1 : steps * step;
}
