using Wuvi.Characters.Skin;

namespace Wuvi.Characters;

/// <summary>What somebody looks like and wears before the child has changed anything.</summary>
public sealed class Looks : Component
{
    /// <summary>The colour of layers that are tinted as "skin".</summary>
    public Tint skin = Tint.White;

    /// <summary>The colour of layers that are tinted as "hair".</summary>
    public Tint hair = Tint.White;

    /// <summary>The drawings that all of a kind share. Each layer goes onto the bone of its name.</summary>
    public SvgDrawing[] body = [];

    /// <summary>Drawings of its own, laid over the body: hair, a nose, freckles.</summary>
    public SvgDrawing[] drawings = [];

    /// <summary>An outfit, shoes, a hat: each goes into the slot for its kind.</summary>
    public Template[] wears = [];

    IEnumerable<SvgLayer> Layers => body.Concat(drawings).SelectMany(drawing => drawing.Layers);

    public Sprite? SpriteOn(string bone) => Layers.LastOrDefault(layer => layer.Name == bone)?.Sprite;

    protected override void Awake()
    {
        var rig = Node.GetBelow<Figure>(includeInactive: true)!;
        // Hair that is put on later takes the colour that it finds.
        foreach (string bone in HairHandler.Bones.Append("beard")) rig[bone].Skin.tint = hair;
        // Whoever has a tail has no legs.
        foreach (var layer in Layers.Where(layer => !rig.HasTail || !Figure.LegBones.Contains(layer.Name)))
            foreach (string bone in layer.Name == "eyeBall" ? ["rightEyeBall", "leftEyeBall"] : (string[])[layer.Name])
                (rig[bone].Skin.sprite, rig[bone].Skin.tint) =
                    (layer.Sprite, layer.TintedAs switch { "skin" => skin, "hair" => hair, _ => Tint.White });
    }
}
