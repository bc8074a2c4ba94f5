namespace Wuvi.Characters.Wearables;

/// <summary>A drawing for the rig, and the colour of those of its layers that are tinted as "cloth".</summary>
[Settings]
public sealed class Fabric
{
    /// <summary>Each layer goes onto the bone of its name.</summary>
    public SvgDrawing drawing = null!;

    /// <summary>The colour of the layers that are tinted as "cloth".</summary>
    public Tint tint = Tint.White;
}

/// <summary>
/// Clothes that are drawn onto the rig, so that they bend with it. The item's own drawing is how they lie about;
/// its layer "top" takes the colour of the first fabric and "bottom" that of the trousers or the skirt, if they are tinted too.
/// </summary>
public abstract class Garment : IOSimple
{
    /// <summary>What it is made of; where two have the same piece, the first counts.</summary>
    public List<Fabric> fabrics = [];

    /// <summary>Its pieces, by the bone that each goes onto.</summary>
    protected Dictionary<string, (Sprite? Sprite, Tint Tint)> Pieces => field ??= fabrics
        .SelectMany(fabric => fabric.drawing.Layers,
            (fabric, layer) => (Layer: layer, Tint: layer.TintedAs == null ? Tint.White : fabric.tint))
        .DistinctBy(piece => piece.Layer.Name).ToDictionary(piece => piece.Layer.Name, piece => ((Sprite?)piece.Layer.Sprite, piece.Tint));

    public override void Init()
    {
        base.Init();
        onReleaseFilter.RemoveInteractors(ID.CHARACTER_HAND);
    }

    public void Dress(Figure rig) => Dress(rig, Pieces.Keys);

    /// <summary>Bones for which it has no piece are left bare.</summary>
    public void Dress(Figure rig, IEnumerable<string> bones)
    {
        foreach (string bone in bones) (rig[bone].Cloth.sprite, rig[bone].Cloth.tint) = Pieces.GetValueOrDefault(bone, (null, Tint.White));
    }

    protected override void Awake()
    {
        base.Awake();
        Dye("top", fabrics.FirstOrDefault());
        Dye("bottom", fabrics.Find(fabric => fabric.drawing.Layers.Any(layer => layer.Name == "lowerBody")));

        void Dye(string layer, Fabric? fabric)
        {
            if (Node.Find(layer)?.Get<SpriteRenderer>() is { sprite.TintedAs: not null } folded) folded.tint = fabric?.tint ?? Tint.White;
        }
    }
}
