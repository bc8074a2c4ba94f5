namespace Wuvi.Characters.Skin;

/// <summary>Eyebrows to be given to somebody.</summary>
public sealed class Eyebrow : FaceItem;
