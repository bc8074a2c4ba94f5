namespace Wuvi.Worlds.Airport.Terminal;

/// <summary>A surface on which things stand in a row, each a little before the next larger one.</summary>
public class IEShelf : IEGroundSurface
{
    /// <summary>How much nearer each thing is than the next larger one.</summary>
    public float dz = 0.01f;

    /// <summary>The part of its width, about its middle, in which things stand.</summary>
    public float placementRange = 1;

    public override bool Accepts(IObject thing) => true;

    public override void Init()
    {
        base.Init();
        OnCharacterAttached += _ =>
        {
            if (iSystem.IsReady) this.LetDownTheLost();
        };
    }

    /// <summary>It lets down whoever would be hidden.</summary>
    public override bool MakesRoom => true;

    public override float NearestX(IObject thing, float wished) =>
        Node.ToWorld(new(SetPlacementRange(Node.ToLocal(new Vector3(wished, 0, 0)).X), 0, 0)).X;

    protected override void Receive(IObject thing)
    {
        CheckSortingGroup(thing);
        base.Receive(thing);
        SetZ();
    }

    public override void PutBack(IObject thing)
    {
        base.PutBack(thing);
        SetZ();
    }

    /// <summary>The nearest place to that one, from its middle, at which a thing may stand.</summary>
    protected virtual float SetPlacementRange(float x)
    {
        float most = Width / 2 * placementRange, middle = Node.ToLocal(new(MainCollider.Bounds.Centre, 0)).X;
        return Math.Clamp(x, middle - most, middle + most);
    }

    /// <summary>Small things stand before large ones, behind which nobody would find them.</summary>
    protected virtual void SetZ()
    {
        foreach (var (place, thing) in Node.HeldObjects().OrderByDescending(Holding.Bulk).Index())
            thing.LocalPosition = thing.LocalPosition.SetZ(localZ - dz * (place + 1));
    }

    /// <summary>For kinds that draw what stands on them in an order of their own.</summary>
    protected virtual void CheckSortingGroup(IObject thing) { }
}
