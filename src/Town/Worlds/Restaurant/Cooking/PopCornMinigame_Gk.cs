namespace Wuvi.Worlds.Restaurant.Cooking;

/// <summary>Loose popcorn. It does nothing; it only lies there.</summary>
public sealed class PopCornMinigame_Gk : IObject
{
    public override void Init() { }
}
