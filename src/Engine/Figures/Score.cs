namespace Wuvi.Engine.Figures;

/// <summary>Where an animator is in time: in its clip, and on its own clock.</summary>
readonly record struct Beat(double Time, double OwnClock, float Offset);

/// <summary>All tracks that count while one clip plays on one build: its base's, its pose's and its own, laid over each other.</summary>
sealed class Score
{
    /// <param name="On">For <see cref="Aspect.Reach"/>, the bone on which the place lies.</param>
    public readonly record struct Line(int Bone, Aspect Aspect, int On, Track Track, Clip Owner)
    {
        public Vector2 At(in Beat beat) => Track.At(Owner.TimeAt(beat.Time, beat.OwnClock, beat.Offset));
    }

    readonly int[] named;

    /// <param name="layers">The clip is the last of them.</param>
    public Score(Skeleton skeleton, List<FigureClip> layers)
    {
        Props = layers[^1].Props;
        List<Line> lines = [];
        foreach (var clip in layers) Lay(clip, skeleton, lines);
        Lines = [.. lines];
        named = new int[skeleton.Root + 1];
        foreach (var line in Lines) named[line.Bone] |= 1 << (int)line.Aspect;
    }

    public Line[] Lines { get; }

    public Prop[] Props { get; }

    /// <summary>What is laid over each other for a clip, from the bottom up.</summary>
    public static List<FigureClip> LayersOf(FigureClip clip, Func<string, FigureClip> forBuild)
    {
        List<FigureClip> layers = clip.Base is FigureClip beneath ? LayersOf(beneath, forBuild) : [];
        if (clip.Pose != null) layers.Add(forBuild(clip.Pose));
        layers.Add(clip);
        return layers;
    }

    public bool Names(int bone, Aspect aspect) => (named[bone] & 1 << (int)aspect) != 0;

    /// <summary>A limb is led either by its joints or by its end, so one way of leading ends the other.</summary>
    static void Lay(FigureClip clip, Skeleton skeleton, List<Line> lines)
    {
        List<Line> over = [.. clip.Tracks.Select(pair => LineOf(skeleton, skeleton.Clips.Channels[pair.Key], pair.Value, clip))];
        bool Has(int bone, Aspect aspect) => over.Exists(line => line.Bone == bone && line.Aspect == aspect);
        foreach (var side in skeleton.Sides)
        {
            if (Has(side.Fist, Aspect.Reach))
                lines.RemoveAll(line =>
                    line.Bone == side.Fist || ((line.Bone == side.UpperArm || line.Bone == side.Forearm) && line.Aspect != Aspect.Order));
            if (Has(side.UpperArm, Aspect.Turn) || Has(side.Forearm, Aspect.Turn))
                lines.RemoveAll(line => line.Bone == side.Fist && line.Aspect == Aspect.Reach);
            if (Has(side.Foot, Aspect.Move)) lines.RemoveAll(line => line.Bone == side.Thigh || line.Bone == side.Shin);
            if (Has(side.Thigh, Aspect.Turn) || Has(side.Shin, Aspect.Turn))
                lines.RemoveAll(line => line.Bone == side.Foot && line.Aspect == Aspect.Move);
        }
        lines.RemoveAll(line => Has(line.Bone, line.Aspect));
        lines.AddRange(over);
    }

    static Line LineOf(Skeleton skeleton, Channel channel, Track track, Clip owner)
    {
        string[] bones = channel.Node.Split('@');
        return new(skeleton.PlaceOf(bones[0])!.Value, channel.Aspect, skeleton.PlaceOf(bones[^1])!.Value, track, owner);
    }
}
