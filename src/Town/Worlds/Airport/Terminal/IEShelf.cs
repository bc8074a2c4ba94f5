namespace Wuvi.Worlds.Airport.Terminal;

/// <summary>A surface on which things stand in a row, each a little before the one that came earlier.</summary>
public class IEShelf : IEGroundSurface
{
    /// <summary>How much nearer each further thing is.</summary>
    public float dz = 0.01f;

    /// <summary>The part of its width, about its middle, in which things stand.</summary>
    public float placementRange = 1;

    public override bool Accepts(IObject thing) => true;

    public override float NearestX(IObject thing) => Node.ToWorld(new(SetPlacementRange(Node.ToLocal(thing.Position).X), 0, 0)).X;

    protected override void Receive(IObject thing)
    {
        CheckSortingGroup(thing);
        thing.SetParent(this);
        Land(thing, SeatOf(thing).SetZ(SetZ()));
    }

    public override void PutBack(IObject thing)
    {
        thing.SetParent(this);
        thing.LocalPosition = SeatOf(thing).SetZ(SetZ());
    }

    /// <summary>The nearest place to that one, from its middle, at which a thing may stand.</summary>
    protected virtual float SetPlacementRange(float x)
    {
        float most = Width / 2 * placementRange, middle = Node.ToLocal(new(MainCollider.Bounds.Centre, 0)).X;
        return Math.Clamp(x, middle - most, middle + most);
    }

    /// <summary>The depth of the newest thing.</summary>
    protected virtual float SetZ() => localZ - dz * Node.HeldObjects().Count;

    /// <summary>For kinds that draw what stands on them in an order of their own.</summary>
    protected virtual void CheckSortingGroup(IObject thing) { }
}
