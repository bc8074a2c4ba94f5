namespace Wuvi.Engine.Animation;

/// <summary>Calls <paramref name="Operation"/> whenever a clip passes <paramref name="Time"/>.</summary>
public sealed record ClipEvent(float Time, string Operation, string Argument, Value Source);

/// <summary>One named movement; docs/motion.md describes how it is written.</summary>
public record Clip(string Name)
{
    public float Length { get; init; }

    public bool Loops { get; init; }

    /// <summary>Runs on its animator's own clock, so that two of a kind are out of step.</summary>
    public bool IsOffset { get; init; }

    /// <summary>Seconds in which the last picture goes over into this clip.</summary>
    public float FadeIn { get; init; }

    public string? Next { get; init; }

    /// <summary>Gives every value that this clip does not name.</summary>
    public Clip? Base { get; init; }

    public IReadOnlyList<ClipEvent> Events { get; init; } = [];

    /// <summary>What it may show, with the clips that it rests on.</summary>
    public IReadOnlyList<Sprite> Sprites { get; init; } = [];

    /// <summary>By the channel's place in its <see cref="ClipSet"/>.</summary>
    internal Dictionary<int, Track> Tracks { get; init; } = [];

    internal Vector2? Sample(int channel, double time, double ownClock, float offset) =>
        Tracks.TryGetValue(channel, out var track)
            ? track.At(TimeAt(time, ownClock, offset))
            : Base?.Sample(channel, time, ownClock, offset);

    internal bool Switches(int channel) => Tracks.TryGetValue(channel, out var track) ? track.Switches : Base?.Switches(channel) == true;

    internal IEnumerable<int> ChannelsInMotion(bool hasEnded) =>
        (hasEnded ? [] : Tracks.Keys.AsEnumerable()).Concat(Base?.ChannelsInMotion(!Base.Loops) ?? []);

    /// <summary>The time at which its tracks are read.</summary>
    internal float TimeAt(double time, double ownClock, float offset)
    {
        if (IsOffset) time = ownClock + offset * Length;
        return (float)(Loops ? time % Length : Math.Min(time, Length));
    }
}

/// <summary>The clips of one kind of thing, and all that they move between them.</summary>
public sealed class ClipSet
{
    public Dictionary<string, Clip> Clips { get; } = [];

    public List<Channel> Channels { get; } = [];

    /// <summary>Where each channel is first named.</summary>
    internal List<Value> Sources { get; } = [];

    /// <summary>What swap tracks show; their keys hold a place in this list.</summary>
    public List<Sprite> Sprites { get; } = [];
}
