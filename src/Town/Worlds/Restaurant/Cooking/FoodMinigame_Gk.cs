using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Restaurant.Cooking;

/// <summary>An ingredient for a <see cref="CookingPan_Gk"/>.</summary>
public sealed class FoodMinigame_Gk : FoodMinigame
{
    /// <summary>It came out of a box, in which it vanishes again.</summary>
    internal bool IsFromBox { get; set; }

    public override void IUpdate()
    {
        base.IUpdate();
        if (IsFromBox && !IsSelected && Get<LoosePart>() is { } part && Node.LocalPosition == part.Home) Node.Destroy();
    }

    /// <summary>Wherever it is let go, it goes back to its slot.</summary>
    public override void OnReleased()
    {
        base.OnReleased();
        Log.Info($"Released {Name}");
    }
}
