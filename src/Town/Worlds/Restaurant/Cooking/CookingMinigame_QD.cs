namespace Wuvi.Worlds.Restaurant.Cooking;

/// <summary>The stove of a <see cref="CookingPan_QD"/>. Each time it proposes another dish, which its ingredients follow.</summary>
public sealed class CookingMinigame_QD : CookingStove
{
    CookingPan_QD? Wok => Pan.Value as CookingPan_QD;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (Wok is { Count: 0 } pan && miniGameObj.Value is { IsOpen: false }) pan.mainItems.GetRandomElement().Choose();
        return base.OnTap(point, pointerId);
    }

    /// <summary>For the panel's bell. The dish is served however much of it has been cooked.</summary>
    public void TurnOff()
    {
        Wok?.SwitchOff();
        Wok?.Serve();
        Serve(Wok?.eatableReadyItem);
    }
}
