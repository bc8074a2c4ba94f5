namespace Wuvi.Kit.Holders;

/// <summary>A pen that tilts, ready to write, when it is picked up or put into its holder, and lies straight anywhere else.</summary>
public class IOPen : IOSimple
{
    /// <summary>Its degrees about z, against the clock: lying about, and in a hand or a holder.</summary>
    public float fromRotate, toRotate = 20;

    public override void Init()
    {
        base.Init();
        id = ID.PEN;
        onReleaseFilter.AddInteractors(ID.HOLDER);
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        LocalRotationLerped = toRotate;
        return base.OnPointerDown(point, pointerId);
    }

    /// <summary>Whoever takes it may turn it further, such as a hand.</summary>
    public override void OnReleased()
    {
        if (Parent == null) LocalRotationLerped = fromRotate;
        base.OnReleased();
    }

    /// <summary>The holder turns everything upright but pens.</summary>
    protected override void OnTakenBy(IEntity holder)
    {
        if (holder is IOHolder) LocalRotationLerped = toRotate;
    }
}
