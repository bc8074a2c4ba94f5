namespace Wuvi.Engine.Animation;

/// <summary>One clip on its way through time.</summary>
sealed class AnimatorLayer
{
    const double Instant = 0.0001;

    int starts;

    public Clip? Clip { get; private set; }

    public double Time { get; private set; }

    public float Weight { get; set; }

    public bool HasEnded { get; private set; } = true;

    public void Start(Clip clip, double time)
    {
        (Clip, Time, HasEnded) = (clip, time, false);
        starts++;
    }

    public void End() => (Time, HasEnded) = (Clip!.Length, true);

    /// <summary>Sends the events that are passed, each once, and says whether the clip has ended just now.</summary>
    public bool Advance(float seconds, Node node)
    {
        // Time goes on after the end, for the clip's base may be a loop.
        double from = Time, to = Time += seconds;
        if (HasEnded || Clip is not { } clip) return false;
        HasEnded = !clip.Loops && to >= clip.Length - Instant;
        int run = starts;
        for (int i = 0; i < clip.Events.Count && run == starts; i++)
        {
            var passing = clip.Events[i];
            double due = passing.Time;
            if (clip.Loops) due += Math.Max(0, Math.Ceiling((from - due) / clip.Length)) * clip.Length;
            if (due >= from && (due < to || HasEnded)) Messages.SendUp(node, passing.Operation, passing.Argument);
        }
        return HasEnded && run == starts;
    }
}
