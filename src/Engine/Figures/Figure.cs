namespace Wuvi.Engine.Figures;

/// <summary>
/// A body that the animator on its node poses. Its joints are its node's children; a child that the template brings under a bone's name
/// becomes that joint. The animator's layer 1 leads the left arm, layer 2 the right and layer 3 the face.
/// Layer 4 lies beneath those three, and takes both arms, the face and the props of a clip.
/// </summary>
public sealed class Figure : Component, IPoser
{
    public const int FaceLayer = 3, ArmsLayer = 4;

    public static readonly string[] LegBones = ["RULeg", "RLLeg", "RFoot", "LULeg", "LLLeg", "LFoot"];

    /// <summary>The bones of a tail, from the hips to the tip.</summary>
    public static readonly string[] TailBones = ["tail", "tailEnd", "fluke"];

    /// <summary>Its bones and clips: a file "name.rig.json".</summary>
    public Skeleton skeleton = null!;

    /// <summary>The name of its build, one of its skeleton's.</summary>
    public string build = "adult";

    Joint[]? joints;
    Posture body = null!, arm = null!;
    Bearing[] last = [], fadingFrom = [];
    Matrix3x2[] frames = [];
    Prop[]? props;
    float fadeSeconds, fadeLeft;

    /// <summary>Its height, as a share of an adult's.</summary>
    public float Height => Build.Height;

    /// <summary>It has a tail in place of legs.</summary>
    public bool HasTail => Build.HasTail;

    /// <summary>A stretch of the whole figure about its feet, on top of the clips'.</summary>
    public Vector2 Swell { get; set; } = Vector2.One;

    /// <summary>How far it is raised on top of the clips'.</summary>
    public float Lift { get; set; }

    public IReadOnlyList<Joint> Joints => joints ?? MakeJoints();

    Build Build => skeleton.BuildNamed(build);

    public Joint this[string bone] => Find(bone) ?? throw new ArgumentException($"there is no bone \"{bone}\"");

    public Joint? Find(string bone) => skeleton.PlaceOf(bone) is { } place ? Joints.ElementAtOrDefault(place) : null;

    /// <summary>Shows one moment of a clip at once, until the animator poses it next.</summary>
    public void Strike(string clip, float time)
    {
        _ = Joints;
        body.Take(Build.ScoreOf(clip), new(time, time, 0));
        Show(Build.ScoreOf(clip));
    }

    /// <summary>Takes on the build, skin and clothes of another figure of its skeleton, but not the things that hang on that.</summary>
    public void LookLike(Figure other)
    {
        build = other.build;
        foreach (var (own, model) in Joints.Zip(other.Joints)) own.LookLike(model);
        (body, arm) = (new Posture(Build), new Posture(Build));
        Strike("_stand", 0);
    }

    /// <summary>Where a point of the drawings that lies on a bone is when a clip begins, from the ground between the feet.</summary>
    public Vector2 PlaceIn(string clip, string bone, Vector2 drawn)
    {
        var posture = new Posture(Build);
        posture.Take(Build.ScoreOf(clip), default);
        var whole = posture.Bearings[^1];
        var place = posture.Place(skeleton.PlaceOf(bone)!.Value, drawn);
        return Units.ToWorld(Vector2.Transform(place, Pose.Compose(whole.Stretch, whole.Turn, whole.Move)));
    }

    protected override void Awake()
    {
        foreach (string mistake in skeleton.Mistakes) Log.ErrorOnce(mistake);
    }

    void IPoser.FadeFromHere(float seconds)
    {
        if (last.Length == 0) return;
        last.CopyTo(fadingFrom, 0);
        fadeLeft = fadeSeconds = seconds;
    }

    bool IPoser.Pose(List<AnimatorLayer> layers, double ownClock, float offset, float seconds)
    {
        if (layers[0].Clip is not { } clip) return false;
        _ = Joints;
        var (score, now) = (Build.ScoreOf(clip.Name), body.Bearings);
        body.Take(score, new(layers[0].Time, ownClock, offset));

        fadeLeft = Math.Max(0, fadeLeft - seconds);
        for (int i = 0; fadeLeft > 0 && i < now.Length; i++)
        {
            // Mirrored at once, or it would turn round by way of nothing.
            if (now[i].Stretch.X * fadingFrom[i].Stretch.X < 0) fadingFrom[i].Stretch *= new Vector2(-1, 1);
            now[i] = Bearing.Between(now[i], fadingFrom[i], Easing.At(Ease.EaseInOutQuad, fadeLeft / fadeSeconds));
        }
        if (last.Length == 0) (last, fadingFrom) = (new Bearing[now.Length], new Bearing[now.Length]);
        now.CopyTo(last, 0);

        foreach (int layer in (ReadOnlySpan<int>)[ArmsLayer, 1, 2, FaceLayer])
            if (layer < layers.Count && layers[layer] is { Weight: > 0 and var weight, Clip: { } holding })
            {
                var laid = Build.ScoreOf(holding.Name);
                arm.Take(laid, new(layers[layer].Time, ownClock, offset));
                if (layer is 1 or ArmsLayer) LayArm(0, weight);
                if (layer is 2 or ArmsLayer) LayArm(1, weight);
                if (layer is FaceLayer or ArmsLayer) LayFace(laid, weight);
                if (layer is ArmsLayer) score = laid;
            }
        Show(score);
        return fadeLeft > 0;
    }

    void LayArm(int which, float weight)
    {
        var (side, now) = (skeleton.Sides[which], body.Bearings);
        foreach (int bone in (ReadOnlySpan<int>)[side.UpperArm, side.Forearm, side.Fist, side.Glove, side.Hold])
            now[bone] = Bearing.Between(now[bone], arm.Bearings[bone], weight);
    }

    /// <summary>Lays a face's clip over the body: the head nods on top of whatever that does, and parts of the face are swapped.</summary>
    void LayFace(Score face, float weight)
    {
        var now = body.Bearings;
        now[skeleton.Head].Turn += arm.Bearings[skeleton.Head].Turn * weight;
        now[skeleton.Head].Stretch *= Vector2.Lerp(Vector2.One, arm.Bearings[skeleton.Head].Stretch, weight);
        for (int bone = 0; bone < skeleton.Root; bone++)
            if (face.Names(bone, Aspect.Swap)) now[bone] = Bearing.Between(now[bone], arm.Bearings[bone], weight);
    }

    Joint[] MakeJoints()
    {
        joints = [.. skeleton.Bones.Select(bone => new Joint(bone, Node))];
        foreach (var joint in joints)
            if (joint.Bone.PaintedOn is { } ground) joint.Skin.PaintedOn = this[ground].Skin;
        (body, arm, frames) = (new Posture(Build), new Posture(Build), new Matrix3x2[joints.Length]);
        Strike("_stand", 0);
        return joints;
    }

    void Show(Score score)
    {
        var whole = body.Bearings[^1];
        Node.LocalPosition = new(Units.ToWorld(whole.Move) + Vector2.UnitY * Lift, 0);
        (Node.LocalTurn, Node.LocalScale) = (-whole.Turn, whole.Stretch * Swell);
        for (int i = 0; i < joints!.Length; i++)
        {
            var bone = joints[i].Bone;
            ref var bearing = ref body.Bearings[i];
            // Eyes that a face has shut or narrowed would vanish in a blink.
            if (bone.IsCentred && bearing.Swap != null && !joints[i].KeepsItsLook) bearing.Stretch = Vector2.One;
            bearing.Stretch *= joints[i].Swell;
            frames[i] = body.Frame(i, bone.Parent < 0 ? Matrix3x2.Identity : frames[bone.Parent]);
            var inherited = body.Inherited(i);
            var scale = bearing.Stretch * (bone.IsAnchor ? new((inherited.X + inherited.Y) / 2) : inherited);
            joints[i].Show(bearing, frames[i], scale, isHidden: bone.HiddenBy != null && this[bone.HiddenBy].IsSwapped);
        }
        if (props == score.Props) return;
        foreach (var prop in props ?? []) joints[prop.Bone].Carry(null, default);
        foreach (var prop in props = score.Props) joints[prop.Bone].Carry(prop, joints[skeleton.Head].Skin.tint);
    }
}
