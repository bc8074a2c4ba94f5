namespace Wuvi.Engine.Animation;

/// <summary>What a track changes about its node. Only figures bend and reach.</summary>
public enum Aspect { Turn, Move, Stretch, Alpha, Bend, Reach, Order, Hidden, Emit, Swap }

/// <summary>One aspect of one named node.</summary>
public readonly record struct Channel(string Node, Aspect Aspect)
{
    /// <summary>The value changes at its key, without a passage.</summary>
    public bool Jumps => Aspect >= Aspect.Order;
}

/// <summary>A value at a time. The ease shapes the way to this key; without one the value flows through it.</summary>
readonly record struct Keyframe(float Time, Vector2 Value, Ease? Ease);

/// <summary>The keys of one channel in one clip.</summary>
sealed class Track
{
    const float Instant = 0.0001f;

    readonly Keyframe[] keys;
    readonly Vector2[] slopes;
    readonly bool jumps;

    public Track(Keyframe[] keys, bool jumps, bool loops)
    {
        this.keys = keys;
        this.jumps = jumps;
        bool isRound = loops && keys.Length > 2 && keys[0].Value == keys[^1].Value;
        slopes = [.. keys.Select((_, i) => SlopeAt(i, isRound))];
    }

    /// <summary>It changes at once somewhere, as a door does that shows one side or the other, and never half of each.</summary>
    public bool Switches => Array.Exists(keys, key => key.Ease == Ease.Hold);

    public Vector2 At(float time)
    {
        int i = keys.Length - 1;
        while (i >= 0 && keys[i].Time > time + Instant) i--;
        if (i < 0) return keys[0].Value;
        if (i == keys.Length - 1 || jumps) return keys[i].Value;

        Keyframe from = keys[i], to = keys[i + 1];
        float span = to.Time - from.Time, p = Math.Clamp((time - from.Time) / span, 0, 1);
        if (to.Ease is { } ease) return Vector2.Lerp(from.Value, to.Value, Easing.At(ease, p));
        float p2 = p * p, p3 = p2 * p;
        return Vector2.Lerp(from.Value, to.Value, 3 * p2 - 2 * p3) + span * ((p3 - 2 * p2 + p) * slopes[i] + (p3 - p2) * slopes[i + 1]);
    }

    /// <summary>The speed at a key is that of its neighbours, and zero where the value turns back.</summary>
    Vector2 SlopeAt(int i, bool isRound)
    {
        int last = keys.Length - 1;
        if (!isRound && (i == 0 || i == last)) return default;
        int before = i == 0 ? last - 1 : i - 1, after = i == last ? 0 : i;
        if (keys[before + 1].Ease != null || keys[after + 1].Ease != null) return default;
        Vector2 a = Speed(before), b = Speed(after);
        return new(Mean(a.X, b.X), Mean(a.Y, b.Y));

        Vector2 Speed(int k) => (keys[k + 1].Value - keys[k].Value) / Math.Max(keys[k + 1].Time - keys[k].Time, 0.001f);
        static float Mean(float a, float b) => a * b <= 0 ? 0 : 2 * a * b / (a + b);
    }
}
