namespace Wuvi.Kit.Food;

/// <summary>A bottle that looks different while it is carried about.</summary>
public sealed class ColdDrink_Bottle : IOSimple
{
    /// <summary>What is seen while it stands.</summary>
    [Own] public SpriteRenderer restsprite = null!;

    /// <summary>What is seen while it is held.</summary>
    [Own] public SpriteRenderer holdsprite = null!;

    public override void Init()
    {
        base.Init();
        Show(isHeld: false);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        Show(isHeld: true);
        return base.OnHoverEnter(interactor);
    }

    public override void OnReleased()
    {
        Show(isHeld: false);
        base.OnReleased();
    }

    void Show(bool isHeld)
    {
        restsprite.Node.Show(!isHeld);
        holdsprite.Node.Show(isHeld);
    }
}
