namespace Wuvi.Kit.Holders;

/// <summary>The top of a chest's round lid: what is let go above it slides off, and lies before the chest instead of behind it.</summary>
public sealed class RoundLid : IEGroundSurface
{
    IOAnimatedDoor Lid => Node.GetAbove<IOAnimatedDoor>()!;

    public override bool IsHolder => false;

    public override bool Accepts(IObject thing) => false;

    public override bool CatchesFromTop(IObject thing) => Lid.Obstructs(thing);

    public override bool OnHandleInteracteeFromTop(IObject interactee, Vector2 raycastPoint) => Lid.OnObstructInteractee(interactee);

    protected override void Check(SettingsCheck check)
    {
        if (Node.GetAbove<IOAnimatedDoor>() == null) check.Mistake(nameof(Lid), "it must be part of a lid");
    }
}
