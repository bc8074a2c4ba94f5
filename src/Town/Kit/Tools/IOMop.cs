namespace Wuvi.Kit.Tools;

/// <summary>A mop. It foams for as long as it is carried, and rubs away the stains that it is held over.</summary>
public sealed class IOMop : IOSimple
{
    public override void Init()
    {
        base.Init();
        id = ID.MOP;
        onReleaseFilter.AddInteractors(ID.STAIN);
    }

    public override void OnSelected()
    {
        Get<ToolAtWork>()?.Start();
        base.OnSelected();
    }

    public override void OnReleased()
    {
        Get<ToolAtWork>()?.Stop();
        base.OnReleased();
    }

    public override bool OnHoverEnter(IEntity interactor) => interactor is ChangeAlpha { IsClean: false } || base.OnHoverEnter(interactor);

    public override bool OnHover(IEntity interactor)
    {
        if (interactor is not ChangeAlpha stain) return base.OnHover(interactor);
        stain.ChangeColor();
        return !stain.IsClean;
    }
}
