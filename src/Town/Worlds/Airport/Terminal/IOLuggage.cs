using Wuvi.Core.Barriers;

namespace Wuvi.Worlds.Airport.Terminal;

/// <summary>A suitcase: too heavy for a hand, and kept between the scene's nodes "leftLimit" and "rightLimit", if it has them.</summary>
public sealed class IOLuggage : IOSimple, IPassesRestrictions
{
    Stretch? limits;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.RemoveInteractors(ID.CHARACTER_HAND);
        limits = Stretch.Of(iSystem);
    }

    public override Vector3 OnPositionUpdate(Vector3 position) => base.OnPositionUpdate(limits?.Within(position) ?? position);
}

/// <summary>The stretch of the hall in which luggage and its trolleys stay.</summary>
readonly record struct Stretch(float LeftLimit, float RightLimit)
{
    public static Stretch? Of(InteractiveSystem system) =>
        system.Node.Find("leftLimit") is { } left && system.Node.Find("rightLimit") is { } right
            ? new(left.Position.X, right.Position.X) : null;

    public Vector3 Within(Vector3 place) => place.SetX(Holding.Between(place.X, LeftLimit, RightLimit));
}
