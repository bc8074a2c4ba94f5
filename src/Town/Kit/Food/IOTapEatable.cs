using Wuvi.Characters.Parts;

namespace Wuvi.Kit.Food;

/// <summary>Food that answers taps as well, such as a cake with candles. People and animals eat it as they eat any other.</summary>
public sealed class IOTapEatable : IOSimpleTap, IFood
{
    /// <summary>The colour of what flies about when it is eaten; left out, that of a biscuit.</summary>
    public Tint crumbs = CharacterMouth.Biscuit;

    public Tint Crumbs => crumbs;

    public override void Init()
    {
        base.Init();
        id = ID.EATABLE;
        onReleaseFilter.AddInteractors(ID.CHARACTER_MOUTH, ID.FOUR_LEGGED_MOUTH, ID.ANIMAL_BodyPart);
    }

    public override bool OnHoverEnter(IEntity interactor) => (interactor as IMouth)?.OpenMouth(this) ?? base.OnHoverEnter(interactor);

    public override bool OnHover(IEntity interactor) => (interactor as IMouth)?.OpenMouth(this) ?? base.OnHover(interactor);

    public override bool OnHandleInteractor(IEntity interactor) =>
        (interactor is not IMouth || interactor == hoverInteractor.Value) && base.OnHandleInteractor(interactor);

    protected override bool HoversByFinger(IEntity entity) => entity is IMouth;
}
