namespace Wuvi.Kit.Seats;

/// <summary>A saddle: its rider has one leg on the near side, and so is drawn over it.</summary>
public sealed class IOSaddleChair : IOChair
{
    /// <summary>By how many layers of a drawing the rider comes forward.</summary>
    public int sortingLayer = 15;

    /// <summary>Toys are refused before they have sat down.</summary>
    public override bool OnHandleInteractee(IObject interactee)
    {
        if (!interactee.IsGrownCharacter || !base.OnHandleInteractee(interactee)) return false;
        interactee.Node.Flourish.Depth = -sortingLayer * Units.LayerDepth;
        return true;
    }

    public override void OnChildRemoved(IEntity leaver)
    {
        base.OnChildRemoved(leaver);
        if (leaver is IObject { IsCharacter: true }) leaver.Node.Flourish.Depth = 0;
    }

    public override bool Suits(IObject thing) => base.Suits(thing) && thing.IsGrownCharacter;

    public override bool SeemsToTake(IObject thing) => base.SeemsToTake(thing) && thing.IsCharacter;
}
