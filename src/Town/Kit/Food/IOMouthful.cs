using Wuvi.Characters.Parts;

namespace Wuvi.Kit.Food;

/// <summary>A thing for the mouth: food, a tablet, teeth. Only a finger feeds, so what falls before a face is not eaten.</summary>
public abstract class IOMouthful : IOSimple
{
    /// <summary>On its way through a room it passes many mouths.</summary>
    public override bool IsAtWork => false;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.CHARACTER_MOUTH);
    }

    public override bool OnHoverEnter(IEntity interactor) => (interactor as IMouth)?.OpenMouth(this) ?? base.OnHoverEnter(interactor);

    public override bool OnHover(IEntity interactor) => (interactor as IMouth)?.OpenMouth(this) ?? base.OnHover(interactor);

    public override bool GoesTo(IEntity holder) => (holder is not IMouth || holder == hoverInteractor.Value) && base.GoesTo(holder);

    protected override bool HoversByFinger(IEntity entity) => entity is IMouth;
}
