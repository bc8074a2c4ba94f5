namespace Wuvi.Kit.Liquids;

/// <summary>A bottle with a drink in it, which also fills glasses.</summary>
public sealed class Bottle : OpenVessel
{
    /// <summary>The one that fills, from when the first drops fall.</summary>
    Link<IOGlass> glass;

    public override void Init()
    {
        base.Init();
        id = ID.BOTTLE;
        onReleaseFilter.AddInteractors(ID.GLASS);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        glass = null;
        return interactor is IOGlass { isFilled: false } ? !IsCarrierEmpty : base.OnHoverEnter(interactor);
    }

    /// <summary>Over a glass until that is full.</summary>
    public override bool OnHover(IEntity interactor) => interactor is not IOGlass { isFilled: true } && base.OnHover(interactor);

    protected override void PourInto(IEntity entity)
    {
        base.PourInto(entity);
        if (entity is not IOGlass below || below == glass.Value) return;
        glass = below;
        below.fillerRenderer.tint = liquidColor;
        below.Run(below.FillIt());
    }

    protected override SpriteRenderer? DrinkIn(IEntity entity) => entity is IOGlass below ? below.fillerRenderer : base.DrinkIn(entity);

    protected override bool HoversByFinger(IEntity entity) => entity is IOGlass || base.HoversByFinger(entity);
}
