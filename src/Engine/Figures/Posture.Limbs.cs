namespace Wuvi.Engine.Figures;

// Feet stand by themselves and hands go to places: the knees and elbows between are worked out here.
sealed partial class Posture
{
    const float UsualKneeBend = 0.4f, TailBend = 0.7f, LongestArm = 1.35f, FarHandInFront = 57, BesideTheBody = 44, ElbowOut = -12;

    static bool Stands(Side side, Score score) => !score.Names(side.Thigh, Aspect.Turn) && !score.Names(side.Shin, Aspect.Turn);

    void PlaceLimbs(Score score)
    {
        var (left, right) = (skeleton.Sides[0], skeleton.Sides[1]);
        float legs = build.Stretch[right.Thigh].Y;

        var hips = Bearings[skeleton.Hips].Move * legs;
        Bearings[skeleton.Hips].Move = default;
        hips.Y -= Stands(left, score) || Stands(right, score) ? build.HipsHeight : Math.Max(Sole(left), Sole(right));
        Bearings[skeleton.Hips].Move = hips;
        for (int i = 0; i < skeleton.Sides.Length; i++)
            if (Stands(skeleton.Sides[i], score)) KeepFootInPlace(skeleton.Sides[i], build.RestAnkles[i], legs, score);
        if (build.HasTail) PlaceTail(score);
        foreach (var side in skeleton.Sides)
            if (score.Names(side.Fist, Aspect.Reach)) FollowFist(side, score);
    }

    /// <summary>Bends a tail: it stands where the lower foot would, between both, or else follows the two legs together.</summary>
    void PlaceTail(Score score)
    {
        var ((upper, lower, fluke), left, right) = (skeleton.Tail, skeleton.Sides[0], skeleton.Sides[1]);
        if (Stands(left, score) || Stands(right, score))
        {
            var (one, other) = (Frame(Stands(left, score) ? left.Foot : right.Foot), Frame(Stands(right, score) ? right.Foot : left.Foot));
            Vector2 goal = new((one.M31 + other.M31) / 2, Math.Max(one.M32, other.M32));
            Matrix3x2.Invert(Frame(skeleton.Hips), out var toHips);
            var way = Vector2.TransformNormal(goal - Where(upper), toHips);
            Reach(upper, lower, way, Length(upper, lower), Length(lower, fluke), TailBend, longest: 1);
            Bearings[fluke].Turn = (AngleOf(one) + AngleOf(other)) / 2 - AngleOf(Frame(lower));
        }
        else
        {
            Follow(upper, left.Thigh, right.Thigh);
            Follow(lower, left.Shin, right.Shin);
            Follow(fluke, left.Foot, right.Foot);
        }
        foreach (var side in skeleton.Sides) LayAlongTail(side);
    }

    void Follow(int bone, int left, int right) =>
        Bearings[bone] = Bearing.Between(Bearings[left], Bearings[right], 0.5f) with { Order = bones[bone].Order, Swap = null };

    /// <summary>The legs are not seen, but shoes and bandages are, and belong to the tail.</summary>
    void LayAlongTail(Side side)
    {
        var (upper, lower, fluke) = skeleton.Tail;
        float aside = (bones[upper].Pivot.X - bones[side.Thigh].Pivot.X) * Stretch(skeleton.Hips).X / build.Stretch[side.Thigh].X;
        Bearings[side.Thigh] = Bearings[upper] with { Order = Bearings[side.Thigh].Order, Move = new(aside, 0), IsHidden = true };
        Bearings[side.Shin] = Bearings[lower] with { Order = Bearings[side.Shin].Order, IsHidden = true };
        var apart = Vector2.Transform(new(-aside, 0), Matrix3x2.CreateRotation(float.DegreesToRadians(Bearings[fluke].Turn)));
        Bearings[side.Foot] = Bearings[fluke] with { Order = Bearings[side.Foot].Order, Move = apart };
    }

    float Sole(Side side) => Place(side.Foot, new(bones[side.Foot].Pivot.X, Skeleton.Ground.Y)).Y;

    float Length(int from, int to) => (bones[to].Pivot.Y - bones[from].Pivot.Y) * build.Stretch[from].Y;

    void KeepFootInPlace(Side side, Vector2 restAnkle, float legs, Score score)
    {
        ref var foot = ref Bearings[side.Foot];
        Matrix3x2.Invert(Frame(skeleton.Hips), out var toHips);
        var way = Vector2.TransformNormal(restAnkle + foot.Move * legs - Where(side.Thigh), toHips);
        float bend = score.Names(side.Shin, Aspect.Bend) ? wishes[side.Shin].X * (side.IsRight ? -1 : 1) : UsualKneeBend;
        Reach(side.Thigh, side.Shin, way, Length(side.Thigh, side.Shin), Length(side.Shin, side.Foot), bend, longest: 1);
        foot.Turn -= Bearings[side.Thigh].Turn + Bearings[side.Shin].Turn + Bearings[skeleton.Hips].Turn;
        foot.Move = default;
    }

    void FollowFist(Side side, Score score)
    {
        int on = wishedOn[side.Fist];
        var goal = on == skeleton.Root ? (wishes[side.Fist] - Skeleton.Ground) * build.Height : Place(on, wishes[side.Fist]);
        Matrix3x2.Invert(Frame(skeleton.Torso), out var toTorso);
        var way = Vector2.TransformNormal(goal - Where(side.UpperArm), toTorso);
        float bend = Elbow(way, side.IsRight) * (score.Names(side.Forearm, Aspect.Bend) ? wishes[side.Forearm].X : 1);
        float forearm = Length(side.Forearm, side.Fist) + Length(side.Fist, side.Hold);
        Reach(side.UpperArm, side.Forearm, way, Length(side.UpperArm, side.Forearm), forearm, bend, LongestArm);

        // What it holds keeps its direction in the picture, however the arm bends.
        if (score.Names(side.Hold, Aspect.Turn))
            Bearings[side.Hold].Turn += (on == skeleton.Root ? 0 : AngleOf(Frame(on))) - AngleOf(Frame(side.Fist));
        bool isClearOfBody = way.X > BesideTheBody * Stretch(skeleton.Torso).X && score.Props.Length == 0;
        if (!side.IsRight && !isClearOfBody && !score.Names(side.Forearm, Aspect.Order)) BringForward(side, score);
    }

    /// <summary>The far arm lies behind the body until its hand is wanted in front.</summary>
    void BringForward(Side side, Score score)
    {
        Bearings[side.Fist].Order = Bearings[side.Glove].Order = FarHandInFront;
        Bearings[side.Forearm].Order = FarHandInFront + 1;
        if (!score.Names(side.Hold, Aspect.Order)) Bearings[side.Hold].Order = FarHandInFront - 0.5f;
        // With its elbow before the body, a forearm alone would look cut off.
        if (Bearings[side.UpperArm].Turn > ElbowOut) Bearings[side.UpperArm].Order = FarHandInFront + 1.5f;
    }

    /// <summary>
    /// The way an elbow points: outwards for a hand beside the head, downwards for one in front of the body. It passes by the viewer's side
    /// and never snaps.
    /// </summary>
    static float Elbow(Vector2 way, bool isRight)
    {
        float up = float.RadiansToDegrees(MathF.Atan2(-way.Y, isRight ? -way.X : way.X));
        return Math.Clamp((88 - Math.Abs(up - 22)) / 12, -1, 1) * (isRight ? 1 : -1);
    }

    /// <summary>
    /// Two bones along a way. The joint between them lies to one side of it (<paramref name="bend"/> 1) or the other (-1);
    /// in between it points at the viewer, so that the bones only look shorter.
    /// </summary>
    void Reach(int upper, int lower, Vector2 way, float first, float second, float bend, float longest)
    {
        float distance = Math.Max(way.Length(), 1), growth = Math.Clamp(distance / (first + second), 1, longest);
        float span = Math.Clamp(distance, Math.Abs(first - second) + 1, (first + second) * growth);
        float along = growth > 1 ? first * growth : (first * first - second * second + span * span) / (2 * span);
        var direction = way / distance;
        var joint = direction * along
            + new Vector2(direction.Y, -direction.X) * MathF.Sqrt(Math.Max(0, first * first - along * along)) * bend;
        var rest = direction * span - joint;
        float upperTurn = float.RadiansToDegrees(MathF.Atan2(-joint.X, joint.Y));
        float lowerTurn = float.RadiansToDegrees(MathF.Atan2(-rest.X, rest.Y)) - upperTurn;
        (Bearings[upper].Turn, Bearings[upper].Stretch) = (upperTurn, new(1, joint.Length() / first));
        (Bearings[lower].Turn, Bearings[lower].Stretch) = (lowerTurn, new(1, rest.Length() / second));
    }
}
