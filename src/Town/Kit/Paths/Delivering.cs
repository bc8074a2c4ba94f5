namespace Wuvi.Kit.Paths;

/// <summary>A belt that ends at a basket.</summary>
public static class Delivering
{
    const float Scatter = 0.35f, AboveBasket = 0.5f, HopStep = 0.05f;

    /// <summary>From now on, what arrives at the end hops into the basket. People stay on the belt.</summary>
    public static void DeliverInto(this IOPath path, IObject basket) => path.OnPathCompleted += rider =>
    {
        if (!rider.IsCharacter) rider.HopInto(basket, Scatter);
    };

    /// <summary>
    /// Leaves its holder and comes down into the basket, at most so far from its middle; or beside it, when that is full.
    /// </summary>
    public static void HopInto(this IObject thing, IObject basket, float scatter)
    {
        Link<IObject> goal = basket;
        thing.SetParent(null);
        var above = new Vector3(basket.Stage.RandomBetween(-scatter, scatter), AboveBasket, 0);
        thing.MoveTo(basket.Position + above, new(Easing.Linear, HopStep)
        {
            OnFinish = arrived =>
            {
                goal.Value?.OnReleased();
                if (goal.Value?.OnHandleInteractee(arrived) != true) arrived.OnReleased();
            },
        });
    }
}
