namespace Wuvi.Kit.Food;

/// <summary>A fruit known by its kind. It is offered to apples.</summary>
public sealed class PineApple() : PlainFruit(ID.PINEAPPLE)
{
    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.APPLE);
    }
}
