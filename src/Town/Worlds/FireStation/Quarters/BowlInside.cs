namespace Wuvi.Worlds.FireStation.Quarters;

/// <summary>What a bowl holds. Noodles fall on, for they become a meal, which stands where the bowl was and not in it.</summary>
public sealed class BowlInside : IOBasket
{
    public override bool Suits(IObject thing) => thing is not IONoodle && base.Suits(thing);

    public override bool Accepts(IObject thing) =>
        Node.GetAbove<IOBowl>() is not { IsMaking: true } and not { IsAway: true } && base.Accepts(thing);
}
