namespace Wuvi.Characters.Skin;

/// <summary>A pair of eyes to be given to somebody.</summary>
public sealed class Eyes : FaceItem;
