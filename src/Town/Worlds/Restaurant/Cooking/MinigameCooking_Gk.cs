namespace Wuvi.Worlds.Restaurant.Cooking;

/// <summary>The stove of a <see cref="CookingPan_Gk"/>: what went into the pan decides on the dish.</summary>
public sealed class MinigameCooking_Gk : CookingStove
{
    /// <summary>For the panel's bell: the fire goes out, and the dish is served.</summary>
    public void LerpUp()
    {
        Pan.Value?.SwitchOff();
        Serve(Pan.Value?.eatableReadyItem);
    }
}
