namespace Wuvi.Engine.Figures;

/// <summary>One bone of a living figure: a node that really moves, so that what hangs on it can be touched where it is seen.</summary>
public sealed class Joint
{
    /// <summary>All joints lie this much nearer than their figure, so that what they carry is met first.</summary>
    const float Depth = -0.1f;

    /// <summary>How much nearer each place among the layers of a body is.</summary>
    public const float DepthPerOrder = -0.001f;

    SpriteRenderer? skin, cloth, swap, prop;

    internal Joint(Bone bone, Node rig)
    {
        Bone = bone;
        Node = rig.Find(bone.Name) ?? new Node(bone.Name, rig);
        (skin, cloth, swap, prop) = (Found(nameof(Skin)), Found(nameof(Cloth)), Found("Swap"), Found("Prop"));
    }

    public Bone Bone { get; }

    public Node Node { get; }

    public SpriteRenderer Skin => skin ??= Coat(nameof(Skin), 0);

    /// <summary>The clothes on it, drawn over the skin.</summary>
    public SpriteRenderer Cloth => cloth ??= Coat(nameof(Cloth), 1);

    /// <summary>Clips cannot swap its sprite.</summary>
    public bool KeepsItsLook { get; set; }

    /// <summary>It is not drawn, whatever the clips say.</summary>
    public bool IsHidden { get; set; }

    /// <summary>A stretch on top of the clips', which what lies on a head or trunk shares.</summary>
    public Vector2 Swell { get; set; } = Vector2.One;

    internal bool IsSwapped => swap?.sprite != null;

    /// <summary>A sleeve covers a limb that ends within it, and a glove any hand, however long its fingers are.</summary>
    bool IsCovered => skin?.sprite?.Bounds is { } limb && cloth?.sprite?.Bounds is { } sleeve
        && (Bone.Part is "hand" || (Bone.Part is "arm" or "leg" && EndsWithin(sleeve, limb)));

    static bool EndsWithin(Bounds sleeve, Bounds limb) =>
        sleeve.Contains(limb.Centre with { Y = limb.Top - 0.02f }) && sleeve.Contains(limb.Centre with { Y = limb.Bottom + 0.02f });

    internal void Show(in Bearing bearing, in Matrix3x2 frame, Vector2 scale, bool isHidden)
    {
        Node.LocalPosition = new(Units.ToWorld(frame.Translation), Depth);
        Node.LocalTurn = -Posture.AngleOf(frame);
        Node.LocalScale = scale;
        Node.Pose.Depth = bearing.Order * DepthPerOrder;
        Node.Visible = !(isHidden || IsHidden || bearing.IsHidden);

        var wanted = KeepsItsLook ? null : bearing.Swap;
        if (wanted != swap?.sprite) (swap ??= Coat("Swap", 0)).sprite = wanted;
        skin?.Node.Visible = wanted == null && !IsCovered;
    }

    internal void LookLike(Joint model)
    {
        KeepsItsLook = model.KeepsItsLook;
        if ((skin ?? model.skin) != null) Copy(model.skin, Skin);
        if ((cloth ?? model.cloth) != null) Copy(model.cloth, Cloth);

        static void Copy(SpriteRenderer? from, SpriteRenderer to) => (to.sprite, to.tint) = (from?.sprite, from?.tint ?? Tint.White);
    }

    internal void Carry(Prop? thing, Tint skinTint)
    {
        if (thing == null && prop == null) return;
        (prop ??= Coat("Prop", 2)).sprite = thing?.Sprite;
        if (thing == null) return;
        prop.tint = thing.IsSkin ? skinTint : Tint.White;
        (prop.Node.LocalPosition, prop.Node.LocalTurn) = (new(Units.ToWorld(thing.Offset), 0), -thing.Turn);
    }

    SpriteRenderer? Found(string name) => Node.Find(name)?.Get<SpriteRenderer>();

    SpriteRenderer Coat(string name, int order) =>
        new Node(name, Node) { LocalPosition = new(Bone.IsCentred ? default : Units.ToWorld(Skeleton.DrawingPivot - Bone.Pivot), 0) }
            .Add(new SpriteRenderer { order = order });
}
