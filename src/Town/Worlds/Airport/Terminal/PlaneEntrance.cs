namespace Wuvi.Worlds.Airport.Terminal;

/// <summary>The side of a plane, with its door and windows: whoever is let go there gets in.</summary>
public sealed class PlaneEntrance : IEntity
{
    /// <summary>Where those sit who have got in.</summary>
    [Own] public IERestrictedArea seats = null!;

    /// <summary>The door and the windows. Its box reaches lower, to whoever is held there by the head.</summary>
    public Shape openings = null!;

    /// <summary>Opens for whoever gets in.</summary>
    [Own] public IOPlaneDoor? door;

    public override void Init() => id = ID.PORTAL;

    public override bool Suits(IObject thing) => thing.IsCharacter;

    /// <summary>Either the finger or the feet are there.</summary>
    public override bool Accepts(IObject thing) => IsAt(thing.Position.AsVector2()) || (thing.HeldAt is { } finger && IsAt(finger));

    protected override void Receive(IObject thing)
    {
        door?.ChangeTo(1);
        seats.Admit(thing);
    }

    bool IsAt(Vector2 point) => openings.Bounds.Contains(Node.ToLocal(new(point, 0)).AsVector2());
}
