namespace Wuvi.Core.Grounds;

/// <summary>A small ground on a piece of furniture: things stay where they are put, the lower the nearer, and are saved with it.</summary>
public class IETableTop : IEGround
{
    public override bool Suits(IObject thing) =>
        thing is not (IOWrapper or { id: ID.CHAIR } or { IsGrownCharacter: true } or IWheeled) && base.Suits(thing);

    public override bool Accepts(IObject thing) => !Node.IsWithin(thing.Node);

    public override Line? LineFor(IObject thing) =>
        IsAbove(thing) ? Line.ByDepth(thing, Bottom, GetZOrder(Bottom), Node.HeldObjects()) : base.LineFor(thing);

    /// <summary>Let go a little above it, it comes down before all that stands there, where it is seen.</summary>
    bool IsAbove(IObject thing) => thing.Bottom > Top + Collider.Slack;

    protected override void Receive(IObject thing)
    {
        base.Receive(thing);
        thing.SetParent(this);
        if (IsAbove(thing)) thing.MoveTo(thing.PositionAfterSettingBottom(Bottom).SetZ(GetZOrder(Bottom)));
    }
}
