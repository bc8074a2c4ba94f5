using Wuvi.Characters.Parts;

namespace Wuvi.Kit.Food;

/// <summary>Food that answers taps as well, such as a cake with candles. People eat it as they eat any other.</summary>
public sealed class IOTapEatable : IOSimpleTap, IFood
{
    public override void Init()
    {
        base.Init();
        id = ID.EATABLE;
        onReleaseFilter.AddInteractors(ID.CHARACTER_MOUTH);
    }

    public override bool OnHoverEnter(IEntity interactor) =>
        (interactor as CharacterMouth)?.OpenMouth(this) ?? base.OnHoverEnter(interactor);

    public override bool OnHover(IEntity interactor) => (interactor as CharacterMouth)?.OpenMouth(this) ?? base.OnHover(interactor);

    public override bool OnHandleInteractor(IEntity interactor) =>
        (interactor is not CharacterMouth || interactor == hoverInteractor.Value) && base.OnHandleInteractor(interactor);

    protected override bool HoversByFinger(IEntity entity) => entity is IMouth;
}
