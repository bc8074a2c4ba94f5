namespace Wuvi.Core.Entities;

/// <summary>The layers of colliders.</summary>
public static class Layers
{
    /// <summary>What drops and rays find.</summary>
    public const int Layer_Interactable = 1;

    /// <summary>What fingers find.</summary>
    public const int Layer_Touchable = 2;
}
