namespace Wuvi.Worlds.Bank;

/// <summary>A hollow for one shape. To others it says no.</summary>
public sealed class IEShapeHolder : IEntity
{
    const float SecondsToAdmire = 1;

    /// <summary>The vault whose door it is on.</summary>
    [Own] public IEShapeHolderManager manager = null!;

    /// <summary>The number of its shape.</summary>
    public int shapeNumber = -1;

    /// <summary>Where the shape lies in it.</summary>
    [Place] public Vector2 restPoint;

    Link<IOShape> held;

    public IOShape? shape => held;

    public override void Init() => id = ID.SHAPEHOLDER;

    public override bool Suits(IObject thing) => (thing as IOShape)?.shapeNumber == shapeNumber;

    public override bool Accepts(IObject thing) => shape == null;

    public override bool SeemsToTake(IObject thing) => thing is IOShape && shape == null;

    protected override void Receive(IObject thing)
    {
        thing.SetParent(this);
        thing.GlideOnto(new(restPoint, -Units.LayerDepth / 2), atOnce: false);
        held = (IOShape)thing;
        PlaySound("correct");
        manager.LateExec(manager.GameWin, Wait.Seconds(SecondsToAdmire));
    }

    public override void OnChildRemoved(IEntity child)
    {
        if (child == shape) held = null;
    }
}
