namespace Wuvi.Worlds.Princess.Kitchen;

/// <summary>A burner of the castle's stove, for one pot. A ladle may lie there, too.</summary>
public class IEBurnerShelf_Princess : IETableShelf_Princess
{
    /// <summary>The knob that lights the burner.</summary>
    [Own] public IOSwitchingFire_Princess? smokeChecking;

    /// <summary>The pot that stands on it.</summary>
    public IOCookingVessel_Princess? forSteamEffect => Node.HeldObjects().OfType<IOCookingVessel_Princess>().FirstOrDefault();

    public override Aim Aim => Aim.At;

    public override bool Suits(IObject thing) => thing is IOCookingVessel_Princess or IORotatingObj_Princess { id: ID.CUTLERY };

    public override bool Accepts(IObject thing) => forSteamEffect == null;

    public override bool SeemsToTake(IObject thing) => thing is IOCookingVessel_Princess;

    public override void OnChildAttached(IEntity child) => FollowFire();

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        (child as IOCookingVessel_Princess)?.BurnerVessel(false);
    }

    /// <summary>Two pots have no room behind each other: the second comes down before the stove.</summary>
    public override bool Obstructs(IObject thing) => forSteamEffect != null && thing is IOCookingVessel_Princess;

    protected override void SendAway(IObject thing) => this.LetFallBefore(thing);

    public void FollowFire() => forSteamEffect?.BurnerVessel(smokeChecking is { shouldSmokeCome: true });
}
