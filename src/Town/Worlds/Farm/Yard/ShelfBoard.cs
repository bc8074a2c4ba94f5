namespace Wuvi.Worlds.Farm.Yard;

/// <summary>A board of a shelf without an end.</summary>
public sealed class ShelfBoard : IEGroundSurface
{
    const float LeastHeadroom = 0.5f;

    /// <summary>It may just be out of sight, where nothing can be put on it.</summary>
    public override bool IsHolder => false;

    [field: Own]
    IOScrollingShelf Shelf => field ??= Node.GetAbove<IOScrollingShelf>()!;

    bool IsInSight => Top + localY is var height && height > Shelf.Opening.Bottom && height < Shelf.Opening.Top - LeastHeadroom;

    /// <summary>People stand before the shelf: even on the highest board they would go round with it, out of sight.</summary>
    public override bool Suits(IObject thing) => !thing.IsCharacter && base.Suits(thing);

    public override bool Accepts(IObject thing) => IsInSight || thing.IsOnlyTouched || !iSystem.IsReady;

    public override void OnChildAttached(IEntity child)
    {
        base.OnChildAttached(child);
        if (child is IObject thing) Shelf.Take(thing);
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        Shelf.NoteTouch();
    }
}
