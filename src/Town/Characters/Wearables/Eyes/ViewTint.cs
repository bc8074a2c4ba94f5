/*
 * Lays one tinted sprite over a camera's view and fades it towards the colour of glasses that
 * somebody wears outside the palette. Over finds the instance under the camera or builds it, and
 * glasses join through Follow. Update then reads that list in order, so a later pair overrides an
 * earlier one.
 */
namespace Wuvi.Characters.Wearables.Eyes;

/// <summary>
/// The one colour over the whole view, for all glasses that tint it: the last to ask has its way. It only ever changes slowly.
/// </summary>
public sealed class ViewTint : Component, IUpdates
{
    public const string SpriteGuid = "clothes/view-tint#body";

    const float Softness = 0.04f, Faint = 0.004f, Overhang = 1.05f;

    readonly Links<EyeWear> glasses = new();

    [field: Own]
    SpriteRenderer Picture => field ??= Get<SpriteRenderer>()!;

    public Tint Colour => Picture.tint;

    public static ViewTint Over(Camera camera)
    {
        if (camera.Node.Find(nameof(ViewTint))?.Get<ViewTint>() is { } present) return present;
        var sprite = camera.Stage.Content.FindSprite(SpriteGuid)!;
        var node = new Node(nameof(ViewTint), camera.Node);
        (node.LocalPosition, node.LocalScale) = (Vector3.UnitZ, camera.Size * Overhang / sprite.Bounds.Size);
        node.Add(new SpriteRenderer { sprite = sprite, tint = default });
        return node.Add<ViewTint>();
    }

    public void Follow(EyeWear pair)
    {
        // Removing first moves a pair that is already listed to the end, where it wins.
        glasses.Remove(pair);
        glasses.Add(pair);
    }

    public void Update()
    {
        var wanted = Colour with { A = 0 };
        for (int i = 0; i < glasses.Count; i++)
            if (glasses[i] is { ViewColour: { } colour, IsLive: true, Wearer.inPalette: false }) wanted = colour;
        // From clear, the wanted hue is taken at once and only alpha grows: for an alpha of 0.5,
        // the first step gives 0.02.
        var next = Tint.Lerp(Colour.A == 0 ? wanted with { A = 0 } : Colour, wanted, Softness);
        Picture.tint = next.A < Faint ? default : next;
    }
}
