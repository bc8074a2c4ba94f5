using Wuvi.Core.Holders;

namespace Wuvi.Characters.Animals;

/// <summary>A seat of hay. An animal to whose mouth it is held nibbles at it, and leaves it whole.</summary>
public sealed class HayBale : IOChair
{
    /// <summary>The colour of the hay that flies about.</summary>
    public Tint crumbs = Tint.White;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.FOUR_LEGGED_MOUTH);
    }

    public override bool OnHoverEnter(IEntity interactor) => (interactor as FourLeggedMouth)?.OpenMouth(this) ?? base.OnHoverEnter(interactor);

    public override bool OnHover(IEntity interactor) => (interactor as FourLeggedMouth)?.OpenMouth(this) ?? base.OnHover(interactor);

    public override bool OnHandleInteractor(IEntity interactor)
    {
        if (interactor is not FourLeggedMouth mouth) return base.OnHandleInteractor(interactor);
        if (HeldAt != null) mouth.Nibble(crumbs);
        return false;
    }
}
