namespace Wuvi.Characters.Skin;

/// <summary>
/// A way to wear one's hair: a drawing with a layer before the head, one behind it, or both. Without a drawing it is no hair.
/// </summary>
public sealed record HairStyle(SvgDrawing? drawing = null)
{
    public Sprite? foreHairSprite => Layer("hairWear");

    public Sprite? backHairSprite => Layer("hairWearBack");

    public string foreHairGuid => foreHairSprite?.Name ?? "";

    public string backHairGuid => backHairSprite?.Name ?? "";

    Sprite? Layer(string bone) => drawing?.Layers.FirstOrDefault(layer => layer.Name == bone)?.Sprite;
}
