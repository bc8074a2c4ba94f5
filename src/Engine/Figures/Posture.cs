namespace Wuvi.Engine.Figures;

/// <summary>How one bone stands on its parent: drawing units, y down, degrees clockwise.</summary>
record struct Bearing(float Turn, Vector2 Move, Vector2 Stretch, float Order, bool IsHidden = false, Sprite? Swap = null)
{
    public static Bearing Between(in Bearing a, in Bearing b, float weight) => (weight < 0.5f ? a : b) with
    {
        Turn = a.Turn + float.Ieee754Remainder(b.Turn - a.Turn, 360) * weight,
        Move = Vector2.Lerp(a.Move, b.Move, weight),
        Stretch = Vector2.Lerp(a.Stretch, b.Stretch, weight),
    };
}

/// <summary>
/// A whole body at one moment. Its origin is the ground between the feet; how its limbs follow is in the file beside this.
/// </summary>
sealed partial class Posture(Build build)
{
    readonly Skeleton skeleton = build.Skeleton;
    readonly Bone[] bones = [.. build.Skeleton.Bones];
    readonly Vector2[] wishes = new Vector2[build.Skeleton.Root];
    readonly int[] wishedOn = new int[build.Skeleton.Root];

    /// <summary>By bone, and last the whole figure's.</summary>
    public Bearing[] Bearings { get; } = new Bearing[build.Skeleton.Root + 1];

    public void Take(Score score, in Beat beat)
    {
        for (int i = 0; i < bones.Length; i++) Bearings[i] = new(bones[i].Turn, default, Vector2.One, bones[i].Order);
        Bearings[^1] = new(0, default, Vector2.One, 0);
        foreach (ref readonly var line in score.Lines.AsSpan())
        {
            var value = line.At(beat);
            ref var bearing = ref Bearings[line.Bone];
            switch (line.Aspect)
            {
                case Aspect.Turn: bearing.Turn += value.X; break;
                case Aspect.Move: bearing.Move = value; break;
                case Aspect.Stretch: bearing.Stretch = value; break;
                case Aspect.Order: bearing.Order = value.X; break;
                case Aspect.Hidden: bearing.IsHidden = value.X != 0; break;
                case Aspect.Swap: bearing.Swap = value.X < 0 ? null : skeleton.Clips.Sprites[(int)value.X]; break;
                default: (wishes[line.Bone], wishedOn[line.Bone]) = (value, line.On); break;
            }
        }
        Bearings[^1].Move *= build.Height;
        PlaceLimbs(score);
    }

    /// <summary>
    /// The stretch that a bone has without its own: a trunk or head takes along what lies on it, limbs are stretched one by one.
    /// </summary>
    public Vector2 Inherited(int place)
    {
        var bone = bones[place];
        if (bone.Parent < 0) return place == skeleton.Hips ? build.Stretch[place] : new(build.Height);
        return bone.Part is "torso" or "head" && bones[bone.Parent].Part == bone.Part ? Stretch(bone.Parent) : build.Stretch[place];
    }

    public Vector2 Stretch(int place) => Bearings[place].Stretch * Inherited(place);

    /// <summary>Where a bone stands and how it is turned, given that of its parent. It hangs at the parent's stretched end.</summary>
    public Matrix3x2 Frame(int place, in Matrix3x2 parentFrame)
    {
        var (bone, bearing) = (bones[place], Bearings[place]);
        var at = place == skeleton.Hips ? bearing.Move
            : bone.Parent < 0 ? (bone.Pivot - Skeleton.Ground + bearing.Move) * build.Height
            : (bone.Pivot - bones[bone.Parent].Pivot) * Stretch(bone.Parent) + bearing.Move * build.Stretch[place];
        return Pose.Compose(Vector2.One, bearing.Turn, at) * parentFrame;
    }

    public Matrix3x2 Frame(int place) => Frame(place, bones[place].Parent is >= 0 and var parent ? Frame(parent) : Matrix3x2.Identity);

    /// <summary>Where a point of the drawings has gone that lies on this bone.</summary>
    public Vector2 Place(int bone, Vector2 drawn) => Vector2.Transform((drawn - bones[bone].Pivot) * Stretch(bone), Frame(bone));

    public Vector2 Where(int bone) => Frame(bone).Translation;

    public static float AngleOf(in Matrix3x2 frame) => float.RadiansToDegrees(MathF.Atan2(frame.M12, frame.M11));
}
