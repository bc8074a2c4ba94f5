namespace Wuvi.Core.Barriers;

/// <summary>A hole in the floor that swallows nothing: what is dropped into it comes out at the nearest safe point.</summary>
public sealed class IOGap : IObject
{
    /// <summary>Places on the floor, at least one. Of two that are equally near the first counts.</summary>
    [Own] public List<Node> SafePoints = [];

    /// <summary>Whoever lives down there plays the clip "toss" for each thing.</summary>
    [Own] public Animator? dweller;

    public override void Init()
    {
        id = ID.GAP;
        onReleaseFilter.AddInteractors(ID.GROUND, ID.WALL, ID.BOUNDARIES);
    }

    public override bool Accepts(IObject thing) => true;

    protected override void Receive(IObject interactee)
    {
        Log.Info($"{interactee.Name} fell into {Name}");
        interactee.MoveTo(MoveToNearestSafePoint(interactee), Sending.Slide());
        dweller?.Restart("toss");
    }

    /// <summary>
    /// Where a thing stands that comes out at the nearest safe point, or beside that if others are there: nothing releases it again.
    /// </summary>
    public Vector3 MoveToNearestSafePoint(IObject thing)
    {
        // Without depth: seen from where carried things travel, a hair of it would outweigh any way along the floor.
        var from = thing.PositionAfterSettingBottom(thing.Position.Y).AsVector2();
        var point = SafePoints.Select(node => node.Position.AsVector2()).MinBy(place => Vector2.DistanceSquared(place, from));
        return OwnFloor.PlaceOn(thing, point);
    }
}
