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
    readonly Build? like;

    /// <param name="like">The build that it has its proportions and clips from, unless it has its own.</param>
    public Build(Skeleton skeleton, string name, Value parts, Build? like)
    {
        (Skeleton, this.name, this.like) = (skeleton, name, like);
        HasTail = parts["tail"]?.Flag ?? like?.HasTail ?? false;
        Stretch = [.. skeleton.Bones.Select((bone, place) => parts[bone.Part]?.Pair ?? like?.Stretch[place] ?? Vector2.One)];
        // The clips that other packages bring wait until they are played, so that the start does not grow with them.
        foreach (string clip in skeleton.Clips.Clips.Keys.Where(clip => !clip.Contains('/'))) ScoreOf(clip);

        var standing = new Posture(this);
        standing.Take(scores["_stand"], default);
        HipsHeight = -standing.Where(skeleton.Hips).Y;
        RestAnkles = [.. skeleton.Sides.Select(side => standing.Where(side.Foot))];
        Height = -standing.Place(skeleton.Head, new(Skeleton.Ground.X, CrownOfHead)).Y / (Skeleton.Ground.Y - CrownOfHead);
    }

    public Skeleton Skeleton { get; }

    /// <summary>It has a tail in place of legs.</summary>
    public bool HasTail { get; }

    /// <summary>How far each bone's part of the body is stretched, by the bone's number.</summary>
    public Vector2[] Stretch { get; }

    public float HipsHeight { get; }

    /// <summary>Where standing feet return to, by side.</summary>
    public Vector2[] RestAnkles { get; } = [];

    /// <summary>Its height, as a share of an adult's.</summary>
    public float Height { get; } = 1;

    public Score ScoreOf(string clip) => scores.GetOrAdd(
        clip, static (clip, build) => build.Skeleton.ScoreOf(Score.LayersOf(build.Own(clip), build.Own)), this);

    /// <summary>A clip named with the build goes first: "Idle_Static-newborn".</summary>
    FigureClip Own(string clip) => (FigureClip)(Skeleton.Clips.Clips.GetValueOrDefault($"{clip}-{name}")
        ?? like?.Own(clip) ?? Skeleton.Clips.Clips[clip]);
}
