using System.Collections.Concurrent;

namespace Wuvi.Engine.Figures;

/// <summary>
/// A skeleton at one age: each part of the body stretched by its own factors, so that one drawing and one clip fit everyone.
/// </summary>
sealed class Build
{
    const float CrownOfHead = 96;

    readonly ConcurrentDictionary<string, Score> scores = [];
    readonly string name;

    public Build(Skeleton skeleton, string name, Value parts)
    {
        (Skeleton, this.name) = (skeleton, name);
        Stretch = [.. skeleton.Bones.Select(bone => parts[bone.Part]?.Pair ?? Vector2.One)];
        // The clips that other packages bring wait until they are played, so that the start does not grow with them.
        foreach (string clip in skeleton.Clips.Clips.Keys.Where(clip => !clip.Contains('/'))) ScoreOf(clip);

        var standing = new Posture(this);
        standing.Take(scores["_stand"], default);
        HipsHeight = -standing.Where(skeleton.Hips).Y;
        RestAnkles = [.. skeleton.Sides.Select(side => standing.Where(side.Foot))];
        Height = -standing.Place(skeleton.Head, new(Skeleton.Ground.X, CrownOfHead)).Y / (Skeleton.Ground.Y - CrownOfHead);
    }

    public Skeleton Skeleton { get; }

    /// <summary>By bone.</summary>
    public Vector2[] Stretch { get; }

    public float HipsHeight { get; }

    /// <summary>Where standing feet return to, by side.</summary>
    public Vector2[] RestAnkles { get; } = [];

    /// <summary>As a share of an adult's.</summary>
    public float Height { get; } = 1;

    public Score ScoreOf(string clip) =>
        scores.GetOrAdd(clip, static (clip, build) => new Score(build.Skeleton, build.Own(clip), build.Own), this);

    /// <summary>A clip named with the build goes first: "Idle_Static-newborn".</summary>
    FigureClip Own(string clip) => (FigureClip)(Skeleton.Clips.Clips.GetValueOrDefault($"{clip}-{name}") ?? Skeleton.Clips.Clips[clip]);
}
