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

    public override bool OnHoverEnter(IEntity interactor) =>
        (interactor as FourLeggedMouth)?.OpenMouth(this) ?? base.OnHoverEnter(interactor);

    public override bool OnHover(IEntity interactor) => (interactor as FourLeggedMouth)?.OpenMouth(this) ?? base.OnHover(interactor);

    public override bool GoesTo(IEntity holder) => holder is not FourLeggedMouth && base.GoesTo(holder);

    public override void OnReleased()
    {
        if (HeldAt != null && hoverInteractor.Value is FourLeggedMouth mouth) mouth.Nibble(crumbs);
        base.OnReleased();
    }
}
