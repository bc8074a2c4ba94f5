namespace Wuvi.Worlds.Monsters.Den;

/// <summary>The shelf behind such a window. Whoever would look out above the shut panel does not fit onto it.</summary>
public sealed class WindowShelf : IEGroundSurface
{
    public override bool Suits(IObject thing) => Top + thing.Height <= Node.GetAbove<IOWindowLerp>()!.Top && base.Suits(thing);

    public override bool SeemsToTake(IObject thing) => this.IsOfferedFromAbove(thing);
}
