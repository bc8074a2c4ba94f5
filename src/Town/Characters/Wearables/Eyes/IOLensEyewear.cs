/*
 * Keeps up to two lenses as children of a worn frame, with one link per side telling which places
 * are filled. Dropped and restored lenses both go through Insert, which sets parent, place and
 * link together, and OnChildRemoved clears the link again. Saving tags each lens with its side, so
 * that loading can return it there.
 */
namespace Wuvi.Characters.Wearables.Eyes;

/// <summary>The optician's frame: while it is worn it takes two lenses, the left one first. They stay in it wherever it goes.</summary>
public sealed class IOLensEyewear : EyeWear
{
    const float LensDepth = -0.01f;

    /// <summary>The middles of the two lenses.</summary>
    [Place] public Vector2 leftlenposition, rightlenposition;

    Link<IOLens> left, right;

    public bool Ischild => Wearer != null;

    public bool leftside => left.Value != null;

    public bool rightside => right.Value != null;

    protected override int Kind => ID.LENS_EYEWEAR;

    public override Aim Aim => Aim.At;

    public override bool Suits(IObject thing) => thing is IOLens;

    /// <summary>
    /// Receive relies on a side being free: with both filled, Insert would overwrite the right
    /// link.
    /// </summary>
    public override bool Accepts(IObject thing) => Ischild && !Wearer!.inPalette && !(leftside && rightside);

    protected override void Receive(IObject thing)
    {
        // An empty frame fills the left; if only the right lens remains, the next one goes left
        // again.
        Insert((IOLens)thing, onTheRight: leftside);
        iSystem.Audio.PlayOneShot(wearSound);
    }

    public override void OnChildRemoved(IEntity child)
    {
        if (child is not IOLens lens) return;
        lens.LocalScaleLerped = Vector2.One;
        lens.LocalRotation = 0;
        Log.Info(lens == left.Value ? "Left child removed" : "Right child removed");
        if (lens == left.Value) left = null;
        else right = null;
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        node?["children"] = LensesToJSON();
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        foreach (var item in node.Items("children"))
            iSystem.RestoreHeld(item, thing =>
            {
                // Any text but "right" counts as left. The field names are the saved values, so
                // renaming a field changes how existing saves are read.
                bool onTheRight = item.Text("side") == nameof(right);
                if (thing is IOLens lens && !(onTheRight ? rightside : leftside)) Insert(lens, onTheRight);
                else thing.OnReleased();
            });
    }

    /// <summary>
    /// OfType drops the null of an empty side, so a lone right lens gives an array of one.
    /// </summary>
    public JsonArray LensesToJSON() =>
    [
        .. ((JsonNode?[])[
            left.Value?.ToJSON(new JsonObject { ["side"] = nameof(left) }),
            right.Value?.ToJSON(new JsonObject { ["side"] = nameof(right) }),
        ]).OfType<JsonNode>(),
    ];

    void Insert(IOLens lens, bool onTheRight)
    {
        lens.SetParent(this);
        lens.GlideOnto(new(onTheRight ? rightlenposition : leftlenposition, LensDepth), atOnce: true);
        if (onTheRight) right = lens;
        else left = lens;
    }
}
