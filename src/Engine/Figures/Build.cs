namespace Wuvi.Engine.Figures;

/// <summary>
/// A skeleton at one age: each part of the body stretched by its own factors, so that one drawing and one clip fit everyone.
/// </summary>
sealed class Build
{
    const float CrownOfHead = 96;

    readonly Dictionary<string, Score> scores = [];

    public Build(Skeleton skeleton, string name, Value parts)
    {
        Skeleton = skeleton;
        Stretch = [.. skeleton.Bones.Select(bone => parts[bone.Part]?.Pair ?? Vector2.One)];
        FigureClip Own(string clip) => (FigureClip)(skeleton.Clips.Clips.GetValueOrDefault($"{clip}-{name}") ?? skeleton.Clips.Clips[clip]);
        foreach (string clip in skeleton.Clips.Clips.Keys) scores[clip] = new Score(skeleton, Own(clip), Own);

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

    /// <summary>A clip named with the build goes first: "Idle_Static-newborn".</summary>
    public Score ScoreOf(string clip) => scores[clip];
}
