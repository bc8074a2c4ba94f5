namespace Wuvi.Core.Entities;

/// <summary>
/// The soft ellipse under whatever stands, as wide as its feet. It stays on the ground when a clip lets the thing hop or tilt, and goes
/// along when that carries it aside.
/// </summary>
public sealed class GroundShadow : Renderer
{
    const float FootHeight = 0.14f, Overhang = 0.3f, FadePerTick = 0.2f;

    /// <summary>The picture of a soft ellipse.</summary>
    public Sprite sprite = null!;

    public override IEnumerable<Sprite> Sprites => [sprite];

    /// <summary>None for something that shows nothing.</summary>
    public static GroundShadow? Under(Node thing)
    {
        if (thing.Find("shadow")?.Get<GroundShadow>() is { } copied) return copied;
        if (!SpriteRenderer.ShownBelow(thing).Any()) return null;
        var shadow = new Node("shadow", thing).Add(new GroundShadow { sprite = thing.Stage!.Content.FindSprite("kit/shadow")! });
        shadow.Lie();
        return shadow;
    }

    /// <summary>Under a thing that lies down, too, it is level, and as wide as what then touches the ground.</summary>
    public void FollowTurn()
    {
        if (Node.LocalTurn != -Node.Parent!.LocalTurn) Lie();
    }

    static Node? Below(Node part) => part.GetAbove<IOWrapper>()?.Node.Find("shadow");

    static IObject? PieceWith(Node part) => part.GetAbove<IObject>()?.PieceOf();

    void Lie()
    {
        var thing = Node.Parent!;
        // Whoever is shrunk to nothing in a gate has no feet, nor has the hat on their head.
        if (!Matrix3x2.Invert(thing.World, out var toThing)) return;
        var turn = Matrix3x2.CreateRotation(float.DegreesToRadians(thing.LocalTurn));
        // A basket in somebody's hand does not stand beside the feet.
        var whole = PieceWith(thing);
        var feet = SpriteRenderer.ShownBelow(thing).Where(part => PieceWith(part.Node) == whole)
            .Select(part => (thing.LocalTurn == 0 ? part.sprite!.Foot : part.sprite!.Bounds).Transformed(part.Node.World * toThing * turn))
            .OrderBy(foot => foot.Bottom).ToList();
        if (feet.Count == 0) return;
        var stance = feet.TakeWhile(foot => foot.Bottom < feet[0].Bottom + FootHeight).Aggregate((a, b) => a.Joined(b));

        float width = stance.Size.X + Overhang;
        Matrix3x2.Invert(turn, out var back);
        Node.LocalTurn = -thing.LocalTurn;
        Node.LocalPosition = new(Vector2.Transform(new(stance.Centre.X + 0.04f, stance.Bottom + 0.02f), back), 0.02f);
        Node.LocalScale = new Vector2(width, Math.Clamp(width * 0.16f, 0.14f, 0.4f)) / sprite.Bounds.Size;
    }

    /// <summary>Rolls a part of some furniture over the floor.</summary>
    public static void Roll(Node part, float way)
    {
        part.Position += way * Vector3.UnitX;
        Follow(part, way);
    }

    /// <summary>A part of some furniture has rolled so far. The shadow belongs to the whole, and comes along.</summary>
    public static void Follow(Node part, float way)
    {
        if (Below(part) is { } shadow) shadow.Position += way * Vector3.UnitX;
    }

    /// <summary>The part drives off without the rest of the furniture. What it stands on is its own from now on.</summary>
    public static void TakeAlong(Node part) => Below(part)?.SetParent(part);

    public void FadeTo(bool shown) =>
        Node.Flourish.Alpha = Math.Clamp(Node.Flourish.Alpha + (shown ? FadePerTick : -2 * FadePerTick), 0, 1);

    protected override void Draw(Picture picture, in Matrix3x2 world, float alpha)
    {
        // A clip moves what stands in the wrapper, and not that itself.
        var thing = Node.Parent!;
        if (thing.Get<IOWrapper>() != null) thing = thing.Children[0];
        float aside = (thing.Pose.Move.X + thing.Flourish.Move.X) * thing.Parent!.World.M11;
        picture.Stamp(sprite, Node.World * Matrix3x2.CreateTranslation(aside, 0), tint.Faded(alpha), BeginCuts(picture));
    }
}
