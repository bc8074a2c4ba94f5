namespace Wuvi.Core.Grounds;

/// <summary>A doorstep: it takes only characters, and opens its door for them.</summary>
public sealed class IEGroundSurfaceAdvance : IEGroundSurface
{
    /// <summary>The door that opens.</summary>
    public Link<IOAnimatedDoor> houseDoor;

    /// <summary>Nothing is kept here: a visitor only passes.</summary>
    public override bool IsHolder => false;

    public override bool Suits(IObject thing) => thing.IsCharacter;

    protected override void Receive(IObject thing)
    {
        base.Receive(thing);
        houseDoor.Value?.ChangeTo(1);
    }
}
