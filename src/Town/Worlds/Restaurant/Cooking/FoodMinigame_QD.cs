namespace Wuvi.Worlds.Restaurant.Cooking;

/// <summary>An ingredient for a <see cref="CookingPan_QD"/>.</summary>
public sealed class FoodMinigame_QD : FoodMinigame
{
    /// <summary>It is its row's turn.</summary>
    public bool IsUnlocked { get; internal set; }

    protected override bool IsLocked => base.IsLocked || !IsUnlocked;

    /// <summary>One whose turn has not come says so.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (cookingPan != null || IsUnlocked) return false;
        ShowRefusal();
        return true;
    }
}
