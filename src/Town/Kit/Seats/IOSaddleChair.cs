namespace Wuvi.Kit.Seats;

/// <summary>A saddle: its rider has one leg on the near side, and so is drawn over it.</summary>
public sealed class IOSaddleChair : IOChair
{
    /// <summary>By how many layers of a drawing the rider comes forward.</summary>
    public int sortingLayer = 15;

    protected override void Receive(IObject thing)
    {
        base.Receive(thing);
        thing.Node.Flourish.Depth = -sortingLayer * Units.LayerDepth;
    }

    public override void OnChildRemoved(IEntity leaver)
    {
        base.OnChildRemoved(leaver);
        if (leaver is IObject { IsCharacter: true }) leaver.Node.Flourish.Depth = 0;
    }

    public override bool Suits(IObject thing) => base.Suits(thing) && thing.IsGrownCharacter;

    public override bool SeemsToTake(IObject thing) => base.SeemsToTake(thing) && thing.IsCharacter;
}
