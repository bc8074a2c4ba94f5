using Wuvi.Kit.Clothing;

namespace Wuvi.Kit.Stacks;

/// <summary>
/// A towel that unfolds as long as a finger has it, and on a rod. Folded it piles up with others, and a pile that is lifted stays folded.
/// The monsters' towels, which get dirty, are the other IOTowel, in Worlds/Monsters/Den.
/// </summary>
public sealed class IOTowel : IOStack
{
    /// <summary>Its two looks. Unfolded, the box of that look is also its own.</summary>
    [Own] public Node open = null!, close = null!;

    [Own] Shape closedArea = null!;

    public override void Init()
    {
        base.Init();
        id = ID.TOWEL;
        onReleaseFilter.AddInteractors(ID.TOWEL, ID.CHARACTER, ID.HOLDING_ROD);
        stackCategory = StackObjects.Towel;
        closedArea = MainCollider.shape;
        CloseTowel();
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        var taker = base.OnPointerDown(point, pointerId);
        if (taker == this && childObj == null) OpenTowel();
        return taker;
    }

    /// <summary>It lands folded, also where it was only tapped.</summary>
    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        if (pointerId == draggingPointerId) CloseTowel();
        return base.OnPointerUp(point, pointerId);
    }

    /// <summary>Somebody takes it with a hand, and not with the whole body.</summary>
    public override bool GoesTo(IEntity holder) => holder.id != ID.CHARACTER && base.GoesTo(holder);

    protected override void OnTakenBy(IEntity holder)
    {
        if (holder.id is ID.HOLDING_ROD or ID.SIMPLE) OpenTowel();
    }

    public void OpenTowel() => this.ShowLook(open, inPlaceOf: close, closedArea);

    public void CloseTowel() => this.ShowLook(close, inPlaceOf: open, closedArea);
}
