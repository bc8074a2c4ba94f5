namespace Wuvi.Characters.Skin;

/// <summary>A nose to be given to somebody.</summary>
public sealed class Nose : FaceItem;
