namespace Wuvi.Worlds.Airport.Cabin;

/// <summary>A bin over the plane's seats. Hand bags and what is meant for it can be stowed there.</summary>
public sealed class IEAirplaneShelf : IOContainer
{
    /// <summary>In front of it. A tap into the open bin shuts it.</summary>
    [Own] public IOAnimatedDoor? flap;

    public override void Init() => (id, isStatic) = (ID.AirplaneShelf, true);

    /// <summary>A child would stow anything there, so it says no to the rest.</summary>
    public override bool SeemsToTake(IObject thing) => !thing.IsCharacter;

    /// <summary>Beside what is there already, so that nothing is hidden.</summary>
    protected override void Receive(IObject thing)
    {
        if (Child.Count > 0) thing.Position = thing.Position.SetX(thing.Beside(this, others: Child));
        base.Receive(thing);
    }

    public override bool OnTap(Vector2 point, int pointerId) => !Node.HasThingAt(point) && flap?.OnTap(point, pointerId) == true;
}
