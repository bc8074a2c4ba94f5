namespace Wuvi.Worlds.Princess.Kitchen;

/// <summary>A rack on which things of one kind hang or stand side by side, empty and at the angle that is theirs there.</summary>
public abstract class IEStand_Princess : IETableShelf_Princess
{
    const int Turns = 10;
    const float ShareOfTheWay = 0.2f;

    /// <summary>How many things have room on it. Each goes to where it is let go, or else beside the others.</summary>
    public int places = 5;

    public override Aim Aim => Aim.At;

    protected override bool IsNewestFirst => true;

    /// <summary>When all places are taken, one more would hang exactly before another.</summary>
    public override bool Accepts(IObject thing) => Node.HeldObjects().Count < places;

    /// <summary>Pours its liquid away, and turns it as it hangs here. If it is taken meanwhile, its finger has it.</summary>
    public virtual Steps Rotate(Link<IORotatingObj_Princess> rotatingObject)
    {
        if (rotatingObject.Value is not { } hung) yield break;
        hung.FillLiquid(default, 0);
        hung.SetInteracteeCollider(hung.sizeY, hung.sizeX);
        for (int step = 0; step < Turns; step++)
        {
            if (rotatingObject.Value is not { } thing || thing.Parent != this) yield break;
            thing.Turn += float.Ieee754Remainder(thing.startRot - thing.Turn, 360) * ShareOfTheWay;
            yield return Wait.Seconds(0.01f);
        }
        if (rotatingObject.Value is { } last && last.Parent == this) last.Turn = last.startRot;
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        (child as IORotatingObj_Princess)?.LeaveRack();
    }

    protected override void Receive(IObject thing)
    {
        thing.SetParent(this);
        Run(Rotate(thing as IORotatingObj_Princess));
        thing.MoveTo(PlaceOf(thing, XBesideOthers(thing)), isLocal: true);
        Spread();
    }

    public override void PutBack(IObject thing)
    {
        thing.SetParent(this);
        if (thing is IORotatingObj_Princess hung)
        {
            hung.SetInteracteeCollider(hung.sizeY, hung.sizeX);
            hung.Turn = hung.startRot;
        }
        thing.LocalPosition = thing.LocalPosition.SetY(localY - PointOf(thing).Y).SetZ(localZ);
        Spread();
    }

    /// <summary>The nearest x at which it hides none of the others.</summary>
    protected virtual float XBesideOthers(IObject thing)
    {
        // Carried, a ladle is level, and would need far more room than it does hanging.
        var hung = thing as IORotatingObj_Princess;
        float carried = hung?.Turn ?? 0;
        hung?.Turn = hung.startRot;
        float x = thing.Beside(this);
        hung?.Turn = carried;
        return x;
    }

    /// <summary>By which point it hangs, seen from its own place.</summary>
    protected virtual Vector2 HangsBy(IObject thing) => thing.Get<HoldPoint>()?.holdPoint ?? default;

    Vector3 PlaceOf(IObject thing, float x) =>
        new Vector3(Node.ToLocal(new(x, 0, 0)).X, localY - PointOf(thing).Y, localZ);

    Vector2 PointOf(IObject thing)
    {
        float degrees = thing is IORotatingObj_Princess { child: false } hung ? hung.startRot : 0;
        return Vector2.Transform(HangsBy(thing), Matrix3x2.CreateRotation(float.DegreesToRadians(degrees)));
    }
}
