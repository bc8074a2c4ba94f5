using Wuvi.Kit.Seats;

namespace Wuvi.Worlds.Haunted;

/// <summary>A broom to ride on. With somebody on it, it stays in the air where it was let go; without, it comes down.</summary>
public sealed class IOFlyingBroom : IOAnimatedChair
{
    const float FlightDepth = -44;
    const string AloftKey = "aloft";

    bool isAloft;

    public override bool IsAloft => isAloft || base.IsAloft;

    public override void Init()
    {
        base.Init();
        OnObjectRemoved += ComeDown;
    }

    public override void OnChildAttached(IEntity sitter)
    {
        base.OnChildAttached(sitter);
        onReleaseFilter.RemoveInteractors(ID.WALL);
    }

    /// <summary>The drawer may have fetched the rider into another room meanwhile: then it comes down.</summary>
    public override void OnRoomReady()
    {
        if (isAloft && !charpresent) OnReleased();
    }

    /// <summary>Near the floor it lands.</summary>
    protected internal override Landing? OwnPlace =>
        charpresent && Bottom > OwnFloor.Top ? new("flies on above", Fate.Stays, OwnFloor, FlyBackIntoPicture) : base.OwnPlace;

    public override void OnReleased()
    {
        isAloft = isAloft && iSystem.IsRestoring && Bottom > OwnFloor.Top;
        if (isAloft) FlyBackIntoPicture();
        else base.OnReleased();
    }

    /// <summary>Let go beyond the picture's edge, it would be gone for good with its rider.</summary>
    void FlyBackIntoPicture()
    {
        var (room, withRider) = (iSystem.Get<Collider>()!.Bounds, Scenery.Around(this).AppearanceOf(this).WholeAt(default));
        var place = new Vector3(this.XWithin(room.Left, room.Right), Math.Min(Position.Y, room.Top - withRider.Top), FlightDepth);
        isAloft = true;
        Node.Position = Position.SetZ(FlightDepth);
        if (place != Position) MoveTo(place);
    }

    /// <summary>In the air it has no foot for anybody to land at.</summary>
    public override bool Obstructs(IObject thing) => !isAloft && base.Obstructs(thing);

    public override void OnSelected()
    {
        isAloft = false;
        base.OnSelected();
    }

    void ComeDown()
    {
        onReleaseFilter.AddInteractors(ID.WALL);
        if (!IsSelected) OnReleased();
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        if (isAloft) node?[AloftKey] = true;
        return node;
    }

    /// <summary>It has come down by then, like anything that is put back.</summary>
    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        if (!node.Flag(AloftKey) || node.Position() is not { } place) return;
        moveTask?.Stop();
        (isAloft, Position) = (true, place.SetZ(FlightDepth));
    }
}
