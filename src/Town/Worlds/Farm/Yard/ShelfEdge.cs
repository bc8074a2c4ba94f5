namespace Wuvi.Worlds.Farm.Yard;

/// <summary>
/// The frame above and below the boards, and the glass before them: a finger on it moves them, and not what is behind it.
/// </summary>
public sealed class ShelfEdge : IObject
{
    /// <summary>The shelf whose boards it moves.</summary>
    [Own] public IOScrollingShelf shelf = null!;

    public override void Init() => isStatic = true;

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => shelf.OnPointerDown(point, pointerId);
}
